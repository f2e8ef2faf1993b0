using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Hands out the sections of the arena ranking.</summary>
public sealed class ConfigRankDataService
{
    private static ConfigRankDataService? s_instance;
    private List<ConfigItemRankData>? rankDataList;

    public static ConfigRankDataService Instance => s_instance ??= new();

    private static ConfigRankData Table => ConfigManager.GetInstance().RankData();

    /// <summary>All sections; the list is made once.</summary>
    public List<ConfigItemRankData> GetAllRankDataList() =>
        rankDataList ??= [.. Table.GetConfig().Values];

    public ConfigItemRankData? GetConfigRankData(int level) => Table.GetItem(level);

    /// <summary>The points that a place within a section brings in a minute.</summary>
    public static int GetPoints(ConfigItemRankData? section, int place) =>
        JsonUtil.GetInt32(
            section
                ?.ScoreList.Elements()
                .FirstOrDefault(group => JsonUtil.GetInt32(group, "rankNum", 0) >= place),
            "score",
            0
        );
}
