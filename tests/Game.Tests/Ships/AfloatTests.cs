/*
 * Sails a ship past the end of her way, where she starts again, and measures her wake before and
 * after to see that the jump back isn't drawn.
 */
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Ships;

public sealed class AfloatTests
{
    [Fact]
    public void A_ship_that_comes_round_again_doesnt_draw_her_wake_across_the_sea()
    {
        using var core = new TestCore();
        var ship = new SceneObject("Ship");
        var afloat = ship.Add<Afloat>();
        (afloat.Speed, afloat.Way) = (10, 100);
        var wake = new SceneObject("Wake", ship).Add<Trail>();
        wake.Seconds = 60;
        Sail(9);
        Assert.InRange(wake.Bounds.Size.Z, 80, 95);
        // Eleven seconds at speed 10 make 110 units, 10 beyond the way of 100, so only the part
        // since the return may remain.
        Sail(2);
        Assert.InRange(wake.Bounds.Size.Z, 5, 20);

        void Sail(double seconds)
        {
            for (var end = Clock.Now + seconds; Clock.Now < end; )
                core.Step(0.1);
        }
    }
}
