using Saltmere.Core.App;

namespace Saltmere.Game.Fleet;

/// <summary>Whose dock is open: the player's, unless the guild's says otherwise.</summary>
public sealed class UIDockManger : SingletonMono<UIDockManger>
{
    public static class OpenScene
    {
        public const int Unknown = 0;
        public const int Main = 1;
        public const int Union = 2;
    }

    public int NowOpScene { get; set; }

    public override void OnAwake() => NowOpScene = OpenScene.Main;
}
