using Saltmere.Core.App;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <summary>What the dock is told from outside. Whoever opens it sets all that he relies on.</summary>
public sealed class DockSceneParams : Singleton<DockSceneParams>
{
    private DockSceneParams() { }

    /// <summary>The dock shows a ship of another player, with all that is on her.</summary>
    public bool isEnemy { get; set; }

    /// <summary>Another player's ship isn't for changing.</summary>
    public bool isEnemyHideButton { get; set; }

    /// <summary>The player came from a fleet already.</summary>
    public bool isHideFleetButton { get; set; }

    /// <summary>The dock has been left for the port.</summary>
    public bool IsShowDock { get; set; }

    /// <summary>The way back from the fleet leads to the dock.</summary>
    public bool IsBackToDock { get; set; }

    /// <summary>The ship to show first.</summary>
    public int ShipID { get; set; }

    /// <summary>The ships to choose from.</summary>
    public List<int>? DataList { get; set; } = [];

    /// <summary>Another player's ship, for scripts.</summary>
    public ShipItemData? EnemyShipData { get; set; }

    /// <summary>An offer of the shop to look at, in place of a ship of the player's.</summary>
    public ShopSkinPreviewData? ShopSkinPreviewData { get; set; }

    public void InitShopSkinPreviewData(GiftData gift)
    {
        ShopSkinPreviewData = new ShopSkinPreviewData();
        ShopSkinPreviewData.Init(gift);
    }

    public void SetPreviewDataNull() => ShopSkinPreviewData = null;
}
