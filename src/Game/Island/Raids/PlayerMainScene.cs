using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A scouted port, to look at.</summary>
public sealed class PlayerMainScene : SceneBase
{
    protected override void OnCreated()
    {
        base.OnCreated();
        BuildPositionUtil.ResetMapSize();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        var port = PlayerMainSceneParams.Instance;
        Object.World.FindFirst<BuildLoader>()?.Init(port.listIslandItem, port.listBuildItem);
        UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPlayerMain", true);
    }
}
