using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Where the player walks around one ship: one of his own, another player's, or one that the shop offers.</summary>
public sealed class DockScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    public override void OnTriggerguidance()
    {
        base.OnTriggerguidance();
        var guide = GuideDataManager.Instance;
        if (guide.CurrentData == null)
            return;
        guide.AddGuidePanel();
        NextGuid();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        var dock = DockSceneParams.Instance;
        if (dock.ShopSkinPreviewData is { OwnSkinId: not 0 and var paint } own)
            UIShipAssemblePreviewWindow.Show(own, paint);
        else if (dock.ShopSkinPreviewData != null)
            UIManager.Instance.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                nameof(UIShipPreviewWindow)
            );
        else
        {
            UIManager
                .Instance.PushWindowSimple(AssetFamilyName.UISHIPDISPOSITION, true)
                ?.Get<UIShipDisposition>()
                ?.ShowShip(DataPool.Instance.shipDataMgr.GetDockShipItemData(dock.ShipID));
            dock.ShipID = 0;
        }
        SoundManager.Instance.PlayBackgroundMusic("Dock", true);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_DOCK);
    }
}
