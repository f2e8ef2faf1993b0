/*
 * Opens sample windows for the research institute and for the skills used in fights. OpenInstitute
 * gives technologyDataMgr its made-up levels and then pushes the named window; OpenTree builds on
 * it and can tap one place of a tree. Samples that show skills call GiveSkills first, so the
 * window finds them when it opens. End times are reckoned from the server's time at each opening,
 * which keeps a study or research under way.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The research institute and the skills of fights.</content>
internal static partial class WindowSamples
{
    private static void UITechnologyCenter() => OpenInstitute("UITechnologyCenter");

    [Choices("1")]
    private static void UITechnologyTacticsTree(string choice) =>
        OpenTree("UITechnologyTacticsTree", choice);

    [Choices("1")]
    private static void UITechnologyGovernmentTree(string choice) =>
        OpenTree("UITechnologyGovernmentTree", choice);

    [Choices("1")]
    private static void UITechnologyAircraftCarrierTree(string choice) =>
        OpenTree("UITechnologyAircraftCarrierTree", choice);

    [Choices("1")]
    private static void UITechnologyBattleShipTree(string choice) =>
        OpenTree("UITechnologyBattleShipTree", choice);

    [Choices("1")]
    private static void UITechnologyCruiserTree(string choice) =>
        OpenTree("UITechnologyCruiserTree", choice);

    [Choices("1")]
    private static void UITechnologyChaserTree(string choice) =>
        OpenTree("UITechnologyChaserTree", choice);

    private static void UITechnologyDetail()
    {
        var technology = new ChaserTreeItemProcess();
        // Technology 64000 at level 3 agrees with the entry that OpenInstitute writes under
        // technology_dd.
        technology.Init(64000, 3);
        OpenInstitute("UITechnologyDetail")?.Get<UITechnologyDetail>()!.Init(technology);
    }

    /// <summary>
    /// Opens by itself, without the skill data; the end time lies 5000 ahead and the callback does
    /// nothing with the answer.
    /// </summary>
    private static void UITacticalCenterFastStudy() =>
        UITacticalCenterFastStudyWindow.Open(0, TimeSync.Instance.GetServerTime() + 5000, _ => { });

    /// <param name="choice">A skill, such as 11100, whose study was just finished for diamonds.</param>
    [Choices("11100")]
    private static void UITacticalCenter(string choice)
    {
        GiveSkills();
        var skills = OpenInstitute("UITacticalCenter")?.Get<UITacticalCenterMainWindow>();
        // Without a number nothing is updated. The call is put off so that the window has set up
        // its cells before one of them is changed.
        if (int.TryParse(choice, out var id))
            Later(() => skills!.cellControl!.InitUpdate(id));
    }

    /// <param name="choice">"kinds" unfolds the groups.</param>
    [Choices("kinds")]
    private static void UITacticalCenterDeploy(string choice)
    {
        GiveSkills();
        // The panel comes from the window just opened, and Unfold taps it after a wait when the
        // choice is "kinds".
        Unfold(
            OpenInstitute("UITacticalCenterDeploy")!
                .Get<UITacticalCenterDeployWindow>()!
                .bottomControl!,
            choice
        );
    }

    /// <param name="choice">Another skill, such as 11400, which can't be used any more.</param>
    [Choices("11400")]
    private static void UITacticalCenterDeployBuy(string choice)
    {
        // Of the skills given here, 11100 has 120 uses left and 11400 has none, which is what the
        // two views of this window differ in. The fallback 11100 must stay in that list.
        GiveSkills();
        OpenInstitute(
            "UITacticalCenterDeployBuy"
        )?.Get<UITacticalCenterDeployBuyWindow>()!.SkillId = int.TryParse(choice, out var id)
            ? id
            : 11100;
    }

    /// <summary>Three skills, two of them for battle, and a study under way.</summary>
    private static void GiveSkills() =>
        DataPool.Instance.skillDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"skill_list":[{"skill_id":11100,"lv":3,"use_count":120},{"skill_id":11400,"lv":10,"use_count":0},
                {"skill_id":11200,"lv":1,"use_count":3,"up_end_time":{{TimeSync.Instance.GetServerTime()
                    + 100}}}],"select_skill":[11400,11100]}
                """
            )
        );

    /// <param name="choice">The number of a place, whose technology is chosen.</param>
    private static void OpenTree(string window, string choice)
    {
        // The tap waits until the tree has made its places. The choice is joined to PlaceName to
        // find one, so "1" looks for that name with a 1 behind it; if the window or the place is
        // missing, the chain of null checks ends without a tap.
        var tree = OpenInstitute(window)?.Get<UITechnologyTreeWindow>();
        if (choice != "")
            Later(() =>
                tree
                    ?.GetTargetTransform(UITechnologyTreeItem.PlaceName + choice)
                    ?.Get<UITechnologyTreeItem>()
                    ?.OnButtonClick()
            );
    }

    /// <summary>An institute of level 6, with the first levels of each tree and a research under way.</summary>
    private static SceneObject? OpenInstitute(string window)
    {
        // Taken once per opening, so the research below ends 200 after that moment.
        var now = TimeSync.Instance.GetServerTime();
        // Must come before the push, as the window reads its levels from this manager. The three
        // dollar signs leave pairs of closing braces in the JSON as text; with two, such a pair
        // would be taken for the end of an inserted value.
        DataPool.Instance.technologyDataMgr.Init(
            JsonData.Parse(
                $$$"""
                {"technology_tactics":{"11400":{"lv":2},"12800":{"lv":1}},"technology_government":{"21700":{"lv":4},"23200":{"lv":2}},
                "technology_ca":{"53500":{"lv":1}},"technology_dd":{"64000":{"lv":3},"68200":{"lv":10},"68300":{"lv":1}},
                "technology_current_upgrade":{"technology_id":64100,"technology_type":6,"lv":1,"up_end_time":{{{now
                    + 200}}} } }
                """
            )
        );
        // May give null when no window comes, so callers either check for it or insist on a window
        // with "!".
        return UIManager.Instance.PushWindow(AssetFamilyName.UITACTICALCENTER, window);
    }
}
