/*
 * Places motionless ships around the sea and checks where the fight's camera focus settles. Each
 * look first lets the focus see the fight's ships and then updates it, since Place is worth
 * reading only after an update that returned true. The vector passed to Update acts as the view's
 * reach from its centre to each side, so a ship is in sight if she is no further than that from
 * Place. RangeTests supplies the fight and the ships.
 */
using System.Numerics;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

public sealed class FocusTests : RangeTests
{
    [Fact]
    public void View_goes_to_where_most_ships_fight_and_stays_there()
    {
        var focus = new FightFocus();
        var wide = 9000f;
        // Nothing has been seen yet, so there is no place to go to.
        Assert.False(focus.Update(new Vector2(wide), atOnce: true));
        Add(false, 0, 0);
        Add(false, 600, 0);
        Hulk(ShipType.AircraftCarrier, false, new Vector3(0, 0, -3000));
        // Midway between the cruisers at 0 and 600; the carrier far behind doesn't pull the view.
        // The first place is reached in one update even without atOnce.
        Look(new Vector3(300, 0, 0), atOnce: false);

        Add(true, 0, 1000);
        Look(new Vector3(300, 0, 500));
        Add(true, 4000, 600);
        foreach (var x in new[] { 3700, 3900, 4100 })
            Add(false, x, 0);
        // The other group now has four ships against three here, which isn't enough to draw the
        // view away. A fifth is, and the view goes to the middle of that group: x from 3700 to
        // 4300, z from 0 to 600.
        Look(new Vector3(300, 0, 500));
        Add(false, 4300, 0);
        Look(new Vector3(4000, 0, 300));
        // What can't all be seen leaves room for the ship that it is about.
        wide = 100;
        // The cruiser at 3700, 0 is 92 from the centre both ways, which leaves 8 of the reach of
        // 100 between her and the edge.
        Look(new Vector3(3792, 0, 92));

        void Look(Vector3 expected, bool atOnce = true)
        {
            focus.See(Range.Fight.DataSources);
            Assert.True(focus.Update(new Vector2(wide), atOnce));
            Assert.Equal(0, Vector3.Distance(expected, focus.Place with { Y = 0 }), 0.01f);
        }

        void Add(bool isEnemy, float x, float z) =>
            Hulk(ShipType.Cruiser, isEnemy, new Vector3(x, 0, z));
    }

    [Fact]
    public void A_chosen_ship_and_her_goal_stay_in_sight_until_she_is_there()
    {
        const int wide = 500;
        var focus = new FightFocus();
        foreach (var x in new[] { 0, 200, 400 })
            Hulk(ShipType.Cruiser, false, new Vector3(x, 0, 0));
        Hulk(ShipType.Cruiser, true, new Vector3(200, 0, 1000));
        var sent = Hulk(ShipType.Cruiser, false, new Vector3(4000, 0, 0)).SelectControl!;
        Assert.InRange(Look().X, 0, 400);

        sent.ShowSelect();
        Assert.InRange(Look().X, 4000 - wide, 4000 + wide);
        sent.SetMoveObject(new Vector3(4000, 0, 800));
        var seen = Look();
        Assert.InRange(seen.X, 4000 - wide, 4000 + wide);
        // Ship at z 0 and goal at z 800 both fit only if the centre lies between 800 - 500 = 300
        // and 500.
        Assert.InRange(seen.Z, 800 - wide, wide);
        sent.HideSelect();
        Assert.InRange(Look().X, 0, 400);

        Vector3 Look()
        {
            focus.See(Range.Fight.DataSources);
            Assert.True(focus.Update(new Vector2(wide), atOnce: true));
            return focus.Place;
        }
    }

    [Fact]
    public void A_carrier_behind_a_chosen_ship_draws_no_view_away_from_the_fight()
    {
        var focus = new FightFocus();
        Hulk(ShipType.AircraftCarrier, false, new Vector3(0, 0, -600));
        Hulk(ShipType.Cruiser, false, new Vector3(400, 0, 0));
        Hulk(ShipType.Cruiser, false, Vector3.Zero).SelectControl!.ShowSelect();
        Hulk(ShipType.Cruiser, true, new Vector3(0, 0, 800));
        focus.See(Range.Fight.DataSources);
        Assert.True(focus.Update(new Vector2(9000), atOnce: true));
        // Midway between the chosen ship at 0 and the enemy at 800. Counting the carrier at -600
        // would give 100.
        Assert.Equal(400, focus.Place.Z, 1f);
    }

    [Fact]
    public void A_ship_that_is_called_up_is_watched_for_a_while()
    {
        var focus = new FightFocus();
        foreach (var x in new[] { 0, 200, 400 })
            Hulk(ShipType.Cruiser, false, new Vector3(x, 0, 0));
        Hulk(ShipType.Cruiser, true, new Vector3(200, 0, 1000));
        var away = Hulk(ShipType.Cruiser, false, new Vector3(6000, 0, 0));
        Assert.InRange(Look().X, 0, 400);

        focus.Call(away);
        Assert.InRange(Look().X, 5000, 6000);
        for (var steps = 0; focus.IsCalled; steps++)
        {
            // Keeps the test from hanging if the call never wears off.
            Assert.True(steps < 1000);
            Look();
        }
        Assert.InRange(Look().X, 0, 400);

        // One that is sunk by then is no longer there to be watched.
        focus.Call(new object());
        Assert.InRange(Look().X, 0, 400);
        // An unknown object must end the call, not merely be passed over while the call goes on.
        Assert.False(focus.IsCalled);

        Vector3 Look()
        {
            focus.See(Range.Fight.DataSources);
            Assert.True(focus.Update(new Vector2(9000), atOnce: true));
            return focus.Place;
        }
    }
}
