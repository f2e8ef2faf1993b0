using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a level of the player needs and brings. Levels outside the table get the first or last one's row.</summary>
public sealed class ConfigRoleLevelService
{
    private static ConfigRoleLevelService? s_configRoleLevelService;

    public static ConfigRoleLevelService Instance
    {
        get => s_configRoleLevelService ??= new();
        set { }
    }

    public ConfigItemRoleLevel? GetRoleLevelInfo(int lv)
    {
        var levels = ConfigManager.GetInstance().RoleLevel();
        return levels.GetItem(Math.Min(Math.Max(lv, 1), levels.GetConfig().Count));
    }

    public int GetRoleExp(int lv) => GetRoleLevelInfo(lv)?.Exp ?? 0;

    public string GetRoleRankIcon(int lv) => GetRoleLevelInfo(lv)?.RankIcon ?? "";

    public string GetRoleRankName(int lv) => GetRoleLevelInfo(lv)?.Rank ?? "";

    public JsonData? GetUnlock(int lv) => GetRoleLevelInfo(lv)?.Unlock;

    public JsonData? GetUnlockReward(int lv) => GetRoleLevelInfo(lv)?.Rewards;

    public JsonData? GetUnlockIsland(int lv) => GetRoleLevelInfo(lv)?.IslandDisplay;

    /// <summary>How many buildings of a type the level allows.</summary>
    public int GetMayCreateBuildNum(int lv, int buildType) =>
        GetRoleLevelInfo(lv)?.BuildNum.NumberWhere("build_type", buildType, "num") ?? 0;
}
