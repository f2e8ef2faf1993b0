using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Fleet;

/// <summary>The fleet is the same, whether the player moves models on the water or pictures in a window.</summary>
public sealed class FleetViewTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public FleetViewTests()
    {
        game.AwaitPort();
        hand = new Hand(game);
    }

    private World World => game.Core.World;

    /// <summary>As the server has told it.</summary>
    private static string Fleet =>
        string.Join(
            ' ',
            FleetPlan
                .OwnShips.OrderBy(ship => ship.FleetPosition)
                .Select(ship => $"{ship.FleetPosition}:{ship.FleetShipId}")
        );

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("scene")]
    [InlineData("UIShipFleet")]
    [InlineData("UIShipFleetBoard")]
    public void Ships_change_places_leave_and_join(string view)
    {
        var ships = FleetPlan.Ships.Select(ship => ship.FleetShipId).ToArray();
        Assert.Equal($"1:{ships[0]} 2:{ships[1]}", Fleet);
        Open(view);

        Move(ships[0], 2);
        game.Await(() => Fleet == $"1:{ships[1]} 2:{ships[0]}", "the exchange, not " + Fleet);
        Move(ships[0], 6);
        game.Await(() => Fleet == $"1:{ships[1]} 6:{ships[0]}", "the move");
        TakeOut(ships[0]);
        game.Await(() => Fleet == $"1:{ships[1]}", "her leave");
        game.Run(0.5);
        hand.Drag(Hand.Of(Card(ships[0])), At(5));
        game.Await(() => Fleet == $"1:{ships[1]} 5:{ships[0]}", "her return");
        game.Await(
            () =>
                ships[0]
                == (World.FindFirst<FleetBoard>() == null ? Model(5).GetID() : Slot(5).ShipId),
            "the sight of her"
        );
    }

    /// <summary>The server is asked first, and a ship that comes from the strip stands nowhere until it has answered.</summary>
    [Theory]
    [InlineData("scene")]
    [InlineData("UIShipFleet")]
    public void A_ship_stays_in_sight_when_she_is_let_go(string view)
    {
        var ship = FleetPlan.Ships[0].FleetShipId;
        FleetPlan.Remove(ship);
        game.Await(() => !FleetPlan.IsShipUsing(ship), "her leave");
        Open(view);
        var (from, to, input) = (Hand.Of(Card(ship)), At(5), World.Input);
        input.Press(1, from);
        game.Run(0.05);
        foreach (var share in (float[])[0.3f, 0.6f, 1])
        {
            input.Move(1, Vector2.Lerp(from, to, share));
            game.Run(0.05);
        }
        Assert.True(IsSeen(ship));
        input.Release(1, to);
        var after = 0;
        game.Await(
            () =>
            {
                Assert.True(IsSeen(ship));
                return FleetPlan.IsShipUsing(ship) && after++ > 10;
            },
            "her return"
        );
    }

    [Theory]
    [InlineData("scene")]
    [InlineData("UIShipFleet")]
    public void Nobody_who_is_still_being_asked_for_makes_way_for_the_next(string view)
    {
        var ships = FleetPlan.Ships.Select(ship => ship.FleetShipId).ToArray();
        foreach (var ship in ships)
        {
            FleetPlan.Remove(ship);
            game.Await(() => !FleetPlan.IsShipUsing(ship), "her leave");
        }
        Open(view);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Drag(Hand.Of(Card(ships[0])), At(5));
            Assert.True(IsSeen(ships[0]));
            hand.Drag(Hand.Of(Card(ships[0])), new Vector2(80, 500));
            Assert.True(IsSeen(ships[0]));
            hand.Drag(Hand.Of(Card(ships[1])), At(6));
            Assert.True(IsSeen(ships[0]));
        }
        game.Run(1);
        game.Await(() => Fleet == $"5:{ships[0]} 6:{ships[1]}", "both, not " + Fleet);
    }

    [Theory]
    [InlineData(ShipFleetType.EditFleet)]
    [InlineData(ShipFleetType.ResIslandDefend)]
    public void A_ship_that_the_server_refuses_is_seen_on_her_place_until_then(int fleet)
    {
        var ship = FleetPlan.Ships[0].FleetShipId;
        FleetPlan.Remove(ship);
        game.Await(() => !FleetPlan.IsShipUsing(ship), "her leave");
        game.ChangePlayer(player => player["ship"]["ship_list"] = JsonData.NewArray());
        UIShipFleetManager.Instance.NowShipFleetType = fleet;
        Open("UIShipFleet");
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Drag(Hand.Of(Card(ship)), At(5));
            Assert.True(IsSeen(ship));
        }
        game.Await(() => !IsSeen(ship), "the refusal");
    }

    [Fact]
    public void Back_ends_a_ship_s_move_and_then_leads_out()
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        game.Await(() => World.FindFirst<UIShipFleetListCell>() != null, "the fleet");
        game.Run(1);
        hand.Tap(Model(1).Object.Position);
        hand.Tap(World.FindFirst<UIShipFleetButtonItem>()!.btnMove);
        var move = World.FindFirst<FleetShipMoveControl>()!;
        Assert.True(move.IsMoveShip);
        game.PressBack();
        game.Run(1);
        Assert.Equal(("FleetScene", false), (game.Scene, move.IsMoveShip));
        game.PressBack();
        game.Await(() => game.Scene != "FleetScene", "the way out");
    }

    [Fact]
    public void A_ship_that_joins_puts_nobody_out_while_there_is_room()
    {
        var ships = FleetPlan.Ships.Select(ship => ship.FleetShipId).ToArray();
        FleetPlan.Remove(ships[0]);
        game.Await(() => Fleet == $"2:{ships[1]}", "her leave");
        FleetPlan.Put(ships[0], 2);
        game.Await(() => Fleet == $"2:{ships[1]} 5:{ships[0]}", "both, not " + Fleet);
    }

    [Fact]
    public void A_ship_takes_the_others_place_where_the_fleet_cannot_carry_both()
    {
        var ships = FleetPlan.Ships.Select(ship => ship.FleetShipId).ToArray();
        FleetPlan.Remove(ships[1]);
        game.Await(() => Fleet == $"1:{ships[0]}", "her leave");
        const int battleship = 2011;
        game.ChangePlayer(player =>
        {
            foreach (var ship in player["ship"]["ship_list"]!.Items)
                ship["type"] = battleship;
        });
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();

        FleetPlan.Put(ships[1], 1);
        game.Await(() => Fleet == $"1:{ships[1]}", "her in the other's stead, not " + Fleet);
    }

    [Fact]
    public void Too_much_load_reddens_the_number_and_leaves_the_bar()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIFLEET, "UIShipFleet");
        game.Await(() => World.FindFirst<UIShipFleetListCell>() != null, "the fleet");
        var window = World.FindFirst<UIShipFleetWindow>()!;
        var filled = window.shipLoadValue!.Amount;
        Assert.InRange(filled, 0.01f, 0.99f);
        var basic = Const.FLEET_BASIC_COST;
        Const.FLEET_BASIC_COST -= FleetPlan.Limit;
        window.InitShipCostNum();
        Const.FLEET_BASIC_COST = basic;
        Assert.StartsWith("<color=#FF0000", window.costValue!.Text);
        Assert.Equal(filled, window.shipLoadValue.Amount);
    }

    [Fact]
    public void A_sunk_ship_adds_nothing_to_what_the_player_can_send()
    {
        var sunk = FleetPlan.Ships[0].FleetShipId;
        var both = FleetPlan.Compare(0);
        DataPool.Instance.shipDataMgr.GetShipItemData(sunk)!.Hp = 0;
        Assert.NotEqual(both, FleetPlan.Compare(0));
        Assert.Contains(
            FleetPlan.PowerOf(FleetPlan.Ships.Skip(1)).ToCurrencyFormat(),
            FleetPlan.Compare(0)
        );
    }

    [Fact]
    public void Whoever_is_away_keeps_the_fleet_in_port_and_is_named()
    {
        Assert.True(FleetOrders.IsAttack());
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(FleetPlan.Ships[0].FleetShipId)!;
        ship.Expedition_BaseId = 7;
        Assert.False(FleetOrders.IsAttack());
        game.Await(() => World.FindFirst<UITipWindow>() != null, "the reason");
        Assert.StartsWith(
            $"{ship.ShipConfig!.ShipName} is away with an expedition.",
            World.FindFirst<UITipWindow>()!.TipText
        );
        Assert.Equal(Language.SHIP_KEPT_EXPEDITION, ShipCare.WhyKept(ship));
    }

    [Fact]
    public void Ahead_of_a_stage_the_first_fleet_opens_that_is_all_in_port()
    {
        var ships = FleetPlan.Ships.Select(ship => ship.FleetShipId).ToArray();
        FleetPlan.Remove(ships[1]);
        game.Await(() => Fleet == $"1:{ships[0]}", "her leave");
        UIShipFleetManager.Instance.NowFleetIndex = 1;
        FleetPlan.Put(ships[1], 1);
        game.Await(() => Fleet == $"1:{ships[1]}", "her in the second fleet");
        UIShipFleetManager.Instance.NowFleetIndex = 0;
        DataPool.Instance.shipDataMgr.GetShipItemData(ships[0])!.Expedition_BaseId = 7;
        CampaignRoad.ToFleet(10101, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipFleetWindow>() != null, "the fleets");
        game.Run(1);
        var window = World.FindFirst<UIShipFleetWindow>()!;
        Assert.Equal(1, window.nowFleetIndex);
        Assert.False(window.btnAttack!.IsIdle);
    }

    [Theory]
    [InlineData(ShipUseType.UNION_FLEET_USE, false)]
    [InlineData(ShipUseType.PORT_USE, true)]
    public void Islands_are_guarded_by_ships_that_guard_no_port(int use, bool isKept)
    {
        var ship = DataPool.Instance.shipDataMgr.ListShipItem[0];
        ship.Init(
            new JsonData
            {
                ["ship_id"] = ship.ShipId,
                ["type"] = ship.Type,
                ["use_status"] = JsonData.NewArray(
                    Enumerable.Range(0, 5).Select(each => (JsonData)(each == use))
                ),
            }
        );
        var fleets = UIShipFleetManager.Instance;
        (fleets.NowShipFleetType, fleets.Defend_Ship_List) = (ShipFleetType.ResIslandDefend, []);
        UIManager.Instance.PushWindow(AssetFamilyName.UIFLEET, "UIShipFleet");
        game.Await(() => World.FindFirst<UIShipFleetListCell>() != null, "the ships");
        Assert.Equal(isKept, Card(ship.ShipId).IsUse);
    }

    /// <summary>A landing has other words than the window of the fleets, where the ship can be fitted out.</summary>
    [Theory]
    [InlineData(0, Language.SHIP_DAMAGE)]
    [InlineData(100, Language.NO_WEAPONE)]
    public void A_landing_says_why_a_ship_has_to_stay(int hp, int text)
    {
        var id = FleetPlan.Ships.First().FleetShipId;
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(id)!;
        ship.Init(
            new JsonData
            {
                ["ship_id"] = id,
                ["type"] = ship.Type,
                ["hp"] = hp,
                ["total_hp"] = 100,
            }
        );
        Assert.False(FleetOrders.IsAttack(Language.SHIP_DAMAGE, Language.NO_WEAPONE));
        Assert.Equal(
            Localization.Instance.GetStringFormat(text, ship.FullName),
            World.FindFirst<UITipWindow>()!.TipText
        );
    }

    [Fact]
    public void A_hurt_ship_counts_with_what_is_left_of_her()
    {
        var whole = FleetPlan.Power;
        foreach (var berth in FleetPlan.Ships)
        {
            var ship = DataPool.Instance.shipDataMgr.GetShipItemData(berth.FleetShipId)!;
            (ship.Hp, ship.TotalHp) = (25, 100);
        }
        var shown = FleetPlan.Compare(whole);
        Assert.DoesNotContain(whole.ToCurrencyFormat(), shown);
        Assert.NotEqual(FleetPlan.Compare(0), shown);
    }

    private void Open(string view)
    {
        if (view == "scene")
            SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        else
            UIManager.Instance.PushWindow(AssetFamilyName.UIFLEET, view);
        game.Await(() => World.FindFirst<UIShipFleetListCell>() != null, "the fleet");
        game.Run(1);
    }

    private UIShipFleetListCell Card(int ship) =>
        World.FindAll<UIShipFleetListCell>().Single(card => card.ShipId == ship);

    private UISHipFleetMoveItem Model(int place) =>
        World.FindFirst<FleetShipMoveControl>()!.Items[place - 1];

    private FleetSlot Slot(int place) =>
        World.FindFirst<FleetBoard>()!.listFleetEdit.Single(slot => slot.EditPosition == place);

    /// <summary>Whether a ship is to be seen on the fifth place or at the finger.</summary>
    private bool IsSeen(int ship)
    {
        if (World.FindFirst<FleetBoard>() is { } board)
            return board.DragItem!.GetID() == ship
                || Slot(5) is { cellData: not null } && Slot(5).ShipId == ship;
        var berth = Model(5).Berth;
        return World
            .FindAll<MeshRenderer>()
            .Any(part =>
                part.IsActiveAndEnabled
                && part.Bounds.Max.Y > 20
                && part.Bounds.Min.X < berth.X
                && part.Bounds.Max.X > berth.X
                && Math.Abs(part.Object.Position.Z - berth.Z) < 100
            );
    }

    private static int PlaceOf(int ship) =>
        FleetPlan.Ships.Single(berth => berth.FleetShipId == ship).FleetPosition;

    private Vector2 At(int place) =>
        World.FindFirst<FleetBoard>() == null
            ? Hand.Seen(Model(place).Object.Position)
            : Hand.Of(Slot(place));

    private void Move(int ship, int place)
    {
        if (World.FindFirst<FleetBoard>() != null)
        {
            hand.Drag(At(PlaceOf(ship)), At(place));
            return;
        }
        hand.Tap(Model(PlaceOf(ship)).Object.Position);
        hand.Tap(World.FindFirst<UIShipFleetButtonItem>()!.btnMove);
        hand.Tap(Model(place).Object.Position);
    }

    private void TakeOut(int ship)
    {
        var from = PlaceOf(ship);
        switch (World.FindFirst<FleetBoard>())
        {
            case UIShipFleetGridControl:
                hand.TapTwice(Slot(from));
                break;
            case UIShipFleetControl:
                hand.Drag(At(from), new Vector2(600, 210));
                break;
            default:
                hand.Tap(Model(from).Object.Position);
                hand.Tap(World.FindFirst<UIShipFleetButtonItem>()!.btnLeave);
                break;
        }
    }
}
