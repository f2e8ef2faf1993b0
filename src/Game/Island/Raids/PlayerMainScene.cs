using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A scouted port, to look at.</summary>
public sealed class PlayerMainScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    protected override void OnCreated()
    {
        base.OnCreated();
        BuildPositionUtil.ResetMapSize();
        // The last campaign or island fight may have had a smaller map.
        FightMap.Instance.SetMapWidth(Const.MAP_WIDTH);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        var port = PlayerMainSceneParams.Instance;
        Object.World.FindFirst<BuildLoader>()?.Init(port.listIslandItem, port.listBuildItem);
        UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPlayerMain", true);
    }
}
