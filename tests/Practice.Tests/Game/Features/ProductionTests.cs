using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>A dock and an arms factory of level 1, with two slots for ships and one for arms.</summary>
public sealed class ProductionTests : PlayedServer
{
    private const int Dock = 10001;
    private const int Factory = 10003;

    public ProductionTests()
    {
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
            tables
                .Ship()
                .Fill(
                    "Id;Kind;Quality;Hp;MainGunNum;ProductTime;SellGetRes;FightCapacity",
                    "301;4;1;900;2;0;{};100",
                    """303;4;2;900;0;600;{"gold":70};200"""
                );
        Tables
            .ResourceConversion()
            .Fill("Id;Base;UnreducedDiamond;Exponent", "1;100;9;1", "2;100;9;1", "5;60;100;1");
        Tables.Gun().Fill("Id;GunPosition;ProductTime;SellGetRes", """401;1;60;{"steel":30}""");
        Tables.Queue().Fill("Id;Seq", "2;0", "2;1", "3;0");
        Tables
            .ShipProductPoint()
            .Fill(
                "Id;Seq;ShipType;ResNeed;ResAdd;Group",
                """1;0;4;{"gold":1000,"steel":500};{"gold":200,"steel":100};[11,12,13,14,15,16]"""
            );
        Tables.ShipLotteryGroup().Fill("Id;Seq;ShipId;Ratio", "11;0;301;1", "16;0;303;1");
        Tables
            .GunProductPoint()
            .Fill("Id;ResNeed;ResAdd;Group", """1;{"gold":10};{"gold":1};[21,22,23,24,25,26]""");
        Tables.GunLotteryGroup().Fill("Id;Seq;GunType;Ratio", "21;0;401;1");
        Tables.BuildLevel().Fill("Id;Seq;Level;ShipNum", $"{Dock};1;1;2");
        Client.LogIn(Server);
        foreach (var (id, type) in new[] { (901, Dock), (903, Factory) })
            Player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = id,
                    ["type"] = type,
                    ["lv"] = 1,
                }
            );
    }

    private Player Player => Server.Players.Get(70);

    private JsonData Role => Player["role"];

    [Fact]
    public void A_ship_is_paid_drawn_built_in_her_time_and_taken()
    {
        var ships = DataPool.Instance.shipDataMgr;
        var (gold, steel) = (Role["gold"]!.ToInt32(), Role["steel"]!.ToInt32());
        Assert.Equal(200, Order(slot: 2, gold: 2, steel: 3));
        Assert.Equal(
            (gold - 1400, steel - 800),
            (Role["gold"]!.ToInt32(), Role["steel"]!.ToInt32())
        );
        Client.StepUntil(() => ships.NewShipId == 2);
        var drawn = ships.GetUnfinishShipProductItemData(2)!;
        Assert.Equal((303, 4), (drawn.ProductItemType, drawn.ProductType));
        Assert.Equal(-1, ships.GetShipProductByIndex(2)!.EndTime);
        Assert.Equal((int)Refusal.Busy, Order(slot: 2));
        Assert.Equal(
            (int)Refusal.NothingThere,
            Ask(ProtocolRoute.SHIP_PRODUCT_RECEIVE, "ship_id", drawn.ProductId)
        );

        Assert.Equal(
            200,
            Ask(ProtocolRoute.SHIP_BEGINPRODUCT, "ship_schedule_id", drawn.ProductId)
        );
        Client.StepUntil(() => ships.ListUnfinishShipProduct.Count == 0);
        Assert.InRange(ships.GetShipProductByIndex(2)!.EndTime - ServerTime.Now, 595, 600);
        Assert.Equal(
            (int)Refusal.NothingThere,
            Ask(ProtocolRoute.SHIP_PRODUCT_RECEIVE, "ship_id", drawn.ProductId)
        );
        Assert.Equal(
            (int)Refusal.NothingThere,
            Ask(ProtocolRoute.SHIP_BEGINPRODUCT, "ship_schedule_id", drawn.ProductId)
        );

        Role["military_accelerate_time"] = 100;
        Assert.Equal(200, Ask(ProtocolRoute.SHIP_DIRECT_PRODUCT, "ship_id", drawn.ProductId));
        Client.StepUntil(() => ships.GetShipProductByIndex(2)!.EndTime - ServerTime.Now <= 500);
        Assert.Equal(200, Ask(ProtocolRoute.SHIP_DIRECT_PRODUCT, "ship_id", drawn.ProductId));
        Client.StepUntil(() => ships.GetShipProductByIndex(2)!.EndTime == 0);
        // Five hundred seconds, at a diamond for each minute that has begun.
        Assert.InRange(FirstDiamonds - Role["diamond"]!.ToInt32(), 8, 9);

        Assert.Equal(200, Ask(ProtocolRoute.SHIP_PRODUCT_RECEIVE, "ship_id", drawn.ProductId));
        Client.StepUntil(() =>
            ships.ListShipProductItem.Count == 0
            && ships.ListShipItem.Exists(ship => ship.Type == 303)
            && DataPool.Instance.roleDataMgr.FightPower == Role["fight_power"]!.ToInt32()
        );
        Assert.Equal(
            (int)Refusal.NothingThere,
            Ask(ProtocolRoute.SHIP_PRODUCT_RECEIVE, "ship_id", drawn.ProductId)
        );
    }

    [Fact]
    public void A_full_harbour_leaves_the_ship_in_the_yard_where_she_can_be_sold()
    {
        new Practice.Game.Shipyard(Tables).Build(Player, 301);
        var id = Finish(Order: () => Order(slot: 1));
        Assert.Equal(
            (int)Refusal.HarbourFull,
            Ask(ProtocolRoute.SHIP_PRODUCT_RECEIVE, "ship_id", id)
        );
        Player["ship"]["ship_schedule_list"]![0]!["type"] = 303;
        var gold = Role["gold"]!.ToInt32();
        Assert.Equal(200, Ask(ProtocolRoute.SHIP_SELL_NO_RECEIVE, "ship_id", id));
        Assert.Equal(gold + 70, Role["gold"]!.ToInt32());
        Assert.Empty(Player["ship"]["ship_schedule_list"]!.Items);

        int Finish(Func<int> Order)
        {
            Assert.Equal(200, Order());
            var product = Player["ship"]["ship_schedule_list"]![0]!;
            Assert.Equal(
                200,
                Ask(
                    ProtocolRoute.SHIP_BEGINPRODUCT,
                    "ship_schedule_id",
                    product["ship_id"]!.ToInt32()
                )
            );
            Player["ship"]["ship_schedule_list"]![0]!["product_end_time"] = 0;
            return product["ship_id"]!.ToInt32();
        }
    }

    [Theory]
    [InlineData(0, 4, 0, 0)] // no such slot
    [InlineData(3, 4, 0, 0)]
    [InlineData(1, 1, 0, 0)] // a kind that this level doesn't know
    [InlineData(1, 4, 3, 3)] // more than five steps
    [InlineData(1, 4, -1, 0)]
    [InlineData(1, 4, 0, 0, 1)] // a step that costs nothing
    public void What_no_client_offers_is_refused_and_costs_nothing(
        int slot,
        int kind,
        int gold,
        int steel,
        int aluminum = 0
    )
    {
        var before = Role.ToString();
        Assert.NotEqual(200, Order(slot, gold, steel, kind, aluminum));
        Assert.Equal(before, Role.ToString());
        Assert.Empty(Player["ship"]["ship_schedule_list"]!.Items);
    }

    [Fact]
    public void Arms_share_their_slots_and_are_given_up_or_taken()
    {
        var bag = DataPool.Instance.bagDataMgr;
        var guns = bag.ListGunsItem.Count;
        Assert.Equal(200, OrderGun());
        Client.StepUntil(() => bag.GetUnfinishSchedule(1) is { ProductType: BagType.Type.Gun });
        Assert.Equal((int)Refusal.Busy, OrderGun());
        var id = bag.GetUnfinishSchedule(1)!.ProductId;
        Assert.Equal(200, Ask(ProtocolRoute.BAG_GUN_REMOVEPRODUCT, "gun_schedule_id", id));
        Client.StepUntil(() => bag.ListProductItem.Count == 0);

        Assert.Equal(200, OrderGun());
        Client.StepUntil(() => bag.GetUnfinishSchedule(1) != null);
        id = bag.GetUnfinishSchedule(1)!.ProductId;
        Assert.Equal(200, Ask(ProtocolRoute.BAG_GUN_BEGINPRODUCT, "gun_schedule_id", id));
        Player["bag"]["gun_schedule_list"]![0]!["product_end_time"] = 0;
        Assert.Equal(200, Ask(ProtocolRoute.BAG_GUN_RECEIVE, "gun_id", id));
        Client.StepUntil(() =>
            bag.ListGunsItem.Count == guns + 1 && bag.ListProductItem.Count == 0
        );

        int OrderGun() =>
            Client
                .Ask(
                    ProtocolRoute.BAG_GUN_PRODUCT,
                    new JsonData
                    {
                        ["gold_num"] = 0,
                        ["product_type"] = 2,
                        ["product_index"] = 1,
                    }
                )
                .Code;
    }

    private int Order(int slot, int gold = 0, int steel = 0, int kind = 4, int aluminum = 0) =>
        Client
            .Ask(
                ProtocolRoute.SHIP_PRODUCT,
                new JsonData
                {
                    ["gold_extra_num"] = gold,
                    ["steel_extra_num"] = steel,
                    ["alum_extra_num"] = aluminum,
                    ["product_type"] = kind,
                    ["product_index"] = slot,
                }
            )
            .Code;

    private int Ask(string route, string name, int id) =>
        Client.Ask(route, new JsonData { [name] = id }).Code;
}
