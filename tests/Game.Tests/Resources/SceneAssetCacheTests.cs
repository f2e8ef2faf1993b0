using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class SceneAssetCacheTests : IDisposable
{
    private readonly BundledGame game = new();

    private static SceneAssetCache Cache => SceneAssetCache.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Other_scenes_give_their_count_back_first()
    {
        Start();
        Cache.BeginChangeScene("scene_a", "A");
        Cache.LoadAssetBundle("ship");
        Cache.BeginChangeScene("scene_b", "B");
        Cache.LoadAssetBundle("ship");
        Cache.UnloadAssetBundle("ship");
        Assert.True(IsOpen("ship"));
        Cache.UnloadAssetBundle("ship");
        Assert.False(IsOpen("ship"));
        Assert.True(IsOpen("sea"));
    }

    [Fact]
    public void A_scenes_own_bundle_stays_until_the_scene_is_released()
    {
        Start();
        Cache.BeginChangeScene("scene_a", "A");
        Cache.LoadAssetBundle("scene_a");
        Cache.UnloadAssetBundle("sea");
        Assert.True(IsOpen("sea"));
        Cache.UnloadAssetBundle("scene_a");
        Assert.False(IsOpen("scene_a"));
        Assert.False(IsOpen("sea"));
    }

    [Fact]
    public void A_scene_left_long_ago_is_swept_and_counts_anew_when_entered_again()
    {
        Start();
        Cache.BeginChangeScene("scene_a", "A");
        Cache.LoadAssetBundle("scene_a");
        game.Game.App.Core.Step(6);
        Cache.BeginChangeScene("scene_b", "B");
        Cache.GetSceneAssetRefMgr().UnloadOneSceneNouseBundle();
        Assert.True(IsOpen("scene_a"));
        game.Game.App.Core.Step(11);
        Cache.ProcessLoop((float)Clock.Real);
        Assert.False(IsOpen("scene_a"));
        Cache.BeginChangeScene("scene_a", "A");
        Cache.LoadAssetBundle("scene_a");
        Assert.True(IsOpen("scene_a"));
    }

    [Fact]
    public void What_holds_fonts_or_sprites_and_what_transitions_need_never_closes()
    {
        Start();
        foreach (var name in new[] { "transition", "fog", "atlas/icons" })
        {
            Cache.LoadAssetBundle(name);
            if (name == "atlas/icons")
                Cache.AddAtlasAssetbundleName(
                    name,
                    Cache.LoadAsset(name, "Anchor", typeof(Sprite)) as Sprite
                );
            for (var i = 0; i < 3; i++)
                Cache.UnloadAssetBundle(name);
            Assert.True(IsOpen(name));
        }
        Assert.Equal("Anchor", Cache.GetAtlasAssetBundleList("atlas/icons", "anchor")!.Name);
    }

    [Fact]
    public void Two_routines_open_a_bundle_once_and_both_count_it()
    {
        Start();
        var app = OrbekCore.Instance.GetAppInstance();
        var first = app.AppStartRoutine(Cache.LoadAssetBundleAsync("ship", null, null));
        var second = app.AppStartRoutine(Cache.LoadAssetBundleAsync("ship", null, null));
        game.Game.App.StepUntil(() => first.IsDone && second.IsDone);
        Assert.Single(Bundle.AllOpen, bundle => bundle.Name == "ship");
        Cache.UnloadAssetBundle("ship");
        Assert.True(IsOpen("ship"));
        Cache.UnloadAssetBundle("ship");
        Assert.False(IsOpen("ship"));
    }

    private static bool IsOpen(string name) => Cache.GetLoadedAssetBundle(name) != null;

    private void Start()
    {
        game.AddText("ship", "sea")
            .AddText("sea")
            .AddText("fog")
            .AddText("transition", "fog")
            .AddText("scene_a", "sea")
            .AddAtlas("atlas/icons", "Anchor")
            .Start();
        Cache.Initialize();
    }
}
