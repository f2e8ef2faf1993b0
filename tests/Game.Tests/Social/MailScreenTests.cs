/*
 * Opens the real mail windows in a WindowGame and checks that they follow what MailPush.OnMail
 * brings. The constructor puts a message box at the bottom, sends three mails, opens the screen
 * and turns to the system tab, so each test starts from there. After a push or a click the game
 * runs a little before the windows are looked at. UIMailManage is the shared link between list,
 * opened mail and tests.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Social;

/// <summary>The mail screen while the server changes the mail.</summary>
public sealed class MailScreenTests : IDisposable
{
    private readonly WindowGame game = new();

    public MailScreenTests()
    {
        // The lowest window can't be closed.
        UIMessageUtil.ShowMsgBoxEx("Home", "");
        Push("""[{"mail_id":1},{"mail_id":2},{"mail_id":3,"read":true}]""");
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Run(0.2);
        // The screen opens with the reports, so the system tab has to be chosen by hand.
        Assert.Equal(MailType.PVP_REPORT, UIMailManage.Instance.UIMainWindow!.type);
        UIMailManage.Instance.UIMainWindow.MailTypeChange(MailType.SYSTEM);
        game.Run(0.2);
    }

    public void Dispose() => game.Dispose();

    private static UIMailTypeControl Tabs => World.Current.FindFirst<UIMailTypeControl>()!;

    /// <summary>
    /// Gives the mail ids from top to bottom. The cells are keyed by their row, and sorting by it
    /// keeps the result free of the order in which cells were made.
    /// </summary>
    private static int[] Shown =>
        [
            .. World
                .Current.FindFirst<UIMailSystemWindow>()!
                .tableValue!.GetVisiableCells()
                .OrderBy(cell => cell.Key)
                .Select(cell => ((UIMailListCell)cell.Value).MailId),
        ];

    private static string Unread =>
        Tabs
            .listData.Find(box => box.TagIndex == MailType.SYSTEM)!
            .Object.Find("TipUI/Text")!
            .Get<Label>()!
            .Text;

    private void Push(string notices)
    {
        MailPush.OnMail(new JsonData { ["system_mail_list"] = JsonData.Parse(notices) });
        game.Run(0.2);
    }

    [Fact]
    public void The_open_list_and_its_tab_follow_the_server()
    {
        Assert.Equal([1, 2, 3], Shown);
        Push("""[{"mail_id":1,"read":true},{"mail_id":3,"del":true},{"mail_id":4}]""");
        // Mail 1 has been read and falls behind the unread ones, 3 is deleted and 4 is new.
        Assert.Equal([2, 4, 1], Shown);
        Push("""[{"mail_id":5,"create_time":100},{"mail_id":6,"create_time":200}]""");
        // The table tells just its visible cells, so the check stops at the four unread mails; the
        // tab counts the same four.
        Assert.Equal([2, 4, 5, 6], Shown[..4]);
        Assert.Equal("4", Unread);
    }

    [Fact]
    public void A_letter_of_what_was_left_says_where_it_was_earned()
    {
        var letter = new MailRewardItemData();
        letter.Init(
            JsonData.Parse(
                """{"mail_str_id":12602,"param_list":{"p0":"BATTLEPASS","p1":"DAILY_TASKS"}}"""
            )
        );
        // Both parameters are codes that have to be put into the player's language before they are
        // joined.
        Assert.EndsWith(": Battle Pass, Today's Tasks", letter.MailContent);
    }

    [Fact]
    public void An_opened_present_that_is_taken_out_with_all_others_offers_nothing_more()
    {
        MailPush.OnMail(JsonData.Parse("""{"reward_mail_list":[{"mail_id":9}]}"""));
        UIMailManage.Instance.UIMainWindow!.MailTypeChange(MailType.SYSTEM_REWARD);
        game.Run(0.2);
        UIMailManage.Instance.OnMailCellEvent!(9);
        game.Run(0.2);
        var opened = World.Current.FindFirst<UIMailRewardContentWindow>()!;
        Assert.True(opened.reciveBtn!.IsInteractable);
        // Nothing is clicked here: the server's word that mail 9 was received has to reach the
        // window that is already open.
        MailPush.OnMail(JsonData.Parse("""{"reward_mail_list":[{"mail_id":9,"receive":1}]}"""));
        game.Run(0.2);
        Assert.False(opened.reciveBtn.IsInteractable);
    }

    [Fact]
    public void An_opened_mail_is_deleted_alone_and_the_way_back_leads_to_the_list()
    {
        // What a refused order leaves behind.
        UIMailManage.Instance.ListMailDelete.AddRange([1, 3]);
        UIMailManage.Instance.OnMailCellEvent!(2);
        game.Run(0.1);
        var opened = World.Current.FindFirst<UIMailSystemContentWindow>()!;
        // It lies over its list.
        Assert.True(UIMailManage.Instance.UIMainWindow!.btnWarte!.Object.IsActiveInTree);
        var deleted = new List<int>();
        // The list is copied at the moment of the order. It must hold 2 alone, so the click has to
        // throw out the 1 and 3 left from before.
        opened.OnDeleteEvent = _ => deleted.AddRange(UIMailManage.Instance.ListMailDelete);
        opened.deleteBtn!.Click();
        Assert.Equal([2], deleted);

        game.Run(1);
        opened.popBtn!.Click();
        game.Run(0.1);
        Assert.True(opened.IsDestroyed);
        // The first way back closed the opened mail; this second one closes the mail screen
        // itself.
        UIMailManage.Instance.UIMainWindow.OnBtnPopClick();
        // The manager tells names in lower case although the window was pushed as "UIMail". With
        // other letters this check would pass whatever happened.
        Assert.NotEqual("uimail", UIManager.Instance.GetTopWndName());
    }

    [Fact]
    public void A_battle_that_is_too_old_to_be_watched_says_so()
    {
        // The server's time is the measure, so mail 7 is fresh and mail 8 is 4 * 86400 = 345600
        // seconds old. Both have a replay address, which leaves age as their one difference that
        // matters.
        var now = TimeSync.Instance.GetServerTime();
        MailPush.OnMail(
            JsonData.Parse(
                $$$"""
                {"report_mail_list":[
                  {"mail_id":7,"mail_str_id":10201,"create_time":{{{now}}},"param_list":{"replay_url":"there"}},
                  {"mail_id":8,"mail_str_id":10201,"create_time":{{{now
                    - 4 * 86400}}},"param_list":{"replay_url":"there"}}]}
                """
            )
        );
        UIMailManage.Instance.UIMainWindow!.MailTypeChange(MailType.PVP_REPORT);
        game.Run(0.2);
        var buttons = World.Current.FindAll<UIReportResultCtrl>().Select(at => at.playback_Button!);
        Assert.Single(buttons, button => !button.IsIdle);
        // An idle button looks switched off but still takes the click, and answers with the tip.
        game.Click(buttons.Single(button => button.IsIdle));
        game.Run(0.2);
        Assert.Equal(
            Localization.Instance.GetString(Language.REPLAY_NONE),
            World.Current.FindFirst<UITipWindow>()!.TipText
        );
    }

    /// <summary>
    /// The message holds the trophies after the battle, so those from before are 1030 minus the
    /// change: 1030 - 30 = 1000, 1030 + 30 = 1060 and 1030 - 12 = 1018. A change of 0 is left out
    /// of the text.
    /// </summary>
    [Theory]
    [InlineData(true, true, 30, "1000+30")]
    [InlineData(true, true, 0, "1030")]
    [InlineData(true, false, -30, "1060-30")]
    [InlineData(false, true, -30, "1060-30")]
    [InlineData(false, false, 12, "1018+12")]
    [InlineData(false, false, 0, "1030")]
    public void A_report_tells_the_trophies_from_before_and_their_change(
        bool isAttack,
        bool hasAttackerWon,
        int change,
        string shown
    )
    {
        // Whether the player attacked is told by comparing atk_uid with the own id, so any other
        // number makes him the defender. Just the keys of his own side are filled; reading the
        // wrong side would miss the 1030.
        var own = GameClient.Instance.heroInfo.GetGcid();
        var battle = new JsonData
        {
            ["atk_uid"] = isAttack ? own : own + 1,
            ["victory"] = hasAttackerWon,
        };
        battle[isAttack ? "atk_prize" : "def_prize"] = 1030;
        battle[isAttack ? "attacker_prize_num" : "defencer_prize_num"] = change;
        MailPush.OnMail(
            new JsonData
            {
                ["report_mail_list"] = JsonData.NewArray(
                    new JsonData { ["mail_id"] = 7, ["param_list"] = battle }
                ),
            }
        );
        UIMailManage.Instance.UIMainWindow!.MailTypeChange(MailType.PVP_REPORT);
        game.Run(0.2);
        Assert.Equal(shown, World.Current.FindFirst<UIReportResultCtrl>()!.prize_info!.Text);
    }

    [Fact]
    public void The_back_key_takes_the_same_steps_as_the_bar()
    {
        UIMailManage.Instance.OnMailCellEvent!(2);
        game.Run(0.1);
        // The calls run from left to right. The first closes the opened mail and leaves the list
        // on top, the second closes the mail screen and uncovers the message box.
        Assert.Equal([false, true], [Back(), Back()]);

        bool Back()
        {
            new UIShowQuiteGameMessage().SetAndroidPopAction(UIManager.Instance);
            game.Run(0.1);
            Assert.Null(World.Current.FindFirst<UIMailContentWindow>());
            return UIManager.Instance.GetTopWndName() != "uimail";
        }
    }
}
