using System.Numerics;

namespace Saltmere.Engine.Tests;

public class TweenTests
{
    public class Listener : Component
    {
        public int Ends;

        private void OnEnterEnd() => Ends++;
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} instead of {expected}");

    [Fact]
    public void A_cell_flies_in_from_aside_after_its_delay_and_reports_its_end_by_name()
    {
        using var test = new TestWorld();
        var list = new SceneObject("list") { Position = new Vector3(1000, 0, 0) };
        var listener = list.Add<Listener>();
        var cell = new SceneObject("cell", list) { LocalPosition = new Vector3(40, 0, 0) };
        Tween
            .MoveLocal(cell, cell.LocalPosition, 0.2f)
            .From(new Vector3(640, 0, 0))
            .After(0.1f)
            .With(Ease.Linear)
            .Ends(list, "OnEnterEnd");
        Near(new Vector3(640, 0, 0), cell.LocalPosition);
        test.Step(0.05);
        Near(new Vector3(640, 0, 0), cell.LocalPosition);
        test.Step(0.15);
        Near(new Vector3(340, 0, 0), cell.LocalPosition);
        Assert.Equal(0, listener.Ends);
        test.Step(0.15);
        Assert.Equal(new Vector3(40, 0, 0), cell.LocalPosition);
        test.Step();
        Assert.Equal(1, listener.Ends);
        Assert.False(Tween.IsRunning(cell));
    }

    [Theory]
    [InlineData("easeOutExpo", 0.969f)]
    [InlineData("easeInExpo", 0.030f)]
    [InlineData("linear", 0.5f)]
    [InlineData("easeInOutBack", 0.5f)]
    [InlineData("out-cubic", 0.875f)]
    [InlineData("easeOutBounce", 0.7656f)]
    [InlineData("easeOutElastic", 1.0156f)]
    public void Eases_go_by_name(string name, float half)
    {
        Assert.True(Easing.TryParse(name, out var ease));
        Assert.Equal(half, ease.At(0.5f), 2);
        Assert.Equal(0, ease.At(0));
        Assert.Equal(1, ease.At(1));
        Assert.Equal(1, ease.At(0.9999f), 2);
        Assert.Equal(0, ease.At(0.0001f), 2);
    }

    [Fact]
    public void A_newer_tween_of_the_same_kind_takes_over_and_others_go_on()
    {
        using var test = new TestWorld();
        var ship = new SceneObject("ship");
        var ends = new List<string>();
        Tween.Move(ship, new Vector3(10, 0, 0), 1).Ends(() => ends.Add("first"));
        Tween.Scale(ship, new Vector3(2), 1).Ends(() => ends.Add("scale"));
        Tween.Value(ship, 0, 8, 1, value => ends.Add($"{value}")).With(Ease.Linear);
        test.Step(0.25);
        Tween.Move(ship, new Vector3(0, 5, 0), 1).Ends(() => ends.Add("second"));
        for (var i = 0; i < 4; i++)
            test.Step(0.25);
        Assert.Equal(["2", "4", "6", "scale", "8", "second"], ends);
        Near(new Vector3(0, 5, 0), ship.Position);
    }

    [Fact]
    public void Fading_takes_children_along_and_stops_with_its_object()
    {
        using var test = new TestWorld();
        var panel = new SceneObject("panel");
        var back = panel.Add<Image>();
        var icon = new SceneObject("icon", panel).Add<Image>();
        icon.Color = Color.White.WithAlpha(0.5f);
        var model = new SceneObject("model", panel).Add<MeshRenderer>();
        Tween.Fade(panel, 0, 1).With(Ease.Linear);
        test.Step(0.25);
        test.Step(0.25);
        Assert.Equal((0.5f, 0.25f, 0.5f), (back.Color.A, icon.Color.A, model.Tint.A));
        Tween.StopAll(panel);
        test.Step(0.5);
        Assert.Equal(0.5f, back.Color.A);
        var pending = Tween.Value(panel, 0, 1, 1, _ => Assert.Fail("The object is gone"));
        panel.DestroyNow();
        test.Step(2);
        Assert.True(pending.IsDone);
        Assert.Empty(test.Errors);
    }

    [Fact]
    public void A_path_is_followed_at_a_steady_speed_with_the_bow_ahead()
    {
        using var test = new TestWorld();
        var ship = new SceneObject("ship");
        Vector3[] points = [new(0, 0, 0), new(100, 0, 0), new(100, 0, 100), new(0, 0, 100)];
        var tween = Tween.Along(ship, points, 50);
        var before = ship.Position;
        var forward = Vector3.Zero;
        var passed = 0;
        test.Step(0.02);
        for (; !tween.IsDone; test.Step(0.1))
        {
            var step = ship.Position - before;
            if (before != Vector3.Zero && passed < 100)
            {
                Assert.InRange(step.Length(), 4.7f, 5.05f);
                Assert.InRange(Vector3.Dot(Vector3.Normalize(step), ship.Forward), 0.97f, 1.01f);
                Assert.InRange(Vector3.Dot(forward, ship.Forward), 0.95f, 1.01f);
            }
            forward = ship.Forward;
            before = ship.Position;
            passed++;
        }
        Near(points[^1], ship.Position);
        Assert.InRange(passed, 55, 75);
    }

    [Fact]
    public void Real_time_tweens_run_while_the_game_stands_still()
    {
        using var test = new TestWorld();
        test.Step(0.2);
        Clock.Scale = 0;
        var window = new SceneObject("window");
        Tween.Scale(window, new Vector3(3), 0.3f).InRealTime();
        Tween.Move(window, new Vector3(3), 0.3f);
        test.Step(0.4);
        Assert.Equal((new Vector3(3), Vector3.Zero), (window.LocalScale, window.Position));
    }
}
