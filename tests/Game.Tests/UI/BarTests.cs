/*
 * Checks interface parts whose look depends on shared game state: the server clock, the role and
 * building data, and the config tables. A test fills that state, adds a component or builds one
 * from markup, steps the core and then reads texts, positions or active flags. The state lives in
 * singletons that outlast a test, so the constructor sets the clock, disposal puts it back, and
 * tests that need data fill it themselves. Changes to role data reach the elements when the
 * "OnRole" event is fired.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>Countdowns, top bars and locks.</summary>
public sealed class BarTests : IDisposable
{
    /// <summary>
    /// Server time in seconds at which a test begins; the end times below are offsets from it.
    /// </summary>
    private const int Start = 1_800_000_000;

    private readonly WindowGame game = new();

    public BarTests() => TimeSync.Instance.SyncServerTime(Start);

    public void Dispose()
    {
        game.Dispose();
        // The clock is a singleton, so it goes back to the client's own time rather than keeping
        // the last time a test set.
        TimeSync.Instance.SyncServerTime(TimeSync.GetClientTimeNowSec());
    }

    [Fact]
    public void A_countdown_shows_the_time_left_and_ends_once()
    {
        var label = game.Add<Label>();
        var told = new List<string>();
        UITimeCountDownCommon.Count(
            label,
            Start + 90,
            () => told.Add("end"),
            "In {0}",
            () => told.Add("second")
        );
        // The 90 seconds show as 1 min 30 s before the first step, so Count itself writes the
        // text.
        Assert.Equal("In 1 min 30 s", label.Text);
        game.Core.Step();
        game.Core.Step();
        // Two steps at the same server time tell of only one second.
        Assert.Equal(["second"], told);
        TimeSync.Instance.SyncServerTime(Start + 89);
        game.Core.Step();
        Assert.Equal("In 1 s", label.Text);
        // This is 110 seconds past the end at Start + 90. The text must stop at 0 instead of going
        // negative, and the further step must not tell the end again.
        TimeSync.Instance.SyncServerTime(Start + 200);
        game.Core.Step();
        game.Core.Step();
        Assert.Equal("In 0 s", label.Text);
        Assert.Equal(["second", "second", "end"], told);
        // A finished countdown takes its component off the label.
        Assert.Null(label.Object.Get<UITimeCountDownCommon>());
    }

    [Fact]
    public void A_text_has_one_countdown_which_may_start_anew_at_its_end_or_go_without_a_word()
    {
        var label = game.Add<Label>();
        var ends = 0;
        // Replaced by the next call before a step runs. If its callback still ran, ends would be
        // 100 or more instead of 1.
        UITimeCountDownCommon.Count(label, Start - 5, () => ends += 100);
        UITimeCountDownCommon.Count(
            label,
            Start - 5,
            () =>
            {
                ends++;
                // Starts a new countdown on the same label from inside the end callback. The
                // cleanup of the old one must not take the new one with it, so the label shows 30
                // s afterwards.
                UITimeCountDownCommon.Count(label, Start + 30, () => ends++);
            }
        );
        game.Core.Step();
        game.Core.Step();
        Assert.Equal((1, "30 s"), (ends, label.Text));
        Assert.Single(label.Object.Components.OfType<UITimeCountDownCommon>());
        UITimeCountDownCommon.Remove(label);
        label.Text = "Idle";
        var other = game.Add<Label>();
        UITimeCountDownCommon.Count(other, Start + 30, () => ends++);
        // Destroying the label must end its countdown without calling the end callback.
        other.Object.DestroyNow();
        // Both countdowns would have ended at Start + 30, so a callback or text change left over
        // from either would show in the next step.
        TimeSync.Instance.SyncServerTime(Start + 60);
        game.Core.Step();
        Assert.Equal((1, "Idle"), (ends, label.Text));
    }

    [Fact]
    public void A_top_bar_follows_the_balances_and_goes_back()
    {
        Earn(1200, 3);
        var bar = game.Make("""<panel fill="0"><UITopPanelTempBase languageId="GOLD" /></panel>""")
            .Get<UITopPanelTempBase>()!;
        game.Core.Step();
        bar.CreaterResPanel(RES_TYPE.GOLD);
        bar.CreaterResPanel(RES_TYPE.ticket);
        game.Core.Step();
        // The labels are read in child order: the title for "GOLD", then the two resources in the
        // order they were added.
        Assert.Equal("Gold 1,200 3", Shown());
        Earn(50_000, 4);
        // No step follows, so the bar must refresh within the event itself. 1,200 is written out
        // while 50,000 is shortened to 50K.
        PushEventNotifyCenter.Instance.FireChangeEvent("OnRole");
        Assert.Equal("Gold 50K 4", Shown());
        var wentBack = 0;
        bar.OnPopEvent = () => wentBack++;
        game.Click(bar.TopNode.btnPop);
        Assert.Equal(1, wentBack);

        string Shown() =>
            string.Join(' ', bar.Object.GetAllInChildren<Label>().Select(label => label.Text));

        static void Earn(int gold, int ticket) =>
            DataPool.Instance.roleDataMgr.Init(
                JsonData.Parse($$"""{"gold":{{gold}},"ticket":{{ticket}}}""")
            );
    }

    /// <summary>
    /// The data is level 10 and one building of type 10002. For condition 1, value 10 holds because
    /// 10 is reached, value 11 does not, and "less" turns this round, so level 10 is not below 10.
    /// A tip comes only with a failed condition 1, the one kind for which FillPort adds a row of
    /// tips.
    /// </summary>
    [Theory]
    [InlineData("""{"condition":1,"value":10}""", true, null)]
    [InlineData("""{"condition":1,"value":11}""", false, "Needs 11")]
    [InlineData("""{"condition":1,"value":10,"less":true}""", false, "Only below 10")]
    [InlineData("""{"condition":1,"value":11,"less":true}""", true, null)]
    [InlineData("""{"condition":2,"value":1}""", false, null)]
    [InlineData("""{"condition":2,"value":1,"less":true}""", false, null)]
    [InlineData("""{"condition":6,"value":10002}""", true, null)]
    [InlineData("""{"condition":6,"value":10003,"less":true}""", false, null)]
    [InlineData("""{"condition":3,"value":99}""", true, null)]
    public void Conditions_hold_by_level_and_buildings(string condition, bool holds, string? tip)
    {
        FillPort(10);
        var isOpen = DataPool.Instance.ConditionManager.CheckSingleCondition(
            ConditionDetail.Read(JsonData.Parse(condition)),
            out var why
        );
        Assert.Equal((holds, tip), (isOpen, why));
    }

    [Fact]
    public void A_lock_in_a_template_holds_from_the_start_until_the_player_is_far_enough()
    {
        // Level 9 misses the 10 that both locks ask for. Row 5 has IsHide 0 and leaves its button
        // visible but dead; row 6 has IsHide 1 and hides the whole button.
        FillPort(9);
        var shut = game.Make("""<button name="A"><UnlockHandler unlockId="5" /></button>""");
        var hidden = game.Make("""<button name="B"><UnlockHandler unlockId="6" /></button>""");
        game.Core.Step();
        Assert.Equal((true, false), (shut.IsActive, shut.Get<Button>()!.IsInteractable));
        Assert.False(hidden.IsActive);
        FillPort(10);
        PushEventNotifyCenter.Instance.FireChangeEvent("OnRole");
        game.Core.Step();
        Assert.Equal((true, true), (shut.IsActive, shut.Get<Button>()!.IsInteractable));
        Assert.True(hidden.IsActive);
    }

    [Fact]
    public void Elements_keep_clear_of_the_notch_on_whichever_side_it_is()
    {
        var left = game.Make(
            """<image pos="20,30"><LeftAdapter fSettingDeltaLeft="40" /></image>"""
        );
        var right = game.Make(
            """<image pos="20,30"><RightAdaper fSettingDeltaLeft="40" /></image>"""
        );
        var places = new List<(float, float)>();
        // With the notch on the left, the left element moves from 20 to 60 and the right one stays
        // at 20; on the right, they are at 20 and -20. The second round gives the same numbers, so
        // offsets do not add up over flips.
        foreach (var isLeft in new[] { true, false, true, false })
        {
            left.Get<LeftAdapter>()!.OnScreenFlip_Left(isLeft);
            right.Get<RightAdaper>()!.OnScreenFlip_Right(isLeft);
            places.Add((left.Rect!.AnchoredPosition.X, right.Rect!.AnchoredPosition.X));
        }
        Assert.Equal([(60, 20), (20, -20), (60, 20), (20, -20)], places);
    }

    /// <summary>
    /// Fills two unlock rows that both need level 10 and differ in IsHide, the tips for condition
    /// 1, a role of the given level and one building. Calling it again with another level stands
    /// for the player's progress, but elements hear of it only through the event.
    /// </summary>
    private static void FillPort(int level)
    {
        var tables = ConfigManager.GetInstance();
        tables
            .Unlock()
            .Fill(
                "Id;Conditions;IsHide",
                """5;[{"condition":1,"value":10}];0""",
                """6;[{"condition":1,"value":10}];1"""
            );
        tables.Condition().Fill("Id;LessTip;GreaterTip", "1;Needs {0};Only below {0}");
        DataPool.Instance.roleDataMgr.Init(JsonData.Parse($$"""{"level":{{level}}}"""));
        DataPool.Instance.buildDataMgr.InitBuildList([
            JsonData.Parse("""{"build_id":1,"type":10002,"lv":1}"""),
        ]);
    }
}
