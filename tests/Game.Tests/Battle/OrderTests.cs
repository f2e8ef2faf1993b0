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
        // From a plane close to the lens, the last digits of a machine would move each tap by metres.
        camera.Near = 100;
        camera.Far = 9000;
        new SceneObject("Sea") { Layer = Layers.Find("Sea") }.Add<SeaCollider>();
        battle = new FleetFight(3);
        battle.CutSea();
        battle.AddFleet(false, Middle, Middle + new Vector3(0, 0, 900), 4011, 4011, 4011);
        battle.AddFleet(true, Middle + new Vector3(0, 0, 2900), Middle, 4011);
        new SceneObject("FightManager").Add<ShipSelectManager>();
        game.Core.Step();
    }

    private ShipSelectManager Manager => game.World.FindFirst<ShipSelectManager>()!;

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
    public void Chosen_ships_all_sail_to_the_point_that_was_tapped()
    {
        var goal = Middle + new Vector3(0, 0, -1200);
        Manager.SelectAllShip();
        Tap(goal);
        Assert.All(Own, each => Assert.True(each.MoveCommand!.IsUserControl));
        Assert.All(Own, each => Assert.Equal(0, Away(each.SelectControl!.Goal!.Value, goal), 5f));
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
        // Nobody is chosen yet.
        Tap(foe.Position);
        Assert.All(Own, each => Assert.Null(each.SelectControl!.AttackTarget));
        Manager.SelectAllShip();
        Tap(foe.Position);
        Assert.All(Own, each => Assert.Equal(foe, each.MoveCommand!.RecentlyTarget));
        Assert.All(Own, each => Assert.True(each.SelectControl!.IsMoveToTarget()));
    }

    [Fact]
    public void An_order_ends_the_choice()
    {
        var foe = battle.Fight.DataSources.GetShips(true)[0];
        var (first, second) = (Own[0], Own[1]);
        Tap(first.Position);
        Tap(second.Position);
        Assert.True(Manager.IsChoosing);
        Tap(Middle + new Vector3(1200, 0, 0));
        Assert.False(Manager.IsChoosing);
        Assert.All(Own, each => Assert.False(each.SelectControl!.IsChosen));
        Tap(foe.Position);
        Tap(Middle + new Vector3(-1200, 0, 0));
        foreach (var ship in (ShipBase[])[first, second])
        {
            Assert.Null(ship.SelectControl!.AttackTarget);
            Assert.Equal(Middle.X + 1200, ship.SelectControl.Goal!.Value.X, 5f);
        }

        // The next ship begins a new choice, by a tap on her or on her card.
        Tap(second.Position);
        Tap(foe.Position);
        Assert.Null(first.SelectControl!.AttackTarget);
        Assert.Equal(foe, second.SelectControl!.AttackTarget);
        Manager.SelectSingleShip(first);
        Tap(foe.Position);
        Assert.Equal(foe, first.SelectControl.AttackTarget);
        Manager.SelectAllShip();
        Tap(Middle + new Vector3(-1200, 0, 0));
        Assert.All(Own, each => Assert.True(each.MoveCommand!.IsUserControl));
    }

    [Fact]
    public void Taps_on_allies_are_for_nobody()
    {
        var ally = Own[1];
        ally.SetIsFriend(true);
        ally.SetSelectControl(null);
        Manager.SelectAllShip();
        Tap(ally.Position);
        Assert.True(Manager.IsChoosing);
        Assert.False(Own[0].MoveCommand!.IsUserControl);
    }

    private static float Away(Vector3 one, Vector3 other) =>
        Vector3.Distance(one with { Y = 0 }, other with { Y = 0 });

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
