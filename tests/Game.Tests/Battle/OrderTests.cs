using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Leads a fleet by taps, seen from straight above.</summary>
public sealed class OrderTests : IDisposable
{
    private static readonly Vector3 Middle = new(3600, 0, 3600);

    private readonly WindowGame game = new();
    private readonly FleetFight battle;
    private readonly Camera camera;

    public OrderTests()
    {
        WindowGame.LoadTables();
        camera = Camera.Main!;
        camera.Object.PlaceAt(Middle + new Vector3(0, 4000, 0), Angles.ToRotation(90, 0, 0));
        camera.Far = 9000;
        new SceneObject("Sea") { Layer = Layers.Find("Sea") }.Add<SeaCollider>();
        battle = new FleetFight(3);
        battle.CutSea();
        battle.AddFleet(false, Middle, Middle + new Vector3(0, 0, 900), 4011, 4011, 4011);
        battle.AddFleet(true, Middle + new Vector3(0, 0, 2900), Middle, 4011);
        new SceneObject("FightManager").Add<ShipSelectManager>();
        game.Core.Step();
    }

    private List<ShipBase> Own => battle.Fight.DataSources.GetShips(false);

    public void Dispose()
    {
        battle.Fight.End();
        game.Dispose();
    }

    [Fact]
    public void Chosen_ship_sails_to_the_point_and_then_minds_the_enemy_again()
    {
        var ship = Own[0];
        var goal = Middle + new Vector3(-1100, 0, -1100);
        Tap(goal);
        Assert.All(Own, each => Assert.False(each.MoveCommand!.IsUserControl));

        Tap(ship.Position);
        Tap(goal);
        Assert.Equal([ship], Own.Where(each => each.MoveCommand!.IsUserControl));

        var nearest = float.PositiveInfinity;
        for (var step = 0; step < 3000 && ship.MoveCommand!.IsUserControl; step++)
        {
            battle.Fight.Step();
            nearest = Math.Min(nearest, ship.GetDistance(goal));
        }
        Assert.False(ship.MoveCommand!.IsUserControl);
        Assert.InRange(nearest, 390, 400);
        battle.Fight.Step();
        Assert.Equal(battle.Fight.DataSources.GetShips(true)[0], ship.MoveCommand.RecentlyTarget);
    }

    [Fact]
    public void Ships_sent_to_one_point_take_places_around_it()
    {
        var goal = Middle + new Vector3(0, 0, -1200);
        var manager = game.World.FindFirst<ShipSelectManager>()!;
        manager.SelectAllShip();
        Tap(goal);
        Assert.All(Own, each => Assert.True(each.MoveCommand!.IsUserControl));
        for (var step = 0; step < 3000; step++)
        {
            if (Own.All(each => !each.MoveCommand!.IsUserControl))
                break;
            battle.Fight.Step();
        }
        Assert.All(Own, each => Assert.False(each.MoveCommand!.IsUserControl));
        foreach (var ship in Own)
            Assert.True(ship.GetDistance(goal) < 700, $"{ship.GetDistance(goal)} away");
    }

    [Fact]
    public void Enemy_under_the_finger_becomes_the_target_of_all_chosen_ships()
    {
        battle.AddFleet(true, Middle + new Vector3(900, 0, 0), Middle, 4011);
        var foe = battle.Fight.DataSources.GetShips(true)[^1];
        battle.Fight.Step();
        game.World.FindFirst<ShipSelectManager>()!.SelectAllShip();
        Tap(foe.Position);
        Assert.All(Own, each => Assert.Equal(foe, each.MoveCommand!.RecentlyTarget));
        Assert.All(Own, each => Assert.True(each.SelectControl!.IsMoveToTarget()));
    }

    [Fact]
    public void Choice_stays_after_an_order_and_a_tap_near_an_enemy_means_her()
    {
        var foe = battle.Fight.DataSources.GetShips(true)[0];
        Tap(Own[1].Position);
        Tap(Middle + new Vector3(1200, 0, 0));
        Tap(foe.Position + new Vector3(0, 0, 220));
        Assert.Equal(foe, Own[1].SelectControl!.AttackTarget);
        Assert.Null(Own[0].SelectControl!.AttackTarget);

        // Another ship begins a new choice.
        Tap(Own[0].Position);
        Tap(Middle + new Vector3(-1200, 0, 0));
        Assert.True(Own[0].MoveCommand!.IsUserControl);
        Assert.Equal(foe, Own[1].SelectControl!.AttackTarget);
    }

    [Fact]
    public void Without_a_choice_a_tap_on_an_enemy_is_for_all()
    {
        var foe = battle.Fight.DataSources.GetShips(true)[0];
        Tap(foe.Position);
        Assert.All(Own, each => Assert.Equal(foe, each.SelectControl!.AttackTarget));
    }

    [Fact]
    public void Who_is_sent_at_the_same_enemy_lets_heavier_ships_go_ahead()
    {
        const int battleship = 2011;
        battle.AddFleet(false, Middle, Middle + new Vector3(0, 0, 900), battleship);
        var foe = battle.Fight.DataSources.GetShips(true)[0];
        var (light, heavy) = (Own[0], Own[^1]);
        Tap(foe.Position);
        for (var step = 0; step < 3000 && light.GetDistance(foe) > 900; step++)
            battle.Fight.Step();
        Assert.InRange(heavy.GetDistance(foe), 0, light.GetDistance(foe));
    }

    [Fact]
    public void Allies_lie_in_nobodys_way()
    {
        var ally = Own[1];
        ally.SetIsFriend(true);
        ally.SetSelectControl(null);
        game.World.FindFirst<ShipSelectManager>()!.SelectAllShip();
        Tap(ally.Position);
        Assert.True(Own[0].MoveCommand!.IsUserControl);
    }

    private void Tap(Vector3 place)
    {
        var seen = camera.WorldToScreen(place);
        var at = new Vector2(seen.X, seen.Y);
        game.World.Pointers.Press(0, at);
        game.Core.Step();
        game.World.Pointers.Release(0, at);
        game.Core.Step();
        game.Run(0.4);
    }
}
