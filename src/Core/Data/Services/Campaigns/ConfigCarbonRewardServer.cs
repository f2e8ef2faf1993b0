/*
 * Looks up campaign rewards, which are filed by an outer key and then by an inner one.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Reads the rewards of campaign missions.</summary>
public sealed class ConfigCarbonRewardServer
{
    private static ConfigCarbonRewardServer? s_ConfigCarbonRewardServer;

    public static ConfigCarbonRewardServer Instance
    {
        get => s_ConfigCarbonRewardServer ??= new();
        set { }
    }

    public OrderedDictionary<int, OrderedDictionary<int, ConfigItemCarbonReward>> GetConfig() =>
        ConfigManager.GetInstance().CarbonReward().GetConfig();

    /// <summary>
    /// For an unknown key the empty set is new and not added to the table.
    /// </summary>
    public OrderedDictionary<int, ConfigItemCarbonReward> GetReward(int key) =>
        GetConfig().GetValueOrDefault(key) ?? [];
}
