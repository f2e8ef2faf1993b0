/*
 * Checks groups in which one choice puts out the others: buttons under CheckBoxControl, kinds
 * under UICheckBoxControl, tabs under UITabsMenu, and the boxes of the settings window. Groups are
 * built from markup in which one member starts out selected. A test then clicks or releases a
 * member and compares what is lit with what the group's callback told. The two can differ, since
 * some changes made from code light a box without telling anyone.
 */
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class CheckBoxTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_group_of_buttons_keeps_one_chosen()
    {
        var group = game.Make(
            """
            <row>
              <CheckBoxControl />
              <button name="A"><CheckBox Tag="1" IsSelect="yes" /></button>
              <button name="B"><CheckBox Tag="2" /><image name="SelectImage" /></button>
            </row>
            """
        );
        var chosen = new List<int>();
        var control = group.Get<CheckBoxControl>()!;
        control.onClickAddListener(chosen.Add);
        game.Click(Box("A"));
        game.Click(Box("B"));
        // A starts out selected, yet its first click is still told.
        Assert.Equal([1, 2], chosen);
        Assert.False(group.Find("A")!.Get<CheckBox>()!.IsSelect);
        // After the reset, B counts as not chosen, so clicking it again is told a second time.
        control.ResetAllCheckBox();
        game.Click(Box("B"));
        Assert.Equal([1, 2, 2], chosen);
        Assert.True(group.Find("B/SelectImage")!.IsActive);
        control.SetIsCanClick(false);
        game.Click(Box("A"));
        Assert.Equal(3, chosen.Count);

        Button Box(string name) => group.Find(name)!.Get<Button>()!;
    }

    [Fact]
    public void Choosing_a_kind_puts_out_all_others()
    {
        var (group, boxes) = MakeKinds();
        var chosen = new List<int>();
        // Set before the first step, so that the box selected from the start is told too.
        group.OnDataTypeChangeEvent = chosen.Add;
        game.Core.Step();
        group.SetCheckBoxSelectedClick(2);
        Assert.Equal("0100", Lit(boxes));
        Release(boxes[2]);
        Assert.Equal("0010", Lit(boxes));
        Release(boxes[2]);
        Assert.Equal("0010", Lit(boxes));
        group.SetCheckBoxSelectedClick(1);
        Assert.Equal("1000", Lit(boxes));
        // The 4 comes from the box that starts selected and the 3 from its release. Releasing the
        // same box again and both calls of SetCheckBoxSelectedClick tell nothing.
        Assert.Equal([4, 3], chosen);
    }

    /// <summary>
    /// The last child lies on top. The tabs right of the chosen one come first, from far to near,
    /// then those on its left, then the chosen one: for 2 that is 4 3, 0 1, 2.
    /// </summary>
    [Theory]
    [InlineData(0, "4 3 2 1 0")]
    [InlineData(2, "4 3 0 1 2")]
    [InlineData(4, "0 1 2 3 4")]
    public void The_chosen_tab_lies_on_top_and_its_neighbours_next(int chosen, string order)
    {
        // Tab 1 starts selected and is not among the cases, so each case is a real change. Tags
        // are ten times the index, which shows that the tag is told and not the index.
        var tabs = string.Concat(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    $"""<image name="{i}"><UITabsButton tabIndex="{i}" tagIndex="{i * 10}" isSelected="{(i == 1 ? "yes" : "no")}" /></image>"""
                )
        );
        var menu = game.Make($"<panel><UITabsMenu />{tabs}</panel>");
        game.Core.Step();
        var told = -1;
        menu.Get<UITabsMenu>()!.OnTabsMenuSelectEvent = tag => told = tag;
        Release(menu.Find($"{chosen}")!.Get<UITabsButton>()!);
        Assert.Equal(order, string.Join(' ', menu.Children.Select(tab => tab.Name)));
        Assert.Equal(chosen * 10, told);
    }

    [Fact]
    public void The_settings_change_when_a_box_does_not_when_they_are_shown()
    {
        SoundManager.Instance.EnableBackgroundMuisc = false;
        var window = WindowGame
            .Windows.PushWindow("uioption", "UISetting")!
            .Get<UISettingWindow>()!;
        game.Core.Step();
        // Showing the window sets its boxes from the settings, which must not count as a user's
        // change and switch the music back on.
        Assert.False(SoundManager.Instance.EnableBackgroundMuisc);
        Assert.False(window.musicCB!.Object.Find("Image")!.IsActive);
        Assert.True(SoundManager.Instance.EnableSoundEffect);
        Release(window.musicCB);
        Release(window.effectCB!);
        Assert.True(SoundManager.Instance.EnableBackgroundMuisc);
        Assert.False(SoundManager.Instance.EnableSoundEffect);
        // The sound settings are shared and outlast the window; the music is already back on
        // through its box.
        SoundManager.Instance.EnableSoundEffect = true;
    }

    /// <summary>
    /// Makes four boxes with tags 1 to 4, the fourth selected, and returns them in the order of
    /// listData.
    /// </summary>
    private (UICheckBoxControl Group, UICheckBox[] Boxes) MakeKinds()
    {
        var boxes = string.Concat(
            Enumerable
                .Range(1, 4)
                .Select(i =>
                    $"""<image name="B{i}"><UICheckBox tagIndex="{i}" isSelected="{(i == 4 ? "yes" : "no")}" /></image>"""
                )
        );
        var made = game.Make($"""<row><UICheckBoxControl listData="B1,B2,B3,B4" />{boxes}</row>""");
        var control = made.Get<UICheckBoxControl>()!;
        return (control, [.. control.listData]);
    }

    /// <summary>
    /// One digit for each box in order, 1 for selected: "0100" means that only the second is lit.
    /// </summary>
    private static string Lit(UICheckBox[] boxes) =>
        string.Concat(boxes.Select(box => box.IsSelected ? 1 : 0));

    /// <summary>
    /// Calls the handler directly, with no press before it. Tabs can be passed too, as UITabsButton
    /// is accepted as a UICheckBox.
    /// </summary>
    private static void Release(UICheckBox box) => box.OnPointerUp(new PointerEvent(0));
}
