using System.Numerics;

namespace Saltmere.Engine.Tests;

public class GestureTests
{
    public class Hearer : Component
    {
        public List<string> Heard = [];

        private void OnTap(TapGesture tap) => Heard.Add($"tap {tap.Selected}");

        private void OnLongPress() => Heard.Add("long press");

        private void OnDrag(DragGesture drag) => Heard.Add($"drag {drag.Phase} {drag.Delta.X}");

        private void OnPinch(PinchGesture pinch) => Heard.Add($"pinch {pinch.Phase} {pinch.Delta}");

        private void OnFingerDown(FingerDown down) => Heard.Add($"down {down.Finger!.Index}");

        private void OnFingerUp(FingerUp up) => Heard.Add($"up {up.Finger!.Index}");
    }

    private static readonly Vector2 Middle = new(568, 320);

    private static List<string> Listen(params Type[] gestures)
    {
        var rig = new SceneObject("rig") { Tag = "MainCamera", Position = new Vector3(0, 0, -10) };
        rig.Add<Camera>();
        new SceneObject("ship").Add<SphereCollider>();
        foreach (var gesture in gestures)
            ((Gesture)rig.Add(gesture)).Message = "On" + gesture.Name.Replace("Gesture", "");
        Device.Dpi = 2.54f * 40;
        return rig.Add<Hearer>().Heard;
    }

    [Theory]
    [InlineData(0, 0.1, "tap ship")]
    [InlineData(3, 0.1, "tap ship")]
    [InlineData(100, 0.1, "")]
    [InlineData(0, 0.6, "")]
    [InlineData(0, 0.9, "long press")]
    [InlineData(100, 0.9, "")]
    public void A_tap_is_short_and_a_long_press_rests(float way, double seconds, string heard)
    {
        using var test = new TestWorld();
        var log = Listen(typeof(TapGesture), typeof(LongPressGesture));
        test.World.Pointers.Press(0, Middle);
        test.World.Pointers.Move(0, Middle + new Vector2(way, 0));
        test.Step(seconds);
        test.Step(0);
        test.World.Pointers.Release(0, Middle + new Vector2(way, 0));
        Assert.Equal(heard, string.Join(", ", log));
    }

    [Fact]
    public void A_drag_ends_when_a_second_finger_makes_it_a_pinch()
    {
        using var test = new TestWorld();
        var log = Listen(typeof(DragGesture), typeof(PinchGesture), typeof(TapGesture));
        var pointers = test.World.Pointers;
        pointers.Press(1, Middle);
        pointers.Move(1, Middle + new Vector2(20, 0));
        pointers.Move(1, Middle + new Vector2(25, 0));
        pointers.Press(2, Middle - new Vector2(15, 0));
        pointers.Move(2, Middle - new Vector2(95, 0));
        pointers.Release(2, Middle - new Vector2(95, 0));
        pointers.Release(1, Middle + new Vector2(25, 0));
        Assert.Equal(
            [
                "drag Started 0",
                "drag Updated 20",
                "drag Updated 5",
                "drag Ended 0",
                "pinch Started 0",
                "pinch Updated 2",
                "pinch Ended 0",
            ],
            log
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_pinches_with_start_and_end(bool switchOff)
    {
        using var test = new TestWorld();
        var log = Listen(typeof(PinchGesture));
        test.World.Pointers.Scroll(Middle, new Vector2(0, 1));
        test.Step(0.1);
        test.World.Pointers.Scroll(Middle, new Vector2(0, -2));
        test.Step(0.2);
        Assert.Equal(3, log.Count);
        if (switchOff)
            test.World.FindFirst<PinchGesture>()!.Enabled = false;
        test.Step(0.2);
        Assert.Equal(
            ["pinch Started 0", "pinch Updated 1", "pinch Updated -2", "pinch Ended 0"],
            log
        );
    }

    [Fact]
    public void What_begins_on_the_UI_stays_there()
    {
        using var test = new TestWorld();
        var log = Listen(typeof(FingerDown), typeof(FingerUp), typeof(PinchGesture));
        var button = new SceneObject("button", new SceneObject("canvas").Add<Canvas>().Object);
        button.Add<Image>().Rect.Size = new Vector2(100, 100);
        var pointers = test.World.Pointers;
        pointers.Press(0, Middle);
        pointers.Press(1, Middle + new Vector2(200, 0));
        pointers.Release(0, Middle + new Vector2(200, 0));
        pointers.Release(1, Middle);
        pointers.Scroll(Middle, Vector2.One);
        Assert.Equal(["down 1", "up 1"], log);
        Fingers.Filter = (_, _) => !pointers.IsOverUi();
        try
        {
            pointers.HasMouse = true;
            pointers.Move(0, Middle);
            pointers.Press(1, Middle + new Vector2(200, 0));
            Assert.Equal(2, log.Count);
        }
        finally
        {
            Fingers.Filter = null;
        }
    }

    [Fact]
    public void Listeners_come_and_go_and_may_switch_gestures_off()
    {
        using var test = new TestWorld();
        Listen(typeof(TapGesture));
        var tap = test.World.FindFirst<TapGesture>()!;
        var taps = new List<Vector3>();
        void Note(TapGesture gesture) => taps.Add(gesture.Hit.Point);
        tap.Recognised.Add(Note);
        tap.Recognised.Add(Note);
        tap.Recognised.Remove(Note);
        tap.Recognised.Add(gesture => gesture.Enabled = false);
        for (var i = 0; i < 2; i++)
        {
            test.World.Pointers.Press(0, Middle);
            test.World.Pointers.Release(0, Middle);
        }
        Assert.Equal(-0.5f, Assert.Single(taps).Z, 3);
    }
}
