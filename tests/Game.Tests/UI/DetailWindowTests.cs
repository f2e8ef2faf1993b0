/*
 * Checks the common detail window: its power line, its attribute rows and its buttons. The
 * constructor fills the AbilityInFor table with a blank line before opening the window, then steps
 * once, so a test starts with an open window and only has to set content and read it back. The
 * tests work on the window's own fields, and the names and rows are read from its children.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class DetailWindowTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly UICommonDataWindow window;

    public DetailWindowTests()
    {
        ConfigManager.GetInstance().AbilityInFor().LoadFromConfig("\n");
        window = UICommonDataWindow.Open()!;
        game.Core.Step();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Only a number after the last colon is changed, and the space before it goes: "A: 5: 1200"
    /// keeps "A: 5:" and gets "1,200". Without a colon, with a word, or with a no-break space
    /// before the number, the text stays as it was.
    /// </summary>
    [Theory]
    [InlineData("Power: 98000", "Power:98,000")]
    [InlineData("Power 98000", "Power 98000")]
    [InlineData("Class: Essex", "Class: Essex")]
    [InlineData("Power:\u00a084", "Power:\u00a084")]
    [InlineData("A: 5: 1200", "A: 5:1,200")]
    public void A_number_at_the_end_of_the_power_line_gets_its_thousands_apart(
        string text,
        string shown
    )
    {
        window.SetFightText(text);
        Assert.Equal(shown, window.fight!.Text);
    }

    [Fact]
    public void Rows_stack_with_every_second_one_on_a_ground()
    {
        window.AddAttr("Hits", "12300", 9999);
        window.AddAttr("Agility", "1.5", 9999);
        window.AddAttr("Radar", "-7", 9999);
        var rows = window.attrRoot!.GetAllInChildren<UICommonAttr>();
        // The ground is on for the first and third row. 12300 gets its separator, while 1.5 and -7
        // stay as given.
        Assert.Equal(
            "Hits 12,300 True, Agility 1.5 False, Radar -7 True",
            string.Join(
                ", ",
                rows.Select(row => $"{row.title!.Text} {row.value!.Text} {row.bg!.Enabled}")
            )
        );
    }

    [Fact]
    public void There_is_a_button_for_each_name_and_a_locked_one_only_says_why()
    {
        var clicked = "";
        window.SetButton(["A", "B", "C"], [() => clicked += "a", () => clicked += "b", null]);
        Assert.Equal("A B C", Names());
        window.LockButton(1);
        // There is no eighth button; an index out of range must be ignored.
        window.LockButton(7);
        game.Click(window.btnRoot!.Child(1).Get<Button>());
        game.Click(window.btnRoot.Child(0).Get<Button>());
        // The locked B was clicked first, but its action did not run.
        Assert.Equal("a", clicked);
        window.SetButton(["D"], [null]);
        // Fewer names than before must leave no button of the earlier set behind.
        Assert.Equal("D", Names());
        window.SetButton([], []);
        // With no names, the root of the buttons is hidden as a whole.
        Assert.False(window.btnRoot.IsActive);

        string Names() =>
            string.Join(' ', window.btnRoot!.GetAllInChildren<Label>().Select(label => label.Text));
    }
}
