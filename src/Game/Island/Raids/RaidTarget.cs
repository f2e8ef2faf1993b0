using Saltmere.Core.App;
using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>The raid that the player prepares, from the choice of a rival to the landing.</summary>
public sealed class RaidTarget : Singleton<RaidTarget>
{
    private RaidTarget() { }

    /// <summary>The rival's place on the world map.</summary>
    public int IslandId { get; set; }

    public string Name { get; set; } = "";

    public int Lv { get; set; }

    /// <summary>All that there is to take.</summary>
    public JsonData? RewardList { get; set; }

    /// <summary>The fleet that goes, from 1.</summary>
    public int Fleet { get; set; } = 1;
}
