/*
 * Checks how asset bundles are counted, kept open and closed, and how the loader finds sprites,
 * templates and scenes in them. Each test lays out bundles through BundledGame, calls Start once
 * they are written, then loads and releases through AssetCache or AssetLoader. BundledGame.Count
 * tells the states apart: a number is the reference count of a bundle that is still held, null
 * means the cache has let go of it. Time passes by hand: Scan moves the cache's clock on, and the
 * app's steps drive routines and scene changes.
 */
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class AssetCacheTests : IDisposable
{
    private readonly BundledGame game = new();

    /// <summary>
    /// The clock of the cache as the test sees it; Scan moves it on, and it starts at zero for each
    /// test.
    /// </summary>
    private float time;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_bundle_stays_open_until_a_scan_finds_it_without_references()
    {
        game.AddText("a").Start();
        game.Cache.LoadAssetBundle("a", "elsewhere");
        game.Cache.LoadAssetBundle("a", "elsewhere");
        Assert.Equal(2, game.Count("a"));
        game.Cache.UnloadAssetBundle("a");
        Scan();
        Assert.Equal(1, game.Count("a"));
        game.Cache.UnloadAssetBundle("a");
        // The last scan was at 11 and this call says 20, which is too soon for another, so the
        // bundle stays with a count of 0. The field itself isn't moved, so the next Scan says 22.
        game.Cache.ProcessLoop(time + 9);
        Assert.Equal(0, game.Count("a"));
        // A load before the next scan takes the waiting bundle up again, and the scan at 22 then
        // has to spare it.
        game.Cache.LoadAssetBundle("a", "elsewhere");
        Scan();
        Assert.Equal(1, game.Count("a"));
        game.Cache.UnloadAssetBundle("a");
        Scan();
        Assert.Null(game.Count("a"));
        Assert.Null(Bundle.FindOpen("a"));
    }

    [Fact]
    public void What_the_active_scene_needs_stays_open_whatever_was_released()
    {
        game.AddText("uilogin")
            .AddScene("scene_login", "LoginScene", "<scene><object name='Sea'/></scene>", "uilogin")
            .Start();
        game.Cache.LoadAssetBundle("scene_login", "elsewhere");
        Assert.True(World.Current.Scenes.Load("LoginScene"));
        game.Cache.UnloadAssetBundle("scene_login");
        Scan();
        // Both counts are 0 and not null: the scan spared the scene's bundle and the one it
        // depends on.
        Assert.Equal((0, 0), (game.Count("scene_login"), game.Count("uilogin")));
        // An empty scene that needs no bundle takes over, so nothing protects the two any longer.
        World.Current.Scenes.Register("next", () => { });
        World.Current.Scenes.Load("next");
        Scan();
        Assert.Equal((null, null), (game.Count("scene_login"), game.Count("uilogin")));
    }

    [Fact]
    public void Dependencies_are_counted_by_loads_and_released_once_a_recorded_list()
    {
        game.AddText("a", "b", "c").AddText("b", "c").AddText("c").Start();
        game.Cache.LoadAssetBundle("a", "elsewhere");
        game.Cache.LoadAssetBundle("a", "elsewhere");
        // Each load of a adds one to a and to the bundles on its own list. c isn't counted again
        // by way of b, or it would stand at 4.
        Assert.Equal((2, 2, 2), (game.Count("a"), game.Count("b"), game.Count("c")));
        game.Cache.UnloadAssetBundle("a");
        game.Cache.UnloadAssetBundle("a");
        // Two unloads take a from 2 to 0, but b and c go from 2 to 1, because the recorded list of
        // dependencies is released once and not per unload.
        Assert.Equal((0, 1, 1), (game.Count("a"), game.Count("b"), game.Count("c")));
    }

    [Theory]
    [InlineData("shader/sea")]
    [InlineData("scene_main")]
    [InlineData("kept/a while")]
    public void Some_bundles_arent_released(string name)
    {
        game.AddText(name, "b").AddText("b").Start();
        // The hold is placed in all three cases but matters to the bundle of that name; the other
        // two are kept because of their own names.
        game.Cache.AddTemporaryPersisterObject("kept/a while");
        game.Cache.LoadAssetBundle(name, "elsewhere");
        game.Cache.UnloadAssetBundle(name);
        // The release is ignored for the dependency as well, so b keeps its count.
        Assert.Equal((1, 1), (game.Count(name), game.Count("b")));
        game.Cache.RemoveTemporaryPersisterObject(name);
        // Lifting the hold brings the count of the held bundle down to 0 without another unload.
        // For the other names it changes nothing.
        Assert.Equal(name.StartsWith("kept") ? 0 : 1, game.Count(name));
    }

    [Fact]
    public void What_nobody_counts_comes_from_newer_copies_once_an_update_has_ended()
    {
        game.AddText("note").Start();
        // The shipped text is empty, and this first read also makes sure that a bundle opened
        // earlier doesn't hide the newer copy later.
        Assert.Empty(Read());
        var newer = new BundleWriter("note");
        newer.Add(new TextAsset("note", [1, 2]));
        Directory.CreateDirectory(Path.Combine(game.Game.Local, "data"));
        File.WriteAllBytes(Path.Combine(game.Game.Local, "data/note"), newer.ToBytes());
        var entry = new MD5FileInfo("data/note", "", 1, 9_000_000_000_000_000_000);
        // The file and its profile entry must both be in place before the update is reported as
        // finished, as the read after that has to find the new bytes.
        AssetProfile.Instance.ForceAddMD5Local("data/note", entry, "", false);
        new SceneObject("Facade").Add<UpdateManager>().ResDownloadFinish(1);
        Assert.Equal([1, 2], Read());

        // Reads through the content folder and not through the cache, so no reference is counted.
        static byte[] Read() => ContentFolder.Shipped.Open("note")!.Load<TextAsset>("note")!.Bytes;
    }

    [Fact]
    public void What_is_missing_is_logged_and_gives_none()
    {
        // The manifest names "gone", but no such bundle is written; a must load all the same.
        game.AddText("a", "gone").Start();
        Assert.Null(game.Cache.LoadAsset("a", "nothing", typeof(TextAsset)));
        // The bundle was opened and counted although the asset wasn't in it.
        Assert.Equal(1, game.Count("a"));
        Assert.NotNull(game.Cache.LoadAsset("a", "a", typeof(TextAsset)));
        Assert.Contains(
            game.Game.App.Core.Errors,
            line => line.Contains("there is no asset named [nothing] in [a]")
        );
        Assert.Null(AssetLoader.Instance.LoadSceneObject("ships", "Nowhere"));
    }

    [Fact]
    public void Two_requests_for_a_bundle_open_it_once()
    {
        game.AddText("a", "b").AddText("b").Start();
        // Both requests start before the app is stepped to completion, so that the second can meet
        // the first at work.
        var first = Start("a");
        var second = Start("a");
        game.Game.App.StepUntil(() => first.IsDone && second.IsDone);
        // The two requests share one count, unlike two direct calls of LoadAssetBundle, which give
        // 2.
        Assert.Equal((1, 1), (game.Count("a"), game.Count("b")));
        Assert.Single(Bundle.AllOpen, bundle => bundle.Name == "a");
    }

    [Fact]
    public void A_request_that_is_stopped_holds_nobody_up()
    {
        game.AddText("a").Start();
        var window = new SceneObject("Window");
        // The routine belongs to the window's component, so destroying the window stops it. A mark
        // left behind by the stopped load would keep the second request waiting.
        window.Add<Asker>().StartRoutine(AssetLoader.Instance.LoadAssetBundleAsync("a"));
        window.DestroyNow();
        var second = Start("a");
        game.Game.App.StepUntil(() => second.IsDone);
        Assert.Equal(1, game.Count("a"));
    }

    [Fact]
    public void A_scene_opens_again_each_time_it_is_visited()
    {
        game.AddScene("scene_dock", "DockScene", "<scene><object name='Crane' /></scene>")
            .AddScene("scene_login", "LoginScene", "<scene><object name='Gate' /></scene>")
            .Start();
        string? left = null;
        // Three visits to two scenes make six entries, so each scene is entered twice more after
        // its bundle was dropped.
        for (var visit = 0; visit < 3; visit++)
            foreach (
                var (bundle, scene, thing) in new[]
                {
                    ("scene_login", "LoginScene", "Gate"),
                    ("scene_dock", "DockScene", "Crane"),
                }
            )
            {
                var opening = Start(bundle);
                game.Game.App.StepUntil(() => opening.IsDone);
                AssetLoader.Instance.LoadScene(bundle, scene);
                game.Game.App.Step();
                Assert.Equal(scene, World.Current.Scenes.Active.Name);
                Assert.NotNull(World.Current.Find(thing));
                // The bundle is released while its scene is active, so this scan spares it and the
                // scan after the next scene change drops it.
                game.Cache.UnloadAssetBundle(bundle);
                Scan();
                Assert.Null(left == null ? null : game.Count(left));
                left = bundle;
            }
    }

    [Fact]
    public void Bundles_of_a_scene_are_released_when_it_is_left()
    {
        game.AddText("ship").AddScene("scene_dock", "Dock", "<scene><object /></scene>").Start();
        AssetLoader.Instance.LoadAssetBundle("ship");
        AssetLoader.Instance.UnloadAssetBundle("ship");
        // An unload through the loader doesn't lower the count at once; the reference is held
        // until the scene has been left.
        Assert.Equal(1, game.Count("ship"));
        AssetLoader.Instance.LoadAssetBundle("scene_dock");
        AssetLoader.Instance.LoadScene("scene_dock", "Dock");
        game.Game.App.Step();
        Scan();
        game.Game.App.Step();
        game.Game.App.Step();
        // The count has fallen to 0 in the steps after the scene change, but the bundle stays
        // until another scan.
        Assert.Equal(0, game.Count("ship"));
        Scan();
        Assert.Null(game.Count("ship"));
    }

    [Fact]
    public void Sprites_come_from_the_atlas_once_a_scene()
    {
        game.AddAtlas("atlas/uiMain", "Anchor", "Wheel").Start();
        var anchor = AssetLoader.Instance.LoadSprite("uiMain", "ANCHOR");
        Assert.Equal("Anchor", anchor!.Name);
        // Another spelling of the name gives the same sprite, and the repeated request adds no
        // reference. A different sprite does, hence the 2 further down.
        Assert.Same(anchor, AssetLoader.Instance.LoadSprite("uiMain", "Anchor"));
        Assert.Equal(1, game.Count("atlas/uiMain"));
        Assert.NotNull(AssetLoader.Instance.LoadSprite("uiMain", "Wheel"));
        Assert.Equal(2, game.Count("atlas/uiMain"));
    }

    [Fact]
    public void A_scene_that_is_soon_entered_again_keeps_its_sprites()
    {
        game.AddAtlas("atlas/uiMain", "Anchor")
            .AddScene("scene_port", "Port", "<scene><object /></scene>")
            .AddScene("scene_dock", "Dock", "<scene><object /></scene>")
            .Start();
        Enter("scene_port", "Port");
        Assert.NotNull(AssetLoader.Instance.LoadSprite("uiMain", "Anchor"));
        Enter("scene_dock", "Dock");
        Scan();
        game.Game.App.Step();
        game.Game.App.Step();
        // The references of the first scene are gone, but no scan has run since, so the atlas is
        // still held.
        Assert.Equal(0, game.Count("atlas/uiMain"));
        Enter("scene_port", "Port");
        // The sprite has to take a new reference on the atlas here, or the following scan would
        // close the bundle under it.
        var anchor = AssetLoader.Instance.LoadSprite("uiMain", "Anchor");
        Scan();
        Assert.False(anchor!.IsUnloaded);
        Assert.Equal(1, game.Count("atlas/uiMain"));

        void Enter(string bundle, string scene)
        {
            AssetLoader.Instance.LoadAssetBundle(bundle);
            AssetLoader.Instance.LoadScene(bundle, scene);
            game.Game.App.Step();
        }
    }

    [Fact]
    public void Templates_are_made_by_family_and_name()
    {
        game.AddTemplate("ships/essex", "Essex", "<object name='Essex' />")
            .AddTemplate("transition", "Fog", "<object name='Fog' />")
            .Start();
        AssetLoader.Instance.Initialize();
        // For "ships" the bundle is found by family and name, ships/essex; "transition" is one
        // bundle in which the name is looked up, whatever its case.
        Assert.Equal("Essex(Clone)", AssetLoader.Instance.LoadSceneObject("ships", "Essex")!.Name);
        Assert.Equal("Fog(Clone)", AssetLoader.Instance.LoadSceneObject("transition", "fog")!.Name);
        // No bundle exists for Lost, so the request has to end at Essex through this entry.
        AlternativeModel.Instance.AddAlternative("ships", ".Lost", "Essex");
        Assert.NotNull(AssetLoader.Instance.LoadSceneObjectWithAlternative("ships", "Lost"));

        SceneObject? made = null;
        AssetLoader.Instance.LoadSceneObjectAsync("ships", "Essex", created => made = created);
        // The callback must not run for a missing template; if it does, the test fails.
        AssetLoader.Instance.LoadSceneObjectAsync("ships", "Missing", _ => Assert.Fail("none"));
        AssetLoader.Instance.LoadSceneObjectAsyncByName("ships", "Essex", null);
        game.Game.App.StepUntil(() => made != null);
        game.Game.App.Step();
        Assert.Equal(
            3,
            World.Current.Scenes.Active.Roots.Count(root => root.Name == "Essex(Clone)")
        );
    }

    /// <summary>
    /// Runs the load as a routine of the app, so the caller must step the app until the routine is
    /// done.
    /// </summary>
    private static Routine Start(string bundle) =>
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(AssetLoader.Instance.LoadAssetBundleAsync(bundle));

    /// <summary>
    /// Has no behaviour; it gives a routine an owner that can be destroyed.
    /// </summary>
    private sealed class Asker : Component;

    /// <summary>
    /// Moves the clock by 11, enough for a scan on every call: 11, 22, 33 and so on.
    /// </summary>
    private void Scan() => game.Cache.ProcessLoop(time += 11);
}
