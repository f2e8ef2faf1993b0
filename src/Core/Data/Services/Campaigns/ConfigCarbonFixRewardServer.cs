/*
 * Reads and replaces sets of fixed rewards, which are filed by an outer key and, within it, by an
 * inner one. GetFixRewards and SaveData pass a set together with its outer key.
 */
namespace Saltmere.Core.Data.Services;

using Rewards = OrderedDictionary<int, ConfigItemCarbonFixedReward>;

/// <summary>Reads and changes the rewards that a campaign mission always gives.</summary>
public sealed class ConfigCarbonFixRewardServer
{
    private static ConfigCarbonFixRewardServer? s_ConfigCarbonFixRewardServer;

    public static ConfigCarbonFixRewardServer Instance
    {
        get => s_ConfigCarbonFixRewardServer ??= new();
        set { }
    }

    public OrderedDictionary<int, Rewards> GetConfig() =>
        ConfigManager.GetInstance().CarbonFixedReward().GetConfig();

    /// <summary>
    /// An unknown key gives a new set that enters the table only through SaveData.
    /// </summary>
    public KeyValuePair<int, Rewards> GetFixRewards(int key) =>
        new(key, GetConfig().GetValueOrDefault(key) ?? []);

    public void SaveData(KeyValuePair<int, Rewards> pair) => GetConfig()[pair.Key] = pair.Value;
}
