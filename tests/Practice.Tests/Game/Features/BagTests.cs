using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Items;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class BagTests : PlayedServer
{
    private const int Paint = 1000109;

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    private JsonData Owned => Server.Players.Get(70)["bag"];

    [Fact]
    public void The_client_s_bag_is_the_server_s()
    {
        // Both sides have their own tables.
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
        {
            tables.Gun().Fill("Id;SellGetRes", """401;{"gold":70,"steel":30}""", "402;{}");
            tables
                .ShipSkin()
                .Fill("Id;DiamondCost;DiamondBack", $$"""{{Paint}};300;{"diamond":60}""");
        }
        Tables.ChestType().Fill("Id;ItemGroup", "5;8");
        // The second row can't be drawn.
        Tables
            .ChestData()
            .Fill(
                "Id;ItemGroup;Type;ItemId;Amount;Probability",
                "1;8;10;401;1;50",
                "2;8;10;402;1;0"
            );
        Enter();

        Server.Routes.AddChange(
            "test.chests",
            request =>
            {
                Rewards.Give(request, RewardType.CHEST, 5, 3);
                return Reply.Ok();
            }
        );
        var before = Bag.ListGunsItem.Count;
        Assert.Equal(200, Client.Ask("test.chests").Code);
        Client.StepUntil(() => Bag.ListGunsItem.Count == before + 3);

        Assert.Equal(200, Buy());
        Client.StepUntil(() => Bag.IsHaveSkin(Paint));
        Assert.Equal((int)Refusal.Taken, Buy());

        var gun = Bag.GetGunIdList(0)[^1];
        new BagRequest().GunLock(gun, 1);
        Client.StepUntil(() => Bag.GetGunItemData(gun)!.IsLock);
        Assert.Equal((int)Refusal.Failed, Sell(gun));
        new BagRequest().GunLock(gun, 0);
        Client.StepUntil(() => !Bag.GetGunItemData(gun)!.IsLock);
        Assert.Equal(200, Sell(gun));
        Client.StepUntil(() => Bag.GetGunItemData(gun) == null);
        Assert.Equal("6070", $"{Server.Players.Get(70)["role"]["gold"]}");

        Restart();
        DataPool.Destroy();
        Enter();
        Assert.Equal(Ids(Owned["gun_list"]!, "gun_id"), Bag.ListGunId);
        Assert.Equal(Ids(Owned["ship_skin_list"]!, "skin_id"), Bag.GetShipSkinIdList());
        Assert.Equal(JsonUtil.GetInt32(Owned, "capacity", 0), Bag.BagSumCapacity);
    }

    [Theory]
    [InlineData("gun_id", 70)]
    [InlineData("equip_id", 50)]
    [InlineData("plane_id", 30)]
    public void Arms_bring_once_what_their_own_kind_is_worth(string name, int worth)
    {
        Tables.Gun().Fill("Id;SellGetRes", """5;{"gold":70}""");
        Tables.Equip().Fill("Id;SellGetRes", """5;{"gold":50}""");
        Tables.Plane().Fill("Id;SellGetRes", """5;{"gold":30}""");
        Enter();
        var (route, kind) = name switch
        {
            "gun_id" => (ProtocolRoute.BAG_GUN_SELL, Inventory.Gun),
            "equip_id" => (ProtocolRoute.BAG_EQUIP_SELL, Inventory.Equip),
            _ => (ProtocolRoute.BAG_PLANE_SELL, Inventory.Plane),
        };
        var player = Server.Players.Get(70);
        var sale = new JsonData { [name] = Inventory.Add(player, kind, 5)[name]!.ToInt32() };
        var gold = player["role"]["gold"]!.ToInt32();
        Assert.Equal(200, Client.Ask(route, sale).Code);
        Assert.Equal((int)Refusal.Failed, Client.Ask(route, sale).Code);
        Assert.Equal(gold + worth, player["role"]["gold"]!.ToInt32());
    }

    [Fact]
    public void Mounted_guns_can_t_be_sold()
    {
        Enter();
        Assert.Equal((int)Refusal.Failed, Sell(Bag.ListGunId[0]));
    }

    [Fact]
    public void Places_for_ships_bring_room_for_their_arms()
    {
        Tables.BuildLevel().Fill("Id;Seq;Level;ShipNum", "10001;1;1;12", "10001;2;2;14");
        Tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10001;1;[]");
        Enter();
        Assert.Equal(220, Bag.BagSumCapacity);
        Server.Routes.AddChange(
            "test.grow",
            request =>
            {
                request.Player["building"]["build_list"]![0]!["lv"] = 2;
                Rewards.Give(request, RewardType.WAREHOUSESPACE, 0, 8);
                return Reply.Ok();
            }
        );
        Client.Ask("test.grow");
        Client.StepUntil(() => Bag.BagSumCapacity == 248);
    }

    private static IEnumerable<int> Ids(JsonData list, string name) =>
        list.Items.Select(each => JsonUtil.GetInt32(each, name, 0));

    private void Enter()
    {
        Client.ServerTime = 0;
        Client.LogIn(Server);
        Bag.Init(Client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]);
        Client.StepUntil(() => Bag.IsInit);
    }

    private int Buy() =>
        Client
            .Ask(ProtocolRoute.USER_SHOP_BUY_SHIPSKIN, new JsonData { ["skin_type"] = Paint })
            .Code;

    private int Sell(int gun) =>
        Client.Ask(ProtocolRoute.BAG_GUN_SELL, new JsonData { ["gun_id"] = gun }).Code;
}
