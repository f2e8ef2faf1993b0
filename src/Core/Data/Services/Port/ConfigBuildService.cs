namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a building is and how far it can be upgraded.</summary>
public sealed class ConfigBuildService
{
    private static ConfigBuildService? s_ConfigBuildService;

    public static ConfigBuildService Instance
    {
        get => s_ConfigBuildService ??= new();
        set { }
    }

    private static ConfigBuild Table => ConfigManager.GetInstance().Build();

    public OrderedDictionary<int, ConfigItemBuild> GetConfig() => Table.GetConfig();

    public ConfigItemBuild? GetBuildInfo(int buildType) => Table.GetItem(buildType);

    public OrderedDictionary<int, ConfigItemBuildLevel>? GetBuildLevel(int buildType) =>
        ConfigManager.GetInstance().BuildLevel().GetListItem(buildType);

    /// <summary>The row of a level; levels above the highest get that one's.</summary>
    public ConfigItemBuildLevel? GetBuildLevel(int buildType, int lv) =>
        GetBuildLevel(buildType).AtLevelOrTop(lv, row => row.Level);

    public int GetBuildMaxLevel(int buildType) =>
        Math.Max((GetBuildLevel(buildType)?.Count ?? 0) - 1, 0);

    public bool IsMaxLevel(int buildType, int lv) => lv >= GetBuildMaxLevel(buildType);

    /// <summary>The level at which a position of the building opens.</summary>
    public int GetPostOpenLv(int type, int post) =>
        GetBuildInfo(type)?.UnLockDesc.NumberWhere("position", post, "open_lv") ?? 0;

    public ConfigItemBuild? GetBuildByIndexInfo(int index) => Table.GetItemByIndex(index);

    public string GetBuildName(int type) => GetBuildInfo(type)?.BuildName ?? "";

    /// <summary>The buildings that the shop sells.</summary>
    public List<int> GetListBuildNumber() =>
        [.. Table.GetConfig().Values.Where(row => row.IsBuy != 0).Select(row => row.Id)];

    public bool IsBuffBuild(int buildId) => buildId is >= 20001 and <= 29999;
}
