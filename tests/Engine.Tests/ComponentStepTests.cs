using System.Numerics;

namespace Saltmere.Engine.Tests;

public class ComponentStepTests
{
    private readonly List<string> log = [];

    public class Recorder : Component
    {
        public List<string>? Log;
        public Action<string>? Hook;

        private void Note(string step)
        {
            Log?.Add($"{Object.Name}.{step}");
            Hook?.Invoke(step);
        }

        protected override void OnStarted() => Note("start");

        protected override void OnEnabled() => Note("on");

        protected override void OnDisabled() => Note("off");

        protected override void OnFrame() => Note("frame");

        protected override void OnLateFrame() => Note("late");

        protected override void OnSettle() => Note("settle");

        protected override void OnPhysicsStep() => Note("physics");

        protected override void OnDestroyed() => Note("end");

        protected override void OnVisible() => Note("seen");

        protected override void OnInvisible() => Note("lost");
    }

    private Recorder Make(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent).Add<Recorder>();
        made.Log = log;
        return made;
    }

    [Fact]
    public void A_refresh_runs_once_before_the_frame_is_drawn_and_never_for_who_is_gone()
    {
        using var test = new TestWorld();
        var (window, gone, closing) = (Make("window"), Make("gone"), Make("closing"));
        window.Hook = step =>
        {
            if (step != "frame")
                return;
            window.RefreshSoon(Refresh);
            window.RefreshSoon(Refresh);
            gone.RefreshSoon(() => log.Add("too late"));
            gone.DestroyNow();
            closing.RefreshSoon(() => log.Add("too late, too"));
            closing.Object.Destroy();
        };
        test.Step();
        Assert.True(log.IndexOf("window.late") < log.IndexOf("refresh"));
        Assert.Single(log, "refresh");
        window.Hook = null;
        test.Step();
        Assert.Single(log, "refresh");
        Assert.DoesNotContain(log, line => line.StartsWith("too late", StringComparison.Ordinal));

        void Refresh() => log.Add("refresh");
    }

    [Fact]
    public void What_stands_beside_a_renderer_hears_when_it_comes_into_view()
    {
        using var test = new TestWorld();
        new SceneObject("camera").Add<Camera>();
        var ship = Make("ship").Object;
        ship.Add<MeshRenderer>();
        log.Clear();
        foreach (var z in new[] { 50, 60, -50 })
        {
            ship.Position = new Vector3(0, 0, z);
            test.World.Drawing.Draw(new FrameData());
        }
        Assert.Equal(["ship.seen", "ship.lost"], log);
    }

    [Fact]
    public void A_scene_has_started_and_settled_when_it_is_drawn_for_the_first_time()
    {
        using var test = new TestWorld();
        test.World.Scenes.Register("port", () => Make("port"));
        test.World.Scenes.LoadLater("port");
        while (test.World.Scenes.Active.Name != "port")
            test.Step();
        Assert.Equal(["port.on", "port.start", "port.settle"], log);
    }

    [Fact]
    public void A_frame_runs_starts_physics_frames_and_late_frames_in_order_of_adding()
    {
        using var test = new TestWorld();
        Make("a");
        Make("b");
        test.Step(0.02);
        Assert.Equal(
            [
                "a.start",
                "b.start",
                "a.physics",
                "b.physics",
                "a.frame",
                "b.frame",
                "a.late",
                "b.late",
                "a.settle",
                "b.settle",
            ],
            log
        );
        log.Clear();
        test.Step(0.05);
        Assert.Equal(["a.physics", "b.physics", "a.physics", "b.physics"], log[..4]);
    }

    [Fact]
    public void An_object_made_in_a_frame_step_starts_before_its_first_step_of_any_kind()
    {
        using var test = new TestWorld();
        var maker = Make("maker");
        var made = false;
        maker.Hook = step =>
        {
            if (step != "frame" || made)
                return;
            made = true;
            Make("late comer");
        };
        test.Step(0.001);
        Assert.Equal(
            ["maker.start", "maker.frame", "late comer.start", "maker.late", "late comer.late"],
            log[..5]
        );
    }

    [Fact]
    public void What_is_switched_off_neither_starts_nor_steps_and_keeps_its_place_in_the_order()
    {
        using var test = new TestWorld();
        var parent = new SceneObject("parent");
        var first = Make("a", parent);
        Make("b");
        parent.SetActive(false);
        test.Step(0.001);
        Assert.Equal(["a.off", "b.start", "b.frame", "b.late", "b.settle"], log);
        log.Clear();
        parent.SetActive(true);
        test.Step(0.001);
        Assert.Equal(["a.on", "a.start", "a.frame", "b.frame", "a.late", "b.late"], log[..6]);
        log.Clear();
        first.Enabled = false;
        test.Step(0.001);
        Assert.Equal(["a.off", "b.frame", "b.late", "b.settle"], log);
    }

    [Fact]
    public void Destroyed_objects_end_with_the_frame_and_are_passed_over_by_look_ups_at_once()
    {
        using var test = new TestWorld();
        var parent = new SceneObject("parent");
        new SceneObject("child", parent).SetActive(false);
        var child = Make("child", parent);
        test.Step(0.001);
        log.Clear();
        Assert.Same(child.Object, test.World.Find("parent/child"));
        parent.Destroy();
        Assert.Null(test.World.Find("parent/child"));
        Assert.False(child.IsGone());
        test.Step(0.001);
        Assert.Equal(["child.frame", "child.late", "child.off", "child.end"], log);
        Assert.True(child.IsGone());
        Assert.True(parent.IsGone());
        Assert.Equal(1, new Dictionary<SceneObject, int> { [parent] = 1 }[parent]);
    }

    [Fact]
    public void A_failing_step_is_logged_and_the_others_go_on()
    {
        using var test = new TestWorld();
        Make("bad").Hook = step =>
        {
            if (step == "frame")
                throw new InvalidOperationException("broken");
        };
        Make("good");
        test.Step(0.001);
        Assert.Contains("good.frame", log);
        Assert.Contains("bad.late", log);
        Assert.Contains("broken", Assert.Single(test.Errors));
    }

    public class Target : Component
    {
        public List<object?> Got { get; } = [];

        private void Plain() => Got.Add("plain");

        private void Take(int number) => Got.Add(number);
    }

    public class Derived : Target;

    [Fact]
    public void Methods_are_called_by_name_private_ones_of_base_classes_included()
    {
        using var test = new TestWorld();
        var target = new SceneObject("target").Add<Derived>();
        target.Object.Send("Take", 7);
        target.Object.Send("Plain", "ignored");
        target.Object.Send("Nobody");
        target.CallLater("Plain", 0.1f);
        target.CallEvery("Plain", 0.1f, 0.1f);
        test.Step(0.25);
        Assert.Equal([7, "plain", "plain", "plain", "plain"], target.Got);
        Assert.True(target.HasCall("Plain"));
        target.CancelCalls("Plain");
        test.Step(1);
        Assert.Equal(5, target.Got.Count);
        Assert.Empty(test.Errors);
    }
}
