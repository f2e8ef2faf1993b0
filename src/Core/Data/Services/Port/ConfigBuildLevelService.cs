namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a level of a building gives and costs, and what the command post's level allows.</summary>
public sealed class ConfigBuildLevelService
{
    private const int CommandPost = 10012;

    private static ConfigBuildLevelService? s_ConfigBuildLevelService;

    public static ConfigBuildLevelService Instance
    {
        get => s_ConfigBuildLevelService ??= new();
        set { }
    }

    /// <summary>The row of exactly this level.</summary>
    public ConfigItemBuildLevel? GetBuildLvInfo(int buildType, int lv) =>
        Levels(buildType).FirstWith(lv, row => row.Level);

    public int GetBuildMaxLv(int buildType) => Math.Max((Levels(buildType)?.Count ?? 0) - 1, 0);

    /// <summary>How many buildings of a type the command post allows at a level.</summary>
    public int GetBuildNumber(int buildType, int lv) =>
        Levels(CommandPost) is { } levels && lv < levels.Count
            ? levels.GetValueOrDefault(lv)?.BuildNum.NumberWhere("build_type", buildType, "num")
                ?? 0
            : 0;

    /// <summary>How many islands the command post allows at a level.</summary>
    public int GetCanCreateIslandNum(int lv) => GetBuildLvInfo(CommandPost, lv)?.IslandNum ?? 0;

    public int GetUpTime(int buildType, int lv) => GetBuildLvInfo(buildType, lv)?.UpTime ?? 0;

    private static OrderedDictionary<int, ConfigItemBuildLevel>? Levels(int buildType) =>
        ConfigManager.GetInstance().BuildLevel().GetListItem(buildType);
}
