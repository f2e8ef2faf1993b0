using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>What the dock is told from outside.</summary>
public sealed class DockSceneParams : Singleton<DockSceneParams>
{
    private DockSceneParams() { }

    /// <summary>The dock shows a ship of another player.</summary>
    public bool isEnemy { get; set; }

    /// <summary>Another player's ship isn't for changing.</summary>
    public bool isEnemyHideButton { get; set; }

    /// <summary>The player came from a fleet already.</summary>
    public bool isHideFleetButton { get; set; }

    /// <summary>The way back from the fleet leads to the dock.</summary>
    public bool IsBackToDock { get; set; }

    /// <summary>The ship to show first.</summary>
    public int ShipID { get; set; }

    /// <summary>The ships to choose from.</summary>
    public List<int> DataList { get; set; } = [];

    /// <summary>The next player's ships are his own again.</summary>
    public override void OnPlayerLogout()
    {
        (isEnemy, isEnemyHideButton, isHideFleetButton, IsBackToDock) = (
            false,
            false,
            false,
            false
        );
        (ShipID, DataList) = (0, []);
    }
}
