/*
 * Serves campaign missions from the Carbon table, the one that ConfigCarbonService reads and
 * changes too: the whole dictionary, or one row by its id, null if unknown.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Hands out the campaign missions.</summary>
public sealed class ConfigMissionService
{
    private static ConfigMissionService? s_ConfigMissionService;

    public static ConfigMissionService Instance
    {
        get => s_ConfigMissionService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemCarbon> GetMissionList() =>
        ConfigManager.GetInstance().Carbon().GetConfig();

    public ConfigItemCarbon? GgetMissionInfo(int id) =>
        ConfigManager.GetInstance().Carbon().GetItem(id);
}
