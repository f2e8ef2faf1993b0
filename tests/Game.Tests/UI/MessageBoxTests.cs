/*
 * Opens message boxes, an error tip and the harvest window over the login scene and checks their
 * texts, their buttons and what a click sets off. A box has to leave the window stack before its
 * action runs, so an action that reads Top finds the window beneath.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Tests.UI.WindowGame;

namespace Saltmere.Game.Tests.UI;

public sealed class MessageBoxTests : IDisposable
{
    private readonly WindowGame game = new("LoginScene");

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looks the box up anew on each use, so it follows the stack as boxes open and close.
    /// </summary>
    private static UIMessageBoxWindow Top =>
        Windows.GetTopWindowSceneObject()!.Get<UIMessageBoxWindow>()!;

    [Theory]
    [InlineData("ok")]
    [InlineData("cancel")]
    [InlineData("close")]
    public void A_button_closes_its_box_before_it_acts(string pressed)
    {
        UIMessageUtil.ShowMsgBoxEx("Below", "");
        var heard = "";
        UIMessageUtil.ShowMsgBox("Above", "", Act("ok"), Act("cancel"), Act("close"));
        var box = Top;
        game.Click(
            pressed == "ok" ? box.btnOk
            : pressed == "cancel" ? box.btnCancel
            : box.PopBtn
        );
        Assert.Equal($"{pressed} over Below", heard);
        Assert.Equal(1, Windows.CurrentWindowCount());

        // Top is read when the button acts, not when the action is made. A box that was still open
        // would give "ok over Above".
        Action Act(string name) => () => heard += $"{name} over {Top.MessageTitle}";
    }

    [Fact]
    public void A_box_shows_only_the_buttons_that_it_needs()
    {
        UIMessageUtil.ShowMsgBox("", "", hideCancelBtn: true, hideCloseBtn: true);
        Assert.Equal((true, false, false), Shown());
        SceneObject? given = null;
        var box = UIMessageUtil.ShowSingleButtonBox("", "", by => given = by)!;
        Assert.Equal((true, false, true), Shown());
        game.Click(box.PopBtn);
        // The action is handed the object of the very box that was closed.
        Assert.Same(box.Object, given);

        static (bool, bool, bool) Shown() =>
            (
                Top.btnOk!.Object.IsActive,
                Top.btnCancel!.Object.IsActive,
                Top.PopBtn!.Object.IsActive
            );
    }

    [Fact]
    public void An_error_is_logged_and_shown_as_a_tip_and_in_a_box()
    {
        UIMessageUtil.ShowErrorEx("berth {0} is taken", 3);
        Assert.Equal("berth 3 is taken", Top.MessageContent);
        Assert.Equal(Localization.Instance.GetString(Language.WND_TITLE_ERROR), Top.MessageTitle);
        Assert.Equal(["Error: berth 3 is taken"], game.Core.Errors);
        // The box and the log are there at once, but the tip is only looked for after a step.
        game.Core.Step();
        Assert.Equal("berth 3 is taken", game.World.FindFirst<UITipWindow>()!.TipText);
    }

    [Fact]
    public void A_small_update_is_told_in_kilobytes()
    {
        var words = Localization.Instance.GetString(Language.IDS_UPDATE_SIZE_PROMPT);
        // One byte short of 1024 * 1024, so the size is cut down to 1023 and not rounded up to
        // 1024.
        Assert.Contains("1023KB", CheckAllRes_Base.FormatSize(words, 1_048_575));
    }

    [Fact]
    public void A_price_leaves_out_what_is_free()
    {
        var box = UIMessageUtil.ShowMsgBoxEx("", "")!;
        // Zeros get no entry, 1500 is written out, and 20,000,000 is shortened to 20M.
        box.ShowRes(0, 1500, 0, 20_000_000);
        Assert.Equal(
            ["Steel 1,500", "Aluminum 20M"],
            box.ResPanel!.Children.Where(entry => entry.IsActive)
                .Select(entry => $"{entry.Name} {entry.Find("Value")!.Get<Label>()!.Text}")
        );
    }

    [Fact]
    public void The_harvest_lists_what_there_is_and_closes_before_it_acts()
    {
        // 12345 is cut to 12K, and 5400 seconds make an hour and a half. Amounts of zero stay
        // hidden.
        var data = new HarvestWindowContentData(12345, 0, 0, 0, 0, 0, 5400);
        // Starts as true, so the test also fails if the action is never called.
        var wasOpen = true;
        var window = UIMessageUtil.ShowHarvestDlg("Harvest", null, Note, data)!;
        game.Core.Step();
        Assert.Equal("12K", window.goldTxt!.Text);
        Assert.Equal("1 h 30 min", window.milTxt!.Text);
        Assert.False(window.oilTxt!.Object.IsActiveInTree);
        Assert.False(window.TipText!.Object.IsActive);
        game.Click(window.btnOk);
        Assert.False(wasOpen);

        void Note() => wasOpen = Windows.CheckWindowDic("uiresourceharvest");
    }
}
