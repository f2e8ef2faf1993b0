using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;
using static Saltmere.Core.Net.Protocol.ProtocolRoute;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ShopTests : PlayedServer
{
    private JsonData Role => Server.Players.Get(70)["role"];

    [Fact]
    public void A_month_card_gives_its_rewards_once_a_day()
    {
        Tables
            .MonthlyCard()
            .Fill(
                "Id;Time;Cost;Reward;DailyReward",
                """3;86400;100;50;[{"reward_type":1,"reward_num":7},{"reward_type":10,"reward_id":401,"reward_num":2}]"""
            );
        Client.LogIn(Server);
        Assert.Equal((int)Refusal.NothingThere, Receive());
        var buy = new JsonData { ["card_type"] = 3 };
        Assert.Equal(200, Client.Ask(ProtocolRoute.USER_SHOP_BUY_MONTH_CARD, buy).Code);
        Assert.Equal(200, Receive());
        Assert.Equal((int)Refusal.Taken, Receive());
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(($"{FirstDiamonds - 50}", "6007"), ($"{role["diamond"]}", $"{role["gold"]}"));
        Assert.Equal(3, Assert.Single(DataPool.Instance.roleDataMgr.ListMonthCard).CardId);
        Assert.Equal(5, Server.Players.Get(70)["bag"]["gun_list"]!.Count);

        // Of 60 days each, 18 last three years; what lasts longer no client could read some day.
        Server.Players.Get(70).Change(() => Reply.Ok(Role["diamond"] = 9000));
        while (Client.Ask(ProtocolRoute.USER_SHOP_BUY_MONTH_CARD, buy) is { Code: var code })
            if (code != 200)
            {
                Assert.Equal((int)Refusal.LongEnough, code);
                break;
            }
        // With the reward of each, 17 more cost 50.
        Assert.Equal("8150", $"{Role["diamond"]}");

        int Receive() => Client.Ask(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD).Code;
    }

    [Fact]
    public void Cards_wait_until_they_are_used_and_then_add_up()
    {
        Tables
            .RoleShop()
            .Fill(
                "Id;CardType;DiamondCost;Time;AttrValue;ResAdd",
                "11;1;50;0;0;{\"gold\":700}",
                "51;5;20;60;0;{}",
                "52;5;20;1440;0;{}",
                "62;6;30;1440;20;{}",
                "61;6;30;1440;10;{}"
            );
        Client.LogIn(Server);
        Assert.Equal((int)Refusal.NothingThere, Ask(SHOP_USE_CARD, 11));
        Assert.Equal(200, Ask(SHOP_BUY_CARD, 11));
        Assert.Equal(($"{FirstDiamonds - 50}", "6000"), ($"{Role["diamond"]}", $"{Role["gold"]}"));
        Assert.Equal(200, Ask(SHOP_USE_CARD, 11));
        Assert.Equal((int)Refusal.NothingThere, Ask(SHOP_USE_CARD, 11));
        Assert.Equal("6700", $"{Role["gold"]}");

        foreach (var card in new[] { 51, 52, 61, 62 })
            Assert.Equal((200, 200), (Ask(SHOP_BUY_CARD, card), Ask(SHOP_USE_CARD, card)));
        var cards = DataPool.Instance.roleShopDataMgr;
        Client.StepUntil(() => cards.GetCardItemData(62)?.EndTime > 0);
        // A day and an hour of peace, whichever card one asks.
        var end = Role["protect_end_time"]!.ToInt64();
        Assert.InRange(end - ServerTime.Now, 89_900, 90_000);
        Assert.Equal(end, cards.GetCardItemData(51)!.EndTime);
        // Two days of heavier fleets: the weaker card goes on when the stronger one is over.
        Assert.InRange(cards.GetCardItemData(62)!.EndTime - ServerTime.Now, 86_300, 86_400);
        Assert.Equal(
            86_400,
            cards.GetCardItemData(61)!.EndTime - cards.GetCardItemData(62)!.EndTime
        );
        Assert.Equal(200, Ask(SHOP_BUY_CARD, 61));
        Assert.Equal(200, Ask(SHOP_USE_CARD, 61));
        Client.StepUntil(() =>
            cards.ShipBuffEndTime - cards.GetCardItemData(62)!.EndTime == 172_800
        );

        Role["diamond"] = 10;
        Assert.Equal((int)Refusal.Diamonds, Ask(SHOP_BUY_CARD, 51));

        int Ask(string route, int card) =>
            Client.Ask(route, new JsonData { ["card_id"] = card }).Code;
    }

    [Fact]
    public void A_package_is_offered_for_a_time_once_it_suits_the_player_and_then_stays_away()
    {
        // The client must know the package too.
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
        {
            tables
                .GiftShop()
                .Fill(
                    "Id;Type;LevelMin;LevelMax;Time;TriggerColdTime;GiftInfo",
                    """1;1;3;9;100;1000;{"1":{"giftId":11,"worth":90,"cost":60}}"""
                );
            tables.GiftType().Fill("Id;ItemGroup", "11;5");
            tables.GiftData().Fill("Id;Seq;Type;ItemId;Amount", "5;1;1;0;700", "5;2;10;401;2");
        }
        Client.LogIn(Server);
        var offers = DataPool.Instance.shopDataMgr;
        Assert.Equal(0, Offers());
        Assert.NotEqual(200, Buy());
        Role["level"] = 3;
        try
        {
            // Any change of the player settles what is due.
            Assert.Equal(200, SetHead());
            Client.StepUntil(() => offers.DataCount() == 1);
            var gift = offers.DequeueGiftData()!;
            Assert.Equal((11, 60, 90), (gift.giftid, gift.cost, gift.worth));
            Assert.Equal((1, 200), (Offers(), SetHead()));
            Assert.Equal(
                (0, gift.endTime),
                (offers.DataCount(), offers.GetShopTimeInfo()[1].EndTime)
            );
            var (gold, diamonds) = (Role["gold"]!.ToInt64(), Role["diamond"]!.ToInt64());
            Assert.Equal(200, Buy());
            Assert.Equal(
                (gold + 700, diamonds - 60),
                (Role["gold"]!.ToInt64(), Role["diamond"]!.ToInt64())
            );
            Assert.NotEqual(200, Buy());
            ServerTime.Ahead += 900;
            Assert.Equal((200, 0), (SetHead(), Offers()));
            ServerTime.Ahead += 200;
            Assert.Equal((200, 1), (SetHead(), Offers()));
            ServerTime.Ahead += 200;
            Assert.Equal(0, Offers());
        }
        finally
        {
            ServerTime.Ahead = 0;
        }

        int Buy() => Client.Ask(SHOP_BUY_CARD, new JsonData { ["card_id"] = 11 }).Code;

        int SetHead() => Client.Ask(PLAYERHEAD_SETICON, new JsonData { ["head"] = 1 }).Code;

        int Offers() => Client.Ask(SHOP_GIFT_GET_ITEM_LIST).JsonObject!["gift_list"]!.Count;
    }

    [Fact]
    public void Room_for_arms_is_sold_up_to_what_the_warehouse_can_have()
    {
        Tables.SpaceBuy().Fill("Id;Type;AddNum;DiamondCost", "1;1;4;10", "11;2;8;30");
        Client.LogIn(Server);
        var room = BagRoom.Count(Tables, Server.Players.Get(70));
        Assert.Equal(200, Client.Ask(BAG_ADD_CAPACITY, new JsonData { ["buy_type"] = 11 }).Code);
        Client.StepUntil(() => DataPool.Instance.bagDataMgr.BagSumCapacity == room + 8);
        Assert.Equal(FirstDiamonds - 30, Role["diamond"]!.ToInt32());
        // Docks bring room too, so less than the limit can be bought.
        foreach (var (route, kind) in new[] { (BAG_ADD_CAPACITY, 11), (BUILDING_ADDSTORAGE, 2) })
        {
            Server.Players.Get(70)["bag"]["buy_storage"] = Const.EQUIP_DOCK_MAXLIMIT - room - 4;
            var body = new JsonData { ["buy_type"] = kind };
            Assert.Equal((int)Refusal.LargestWarehouse, Client.Ask(route, body).Code);
        }
        Assert.Equal(FirstDiamonds - 30, Role["diamond"]!.ToInt32());
    }

    [Fact]
    public void Peace_that_was_bought_by_the_hour_prolongs_the_card_in_force()
    {
        Tables.RoleShop().Fill("Id;CardType;DiamondCost;Time;ResAdd", "51;5;20;60;{}");
        Client.LogIn(Server);
        foreach (var route in new[] { SHOP_BUY_CARD, SHOP_USE_CARD })
            Assert.Equal(200, Client.Ask(route, new JsonData { ["card_id"] = 51 }).Code);
        var end = Role["protect_end_time"]!.ToInt64();
        Role["diamond"] = 400;
        var bought = new JsonData { ["buy_type"] = 1 };
        Assert.Equal(200, Client.Ask(USER_BUY_PROTECT_TIME, bought).Code);
        Assert.Equal(end + 3600 * 60, Role["protect_end_time"]!.ToInt64());
        Client.StepUntil(() =>
            DataPool.Instance.roleShopDataMgr.GetCardItemData(51)!.EndTime == end + 3600 * 60
        );
    }
}
