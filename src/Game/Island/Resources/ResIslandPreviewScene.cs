/*
 * Sizes the building grid to the island type that SceneState holds, then opens the preview window
 * over the scene, and undoes the sizing when the scene ends.
 */
using Saltmere.Core.Data;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The works of a resource island, to look at before the fight.</summary>
public sealed class ResIslandPreviewScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    protected override void OnCreated()
    {
        base.OnCreated();
        var island = ConfigManager
            .GetInstance()
            .ResIsland()
            .GetItem(SceneState.Instance.RES_IslandType);
        BuildPositionUtil.SetMapSize(island?.Size ?? Const.MAP_WIDTH);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UIManager.Instance.PushWindow(
            AssetFamilyName.UIRESISLAND,
            "UIResIslandPreviewWindow",
            true
        );
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The map size is static and outlives the scene, so without this later scenes would keep
        // the island's size.
        BuildPositionUtil.ResetMapSize();
    }
}
