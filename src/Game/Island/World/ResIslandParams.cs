using Saltmere.Core.App;

namespace Saltmere.Game.Island;

/// <summary>What the windows of the world map remember of the player's choices until he logs out.</summary>
public sealed class ResIslandParams : Singleton<ResIslandParams>
{
    private ResIslandParams() { }

    /// <summary>The form in which he last looked at campaigns: 0 normal, 1 hard.</summary>
    public int carbonDiffMode { get; set; }

    /// <summary>Campaign islands whose talk he has heard.</summary>
    public HashSet<int> ToldIslands { get; } = [];
}
