using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <content>The raid that the player prepares, from the choice of a port to the landing.</content>
public sealed partial class PlayerMainSceneParams
{
    private const int SecondsToLand = 30;

    /// <summary>The port's place on the world map; 0 in a revenge.</summary>
    public int IslandId { get; set; }

    /// <summary>Whose port it is.</summary>
    public string Name { get; set; } = "";

    public int Lv { get; set; }

    /// <summary>All that there is to take.</summary>
    public JsonData? RewardList { get; set; }

    /// <summary>What the landing cost.</summary>
    public int OilCost { get; set; }

    /// <summary>1 when a report led here, else 0.</summary>
    public int IsRevenge { get; set; }

    /// <summary>Who raided the player, in a revenge.</summary>
    public long atk_id { get; set; }

    /// <summary>The report that tells of it.</summary>
    public int revengeMail_id { get; set; }

    /// <summary>Seconds that are left to choose a landing place.</summary>
    public int LeftTime { get; set; }

    /// <summary>The scouted port.</summary>
    public List<BuildItemData> listBuildItem { get; } = [];

    public List<IslandItemData> listIslandItem { get; } = [];

    public void ResumeTime() => LeftTime = SecondsToLand;

    /// <summary>Takes over what a scout saw.</summary>
    public void Init(JsonData? data)
    {
        listBuildItem.Clear();
        listIslandItem.Clear();
        InitBuildList(JsonUtil.GetValues(data, "build_list"));
        InitIslandList(JsonUtil.GetValues(data, "island_list"));
    }

    public void InitBuildList(IEnumerable<JsonData> buildings)
    {
        foreach (var building in buildings)
        {
            listBuildItem.Add(new BuildItemData());
            listBuildItem[^1].Init(building);
        }
    }

    public void InitIslandList(IEnumerable<JsonData> islands)
    {
        foreach (var island in islands)
        {
            listIslandItem.Add(new IslandItemData());
            listIslandItem[^1].Init(island);
        }
    }

    /// <summary>Forgets the raid, and nothing else.</summary>
    public void ClearRaid()
    {
        IslandId = OilCost = Lv = IsRevenge = revengeMail_id = LeftTime = 0;
        (atk_id, Name, RewardList) = (0, "", null);
    }
}
