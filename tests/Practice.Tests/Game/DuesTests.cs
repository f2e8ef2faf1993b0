/*
 * Checks the work that falls due for a player: at his arrival, with a new day or week, or at a
 * ping. Listen adds a due for the day and one for the week that only write into a shared list, and
 * the tests move the clock and ping or log in again to see what was added. The rest watch what a
 * wrong clock or a failing due does to end times, rewards and gold.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Tests.Game;

public sealed class DuesTests : PlayedDays
{
    /// <summary>
    /// Filled by the listeners in the order they run, so it shows both how often and in which
    /// order.
    /// </summary>
    private readonly List<string> begun = [];

    public DuesTests()
    {
        // Before the login, which already begins the first week and day.
        Listen();
        Client.LogIn(Server);
    }

    [Fact]
    public void A_day_and_a_week_begin_once_for_each_player()
    {
        // The week comes first, although Listen adds the day first.
        Assert.Equal(["week", "day"], begun);
        Ping();
        Assert.Equal(2, begun.Count);

        // From some Tuesday on, the player looks on while the days pass.
        var tuesday = ServerDay.BeginOf(ServerDay.Monday.AddDays(8));
        // Lands exactly 60 seconds into that Tuesday, so the day after it is a Wednesday and no
        // week begins with it.
        ServerTime.Ahead += tuesday + 60 - ServerTime.Now;
        Ping();
        begun.Clear();
        ServerTime.Ahead += Day;
        Ping();
        Ping();
        Assert.Equal(["day"], begun);

        Client.Leave();
        // The server lets go of a player some frames after he leaves.
        Client.StepUntil(() => Server.Find(70) == null);
        Restart();
        // The listeners belonged to the old server.
        Listen();
        ServerTime.Ahead += 20 * Day;
        Client.LogIn(Server);
        // The first "day" is from before. Twenty days away bring just one week and one day, not
        // one for each that was missed.
        Assert.Equal(["day", "week", "day"], begun);
    }

    [Fact]
    public void A_clock_that_goes_a_day_ahead_and_back_brings_no_second_day()
    {
        Tables
            .MonthlyCard()
            .Fill("Id;Time;DailyReward", """1;43200;[{"reward_type":5,"reward_num":7}]""");
        Tables
            .DailyCheckIn()
            .Fill("Id;Group;Day;Reward", "1;1;1;[]", "2;1;2;[]", "3;1;3;[]", "4;1;4;[]");
        Player["role"]["month_card_list"]!.Add(
            new JsonData { ["card_id"] = 1, ["end_time"] = ServerTime.Now + 30 * Day }
        );
        Assert.Equal((200, 200), Collect());
        // The first round may collect on the day ahead. Later rounds reach the same day again and
        // get nothing, and neither does the way back.
        for (var i = 0; i < 3; i++)
        {
            Wait(Day);
            Assert.Equal(i == 0, Collect() == (200, 200));
            Wait(-Day);
            Assert.NotEqual((200, 200), Collect());
        }
        // Two days on is a day nobody has collected for yet.
        Wait(2 * Day);
        Assert.Equal((200, 200), Collect());

        (int, int) Collect() =>
            (
                Client.Ask(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD).Code,
                Client.Ask(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER).Code
            );
    }

    /// <summary>An empty battery sets a clock back to 1970, or to when the machine was built.</summary>
    [Theory]
    [InlineData(-365)]
    [InlineData(365)]
    [InlineData(-20_000)]
    public void What_was_paid_to_last_keeps_its_end_though_the_clock_is_wrong_for_a_while(int days)
    {
        Ping();
        var end = ServerTime.Now + 30 * Day;
        var paid = JsonData.Parse(
            $$$"""
            {
              "role": { "protect_end_time": {{{end}}}, "month_card_list": [{ "card_id": 1, "end_time": {{{end}}} }] },
              "role_shop": { "tonnage_card_end_time": {{{end}}}, "roleshop_card_list": [{ "card_id": 5, "end_time": {{{end}}} }] },
              "bag": { "ship_skin_list": [{ "type": 9, "end_time": {{{end}}} }] }
            }
            """
        );
        var before = paid.ToJson();
        // Values are copied through their text, so that changes to the player can't alter what
        // they are compared with.
        foreach (var (feature, members) in paid.Members)
        foreach (var (name, value) in members.Members)
            Player[feature][name] = JsonData.Parse(value.ToJson());
        var building = Player["building"]["build_list"]![0]!;
        // Unlike the paid things, these two just run for 600 seconds and have to follow the clock.
        building["up_end_time"] = ServerTime.Now + 600;
        Player["gift_shop"]["gift_list"] = JsonData.Parse(
            $$"""[{ "id": 1, "end_time": {{ServerTime.Now + 600}} }]"""
        );
        Player["role"]["gold"] = 7_000;
        Ping();

        Wait(days * (long)Day);
        // Paid ends stay at the same moment, whichever way the clock went.
        Assert.Equal(before, Paid());
        if (days < 0)
        {
            // Behind time, the work still takes 600 seconds by the wrong clock and not a year
            // more.
            Assert.Equal(ServerTime.Now + 600, building.Int("up_end_time"));
            Assert.Equal(
                ServerTime.Now + 600,
                Player["gift_shop"]["gift_list"]![0].Int("end_time")
            );
        }
        Wait(-days * (long)Day);
        // Neither jump may cost or bring gold.
        Assert.Equal((before, 7_000), (Paid(), Player["role"].Int("gold")));
        // Finished in both directions: going ahead passes its end at once, and coming back from
        // behind passes the end that was moved there.
        Assert.Equal((2, 0), (building.Int("lv"), building.Int("up_end_time")));

        // Takes the same members in the same order as the sample, so that the two texts can be
        // compared.
        string Paid()
        {
            var now = new JsonData();
            foreach (var (feature, members) in paid.Members)
            {
                now[feature] = new JsonData();
                foreach (var name in members.Keys)
                    now[feature]![name] = Player[feature][name];
            }
            return now.ToJson();
        }
    }

    [Fact]
    public void Peace_after_a_raid_is_no_longer_for_a_clock_that_ran_ahead()
    {
        Wait(31 * Day);
        Change(_ => Plunder.GivePeace(Player));
        Assert.Equal(Plunder.Peace, Left());
        // Without a correction, 31 days more would be left here.
        Wait(-31 * Day);
        Assert.Equal(Plunder.Peace, Left());

        // What is bought on top of it is his, whatever the clock says.
        Change(change => ShopCards.Protect(change, Day));
        Wait(31 * Day);
        Wait(-31 * Day);
        Assert.Equal(Plunder.Peace + Day, Left());
        Wait(31 * Day);
        Change(_ => Plunder.GivePeace(Player));
        Wait(-31 * Day);
        // Peace given again under the leading clock neither adds to what he has nor takes away the
        // bought day.
        Assert.Equal(Plunder.Peace + Day, Left());

        long Left() => JsonUtil.GetInt64(Player["role"], "protect_end_time", 0) - ServerTime.Now;
    }

    [Fact]
    public void A_ping_ends_what_is_due_and_the_client_hears_of_it()
    {
        var player = Server.Players.Get(70);
        Ping();
        var building = player["building"]["build_list"]![0]!;
        var id = JsonUtil.GetInt32(building, "build_id", 0);
        building["up_end_time"] = ServerTime.Now + 100;
        // 100 seconds too early, so the level stays 1.
        Ping();
        Assert.Equal(1, JsonUtil.GetInt32(building, "lv", 0));
        ServerTime.Ahead += 100;
        Ping();
        // Looks into the client's own data, so the change must have been sent to it; a building
        // not there yet only means waiting on.
        Client.StepUntil(() => DataPool.Instance.buildDataMgr.GetBuildItemById(id)?.Lv == 2);
    }

    [Fact]
    public void A_fault_in_any_due_keeps_nobody_out_and_is_left_for_the_next_time()
    {
        AreFaultsExpected = true;
        // The server's own list: what is put into it here is what the next login runs.
        var dues = Server.Routes.Dues.All;
        for (var at = 0; at < dues.Count; at++)
        {
            var whole = dues[at];
            var (gold, settled) = (Gold(), 0);
            dues[at] = whole with
            {
                Settle = request =>
                {
                    // Changes something, asks for a call after saving, and then fails. The gold
                    // has to come back and the call must not happen.
                    request.Player["role"]["gold"] = 1;
                    request.Changes.OnceSaved(() => Assert.Fail("undone"));
                    throw new InvalidOperationException(whole.Name);
                },
            };
            LeaveAndCome();
            Assert.Equal(gold, Gold());
            // The others have begun their week and day.
            Assert.Equal(whole.Settle.Target == this ? 1 : 2, begun.Distinct().Count());
            // The login went through in spite of the fault.
            Assert.Equal(200, Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME).Code);

            dues[at] = whole with
            {
                Settle = request =>
                {
                    // Counts the runs and still does the real work.
                    settled++;
                    whole.Settle(request);
                },
            };
            // Such a due isn't tried at a ping, so the player has to come again.
            if (whole.Time == DueTime.Arrival)
                LeaveAndCome();
            Ping();
            Ping();
            // The failed attempt didn't count as done, so it is made up for once; only what is due
            // often runs at the second ping too.
            Assert.Equal(whole.Time is DueTime.Often ? 2 : 1, settled);
            dues[at] = whole;
            Assert.Contains(
                Client.App.Core.Lines,
                line => line.Contains(Dues.Fault) && line.Contains(whole.Name)
            );
        }

        int Gold() => JsonUtil.GetInt32(Server.Players.Get(70)["role"], "gold", 0);
        void LeaveAndCome()
        {
            Client.Leave();
            Client.StepUntil(() => Server.Find(70) == null);
            // A whole week, so that both a day and a week are due at each coming.
            ServerTime.Ahead += 7 * Day;
            begun.Clear();
            Client.LogIn(Server);
        }
    }

    /// <summary>
    /// The Monday, Thursday and Sunday of one week.
    /// </summary>
    [Theory]
    [InlineData(2026, 12, 21)]
    [InlineData(2026, 12, 24)]
    [InlineData(2026, 12, 27)]
    public void Weeks_begin_on_Monday(int year, int month, int day)
    {
        var date = new DateOnly(year, month, day);
        Assert.Equal(new DateOnly(2026, 12, 21), ServerDay.MondayOf(date));
        Assert.Equal(date, ServerDay.Of(ServerDay.BeginOf(date)));
        // The last second before the next day still belongs to this one.
        Assert.Equal(date, ServerDay.Of(ServerDay.BeginOf(date.AddDays(1)) - 1));
    }

    /// <summary>
    /// The lambdas use a field, so their Target is this test; the test of faults tells them from
    /// the game's own dues by that.
    /// </summary>
    private void Listen()
    {
        Server.Routes.Dues.AddDay(_ => begun.Add("day"));
        Server.Routes.Dues.AddWeek(_ => begun.Add("week"));
    }
}
