using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features.Activities;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>Sign-ins, gifts for time in the game, and activities that begin and end.</summary>
public sealed class ActivitiesTests : PlayedDays
{
    private const int Won = 606;

    private static SignDataManager SignIns => DataPool.Instance.signDataMgr;

    private JsonData Role => Player["role"];

    private (int Group, int Signed, int Today, int Missed) Calendar
    {
        get
        {
            SignIns.Init(Client.Ask(ProtocolRoute.DAILYCHECKSIGN_GETINFO_HANDLER).JsonObject);
            return (
                SignIns.CurrentGroup_Index,
                SignIns.HaveSigned_Number,
                SignIns.Today_Ischeckin,
                SignIns.Add_checkin_count
            );
        }
    }

    [Fact]
    public void A_sign_in_takes_today_and_then_three_missed_days_of_a_month()
    {
        Tables
            .DailyCheckIn()
            .Fill(
                "Id;Group;Day;Reward",
                [
                    .. Enumerable
                        .Range(1, 30)
                        .Select(day =>
                            $$"""{{day}};1;{{day}};[{"reward_type":7,"reward_num":{{day}}}]"""
                        ),
                    "31;4;1;[]",
                ]
            );
        Client.LogIn(Server);
        Assert.Equal((1, 0, 0, 0), Calendar);
        Assert.Equal(200, Sign());
        Assert.Equal((int)Refusal.Taken, Sign());
        Assert.Equal((1, 1, 1, 0), Calendar);

        SignIns.Today_Ischeckin = 1;
        Wait(6 * Day);
        Client.StepUntil(() => SignIns.Today_Ischeckin == 0);
        Assert.Equal((1, 1, 0, 3), Calendar);
        foreach (var missed in (int[])[3, 2, 1, 0])
        {
            Assert.Equal(200, Sign());
            Assert.Equal(missed, Calendar.Missed);
        }
        Assert.Equal((int)Refusal.Taken, Sign());
        Assert.Equal(1 + 2 + 3 + 4 + 5, Role["medal"]!.ToInt32());

        Wait(23 * Day);
        Assert.Equal((1, 5, 0, 0), Calendar);
        Wait(Day);
        Assert.Equal((4, 0, 0, 0), Calendar);
        Wait(40 * Day);
        Assert.Equal((4, 0, 0, 0), Calendar);
        Assert.Equal(200, Sign());
        Wait(30 * Day);
        Assert.Equal((1, 0, 0, 0), Calendar);

        int Sign() => Client.Ask(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER).Code;
    }

    [Fact]
    public void The_days_missed_follow_the_date_also_when_the_clock_is_set_back()
    {
        Tables.DailyCheckIn().Fill("Id;Group;Day;Reward", "1;1;1;[]");
        Client.LogIn(Server);
        Assert.Equal(200, Client.Ask(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER).Code);
        foreach (var (days, missed) in (ReadOnlySpan<(int, int)>)[(2, 1), (-1, 0), (1, 1)])
        {
            Wait(days * Day);
            Client.StepUntil(() => SignIns.Add_checkin_count == missed);
        }
    }

    [Fact]
    public void Who_plays_has_downloaded_everything()
    {
        Client.LogIn(Server);
        new DownloadRequest().RequestReward();
        Client.StepUntil(() => DataPool.Instance.roleDataMgr.DownloadFinish == 1);
    }

    [Fact]
    public void A_refused_sign_in_leaves_the_day_open()
    {
        Client.LogIn(Server);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        var isSigned = false;
        SignRequest.Sign(() => isSigned = true);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        Assert.Equal((false, 0), (isSigned, SignIns.Today_Ischeckin));
    }

    [Fact]
    public void The_time_of_a_day_opens_gifts_over_all_connections_and_begins_anew_at_midnight()
    {
        Tables
            .OnlineReward()
            .Fill(
                "Id;Day;Reward",
                """1;600;[{"reward_type":7,"reward_num":3}]""",
                """2;1500;[{"reward_type":7,"reward_num":5}]"""
            );
        ServerTime.Ahead = ServerDay.Midnight + 3600 - ServerTime.Now;
        Client.LogIn(Server);
        Play(400);
        Open(1);
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        Restart();
        ServerTime.Ahead += 5000;
        Client.LogIn(Server);
        Play(250);
        Open(1);
        Open(1);
        Open(2);
        Assert.Equal(3, Role["medal"]!.ToInt32());
        var center = UIActivityCenter.Instance;
        Client.StepUntil(() => center.reward_list?.ToString() == """["1","0"]""");
        Assert.InRange(center.online_time, 600, 1499);

        // His machine slept, and then he played on.
        Wait(ServerDay.Midnight - ServerTime.Now);
        Play(700);
        Client.StepUntil(() => center.reward_list?.ToString() == """["0","0"]""");
        Open(1);
        Open(2);
        Assert.Equal(6, Role["medal"]!.ToInt32());

        void Open(int gift)
        {
            new DailyActivityRequest().GetOnlineRewardSuc(gift);
            Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        }
    }

    [Fact]
    public void An_activity_counts_for_six_days_pays_for_seven_and_forgets_its_last_run()
    {
        FillActivities();
        Tables
            .ActivityMenu()
            .Fill(
                "Id;StartTime;Time;GetRewardTime;AchievementList",
                "5;0;518400;86400;[51]",
                "6;604800;518400;86400;[61]"
            );
        var monday = ServerDay.Monday;
        while (monday.DayNumber % 28 != 0)
            monday = monday.AddDays(7);
        ServerTime.Ahead = ServerDay.BeginOf(monday.AddDays(5)) + 60 - ServerTime.Now;
        Client.LogIn(Server);
        Ping();
        Assert.Equal((1, 0), (State(5), State(6)));
        Happen(Won, 1);
        Assert.Equal(0, Take(51));
        Happen(Won, 1);

        Wait(Day);
        Assert.Equal((2, 0), (State(5), State(6)));
        Client.StepUntil(() => DataPool.Instance.activityDataMgr.activityMenuState[5] == 2);
        Happen(Won, 2);
        Assert.Equal(3, Take(51));
        Assert.Equal(3, Take(51));

        Wait(Day);
        Assert.Equal((0, 1), (State(5), State(6)));
        Happen(Won, 2);
        Wait(7 * Day);
        Assert.Equal(3, Take(61));

        Wait(14 * Day);
        Assert.Equal(1, State(5));
        Happen(Won, 1);
        Assert.Equal(3, Take(51));
        Happen(Won, 1);
        Assert.Equal(6, Take(51));
    }

    [Fact]
    public void A_clock_that_goes_ahead_and_back_begins_each_run_once()
    {
        FillActivities();
        Tables
            .ActivityMenu()
            .Fill("Id;StartTime;Time;GetRewardTime;AchievementList", "5;0;518400;86400;[51]");
        var monday = ServerDay.Monday;
        while (monday.DayNumber % 28 != 0)
            monday = monday.AddDays(7);
        ServerTime.Ahead = ServerDay.BeginOf(monday) + 60 - ServerTime.Now;
        Client.LogIn(Server);
        Ping();
        Happen(Won, 2);
        Assert.Equal(3, Take(51));
        for (var i = 0; i < 3; i++)
        {
            Wait(28 * Day);
            Happen(Won, 2);
            Assert.Equal(6, Take(51));
            Wait(-28 * Day);
            Happen(Won, 2);
            Assert.Equal(6, Take(51));
        }
    }

    [Fact]
    public void Who_joins_an_activity_is_also_paid_for_what_he_has_reached_before()
    {
        FillActivities();
        Tables
            .ActivityMenu()
            .Fill("Id;Cost;AchievementList", "1;0;[11]", "4;100;[41,42]", "7;0;[]");
        Tables.RoleShop().Fill("Id;CardType;DiamondCost;ResAdd", "11;1;50;{}");
        Client.LogIn(Server);
        Ping();
        Assert.Equal((1, 1, 1), (State(1), State(4), State(7)));
        Assert.Equal(0, Take(41));
        new ActivityRequest().BuyGrowth(4);
        new ActivityRequest().BuyGrowth(4);
        Assert.Equal(3, Take(41));
        Assert.Equal(3, Take(42));
        Assert.Equal((3, FirstDiamonds - 100), (State(4), Role["diamond"]!.ToInt32()));

        Assert.Equal(3, Take(11));
        Client.Ask(ProtocolRoute.SHOP_BUY_CARD, new JsonData { ["card_id"] = 11 });
        Assert.Equal(6, Take(11));
        Assert.Equal(0, State(1));
        Restart();
        Assert.Equal((0, 3), (State(1), State(4)));
    }

    [Fact]
    public void The_news_page_tells_what_runs_and_what_comes()
    {
        FillActivities();
        Tables
            .ActivityMenu()
            .Fill(
                "Id;Name;StartTime;Time;GetRewardTime",
                "5;LOGIN;0;518400;86400",
                "6;GUEST;604800;518400;86400"
            );
        var rows = Tables.ActivityMenu().GetConfig().Values.ToArray();
        var monday = new DateOnly(2026, 12, 28);
        while (monday.DayNumber % 28 != 0)
            monday = monday.AddDays(7);
        Assert.Equal(DayOfWeek.Monday, monday.DayOfWeek);
        Assert.Equal((6, null), (ActivityRuns.DayOf(rows[0], monday.AddDays(6)), Day(1, 6)));
        Assert.Equal((null, 0), (ActivityRuns.DayOf(rows[0], monday.AddDays(7)), Day(1, 7)));
        Assert.Equal(2, NewsPage.Write(Tables, monday).Split("<p>").Length - 1);

        int? Day(int row, int day) => ActivityRuns.DayOf(rows[row], monday.AddDays(day));
    }

    private void FillActivities()
    {
        const string medals = """[{"reward_type":7,"reward_num":3}]""";
        Tables
            .Achievement()
            .Fill(
                "Id;Sub_type;Param1;Num;Rewards",
                $"51;30606;0;2;{medals}",
                $"61;30606;0;2;{medals}",
                $"11;30609;0;1;{medals}",
                $"41;30040;10012;1;{medals}",
                $"42;30040;10012;9;{medals}"
            );
    }

    private int State(int activity) =>
        JsonUtil.GetInt32(Player["activity"]["activity_menu_state"], $"{activity}", 0);

    /// <summary>Tries to collect, and answers the medals that the player has then.</summary>
    private int Take(int goal)
    {
        new AchievementRequest().GetReward(goal);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        return Role["medal"]!.ToInt32();
    }
}
