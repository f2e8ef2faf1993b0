/*
 * Opens the mail windows on made-up mail. UIMail is the common way in: it fills the mail manager
 * from SomeMail, pushes the screen and then acts on the choice. The report and send windows are
 * reached through a choice of UIMail, the other content windows through OpenFirst, which shows a
 * form on top of the plain screen. SomeMail builds a new set on each call, with the same ids in
 * the same order.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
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
    /// "empty", "write", or "opened" for a report, as no server answers here.
    /// </summary>
    private static void UIMail(string choice)
    {
        // The manager is filled before the screen is pushed. With "empty" it is left untouched, so
        // the screen shows whatever it already holds.
        if (choice != "empty")
            DataPool.Instance.mailDataMgr.Init(SomeMail());
        var screen = UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail")!;
        var control = screen.Get<UIMailTabControl>()!;
        // The words are tested before the number; other text, such as "" or "empty", fails the
        // parse and leaves the screen as it opened.
        if (choice == "write")
            control.Write();
        else if (choice == "opened")
            Open(control);
        else if (int.TryParse(choice, out var tab))
            App.Instance!.StartRoutine(ChooseTab(screen, tab));
    }

    private static void UIMailWindow()
    {
        // This window is pushed directly, without UIMail, so it has to fill the manager itself.
        DataPool.Instance.mailDataMgr.Init(SomeMail());
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMailWindow");
    }

    private static void UIMailReportContentWindow() => UIMail("opened");

    private static void UIMailSendWindow() => UIMail("write");

    private static void UIMailPrivateContentWindow() =>
        OpenFirst(nameof(UIMailPrivateContentWindow), "private_mail_list");

    private static void UIMailRewardContentWindow() =>
        OpenFirst(nameof(UIMailRewardContentWindow), "reward_mail_list");

    private static void UIMailSystemContentWindow() =>
        OpenFirst(nameof(UIMailSystemContentWindow), "system_mail_list");

    /// <summary>
    /// The list must be a key of SomeMail with at least one entry. The mail shown comes from a
    /// second set, not the one in the manager, but its id agrees because numbering restarts at 1:
    /// the first reward mail is 3 in both, the private letter 5.
    /// </summary>
    private static void OpenFirst(string form, string list)
    {
        UIMail("");
        World
            .Current.FindFirst<UIMailTabControl>()!
            .Show<UIMailContentWindow>(form)!
            .Init(SomeMail()[list]![0]!, new JsonData());
    }

    private static IEnumerator ChooseTab(SceneObject screen, int tab)
    {
        // Yields once, so that the tabs are not searched in the same step in which the screen was
        // pushed.
        yield return null;
        // The number has to be the TagIndex of an existing box, since the result is used without a
        // null check.
        var chosen = screen
            .GetInChildren<UIMailTypeControl>()!
            .listData.Find(box => box.TagIndex == tab)!;
        chosen.IsSelected = true;
        chosen.InvokeClick();
    }

    private static void Open(UIMailTabControl control)
    {
        // Index 2 is the third report, the one with isAttack false and isVictory true, so the
        // reply tells of a defence. In it the attacker loses 1 of 6 ships, the defender all 3
        // ships and 12 of 20 pieces of equipment.
        var report = SomeMail()["report_mail_list"]![2]!;
        var reply = JsonData.Parse(
            """
            {"attakerinfo":{"power":18400},"defendinfo":{"power":21050},
            "attackershipinfo_list":[{"equip_id":2,"fightnumber":2,"lossnumber":1},{"equip_id":4,"fightnumber":4,"lossnumber":0}],
            "defendershipinfo_list":[{"equip_id":3,"fightnumber":3,"lossnumber":3}],
            "defendEquipInfo_list":[{"equip_id":10,"fightnumber":8,"lossnumber":5},{"equip_id":9,"fightnumber":12,"lossnumber":7}]}
            """
        );
        var opened = control.Show<UIMailReportContentWindow>("UIMailReportContentWindow");
        opened?.Init(report, reply);
    }

    private static JsonData SomeMail()
    {
        // Shared by the local functions below and raised by New, so ids follow the order in which
        // the lists are written: system 1 and 2, reward 3 and 4, private 5, reports 6 to 9. A mail
        // inserted early shifts the ids and times of those after it.
        var id = 0;
        var now = (int)TimeSync.Instance.GetServerTime();
        return new JsonData
        {
            ["system_mail_list"] = JsonData.NewArray(Mail(5, false), Mail(8, true)),
            ["reward_mail_list"] = JsonData.NewArray(Mail(9, false), Mail(6, true)),
            ["private_mail_list"] = JsonData.NewArray(Letter()),
            ["report_mail_list"] = JsonData.NewArray(
                Battle(isAttack: true, isVictory: true, stars: 3),
                Battle(isAttack: true, isVictory: false, stars: 0),
                Battle(isAttack: false, isVictory: true, stars: 2),
                Battle(isAttack: false, isVictory: false, stars: 0)
            ),
        };

        // The row selects the text by mail_str_id. Read mail also counts as received, so an unread
        // one still has its rewards to collect. The gun is the first key of the gun table, which
        // must therefore not be empty.
        JsonData Mail(int row, bool isRead)
        {
            var mail = New(isRead);
            mail["mail_str_id"] = row;
            mail["receive"] = isRead ? 1 : 0;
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

        // The id is raised before the time is worked out, so higher ids are older: mail 1 lies
        // 4000 before now, mail 9 lies 36000.
        JsonData New(bool isRead) =>
            new()
            {
                ["mail_id"] = ++id,
                ["create_time"] = now - id * 4000,
                ["read"] = isRead,
            };

        // A letter carries its own title and text in place of a mail_str_id, and names its sender.
        JsonData Letter()
        {
            var mail = New(false);
            mail["title"] = "The convoy";
            mail["content"] =
                "I saw three of theirs off the cape this morning. Are you coming along tonight?";
            mail["sender_info"] = new JsonData { ["uid"] = 7, ["name"] = "Cormorant" };
            return mail;
        }

        // The player takes the attacker's or the defender's place by isAttack, and the rival gets
        // the player's id plus one so that the two differ. A lost fight has no reward_list key at
        // all and an empty replay_url.
        JsonData Battle(bool isAttack, bool isVictory, int stars)
        {
            var mail = New(true);
            mail["mail_str_id"] = isAttack ? MailConfigType.PvpAttack : MailConfigType.PvpDefend;
            if (isVictory)
                mail["reward_list"] = JsonData.Parse(
                    """[{"reward_type":1,"reward_num":12400},{"reward_type":3,"reward_num":860}]"""
                );
            var me = GameClient.Instance.heroInfo.GetGcid();
            // The defender's change is the negated one: 30 against -30, or -12 against 12.
            var change = isVictory ? 30 : -12;
            mail["param_list"] = new JsonData
            {
                ["replay_url"] = isVictory ? "http://127.0.0.1/fight" : "",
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
