namespace Saltmere.Core.Data.Services;

using Ships = OrderedDictionary<int, ConfigItemCarbonShip>;

/// <summary>Reads and changes the ships that campaign missions place.</summary>
public sealed class ConfigCarbonShipService
{
    private static ConfigCarbonShipService? s_ConfigCarbonShipService;

    public static ConfigCarbonShipService Instance
    {
        get => s_ConfigCarbonShipService ??= new();
        set { }
    }

    public OrderedDictionary<int, Ships> GetConfig() =>
        ConfigManager.GetInstance().CarbonShip().GetConfig();

    /// <summary>A mission's ships; a new, empty set when it has none.</summary>
    public KeyValuePair<int, Ships> GetCarbonShips(int key) =>
        new(key, GetConfig().GetValueOrDefault(key) ?? []);

    public void SaveData(KeyValuePair<int, Ships> pair) => GetConfig()[pair.Key] = pair.Value;
}
