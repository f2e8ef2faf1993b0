/*
 * Reads the guild tables through ConfigManager on every look-up and holds no rows itself, only its
 * one lazily made instance. Questions about building levels share two helpers: Levels fetches the
 * rows of a building type, and AtLevel picks the one whose Level column matches. The positions of
 * languages and cup limits both come from IndexOf. Several other answers are constants that
 * consult no table.
 */
using System.Globalization;
using Saltmere.Core.App;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers the guild windows: join conditions, lists of choices, guild buildings and contributions.</summary>
public sealed class ConfigGuildService
{
    private static ConfigGuildService? s_ConfigGuildService;

    public static ConfigGuildService Instance
    {
        get => s_ConfigGuildService ??= new();
        // An assigned value is dropped, so the instance made by the first read stays.
        set { }
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Says who may join: anybody or those with enough cups, at once or after a check.</summary>
    public string GetCondition(bool isCheck, int cupLimit)
    {
        const int Free = 526;
        const int Cups = 527;
        const int FreeAfterCheck = 528;
        const int CupsAfterCheck = 529;
        if (Tables.UnionCupLimit().GetItem(cupLimit) is not { } row)
            return "";
        // A CupNum of 0 marks a row open to anybody: with isCheck it gives 528, while a row of 200
        // cups without isCheck gives 527.
        var id =
            row.CupNum == 0
                ? isCheck
                    ? FreeAfterCheck
                    : Free
                : isCheck
                    ? CupsAfterCheck
                    : Cups;
        // A missing text becomes empty, which also formats to empty; only the two cup texts
        // receive the number, as their argument 0.
        var text = OrbekCore.Instance.GetLocalization()?.GetString(id) ?? "";
        return row.CupNum == 0
            ? text
            : string.Format(CultureInfo.InvariantCulture, text, row.CupNum);
    }

    /// <summary>The position of a language among the choices; their number when it is none of them.</summary>
    public int GetLanguageIndex(int languageId) =>
        IndexOf(Tables.UnionLanguage().GetConfig(), languageId);

    public int GetCupLimitIndex(int id) => IndexOf(Tables.UnionCupLimit().GetConfig(), id);

    public ConfigItemUnionBuild? GetGuildBuildInfo(int iGuildBuildType) =>
        Tables.UnionBuild().GetItem(iGuildBuildType);

    /// <summary>
    /// The level must lie below the number of rows before it is looked up: with 5 rows, 4 can be
    /// found but 5 gives null, whatever the Level column holds.
    /// </summary>
    public ConfigItemUnionBuildLevel? GetGuildBuildLevelInfo(int iGuildBuildType, int level) =>
        level < (Levels(iGuildBuildType)?.Count ?? 0) ? AtLevel(iGuildBuildType, level) : null;

    public int GetBuildUpgradeRequireTime(int iGuildBuildType, int lv) =>
        AtLevel(iGuildBuildType, lv)?.UpTime ?? 0;

    /// <summary>
    /// The product is a double and the cast cuts off its fraction, so 15 becomes 19.5 and then 19;
    /// a missing row gives 0.
    /// </summary>
    public int GetBuildChangeRequireTime(int iGuildBuildType, int lv) =>
        (int)((float)GetBuildUpgradeRequireTime(iGuildBuildType, lv) * 1.3);

    public string? GetBuildingBlueprint(int iGuildBuildType, int buildLv) =>
        AtLevel(iGuildBuildType, buildLv)?.Blueprint;

    /// <summary>
    /// True when no row has a higher Level, which also holds for a type without rows.
    /// </summary>
    public bool IsMaxLevelForBuilding(int iGuildBuildType, int buildLv) =>
        (Levels(iGuildBuildType) ?? []).Values.All(row => row.Level <= buildLv);

    /// <summary>Guild buildings cost no resources.</summary>
    public Dictionary<int, int> GetBuildUpgradeRequireResource(int iGuildBuildType, int lv) => [];

    public Dictionary<int, int> GetBuildChangeRequireResource(int iGuildBuildType, int lv) => [];

    public List<int> GetGuildBuildTypeList() => [.. Tables.UnionBuild().GetConfig().Keys];

    public List<int> GetIconList() => [.. Tables.UnionIcon().GetConfig().Keys];

    /// <summary>What the contribution of this number costs and gives.</summary>
    public ConfigItemUnionContribute? GetUnionContribute(int id, int num) =>
        Tables.UnionContribute().GetListItem(id).FirstWith(num, row => row.Times);

    public string GetBuildingName(int iGuildBuildType) => "";

    public int GetBuildingDefNum(int iGuildBuildType, int buildLv) => 0;

    public int GetStrongholdDefNumById(int iGuildBuildType, int level) => 0;

    public int GetAccelerateGold(int iGuildBuildType, int lv) => 0;

    public bool EnableChange(int iGuildBuildType) => false;

    public bool EnableLaunchAttack(int iGuildBuildType) => false;

    private static OrderedDictionary<int, ConfigItemUnionBuildLevel>? Levels(int type) =>
        Tables.UnionBuildLevel().GetListItem(type);

    private static ConfigItemUnionBuildLevel? AtLevel(int type, int level) =>
        Levels(type).FirstWith(level, row => row.Level);

    /// <summary>
    /// The id is sought among the keys. An unknown one gives the row count, one past the last
    /// position (3 for three rows), so check the result before indexing with it.
    /// </summary>
    private static int IndexOf<TRow>(OrderedDictionary<int, TRow> rows, int id)
    {
        var index = rows.IndexOf(id);
        return index < 0 ? rows.Count : index;
    }
}
