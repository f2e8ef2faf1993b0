using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.HomePort;
using Saltmere.Game.Sdk;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Road;

/// <summary>The player signs in, opens gifts, works for the week's activity, and climbs through the battle pass.</summary>
public sealed class ActivityRoadTests : IDisposable
{
    private const int Day = 86400;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ActivityRoadTests()
    {
        hand = new Hand(game);
        // From some Tuesday on.
        ServerTime.Ahead =
            ServerDay.BeginOf(ServerDay.Monday.AddDays(8)) + Day / 2 - ServerTime.Now;
        game.AwaitPort();
        game.Run(2);
    }

    private static DataPool Data => DataPool.Instance;

    private UIMainWindow Port => game.Core.World.FindFirst<UIMainWindow>()!;

    private SceneObject SignInTip =>
        Port.btnMission!.Object.Get<UISignNumberControl>()!.signNumPanel!;

    public void Dispose()
    {
        game.Dispose();
        ServerTime.Ahead = 0;
    }

    [Fact]
    public void A_sign_in_stays_and_midnight_asks_for_the_next()
    {
        game.Await(() => SignInTip.IsActive, "the sign on the button");
        hand.Tap(Port.btnMission);
        var page = game.AwaitSeen<SignInWindow>();
        game.Await(() => page.SignBg!.IsActive, "the calendar");
        var diamonds = Data.roleDataMgr.Diamond;
        hand.Tap(page.signButton);
        game.Await(() => Data.signDataMgr.HaveSigned_Number == 1, "the sign-in");
        game.Await(() => !page.signButton!.IsInteractable, "the page");
        Assert.True(Data.roleDataMgr.Diamond > diamonds);
        Close();
        game.Await(() => !SignInTip.IsActive, "the end of the sign");

        ServerTime.Ahead += Day;
        game.Await(() => SignInTip.IsActive, "the next day");
        LogInAgain();
        game.Await(() => Data.signDataMgr.HaveSigned_Number == 1, "the day of before");
    }

    [Fact]
    public void A_gift_for_time_and_the_week_s_activity_pay()
    {
        ServerTime.Ahead += 200;
        hand.Tap(Port.NewsBtn);
        var news = game.AwaitSeen<UINewActivityWindow>();
        game.Await(() => news.Goals!.ActivityCumList.Count > 0, "the week's activity");
        var activity = news.Goals!.ActivityId;
        var goal = ActivityGoals
            .Of(ConfigManager.GetInstance().ActivityMenu().GetItem(activity))
            .First();
        game.Happen(goal.Sub_type - ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS, goal.Num);
        game.Await(() => news.Goals.ActivityCumList[0].btnState == 1, "the first goal");

        hand.Tap(news.btnOperat);
        var page = game.AwaitSeen<WebView>();
        game.Await(() => page.Text!.Text.Contains(news.Title!.Text), "the news page");
        hand.Tap(game.Core.World.FindFirst<UIWebViewWindow>()!.BackBtn);
        game.Run(0.5);

        // On Sunday it only pays.
        ServerTime.Ahead += 5 * Day;
        game.Await(() => ActivityGoals.StateOf(activity) == 2, "Sunday");
        game.Run(0.5);
        var tickets = Data.roleDataMgr.ticket;
        hand.Tap(game.AwaitSeen<UIActivityCumulativecCell>().btnGetReward);
        game.Await(() => Data.roleDataMgr.ticket > tickets, "tickets");
        game.Await(() => news.Goals.ActivityCumList[0].btnState == 2, "its end, in its place");
        CloseRewards();

        news.BtnFunction((int)UIActivityWindowNew.ActivityEnum.OnlineReward);
        game.AwaitSeen<UIActivityWindowNew>();
        ServerTime.Ahead += 200;
        var gift = game.AwaitSeen<UIOnlineRewardItem>();
        game.Await(() => gift._btnGetReward!.IsInteractable, "the first gift", 400);
        hand.Tap(gift._btnGetReward);
        game.Await(() => gift.IsTaken, "the open gift");
        game.Run(1);
        Assert.DoesNotContain(game.Core.Errors, error => error.StartsWith("Exception"));
    }

    [Fact]
    public void Stars_rewards_and_the_higher_pass_come_and_stay()
    {
        game.ChangePlayer(player =>
        {
            player["role"]["level"] = 10;
            player["role"]["ticket"] = 2001;
        });
        game.Await(() => Data.roleDataMgr.PassSeasonId == 1, "the season");
        LogInAgain();
        game.Happen(ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_CARBON_FINISH, 3);
        game.Run(1);
        var gold = PortWorth.Now.GetYield(BUILD_TYPE.GOLD_MINE, 1);
        var load = PortWorth.Now.FleetLoad;
        hand.Tap(Port.btnBattlePass);
        var window = game.AwaitSeen<UIBattlePassWindow>();
        game.Await(() => Data.roleDataMgr.BattlePassStar >= 6, "the stars");

        hand.Tap(
            game.AwaitSeen<UIBattlePassRewardCell>().FreeReward!.Find("btnGetReward")!.Get<Button>()
        );
        game.Await(() => Data.roleDataMgr.battePassRewardGetStateDic.Count == 1, "the reward");
        CloseRewards();

        window.OnBtnPrivilegeClick();
        var privileges = game.AwaitSeen<BattlePassPrivilegeTableViewController>();
        Assert.Empty(privileges.ListData);
        window.OnBtnVIPClick();
        hand.Tap(game.AwaitSeen<UIBattlePassVIPWindow>().btnBuyVip);
        game.Answer(box => box.btnOk);
        game.Await(() => Data.roleDataMgr.BattlePassVip == 1, "the higher pass");
        game.Await(() => PortWorth.Now.GetYield(BUILD_TYPE.GOLD_MINE, 1) > gold, "more gold");
        Assert.NotEmpty(privileges.ListData);
        LogInAgain();
        game.Await(() => Data.roleDataMgr.BattlePassVip == 1, "the pass of before");
        Assert.True(PortWorth.Now.GetYield(BUILD_TYPE.GOLD_MINE, 1) > gold);
        Assert.True(PortWorth.Now.FleetLoad > load);

        ServerTime.Ahead += 30 * Day;
        game.Await(() => Data.roleDataMgr.PassSeasonId == 2, "the next season");
        game.Await(
            () => PortWorth.Now.GetYield(BUILD_TYPE.GOLD_MINE, 1) == gold,
            "the end of its bonuses"
        );
    }

    private void Close()
    {
        CloseRewards();
        UIManager.Instance.PopToTopWindow();
        game.AwaitPort();
    }

    /// <summary>What was won lies over the window for a while.</summary>
    private void CloseRewards() => game.Run(4);

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Run(1);
    }
}
