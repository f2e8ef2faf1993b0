/*
 * Joins the tables that describe campaign missions. Missions come from the Carbon table by their
 * id; stages, events, ships and buildings come from tables that group rows under an outer id, from
 * which the methods pick by a field of the row. Single lookups give null when nothing matches, the
 * lists come back empty.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Answers what belongs to a campaign mission: its stages, events, ships and buildings.</summary>
public sealed class ConfigCarbonService
{
    private static ConfigCarbonService? s_ConfigCarbonService;

    public static ConfigCarbonService Instance
    {
        get => s_ConfigCarbonService ??= new();
        set { }
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>The missions that are open from the start, then those that each passed one opens.</summary>
    public List<ConfigItemCarbon> GetOpenCarbonList(List<int> passCarbonIdList)
    {
        // A mission without entries in NeedPass is open from the start.
        var open = GetConfig().Values.Where(row => row.NeedPass.Elements().Count == 0).ToList();
        foreach (var passed in passCarbonIdList)
        foreach (var id in GetCarbonItemByID(passed)?.NextOpenList.Elements() ?? [])
            if (GetCarbonItemByID(id.ToInt32()) is { } next)
                open.Add(next);
        // Passed missions aren't taken out, and one that two passed missions open is listed for
        // both: if 1 and 2 each open 3, it is there twice.
        return open;
    }

    public ConfigItemCarbon? GetCarbonItemByID(int carbonID) => Tables.Carbon().GetItem(carbonID);

    public ConfigItemCarbonUi? GetCarbonUiItemByID(int carbonID) =>
        Tables.CarbonUi().GetItem(carbonID);

    public OrderedDictionary<int, ConfigItemCarbon> GetConfig() => Tables.Carbon().GetConfig();

    public void SaveData(ConfigItemCarbon data) => GetConfig()[data.Id] = data;

    /// <summary>
    /// The stage is compared with the field StageId, not with the key of the row inside its group.
    /// </summary>
    public ConfigItemCarbonStage? GetCarbonStage(int id, int stage) =>
        Tables.CarbonStage().GetListItem(id).FirstWith(stage, row => row.StageId);

    public ConfigItemCarbonEvent? GetCarbonEventByID(int carbonId, int id) =>
        Tables.CarbonEvent().GetListItem(carbonId).FirstWith(id, row => row.EventId);

    public ConfigItemCarbonShipCreator? GetCarbonShipCreator(int id, int createId) =>
        Tables.CarbonShipCreator().GetListItem(id).FirstWith(createId, row => row.CreatorId);

    /// <param name="id">The set of buildings that a stage names, not the mission.</param>
    public List<ConfigItemCarbonBuild> GetCarbonBuildData(int id, int stage) =>
        [
            .. (Tables.CarbonBuild().GetListItem(id) ?? []).Values.Where(row =>
                row.CarbonStage == stage
            ),
        ];

    /// <summary>
    /// Its carbonId goes on as the id of a set of buildings, so it has to be the one that the stage
    /// names.
    /// </summary>
    public List<ConfigItemCarbonBuild> GetCarbonBuildByStage(int carbonId, int stage) =>
        GetCarbonBuildData(carbonId, stage);

    /// <summary>
    /// The list is new, but its rows are those of the table, so changing a row changes it for other
    /// readers.
    /// </summary>
    public List<ConfigItemCarbonShip> GetCarbonShipByStage(int carbonId, int stage) =>
        [
            .. (Tables.CarbonShip().GetListItem(carbonId) ?? []).Values.Where(row =>
                row.CarbonStage == stage
            ),
        ];
}
