/*
 * Answers questions about sailors from the tables for types, buffs, levels and ranks. A missing
 * row turns into 0 or an empty text where a plain value is asked for, and into null where the row
 * itself is.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a type of sailor is; its values are the same at every level.</summary>
public sealed class ConfigSailorService
{
    private static ConfigSailorService? s_ConfigSailorService;

    public static ConfigSailorService Instance
    {
        get => s_ConfigSailorService ??= new();
        set { }
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public ConfigItemSailor? GetSailorInfo(int type) => Tables.Sailor().GetItem(type);

    public int GetQuality(int type) => GetSailorInfo(type)?.Quality ?? 0;

    public ConfigItemSailorBuff? GetSailorBuffInfo(int id) => Tables.SailorBuff().GetItem(id);

    public ConfigItemSailorLevel? GetListSailorLevelInfo(int id) =>
        Tables.SailorLevel().GetItem(id);

    /// <summary>
    /// The level is ignored, as SailorLevel has one row for each sailor; GetFightCapacity and
    /// GetSailorUpgradeMedal therefore don't vary with it.
    /// </summary>
    public ConfigItemSailorLevel? GetSailorLevelInfo(int id, int lv) => GetListSailorLevelInfo(id);

    public int GetFightCapacity(int id, int level) =>
        GetSailorLevelInfo(id, level)?.FightCapacity ?? 0;

    public int GetSailorUpgradeMedal(int id, int lv) =>
        GetSailorLevelInfo(id, lv)?.UpgradeMedal ?? 0;

    /// <summary>
    /// A sailor with a row has the one level 1; 0 stands for an unknown sailor.
    /// </summary>
    public int GetMaxSailorLv(int sailorId) =>
        Tables.SailorLevel().GetItem(sailorId) != null ? 1 : 0;

    public bool IsUp(int lv) => lv < Tables.SailorRank().GetConfig().Count;

    /// <summary>The badge of a level; levels above the highest get that one's.</summary>
    public string GetSailorRankIcon(int lv)
    {
        // Counts on rank ids that run from 0 without gaps: with 5 ranks, level 7 gets the icon of
        // row 4.
        var ranks = Tables.SailorRank();
        return ranks.GetItem(Math.Min(lv, ranks.GetConfig().Count - 1))?.Icon ?? "";
    }

    public string GetSailorQualityIconName(int quality, string? bgName) =>
        QualityFrames.GetName(quality, bgName);
}
