using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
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
        using var missing = new MissingFile("data/scene_sociaty");
        var canvas = WindowGame.Windows.GetCurrentCanvas()!;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_SOCIATY, false);
        Assert.False(canvas.TakesTouches);
        game.Core.StepUntil(() => canvas.TakesTouches);
        game.Run(0.5);
        Assert.Equal("MainScene", game.World.Scenes.Active.Name);
        Assert.True(canvas.TakesTouches);
        Assert.NotNull(WindowGame.Windows.GetTopWindowSceneObject()?.Get<UIMessageBoxWindow>());
    }

    [Fact]
    public void A_scene_asked_for_during_another_load_follows_it()
    {
        using var missing = new MissingFile("data/scene_sociaty");
        List<string> order = [];
        game.World.Scenes.ActiveChanged += (_, scene) => order.Add(scene.Name);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_SOCIATY, false);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, true);
        game.Core.StepUntil(() => order.Count > 0);
        Assert.Equal(["LoginScene"], order);
    }

    /// <summary>Who loses his line as his fight ends would land in his port, with no data and no way out.</summary>
    [Fact]
    public void Nothing_follows_the_login_that_was_begun_before()
    {
        foreach (var scene in new[] { AssetFamilyName.SCENE_LOGIN, AssetFamilyName.SCENE_MAIN })
            SceneManagerEx.Instance.LoadScene(scene, false);
        game.Core.StepUntil(() => !SceneManagerEx.Instance.IsLoading);
        Assert.Equal("LoginScene", game.World.Scenes.Active.Name);
    }

    /// <summary>A tap could bring another scene after the one that comes: the port, when the player is out already.</summary>
    [Fact]
    public void Nobody_taps_in_a_scene_that_is_about_to_go()
    {
        var taps = 0;
        new SceneObject("sea").Add<TapGesture>().Recognised.Add(_ => taps++);
        Tap();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, false);
        Tap();
        Assert.Equal(1, taps);
        game.Core.StepUntil(() => game.World.Scenes.Active.Name == "LoginScene");
        game.Core.StepUntil(() => game.World.Fingers.ReachScene);

        void Tap()
        {
            game.World.Input.Press(1, new Vector2(20, 20));
            game.Core.Step();
            game.World.Input.Release(1, new Vector2(20, 20));
            game.Core.Step();
        }
    }

    [Fact]
    public void The_fleets_have_a_place_of_their_own()
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        game.Core.StepUntil(() => game.World.FindFirst<FleetScene>() != null);
        game.Core.StepUntil(() => Bundle.AllOpen.Any(bundle => bundle.Name == "atlas/uicommon"));
        Assert.Equal("FleetScene", game.World.Scenes.Active.Name);
        Assert.Empty(game.Core.Errors);
    }

    /// <summary>Its bundle is still open from the last time, and nobody holds it any more.</summary>
    [Fact]
    public void A_scene_that_is_seen_again_keeps_its_bundle_on_the_way()
    {
        const string Fleet = AssetFamilyName.SCENE_FLEET;
        GoTo(Fleet, "FleetScene");
        for (var due = 0; due < 6; due++)
        {
            GoTo(AssetFamilyName.SCENE_LOGIN, "LoginScene");
            var bundle = SceneManagerEx.Instance.GetSceneBundleName(Fleet);
            AssetCache.Instance.UnloadAssetBundle(bundle);
            var frame = 0;
            GoTo(
                Fleet,
                "FleetScene",
                () => AssetCache.Instance.ProcessLoop(frame++ < due ? 0 : 3600 * (due + 1))
            );
        }

        void GoTo(string family, string scene, Action? meanwhile = null)
        {
            SceneManagerEx.Instance.LoadScene(family, false);
            game.Core.StepUntil(() =>
            {
                meanwhile?.Invoke();
                return game.World.Scenes.Active.Name == scene;
            });
            Assert.Equal(scene, game.World.Scenes.Active.Name);
        }
    }

    [Fact]
    public void What_the_player_must_answer_is_asked_again_in_the_next_scene()
    {
        var answers = 0;
        Game.App.Instance!.ShowSingleButtonBox("Lost", "At sea", _ => answers++, Alignment.Center);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, true);
        game.Core.StepUntil(() => game.World.Scenes.Active.Name == "LoginScene");
        game.Run(0.5);
        var box = WindowGame.Windows.GetTopWindowSceneObject()!.Get<UIMessageBoxWindow>()!;
        Assert.Equal("At sea", box.MessageContent);
        game.Click(box.btnOk);
        game.Run(0.5);
        Assert.Equal(1, answers);
        Assert.Null(game.World.FindFirst<UIMessageBoxWindow>());
    }
}
