using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>A scene that needs the game's tables and assets as the game itself loads them.</summary>
public abstract class GameGallery : GalleryScene
{
    public override void Build(World world)
    {
        new SceneObject("Canvas").Add<Canvas>();
        if (App.Instance == null)
            new SceneObject("App").Add<App>().StartsGame = false;
        new SceneObject("Beginning").Add<Beginning>().Begin = () =>
        {
            ConstLoader.ConstInit();
            ConfigManagerBase.Instance.LoadAllConfigJson();
            Begin(world);
        };
    }

    /// <summary>All services are at hand.</summary>
    protected abstract void Begin(World world);

    private sealed class Beginning : Component
    {
        public Action Begin { get; set; } = null!;

        protected override void OnStarted() => Begin();
    }
}
