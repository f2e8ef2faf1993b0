using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Activities;

/// <summary>What the windows of the activities show of the player's state.</summary>
public sealed class ActivityWindowTests : IDisposable
{
    private readonly WindowGame game = new("LoginScene");

    public ActivityWindowTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Of_the_month_s_thirty_days_only_the_next_one_asks_to_be_signed()
    {
        var centre = Open<UIActivityWindowNew>(nameof(UIActivityWindowNew));
        Sign("""{"group_id":1,"checkin_count":3,"today_ischeckin":0,"add_checkin_count":1}""");
        Assert.Equal(30, Days().Count);
        Assert.Equal(["4"], Marked("img_currentBg"));
        Assert.Equal(["1", "2", "3"], Marked("img_received"));
        Assert.Empty(Marked("text_Supple"));

        Sign("""{"checkin_count":4,"today_ischeckin":1}""");
        Assert.Empty(Marked("img_currentBg"));
        Assert.Equal(["5"], Marked("text_Supple"));

        void Sign(string state)
        {
            DataPool.Instance.signDataMgr.Init(JsonData.Parse(state));
            centre.InitInfo();
        }

        List<SceneObject> Days() => [.. centre.dailyContent!.Children.Where(day => day.IsActive)];

        IEnumerable<string> Marked(string mark) =>
            Days()
                .Where(day => day.Find(mark)!.IsActive)
                .Select(day => day.Child(0).Get<Label>()!.Text.Split(' ')[1]);
    }

    [Fact]
    public void Closing_them_is_heard()
    {
        var heard = new List<string>();
        SoundMgr.Instance.SetPlaySoundEffect((_, _, name, _, _, _) => heard.Add(name));
        game.Click(Open<UIActivityWindowNew>(nameof(UIActivityWindowNew)).btn_Close);
        Assert.Equal(["UI_back"], heard);
    }

    [Fact]
    public void A_chain_shows_its_done_steps_once_the_present_one_counts()
    {
        var data = DataPool.Instance.activityDataMgr;
        var chain = ConfigManager
            .GetInstance()
            .activeTaskList()
            .GetConfig()
            .Values.First(row => row.TaskType == BattlePassTaskInfo.Daily && row.Task!.Count > 1);
        var (first, next) = (chain.Task![0]!.ToInt32(), chain.Task[1]!.ToInt32());
        data.AddFinishTaskId(first);
        Assert.Equal((next, 0, 0), Row());
        var kind = ConfigManager.GetInstance().activeDayTasks().GetItem(next)!.Sub_type;
        data.UpdateData(kind, 0, 0, 1, 1);
        Assert.Equal((next, 1, 1), Row());

        (int, int, int) Row()
        {
            var list = new SceneObject("Tasks").Add<BattlePassActiveTaskTableViewController>();
            list.InitActiveTaskCellInfo([chain], BattlePassTaskInfo.Daily);
            var row = list.ListData.Single();
            return (row.leftTaskId, row.leftCurNum, row.leftProgressCurrnetNum);
        }
    }

    [Fact]
    public void Missed_days_can_be_made_up_for_before_today_is_signed()
    {
        var page = Open<SignInWindow>("UISign");
        DataPool.Instance.signDataMgr.Init(
            JsonData.Parse(
                """{"group_id":1,"checkin_count":3,"today_ischeckin":0,"add_checkin_count":2}"""
            )
        );
        page.ShowInfo();
        Assert.True(page.signButton!.IsInteractable && page.supplySignButton!.IsInteractable);
    }

    [Theory]
    [InlineData(100, 0, "00:01:20")]
    [InlineData(1500, 3, "00:35:00")]
    [InlineData(3600, 4, "00:00:00")]
    public void Each_gift_opens_at_its_time(int online, int open, string next)
    {
        var centre = Open<UIActivityWindowNew>(nameof(UIActivityWindowNew));
        UIActivityCenter.Instance.OnPlayerLogout();
        UIActivityCenter.Instance.SetOnlineRewardTime(null, online);
        game.Core.Step();
        var gifts = centre
            .onlineRewardContent!.GetAllInChildren<UIOnlineRewardItem>(inactive: true)
            .Where(gift => gift.Object.IsActive)
            .ToList();
        Assert.Equal(
            (4, open),
            (gifts.Count, gifts.Count(gift => gift._btnGetReward!.IsInteractable))
        );
        var left = centre.Object.Find(
            "Window/Container_Right/panel_onlineReward/img_titleBg/text_onlineTime"
        );
        Assert.Equal(next, left!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_news_page_s_address_bears_any_key() =>
        Assert.EndsWith(
            "/news?game_id=12&token=a%2Bb%26c%3D",
            UINewActivityWindow.AddressOf("12", "a+b&c=")
        );

    private T Open<T>(string window)
        where T : Component
    {
        WindowScene.FindWindow(window)!.Open();
        game.Run(2);
        return game.World.FindFirst<T>()!;
    }
}
