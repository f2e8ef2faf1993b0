using System.Numerics;

namespace Saltmere.Engine.Tests;

public class ControlTests
{
    private static ScrollArea MakeList(UiWorld ui, SceneObject? parent = null, bool across = false)
    {
        var area = ui.Add<HitArea>(0, 0, 200, 300, parent).Object.Add<ScrollArea>();
        (area.IsHorizontal, area.IsVertical) = (across, !across);
        area.Content = ui.Add<Rect>(0, 0, across ? 1000 : 200, across ? 300 : 1300, area.Object);
        return area;
    }

    [Fact]
    public void A_button_answers_only_while_it_and_all_groups_around_it_are_on()
    {
        using var ui = new UiWorld();
        var group = ui.Add<Group>(0, 0, 200, 100);
        var button = ui.Add<Image>(0, 0, 100, 50, group.Object).Object.Add<Button>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        ui.Tap(50, 25);
        group.IsInteractable = false;
        Assert.Equal(ControlState.Disabled, button.State);
        ui.Tap(50, 25);
        group.IsInteractable = true;
        button.IsInteractable = false;
        ui.Tap(50, 25);
        Assert.Equal(1, clicks);
        button.IsInteractable = true;
        ui.World.Pointers.Press(0, UiWorld.Pixel(50, 25));
        ui.Step(20);
        Assert.Equal(button.PressDepth, button.Sink);
        ui.World.Pointers.Release(0, UiWorld.Pixel(50, 25));
        ui.Step(20);
        Assert.Equal((2, 0f), (clicks, button.Sink));
    }

    [Fact]
    public void Words_on_a_control_that_is_off_fade_less_than_it_and_may_have_a_color_for_it()
    {
        using var ui = new UiWorld();
        var button = ui.Add<Image>(0, 0, 100, 50).Object.Add<Button>();
        var words = ui.Add<Label>(0, 0, 100, 50, button.Object);
        (words.Text, words.Color, words.FaintColor) = ("I", Color.Black, Color.White);
        Assert.Equal((Color.Black.Packed, 1f), Look());
        button.IsInteractable = false;
        var (color, opacity) = Look();
        Assert.Equal(Color.White.Packed, color);
        Assert.InRange(opacity, 0.6f, 0.9f);
        button.IsInteractable = true;
        Assert.Equal((Color.Black.Packed, 1f), Look());

        (uint, float) Look()
        {
            ui.Step();
            var drawn = ui.Draw().Passes[^1].Draws[^1].Ui!.Vertices[^1].Color;
            return (words.Mesh.Vertices[0].Color, (drawn >> 24) / 255f);
        }
    }

    [Fact]
    public void An_open_list_of_choices_closes_with_its_window()
    {
        using var ui = new UiWorld();
        var clicks = 0;
        ui.Add<Image>(400, 0, 100, 50).Object.Add<Button>().Clicked.Add(() => clicks++);
        var window = ui.Add<Image>(0, 0, 200, 200).Object;
        var dropdown = ui.Add<Image>(0, 0, 200, 20, window).Object.Add<Dropdown>();
        dropdown.Model = ui.Add<Image>(0, 20, 200, 60, dropdown.Object).Object;
        ui.Add<Image>(0, 0, 200, 20, dropdown.Model).Object.Add<Toggle>();
        dropdown.SetOptions(["Cutter", "Sloop"]);
        ui.Tap(100, 10);
        Assert.True(dropdown.IsOpen);
        window.SetActive(false);
        ui.Step();
        ui.Tap(450, 25);
        Assert.Equal((false, 1), (dropdown.IsOpen, clicks));
    }

    [Fact]
    public void A_list_scrolls_by_dragging_glides_and_springs_back()
    {
        using var ui = new UiWorld();
        var list = MakeList(ui);
        var told = new List<Vector2>();
        list.Changed.Add(told.Add);
        ui.Step();
        Assert.Equal(1, list.VerticalPosition);
        ui.Drag(100, 250, 100, 150);
        // The first of ten steps only tells that it is a drag.
        Assert.Equal(0.91f, list.VerticalPosition, 0.001f);
        ui.Step(10);
        Assert.True(list.VerticalPosition < 0.85f, "it goes on when it is let go");
        list.VerticalPosition = 0.25f;
        Assert.Equal(750, list.Content!.AnchoredPosition.Y, 0.1f);
        Assert.Equal(0.25f, told[^1].Y, 0.001f);
        list.VerticalPosition = 0;
        ui.Drag(100, 250, 100, 50, release: false);
        Assert.InRange(list.Content.AnchoredPosition.Y, 1020, 1180);
        ui.World.Pointers.Release(0, UiWorld.Pixel(100, 50));
        ui.Step(120);
        Assert.Equal(1000, list.Content.AnchoredPosition.Y, 0.5f);
        ui.World.Pointers.Scroll(UiWorld.Pixel(100, 100), new Vector2(0, 2));
        Assert.Equal(1000 - 2 * list.WheelStep, list.Content.AnchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void A_drag_across_an_inner_list_moves_the_outer_one()
    {
        using var ui = new UiWorld();
        var pages = MakeList(ui, across: true);
        var list = MakeList(ui, pages.Content!.Object);
        ui.Drag(150, 100, 50, 105);
        Assert.Equal(-90, pages.Content.AnchoredPosition.X, 0.5f);
        Assert.Equal(0, list.Content!.AnchoredPosition.Y, 0.5f);
        pages.Stop();
        ui.Drag(50, 200, 55, 100);
        Assert.Equal(-90, pages.Content.AnchoredPosition.X, 0.5f);
        Assert.Equal(90, list.Content.AnchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void A_drag_that_a_list_lets_go_moves_the_one_around_it()
    {
        using var ui = new UiWorld();
        var pages = MakeList(ui, across: true);
        var list = MakeList(ui, pages.Content!.Object);
        list.LetsGo = pointer => pointer.Position.X < UiWorld.Pixel(100, 0).X;
        ui.Drag(150, 200, 110, 100, release: false);
        Assert.InRange(list.Content!.AnchoredPosition.Y, 80, 100);
        ui.World.Pointers.Move(0, UiWorld.Pixel(95, 100));
        ui.World.Pointers.Move(0, UiWorld.Pixel(45, 100));
        ui.World.Pointers.Release(0, UiWorld.Pixel(45, 100));
        ui.Step();
        Assert.Equal(0, list.Content.AnchoredPosition.Y, 0.5f);
        Assert.InRange(pages.Content.AnchoredPosition.X, -60, -45);
    }

    [Theory]
    [InlineData(InputKind.Any, 0, "a\nb 👍", "a b 👍")]
    [InlineData(InputKind.Any, 4, "abc👍x", "abc")]
    [InlineData(InputKind.Whole, 0, "-1-2.5x", "-125")]
    [InlineData(InputKind.Decimal, 0, "-1.25", "-1.25")]
    [InlineData(InputKind.LettersAndDigits, 0, "Käpt'n 1", "Käptn1")]
    [InlineData(InputKind.Email, 0, "a b@c.de", "ab@c.de")]
    [InlineData(InputKind.Pin, 4, "12x345", "1234")]
    public void An_input_field_takes_what_it_is_made_for(
        InputKind accepts,
        int limit,
        string typed,
        string expected
    )
    {
        using var ui = new UiWorld();
        var field = MakeField(ui);
        (field.Accepts, field.Limit) = (accepts, limit);
        field.Type(typed);
        Assert.Equal(expected, field.Text);
        Assert.Equal(accepts == InputKind.Pin ? "••••" : expected, field.Label!.Text);
    }

    [Fact]
    public void Caret_and_selection_follow_keys_and_pointer()
    {
        using var ui = new UiWorld();
        var field = MakeField(ui);
        var ended = new List<string>();
        field.Ended.Add(ended.Add);
        field.Text = "one two 👍";
        ui.Tap(2, 10);
        Assert.True(field.IsSelected);
        field.Move(forward: true, byWord: true, selects: true);
        Assert.Equal("one", field.Editor.Selection);
        field.Type("six");
        field.MoveToEdge(end: true, selects: false);
        field.Erase(forward: false);
        field.Erase(forward: false, byWord: true);
        Assert.Equal("six ", field.Text);
        field.Compose("あ");
        Assert.Equal(("six ", "six あ"), (field.Text, field.Label!.Text));
        field.Type("亜");
        ui.Drag(1, 10, 190, 10);
        Assert.Equal("six 亜", field.Editor.Selection);
        field.Submit();
        Assert.Equal(["six 亜"], ended);
        Assert.False(field.IsSelected);
    }

    [Fact]
    public void A_text_longer_than_its_field_shows_the_part_with_the_caret()
    {
        using var ui = new UiWorld();
        var field = MakeField(ui);
        ui.Tap(2, 10);
        field.Type(new string('w', 60));
        var (pen, _) = field.Label!.Layout.PlaceOf(60);
        Assert.InRange(field.Label.Rect.AnchoredPosition.X + pen, 150, 200);
        field.MoveToEdge(end: false, selects: false);
        Assert.Equal(0, field.Label.Rect.AnchoredPosition.X);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        using var ui = new UiWorld();
        var group = ui.Add<ToggleGroup>(0, 0, 400, 50);
        var toggles = new List<Toggle>();
        for (var i = 0; i < 3; i++)
            toggles.Add(ui.Add<Image>(i * 100, 0, 90, 50, group.Object).Object.Add<Toggle>());
        ui.Tap(50, 20);
        ui.Tap(250, 20);
        ui.Tap(250, 20);
        Assert.Same(toggles[2], group.Active);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.IsOn));
        group.AllowsNone = true;
        ui.Tap(250, 20);
        Assert.Null(group.Active);
    }

    [Theory]
    [InlineData(Growth.Right, 150, 10, 7)]
    [InlineData(Growth.Left, 150, 10, 3)]
    [InlineData(Growth.Right, 900, 10, 10)]
    public void A_slider_goes_where_it_is_pressed(Growth growth, float x, float y, float expected)
    {
        using var ui = new UiWorld();
        var slider = ui.Add<HitArea>(10, 0, 200, 20).Object.Add<Slider>();
        (slider.Growth, slider.Maximum, slider.IsWhole) = (growth, 10, true);
        slider.Handle = ui.Add<Rect>(0, 0, 20, 20, slider.Object);
        ui.Drag(100, 10, x, y);
        Assert.Equal(expected, slider.Value);
        var shown = growth == Growth.Right ? expected / 10 : 1 - expected / 10;
        Assert.Equal(shown, slider.Handle.AnchorMin.X, 0.001f);
    }

    [Fact]
    public void The_back_key_counts_once_while_it_is_held_and_in_a_field_leaves_only_that()
    {
        using var ui = new UiWorld();
        var field = MakeField(ui);
        var counted = new List<bool>();
        void Press()
        {
            ui.World.Input.Press(Key.Back);
            counted.Add(ui.World.Input.WasPressed(Key.Back));
            ui.World.EndFrame();
        }

        ui.World.Pointers.Select(field.Object);
        Press();
        Assert.Null(ui.World.Pointers.Selected);
        ui.World.Input.Release(Key.Back);
        Press();
        Press();
        Assert.Equal([false, true, false], counted);
    }

    private static InputField MakeField(UiWorld ui)
    {
        var field = ui.Add<Image>(0, 0, 200, 20).Object.Add<InputField>();
        var view = ui.Add<ClipArea>(0, 0, 200, 20, field.Object);
        field.Label = ui.Add<Label>(0, 0, 200, 20, view.Object);
        return field;
    }
}
