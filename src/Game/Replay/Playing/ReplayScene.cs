using Saltmere.Game.Resources;

namespace Saltmere.Game.Replay;

/// <summary>The scene in which recorded fights are watched.</summary>
public sealed class ReplayScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.None;

    protected override int FramesToStand => 3;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_REPLAY);
    }
}
