/*
 * Runs small changes through the practice server and checks what its client gets back: the reply
 * code, the pushes that follow it and the resources left to the player. Change puts each test's
 * function on a route of its own, asks for it through the logged-in client and returns the code.
 * The constructor fills the tables that the costs and the ship's first guns come from, so the
 * expected sums depend on its numbers.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What a request changes, costs and gives, as its client hears of it.</summary>
public sealed class ChangeTests : PlayedServer
{
    private readonly List<(string Push, JsonData Payload)> heard = [];

    public ChangeTests()
    {
        Tables.Ship().Fill("Id;Hp;InitMainGun", "301;900;[401,401]");
        Tables
            .ResourceConversion()
            .Fill(
                "Id;Base;UnreducedDiamond;Exponent",
                "1;100;1;1",
                "2;100;1;1",
                "3;100;1;1",
                "4;100;1;1",
                "5;60;1;1"
            );
    }

    /// <summary>
    /// Looked up anew at each use, so it shows the player as the server holds him after a change.
    /// </summary>
    private JsonData Role => Server.Players.Get(70)["role"];

    /// <summary>Runs a change on the server and answers its code.</summary>
    private int Change(Func<Request, Reply> change)
    {
        // A fresh name for each call keeps a second change in one test from meeting the route of
        // the first.
        var route = $"test.{Guid.NewGuid()}";
        Server.Routes.AddChange(route, change);
        heard.Clear();
        return Client.Ask(route).Code;
    }

    [Fact]
    public void Each_kind_comes_once_and_whole_behind_the_reply()
    {
        Client.LogIn(Server);
        // Listed in the reverse of the order in which the pushes are expected, role last.
        string[] names =
        [
            ProtocolEvent.ON_ROLE_CHANGE,
            ProtocolEvent.ON_SHIP_CHANGE,
            ProtocolEvent.ON_CAPTAIN_CHANGE,
            ProtocolEvent.ON_BAG_CHANGE,
        ];
        foreach (var name in names)
            Client.Requests.On(name, payload => heard.Add((name, payload!)));
        var code = Change(request =>
        {
            Rewards.Give(request, 1, 0, 5);
            Rewards.Give(request, 8, 301, 1);
            Rewards.Give(request, 10, 401, 3);
            Rewards.Give(request, 12, 601, 1);
            Rewards.Give(request, 1, 0, 5);
            return Reply.Ok();
        });
        Assert.Equal(200, code);
        // The pushes come after the reply, so the client must be stepped until all four are in.
        Client.StepUntil(() => heard.Count == 4);
        Assert.Equal(names.Reverse(), heard.Select(each => each.Push));
        // Two of them came with the ship.
        Assert.Equal(5, heard[0].Payload["gun_list"]!.Count);
        // Both gifts of 5 gold are in the one push for the role, on top of 6000.
        Assert.Equal("6010", $"{heard[3].Payload["gold"]}");
    }

    [Fact]
    public void Diamonds_pay_for_what_is_missing_or_nothing_is_paid()
    {
        Client.LogIn(Server);
        Role["gold"] = 100;
        Role["steel"] = 100;
        Role["diamond"] = 4;
        // 150 gold is missing and costs 2 diamonds; with the 1 asked for outright that takes 3 of
        // the 4. Steel is covered and falls from 100 to 70.
        Assert.Equal(200, Change(Pay(new(Gold: 250, Steel: 30), 1)));
        Assert.Equal((0, 70, 1), Owned());
        // The single diamond left cannot cover 200 gold, so the whole payment is refused and the
        // steel stays at 70.
        Assert.Equal((int)Refusal.Diamonds, Change(Pay(new(Gold: 200, Steel: 30))));
        Assert.Equal((0, 70, 1), Owned());
        // A negative cost is refused too; otherwise paying would add steel.
        Assert.Equal((int)Refusal.Diamonds, Change(Pay(new(Steel: -30))));

        // 40 of the 100 seconds are covered by the time in store; the other 60 cost the last
        // diamond, so one more second is refused.
        Role["military_accelerate_time"] = 40;
        Assert.Equal(200, Change(PayTime(100)));
        Assert.Equal((0, 70, 0), Owned());
        Assert.Equal((int)Refusal.Diamonds, Change(PayTime(1)));

        static Func<Request, Reply> Pay(Core.Data.ResourceAmounts cost, long diamonds = 0) =>
            request => Answer(Wallet.Pay(request, cost, diamonds));
        static Func<Request, Reply> PayTime(long seconds) =>
            request => Answer(Wallet.PayTime(request, "military_accelerate_time", seconds));
        static Reply Answer(bool isPaid) => isPaid ? Reply.Ok() : Reply.Refuse(Refusal.Diamonds);
        (int, int, int) Owned() =>
            (
                JsonUtil.GetInt32(Role, "gold", 0),
                JsonUtil.GetInt32(Role, "steel", 0),
                JsonUtil.GetInt32(Role, "diamond", 0)
            );
    }
}
