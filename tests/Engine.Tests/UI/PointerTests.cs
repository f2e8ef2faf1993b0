using System.Numerics;

namespace Saltmere.Engine.Tests;

public class PointerTests
{
    private sealed class Taking
        : Component,
            IPointerEnter,
            IPointerExit,
            IPointerDown,
            IPointerUp,
            IPointerClick,
            ISelect,
            IDeselect
    {
        public List<string> Heard = [];

        public void OnPointerEnter(PointerEvent pointer) => Note("enter");

        public void OnPointerExit(PointerEvent pointer) => Note("exit");

        public void OnPointerDown(PointerEvent pointer) => Note("down");

        public void OnPointerUp(PointerEvent pointer) => Note("up");

        public void OnPointerClick(PointerEvent pointer) => Note("click");

        public void OnSelect() => Note("select");

        public void OnDeselect() => Note("deselect");

        private void Note(string what) => Heard.Add($"{Object.Name} {what}");
    }

    private sealed class Carrying : Component, IBeginDrag, IDrag, IEndDrag, IDrop
    {
        public List<string> Heard = [];
        public bool Fails;

        public void OnBeginDrag(PointerEvent pointer)
        {
            Heard.Add($"{Object.Name} begin");
            if (Fails)
                throw new InvalidOperationException("on purpose");
        }

        public void OnDrag(PointerEvent pointer)
        {
            if (!Heard.Contains($"{Object.Name} drag"))
                Heard.Add($"{Object.Name} drag");
        }

        public void OnEndDrag(PointerEvent pointer) => Heard.Add($"{Object.Name} end");

        public void OnDrop(PointerEvent pointer) =>
            Heard.Add($"{Object.Name} takes {pointer.Dragged!.Name}");
    }

    private static T Make<T>(UiWorld ui, string name, float x, SceneObject? parent = null)
        where T : Component, new()
    {
        var image = ui.Add<Image>(x, 0, 100, 100, parent);
        image.Object.Name = name;
        return image.Object.Add<T>();
    }

    [Fact]
    public void A_tap_goes_to_all_handlers_of_the_nearest_object_that_has_one()
    {
        using var ui = new UiWorld();
        var heard = new List<string>();
        var outer = Make<Taking>(ui, "outer", 0);
        var inner = Make<Taking>(ui, "inner", 10, outer.Object);
        var second = inner.Object.Add<Taking>();
        ui.Add<Image>(0, 0, 50, 50, inner.Object);
        outer.Heard = inner.Heard = second.Heard = heard;
        ui.Tap(20, 20);
        Assert.Equal(
            "enter enter select select down down up up click click exit exit".Split(' '),
            heard.Select(entry => entry.Replace("inner ", ""))
        );
        heard.Clear();
        ui.Tap(500, 500);
        Assert.Equal(["inner deselect", "inner deselect"], heard);
    }

    [Fact]
    public void A_press_that_moves_far_is_a_drag_and_no_click()
    {
        using var ui = new UiWorld();
        var heard = new List<string>();
        var area = Make<Carrying>(ui, "area", 0);
        var button = Make<Taking>(ui, "button", 0, area.Object);
        var target = Make<Carrying>(ui, "target", 300);
        area.Heard = button.Heard = target.Heard = heard;
        ui.Drag(50, 50, 52, 52);
        Assert.Contains("button click", heard);
        heard.Clear();
        ui.Drag(50, 50, 350, 50);
        heard.RemoveAll(entry => entry is "button enter" or "button exit");
        Assert.Equal(
            [
                "button down",
                "button up",
                "area begin",
                "area drag",
                "target takes area",
                "area end",
            ],
            heard
        );
    }

    [Fact]
    public void A_failing_handler_or_hit_test_stops_nobody_else()
    {
        using var ui = new UiWorld();
        var area = Make<Carrying>(ui, "area", 0);
        area.Fails = true;
        ui.Add<Faulty>(0, 0, 100, 100);
        ui.Drag(50, 50, 90, 50);
        Assert.Equal("area end", area.Heard[^1]);
        Assert.Contains(ui.Errors, error => error.Contains("on purpose"));
        Assert.Contains(ui.Errors, error => error.Contains("Hit test of Faulty"));
    }

    private sealed class Faulty : Graphic
    {
        public override bool IsHit(Vector2 local) => throw new InvalidOperationException();

        protected override void Fill(UiMesh mesh) { }
    }

    [Fact]
    public void The_uppermost_canvas_that_takes_touches_is_hit()
    {
        using var ui = new UiWorld();
        var below = Make<Taking>(ui, "below", 0);
        var above = new SceneObject("above", ui.Canvas.Object).Add<Canvas>();
        above.Rect.Fill();
        var cover = Make<Taking>(ui, "cover", 0, above.Object);
        SceneObject? Hit() => ui.World.Pointers.Hit(UiWorld.Pixel(50, 50))?.Object;
        Assert.Equal(cover.Object, Hit());
        above.SortingOrder = -1;
        Assert.Equal(below.Object, Hit());
        above.SortingOrder = 1;
        above.TakesTouches = false;
        Assert.Equal(below.Object, Hit());
        above.TakesTouches = true;
        ui.Canvas.Object.Add<Group>().BlocksTouches = false;
        Assert.Null(Hit());
    }

    [Fact]
    public void A_click_shorter_than_a_frame_begins_in_one_and_ends_in_the_next()
    {
        using var ui = new UiWorld();
        var input = ui.World.Input;
        input.Move(0, new Vector2(5, 5));
        input.Press(0, new Vector2(8, 5));
        input.Release(0, new Vector2(9, 7));
        Assert.Equal(new Vector2(4, 2), input.MouseDelta);
        Assert.Equal(TouchPhase.Began, Assert.Single(input.Touches).Phase);
        ui.Step();
        Assert.Equal(Vector2.Zero, input.MouseDelta);
        Assert.Equal(TouchPhase.Ended, Assert.Single(input.Touches).Phase);
        ui.Step();
        Assert.Empty(input.Touches);
    }

    [Fact]
    public void Touches_know_whether_they_lie_on_the_ui()
    {
        using var ui = new UiWorld();
        Make<Taking>(ui, "button", 0);
        ui.World.Pointers.Press(0, UiWorld.Pixel(500, 500));
        ui.World.Pointers.Press(3, UiWorld.Pixel(50, 50));
        Assert.False(ui.World.Pointers.IsOverUi());
        Assert.True(ui.World.Pointers.IsOverUi(3));
        ui.World.Pointers.Release(3, UiWorld.Pixel(50, 50));
        Assert.False(ui.World.Pointers.IsOverUi(3));
    }

    [Fact]
    public void What_is_destroyed_under_the_finger_hears_nothing_more()
    {
        using var ui = new UiWorld();
        var button = Make<Taking>(ui, "button", 0);
        ui.World.Pointers.Press(0, UiWorld.Pixel(50, 50));
        button.Object.DestroyNow();
        button.Heard.Clear();
        ui.Step();
        ui.World.Pointers.Release(0, UiWorld.Pixel(50, 50));
        Assert.Empty(button.Heard);
        Assert.Empty(ui.Errors);
        Assert.Null(ui.World.Pointers.Selected);
    }

    /// <summary>What the first tap makes of the place decides whether a second one counts there.</summary>
    [Theory]
    [InlineData("Use 3", 0.15, 1)]
    [InlineData("Use 3", 0.4, 1)]
    [InlineData("Use 3", 0.8, 1)]
    [InlineData("Use 3", 1.2, 2)]
    [InlineData("Buy 9", 0.15, 2)]
    [InlineData("another window", 0.8, 1)]
    [InlineData("paid", 0.8, 1)]
    [InlineData("paid", 1.2, 2)]
    [InlineData("paid for one more", 0.4, 2)]
    [InlineData("one more window", 0.4, 2)]
    public void A_second_tap_counts_only_for_what_the_first_one_was_for(
        string becomes,
        double apart,
        int expected
    )
    {
        using var ui = new UiWorld();
        var clicks = 0;
        var button = Button("Buy 8");
        // The one beside it stays as it is.
        var beside = Make<Button>(ui, "beside", 100);
        beside.Clicked.Add(() => clicks += 10);
        button.Clicked.Add(() =>
        {
            if (clicks++ > 0)
                return;
            if (becomes.StartsWith("paid", StringComparison.Ordinal))
                ui.World.Pointers.NoteEffect();
            else if (becomes.EndsWith("window", StringComparison.Ordinal))
                Button("Buy 8").Clicked.Add(() => clicks++);
            else
                button.Object.GetInChildren<Label>()!.Text = becomes;
        });
        ui.Tap(90, 50);
        ui.Test.Step(apart);
        ui.Tap(92, 50);
        Assert.Equal(expected, clicks);
        ui.Tap(108, 50);
        Assert.Equal(expected + 10, clicks);

        Button Button(string words)
        {
            var made = Make<Button>(ui, "button", 0);
            made.Repeats = becomes.Contains("one more", StringComparison.Ordinal);
            ui.Add<Label>(0, 0, 100, 100, made.Object).Text = words;
            return made;
        }
    }

    [Fact]
    public void What_is_paid_while_the_finger_lies_there_again_isnt_paid_twice()
    {
        using var ui = new UiWorld();
        var clicks = 0;
        Make<Button>(ui, "buy", 0).Clicked.Add(() => clicks++);
        ui.Tap(50, 50);
        ui.Test.Step(0.3);
        ui.World.Pointers.Press(0, UiWorld.Pixel(50, 50));
        ui.World.Pointers.NoteEffect();
        ui.World.Pointers.Release(0, UiWorld.Pixel(50, 50));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void What_comes_up_under_the_finger_isnt_bought_by_the_next_tap()
    {
        using var ui = new UiWorld();
        var clicks = 0;
        var use = Make<Button>(ui, "use", 0);
        ui.World.Pointers.Press(0, UiWorld.Pixel(50, 50));
        use.Object.DestroyNow();
        Make<Button>(ui, "buy", 0).Clicked.Add(() => clicks++);
        ui.Step();
        ui.World.Pointers.Release(0, UiWorld.Pixel(50, 50));
        ui.Test.Step(0.5);
        ui.Tap(50, 50);
        Assert.Equal(0, clicks);
        ui.Test.Step(1.2);
        ui.Tap(50, 50);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_second_tap_moves_no_slider_that_the_first_one_has_brought()
    {
        using var ui = new UiWorld();
        Slider? slider = null;
        Make<Button>(ui, "order", 0).Clicked.Add(() => slider = Make<Slider>(ui, "price", 0));
        ui.Tap(50, 50);
        ui.Test.Step(0.2);
        ui.Tap(50, 50);
        Assert.Equal(0, slider!.Value);
        ui.Test.Step(1);
        ui.Tap(50, 50);
        Assert.Equal(0.5, slider.Value, 0.01);
    }

    [Fact]
    public void What_comes_up_under_the_resting_mouse_waits_until_it_is_seen()
    {
        using var ui = new UiWorld();
        ui.World.Pointers.HasMouse = true;
        ui.World.Pointers.Move(0, UiWorld.Pixel(50, 50));
        ui.Step(30);
        var clicks = 0;
        Make<Button>(ui, "offer", 0).Clicked.Add(() => clicks++);
        ui.Step(6);
        ui.Tap(50, 50);
        Assert.Equal(0, clicks);
        ui.Step(20);
        ui.Tap(50, 50);
        Assert.Equal(1, clicks);
    }
}
