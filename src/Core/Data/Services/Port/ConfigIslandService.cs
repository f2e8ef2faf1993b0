using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers which islands the home port can have. An island's group is its Id divided by 1000.</summary>
public sealed class ConfigIslandService
{
    private static ConfigIslandService? s_ConfigIslandService;

    public static ConfigIslandService Instance
    {
        get => s_ConfigIslandService ??= new();
        set { }
    }

    public ConfigItemIsland? GetIslandInfo(int islandType) =>
        ConfigManager.GetInstance().Island().GetItem(islandType);

    public OrderedDictionary<int, ConfigItemIsland> GetAllIslandInfo() =>
        ConfigManager.GetInstance().Island().GetConfig();

    public void SaveEditorData(ConfigItemIsland data) => GetAllIslandInfo()[data.Id] = data;

    public int GetIslandGroupID(int islandID) => islandID / 1000;

    /// <summary>The group that a role level has opened last; the rows stand in the order in which they open.</summary>
    public int GetEnableIslandGroupID(int lv)
    {
        var group = 0;
        foreach (var row in GetAllIslandInfo().Values)
        {
            if (row.UnlockLevel > lv)
                break;
            group = GetIslandGroupID(row.Id);
        }
        return group;
    }

    public List<ConfigItemIsland> GetGroupsById(int groupId) =>
        [.. GetAllIslandInfo().Values.Where(row => row.Id / 1000 == groupId)];

    /// <summary>How many islands of a group a role level allows.</summary>
    public int GetMayCreateIslandNum(int lv, int islandGroupID) =>
        Groups(lv).NumberWhere("island_group", islandGroupID, "num");

    public int GetMayCreateIslandSumNum(int lv) =>
        Groups(lv).Elements().Sum(item => JsonUtil.GetInt32(item, "num", 0));

    private static JsonData? Groups(int lv) =>
        ConfigRoleLevelService.Instance.GetRoleLevelInfo(lv)?.IslandGroup;
}
