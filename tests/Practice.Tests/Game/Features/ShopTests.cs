using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ShopTests : PlayedServer
{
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
}
