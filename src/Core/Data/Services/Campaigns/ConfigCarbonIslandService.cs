using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Reads and changes the islands on which campaign missions are fought.</summary>
public sealed class ConfigCarbonIslandService
{
    private static ConfigCarbonIslandService? s_ConfigCarbonIslandService;

    public static ConfigCarbonIslandService Instance
    {
        get => s_ConfigCarbonIslandService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemCarbonIsland> GetConfig() =>
        ConfigManager.GetInstance().CarbonIsland().GetConfig();

    /// <summary>A mission's row; a new one without islands when it has none.</summary>
    public ConfigItemCarbonIsland GetCarbonIslandInfo(int id) =>
        GetConfig().GetValueOrDefault(id)
        ?? new ConfigItemCarbonIsland { Id = id, Islands = JsonData.NewArray() };

    public void SaveData(ConfigItemCarbonIsland data) => GetConfig()[data.Id] = data;
}
