using System.Numerics;

namespace Saltmere.Engine.Tests;

public class InputTests
{
    private static string Seen() =>
        string.Join(' ', Input.Touches.Select(touch => $"{touch.Id}{touch.Phase}"));

    [Fact]
    public void A_tap_within_a_frame_is_seen_in_two()
    {
        using var ui = new UiWorld();
        var button = ui.Add<Image>(0, 0, 100, 100).Object.Add<Button>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        var at = UiWorld.Pixel(50, 50);
        for (var i = 0; i < 2; i++)
        {
            Input.NoteButton(0, true, at);
            Input.NoteButton(0, false, at);
        }
        var phases = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            ui.Step();
            phases.Add(Seen());
        }
        Assert.Equal(["0Began", "0Ended", "0Began", "0Ended", ""], phases);
        Assert.Equal(2, clicks);
        Assert.True(ui.World.Pointers.IsOverUi());
    }

    [Fact]
    public void Fingers_take_the_lowest_free_number_and_are_let_go_with_the_window()
    {
        using var ui = new UiWorld();
        Input.NoteFinger(77, TouchPhase.Began, new Vector2(1, 1));
        Input.NoteFinger(99, TouchPhase.Began, new Vector2(2, 2));
        Input.NoteFinger(99, TouchPhase.Moved, new Vector2(5, 6));
        ui.Step();
        Assert.Equal("0Began 1Began", Seen());
        Assert.Equal(new Vector2(3, 4), Input.Touches[1].Delta);
        Input.NoteFinger(77, TouchPhase.Ended, new Vector2(1, 1));
        ui.Step();
        Input.NoteFinger(55, TouchPhase.Began, new Vector2(1, 1));
        ui.Step();
        Assert.Equal("1Resting 0Began", Seen());
        ui.Step();
        Input.ReleaseAll();
        ui.Step();
        Assert.Equal("1Cancelled 0Cancelled", Seen());
    }

    [Fact]
    public void A_selected_field_takes_text_and_keys_from_everyone_else()
    {
        using var ui = new UiWorld();
        var field = ui.Add<Image>(0, 0, 200, 20).Object.Add<InputField>();
        field.Label = ui.Add<Label>(0, 0, 200, 20, field.Object);
        Input.NoteKey(Key.Escape, true);
        ui.Step();
        Assert.True(Input.WasPressed(Key.Escape));
        Assert.Null(Input.TextArea);
        Input.NoteKey(Key.Escape, false);
        ui.Tap(5, 5);
        Assert.NotNull(Input.TextArea);
        Input.NoteText("ship");
        Input.NoteKey(Key.Control, true);
        Input.NoteKey(Key.A, true);
        Input.NoteKey(Key.C, true);
        Input.NoteKey(Key.Control, false);
        Input.NoteKey(Key.End, true);
        ui.Step();
        Input.NoteKey(Key.Control, true);
        Input.NoteKey(Key.V, true);
        ui.Step();
        Assert.Equal(("shipship", "ship"), (field.Text, Device.Clipboard));
        Assert.False(Input.WasPressed(Key.V));
        Input.NoteKey(Key.Escape, true);
        ui.Step();
        Assert.False(Input.WasPressed(Key.Escape));
        Assert.Equal("", field.Text);
        Assert.Null(ui.World.Pointers.Selected);
    }
}
