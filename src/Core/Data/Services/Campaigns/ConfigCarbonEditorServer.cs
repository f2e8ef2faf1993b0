/*
 * Gives the campaign editor access to the rows of the CarbonEditor table, by their own id or by
 * island. Lookups and SaveData go through the dictionary that GetCarbonEditorData returns.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Reads and changes the island layouts of the campaign editor.</summary>
public sealed class ConfigCarbonEditorServer
{
    private static ConfigCarbonEditorServer? s_ConfigCarbonEditorServer;

    public static ConfigCarbonEditorServer Instance
    {
        get => s_ConfigCarbonEditorServer ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemCarbonEditor> GetCarbonEditorData() =>
        ConfigManager.GetInstance().CarbonEditor().GetConfig();

    public List<ConfigItemCarbonEditor> GetCarbonEditorListByID(int islandId) =>
        [.. GetCarbonEditorData().Values.Where(row => row.IslandId == islandId)];

    public ConfigItemCarbonEditor? GetCarbonEditorById(int id) =>
        GetCarbonEditorData().GetValueOrDefault(id);

    /// <summary>
    /// Replaces the row with the same Id in its place; a new Id goes to the end.
    /// </summary>
    public void SaveData(ConfigItemCarbonEditor data) => GetCarbonEditorData()[data.Id] = data;
}
