using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class SceneChangeTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_place_that_cant_be_reached_leaves_the_player_where_he_is()
    {
        var canvas = WindowGame.Windows.GetCurrentCanvas()!;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        Assert.False(canvas.TakesTouches);
        game.Run(4);
        Assert.Equal("MainScene", game.World.Scenes.Active.Name);
        Assert.True(canvas.TakesTouches);
        Assert.NotNull(WindowGame.Windows.GetTopWindowSceneObject()?.Get<UIMessageBoxWindow>());
    }

    [Fact]
    public void A_scene_asked_for_during_another_load_follows_it()
    {
        List<string> order = [];
        game.World.Scenes.ActiveChanged += (_, scene) => order.Add(scene.Name);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, true);
        // Bundles are read on a thread of their own.
        for (var i = 0; i < 2000 && order.Count == 0; i++)
        {
            Thread.Sleep(1);
            game.Core.Step();
        }
        Assert.Equal(["LoginScene"], order);
    }
}
