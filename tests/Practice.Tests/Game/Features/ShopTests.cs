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
        Assert.Equal(("450", "6007"), ($"{role["diamond"]}", $"{role["gold"]}"));
        Assert.Equal(3, Assert.Single(DataPool.Instance.roleDataMgr.ListMonthCard).CardId);
        Assert.Equal(5, Server.Players.Get(70)["bag"]["gun_list"]!.Count);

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
        Assert.Equal(("450", "6000"), ($"{Role["diamond"]}", $"{Role["gold"]}"));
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

        Role["diamond"] = 10;
        Assert.Equal((int)Refusal.Diamonds, Ask(SHOP_BUY_CARD, 51));

        int Ask(string route, int card) =>
            Client.Ask(route, new JsonData { ["card_id"] = card }).Code;
    }
}
