/*
 * Fills the mail data with made-up mail and opens the mail windows on it, so that they can be
 * looked at without a server's answers. UIMailWindow pushes its window directly; the other samples
 * go through UIMail, which loads the mail, pushes the screen and starts ChooseTab if a tab was
 * named. Samples of a single mail use OpenFirst, which calls UIMail and then starts Open, a
 * routine that waits for the list and the tab before it opens the mail. SomeMail builds the data
 * anew at each call, with the same ids and order, so one index finds the matching mail in two
 * separate builds.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <summary>
    /// The mail screen with mail of each kind. What follows names a tab to open (10 notices, 5 presents, 1 letters),
    /// "empty" with or without a tab ("empty10"), or "write".
    /// </summary>
    [Choices("empty")]
    private static void UIMail(string choice)
    {
        // The data is loaded before the window is pushed, so the screen finds it when it opens.
        // Choices that begin with "empty" leave the mail data as it is.
        if (!choice.StartsWith("empty"))
            DataPool.Instance.mailDataMgr.Init(SomeMail());
        var screen = UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail")!;
        // "write" is tested first because it is no tab. "empty10" is cut down to "10" and opens
        // tab 10 without sample mail; "empty" leaves nothing to parse, so no tab is chosen and the
        // screen stays as it opened.
        if (choice == "write")
            Later(() => screen.Get<UIMailTabControl>()!.Write(0));
        else if (int.TryParse(choice.Replace("empty", ""), out var tab))
            App.Instance!.StartRoutine(ChooseTab(screen, tab));
    }

    /// <summary>
    /// Needs only the mail data: this window is pushed under its own name, without the "UIMail"
    /// screen and without choosing a tab.
    /// </summary>
    private static void UIMailWindow()
    {
        DataPool.Instance.mailDataMgr.Init(SomeMail());
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMailWindow");
    }

    private static void UIMailReportWindow() => UIMail("2");

    private static void UIMailSystemWindow() => UIMail("10");

    private static void UIMailRewardWindow() => UIMail("5");

    private static void UIMailPrivateWindow() => UIMail("1");

    private static void UIMailSendWindow() => UIMail("write");

    private static void UIMailPrivateContentWindow() => OpenFirst(MailType.PRIVATE);

    /// <summary>What follows names one of the notices, from 0.</summary>
    [Choices("1", "3", "4")]
    private static void UIMailSystemContentWindow(string choice)
    {
        JoinGuild();
        // A choice that is no number gives 0, the lost fight. By the order in SomeMail, 3 is the
        // war that was won and 4 the war that has begun.
        OpenFirst(MailType.SYSTEM, int.TryParse(choice, out var which) ? which : 0);
    }

    /// <summary>What follows names one of the presents, from 0.</summary>
    [Choices("1", "2")]
    private static void UIMailRewardContentWindow(string choice) =>
        OpenFirst(MailType.SYSTEM_REWARD, int.TryParse(choice, out var which) ? which : 0);

    /// <summary>What follows names one of the reports, from 0; the last can be watched no more.</summary>
    [Choices("0", "1", "3", "5")]
    private static void UIMailReportContentWindow(string choice) =>
        OpenFirst(MailType.PVP_REPORT, int.TryParse(choice, out var which) ? which : 2);

    /// <summary>
    /// Starts two routines: UIMail turns the number back into a tab and starts ChooseTab, then Open
    /// polls until that tab is showing. The index counts from 0 within the tab's own list.
    /// </summary>
    private static void OpenFirst(int tab, int which = 0)
    {
        UIMail($"{tab}");
        App.Instance!.StartRoutine(Open(tab, which));
    }

    /// <summary>
    /// Selects a tab the way a click would. The tab must equal the TagIndex of one of the boxes,
    /// since the box that is found is used straight away.
    /// </summary>
    private static IEnumerator ChooseTab(SceneObject screen, int tab)
    {
        // Lets one frame pass after the push before the tab boxes are looked up.
        yield return null;
        var chosen = screen
            .GetInChildren<UIMailTypeControl>()!
            .listData.Find(box => box.TagIndex == tab)!;
        chosen.IsSelected = true;
        chosen.InvokeClick();
    }

    /// <summary>Opens a mail, and says what a server would have answered.</summary>
    private static IEnumerator Open(int tab, int which)
    {
        // Waits until the list is long enough to hold the index: for index 2 it needs at least
        // three mails. An index the list never reaches keeps the routine waiting here.
        while (UIMailTabControl.GetMailTypeList(tab).Count <= which)
            yield return null;
        var screen = UIMailManage.Instance;
        // The tab is switched by the other routine, so both the window's type and its cell handler
        // have to be in place before the handler can be called.
        while (screen.UIMainWindow?.type != tab || screen.OnMailCellEvent == null)
            yield return null;
        screen.OnMailCellEvent(UIMailTabControl.GetMailTypeList(tab)[which]);
        yield return null;
        var world = World.Current;
        // Only the content window that was opened is filled. Where FindFirst gives null, the
        // arguments are not evaluated either, so report 5 never indexes the reward list, which has
        // three entries.
        world.FindFirst<UIMailRewardContentWindow>()?.Init(SomeMail()["reward_mail_list"]![which]!);
        world
            .FindFirst<UIMailReportContentWindow>()
            ?.Init(
                SomeMail()["report_mail_list"]![which]!,
                JsonData.Parse(
                    """
                    {"attakerinfo":{"power":18400},"defendinfo":{"power":21050},
                    "attackershipinfo_list":[{"equip_id":2,"fightnumber":2,"lossnumber":1},{"equip_id":4,"fightnumber":4,"lossnumber":0}],
                    "defendershipinfo_list":[{"equip_id":3,"fightnumber":3,"lossnumber":3}],
                    "defendEquipInfo_list":[{"equip_id":10,"fightnumber":8,"lossnumber":5},{"equip_id":9,"fightnumber":12,"lossnumber":7}]}
                    """
                )
            );
    }

    /// <summary>
    /// Builds the four lists of mail. The entries are made from top to bottom and share the counter
    /// id, so reordering or inserting one shifts the ids, the times and the indexes that the
    /// samples use as choices.
    /// </summary>
    private static JsonData SomeMail()
    {
        var id = 0;
        // Read once, so the ages of all mails in one build are measured from the same moment.
        var now = (int)TimeSync.Instance.GetServerTime();
        return new JsonData
        {
            ["system_mail_list"] = JsonData.NewArray(
                FightLost(),
                Mail(5, true),
                Mail(10, true),
                WarWon(),
                WarBegun()
            ),
            ["reward_mail_list"] = JsonData.NewArray(Mail(9, false), Earned(), Mail(6, true)),
            ["private_mail_list"] = JsonData.NewArray(Letter()),
            ["report_mail_list"] = JsonData.NewArray(
                Battle(isAttack: true, isVictory: true, stars: 3),
                Battle(isAttack: true, isVictory: false, stars: 0),
                Battle(isAttack: false, isVictory: true, stars: 2),
                Battle(isAttack: false, isVictory: false, stars: 0, island: 11),
                Battle(isAttack: false, isVictory: true, stars: 3, island: 11),
                Battle(isAttack: true, isVictory: true, stars: 2, days: 4)
            ),
        };

        // A mail with rewards, where isRead also decides whether they count as received: a read
        // mail has "receive" 1, an unread one 0.
        JsonData Mail(int row, bool isRead)
        {
            var mail = New(isRead);
            mail["mail_str_id"] = row;
            mail["receive"] = isRead ? 1 : 0;
            // The gun's id is the first key in the gun config, so it names a gun that exists even
            // when the config changes.
            mail["reward_list"] = JsonData.NewArray(
                new JsonData { ["reward_type"] = RewardType.GOLD, ["reward_num"] = 500 },
                new JsonData
                {
                    ["reward_type"] = RewardType.GUNS,
                    ["reward_id"] = ConfigManager.GetInstance().Gun().GetConfig().Keys.First(),
                    ["reward_num"] = 1,
                }
            );
            return mail;
        }

        // The parameters are the names of Language entries and not their text. With nameof,
        // renaming an entry without changing this list stops the build.
        JsonData Earned()
        {
            var mail = Mail(MailConfigType.Earned, false);
            mail["param_list"] = new JsonData
            {
                ["p0"] = nameof(Language.BATTLEPASS),
                ["p1"] = nameof(Language.DAILY_TASKS),
                ["p2"] = nameof(Language.TASKS_FOR_POINTS),
                ["p3"] = nameof(Language.HELLDOG_TIPDES),
                ["p4"] = nameof(Language.ACTIVITY_CALENDAR),
                ["p5"] = nameof(Language.ActivityMenu_3),
            };
            return mail;
        }

        // Starts from New rather than Mail, so it has no reward list; it is the only sample with
        // "stronghold" and "guild_report".
        JsonData FightLost()
        {
            var mail = New(false);
            mail["mail_str_id"] = 17301;
            mail["param_list"] = JsonData.Parse("""{"p0":"","p1":"5"}""");
            (mail["stronghold"], mail["guild_report"]) = (4, 1);
            return mail;
        }

        JsonData WarWon()
        {
            var mail = New(true);
            mail["mail_str_id"] = 16005;
            mail["param_list"] = JsonData.Parse("""{"p0":"Iron Keels","p1":"412"}""");
            return mail;
        }

        JsonData WarBegun()
        {
            var mail = New(false);
            mail["mail_str_id"] = MailConfigType.WarBegun;
            mail["param_list"] = JsonData.Parse("""{"p0":"Iron Keels"}""");
            return mail;
        }

        // The fields that the samples share. The id is raised before the time is worked out, so
        // mail 1 is 4000 seconds old, mail 2 is 8000, and later entries are older.
        JsonData New(bool isRead) =>
            new()
            {
                ["mail_id"] = ++id,
                ["create_time"] = now - id * 4000,
                ["read"] = isRead,
            };

        JsonData Letter()
        {
            var mail = New(false);
            mail["title"] = "The convoy";
            mail["content"] =
                "I saw three of theirs off the cape this morning. Are you coming along tonight?";
            mail["sender_info"] = new JsonData { ["uid"] = 7, ["name"] = "Cormorant" };
            return mail;
        }

        // One fight report. The flags choose its text, its rewards and which side the player is
        // on; an island other than 0 marks a fight over an island.
        JsonData Battle(bool isAttack, bool isVictory, int stars, int island = 0, int days = 0)
        {
            var mail = New(true);
            // Replaces the time set by New, adding whole days. The last report has id 15 and 4
            // days, so it is 345600 + 60000 = 405600 seconds old.
            mail["create_time"] = now - (days * 86400) - 4000 * id;
            // An attack takes its own text whatever the island; only a defence is told apart by
            // it.
            mail["mail_str_id"] =
                isAttack ? MailConfigType.PvpAttack
                : island != 0 ? MailConfigType.ResIslandDefend
                : MailConfigType.PvpDefend;
            mail["island_type"] = island;
            // Rewards come only with a victory away from an island, which holds for reports 0, 2
            // and 5.
            if (isVictory && island == 0)
                mail["reward_list"] = JsonData.Parse(
                    """[{"reward_type":1,"reward_num":12400},{"reward_type":3,"reward_num":860}]"""
                );
            // The player's own id goes to the attacker or the defender according to isAttack, and
            // the opponent gets the next number, so the two sides never share an id. The names
            // swap along with the ids.
            var me = GameClient.Instance.heroInfo.GetGcid();
            var change = isVictory ? 30 : -12;
            mail["param_list"] = new JsonData
            {
                ["replay_url"] = isVictory && island == 0 ? "http://127.0.0.1/fight" : "",
                ["atk_name"] = isAttack ? "Albatross" : "Cormorant",
                ["def_name"] = isAttack ? "Cormorant" : "Albatross",
                ["atk_uid"] = isAttack ? me : me + 1,
                ["def_uid"] = isAttack ? me + 1 : me,
                ["victory"] = isVictory,
                ["atk_level"] = 12,
                ["def_level"] = 14,
                ["atk_prize"] = 1030,
                ["def_prize"] = 980,
                ["atk_head"] = 3,
                ["def_head"] = 4,
                ["pvp_star"] = stars,
                ["attacker_prize_num"] = change,
                ["defencer_prize_num"] = -change,
            };
            return mail;
        }
    }
}
