using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>What the dock is told from outside.</summary>
public sealed class DockSceneParams : Singleton<DockSceneParams>
{
    private DockSceneParams() { }

    /// <summary>The dock shows a ship of another player.</summary>
    public bool isEnemy { get; set; }

    /// <summary>The ship to show first.</summary>
    public int ShipID { get; set; }

    /// <summary>The ships to choose from.</summary>
    public List<int> DataList { get; set; } = [];

    public override void OnPlayerLogout() => (isEnemy, ShipID, DataList) = (false, 0, []);
}
