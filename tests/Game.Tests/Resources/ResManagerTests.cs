using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class ResManagerTests : IDisposable
{
    private readonly BundledGame game = new();
    private AppFacade facade = null!;

    private ResManager Bundles => facade.GetResManager()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Requests_for_a_bundle_share_one_opening_and_one_set_of_assets()
    {
        Start();
        var answers = new List<IReadOnlyList<Asset>>();
        Bundles.LoadSprite("atlas/icons", answers.Add);
        Bundles.LoadSprite("atlas/icons", answers.Add);
        Until(() => answers.Count == 2);
        Bundles.LoadSprite("atlas/icons", answers.Add);
        Assert.Equal(3, answers.Count);
        Assert.Same(answers[0], answers[2]);
        Assert.Single(Bundle.AllOpen, bundle => bundle.Name == "atlas/icons");
    }

    [Fact]
    public void An_instance_holds_its_bundle_until_half_a_minute_after_its_end()
    {
        Start();
        SceneObject? made = null;
        Bundles.LoadSceneobject("ship", created => made = created);
        Until(() => made != null);
        var copy = Bundles.CopySceneobject(made!);
        made!.DestroyNow();
        Wait(40);
        Assert.NotNull(Bundle.FindOpen("ship"));
        copy.DestroyNow();
        Wait(20);
        Assert.NotNull(Bundle.FindOpen("ship"));
        Wait(20);
        Assert.Null(Bundle.FindOpen("ship"));
        Assert.Null(Bundle.FindOpen("sea"));
    }

    [Fact]
    public void Bundles_that_need_each_other_are_counted_and_released_once()
    {
        Start();
        Bundles.AddReff("round", 0);
        Bundles.ReduceReff("round");
        // Both "a" and "b" need "sea"; the second of these walks still holds it.
        Bundles.AddReff("a", 0);
        Bundles.AddReff("a", 0);
        Bundles.ReduceReff("a");
        SceneObject? made = null;
        Bundles.LoadSceneobject("ship", created => made = created);
        Until(() => made != null);
        made!.DestroyNow();
        Wait(40);
        Assert.Null(Bundle.FindOpen("ship"));
        Assert.NotNull(Bundle.FindOpen("sea"));
    }

    [Fact]
    public void A_table_of_needs_is_read_from_a_text_file()
    {
        Start();
        var path = Path.Combine(game.Game.Local, "needs.txt");
        Assert.Empty(Bundles.GetResDependInfos(path));
        File.WriteAllLines(path, ["2", "ship", "2", "sea", "sky", "sea", "0"]);
        var needs = Bundles.GetResDependInfos(path);
        Assert.Equal(["sea", "sky"], needs["ship"]);
        Assert.Empty(needs["sea"]);
    }

    [Fact]
    public void A_bundle_that_is_missing_or_unknown_calls_nobody()
    {
        Start();
        File.Delete(Path.Combine(game.Game.Shipped, "data/ship"));
        Bundles.LoadSceneobject("ship", _ => Assert.Fail("none"));
        Bundles.LoadSceneobject("unknown", _ => Assert.Fail("none"));
        Wait(1);
    }

    [Fact]
    public void Images_count_as_users_and_the_newest_picture_wins()
    {
        Start();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var image = new SceneObject("Image", canvas.Object).Add<ExImage>();
        var gone = new SceneObject("Gone", canvas.Object).Add<ExImage>();
        image.SetSprite("atlas/icons", "wheel");
        image.SetSprite("atlas/more", "flag");
        image.SetSprite("atlas/icons", "anchor");
        gone.SetSprite("atlas/icons", "anchor");
        gone.Object.DestroyNow();
        Until(() => image.Sprite != null && Bundle.FindOpen("atlas/more") != null);
        Wait(1);
        Assert.Equal("Anchor", image.Sprite!.Name);
        Wait(80);
        Assert.Null(Bundle.FindOpen("atlas/more"));
        Assert.NotNull(Bundle.FindOpen("atlas/icons"));
    }

    [Fact]
    public void A_pool_hands_out_what_came_back_last()
    {
        Start();
        Bundles.CreatSceneobjectPool("ship");
        var pools = facade.GetPoolManager()!;
        Until(() => pools.IsPoolExist("ship"));
        var first = pools.GetSceneobjectFromPool("ship");
        var second = pools.GetSceneobjectFromPool("ship");
        Bundles.DestroySceneobject(first);
        Bundles.DestroySceneobject(second);
        Bundles.DestroySceneobject(second);
        Assert.False(second.IsActive);
        Assert.Same(second, pools.GetSceneobjectFromPool("ship"));
        Assert.Same(first, pools.GetSceneobjectFromPool("ship"));
        Assert.NotSame(second, pools.GetSceneobjectFromPool("ship"));
        facade.LogOut();
        Assert.False(pools.IsPoolExist("ship"));
        Assert.False(second.IsGone());
    }

    private void Start()
    {
        game.AddTemplate("ship", "Ship", "<object name='Ship' />", "sea")
            .AddText("sea")
            .AddAtlas("atlas/icons", "Anchor", "Wheel")
            .AddAtlas("atlas/more", "Flag")
            .AddText("round", "trip")
            .AddText("trip", "round")
            .AddText("a", "b", "sea")
            .AddText("b", "sea")
            .Start();
        facade = new SceneObject("Facade").Add<AppFacade>();
        Until(() => facade.GetResManager() != null);
    }

    private void Until(Func<bool> condition) => game.Game.App.StepUntil(condition);

    private void Wait(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 0.25f)
            game.Game.App.Core.Step(0.25);
    }
}
