using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Tests.Effects;

public sealed class EffectPoolTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly World world;
    private readonly EffectPool pool;

    public EffectPoolTests()
    {
        world = new World(time);
        pool = new SceneObject("EffectPool").Add<EffectPool>();
        pool.AddObject(new SceneObject("Splash"), 0);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void What_was_switched_off_comes_back_all_the_same()
    {
        var splash = pool.GetTransform("Splash")!;
        var resets = 0;
        pool.Despawn(splash, 3, () => resets++);
        pool.Despawn(splash, 0, () => resets++);
        splash.SetActive(false);
        Wait(2.9);
        Assert.Equal((1, 0), (pool.LentCount, resets));

        Wait(0.2);
        Assert.Equal((0, 1), (pool.LentCount, resets));
        Assert.Same(splash, pool.GetTransform("Splash"));
        Assert.True(splash.IsActive);
        Assert.Null(pool.GetTransform("Wave"));
    }

    [Fact]
    public void What_went_with_its_parent_is_forgotten()
    {
        var ship = new SceneObject("Ship");
        var splash = pool.GetTransform("Splash")!;
        splash.SetParent(ship);
        pool.Despawn(splash, 1);
        ship.DestroyNow();
        Wait(2);

        Assert.Equal(0, pool.LentCount);
        for (var i = 0; i < 20; i++)
            Assert.False(pool.GetTransform("Splash")!.IsDestroyed);
    }

    private void Wait(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1)
        {
            time.Seconds += Math.Min(0.1, seconds);
            world.Step();
        }
    }
}
