using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Tests.Effects;

public sealed class OrbitCameraTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly World world;
    private readonly GE_OrbitCamera orbit;

    public OrbitCameraTests()
    {
        world = new World(time);
        orbit = new SceneObject("Eye").Add<GE_OrbitCamera>();
        (orbit.m_Target, orbit.Distance) = (new SceneObject("Ship"), 202);
        (orbit.m_MinDistance, orbit.m_MaxDistance) = (120, 300);
    }

    private Vector3 Eye => orbit.Object.Position;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Stands_somewhere_before_any_ship_and_further_off_for_long_ones()
    {
        Step();
        Assert.True(float.IsFinite(Eye.Length()));
        Assert.Equal(232 * MathF.Sin(-MathF.PI / 6), Eye.X, 0.5f);

        orbit.TargetShipSize = new Vector3(500, 50, 60);
        orbit.SetOrigleDistance(202);
        Step();
        Assert.Equal(290 * MathF.Sin(-MathF.PI / 6), Eye.X, 0.5f);
    }

    [Fact]
    public void Glides_to_the_distance_of_the_next_ship_from_either_side()
    {
        Step();
        orbit.Distance = 130;
        orbit.SetResumeDistance(202, true);
        Step(0.25);
        Assert.InRange(orbit.Distance, 160, 170);
        Step(0.5);
        Assert.Equal(202, orbit.Distance);
        orbit.SetResumeDistance(150, true);
        Step(0.1);
        Assert.InRange(orbit.Distance, 185, 190);
    }

    [Fact]
    public void A_long_press_hides_the_panels_until_the_finger_lifts()
    {
        var shown = new List<bool>();
        orbit.ShowUIAction = shown.Add;
        Step();
        world.Input.Press(1, new Vector2(500, 300));
        Step();
        Step(0.9);
        Assert.Empty(shown);
        Step(0.2);
        Assert.False(shown[^1]);
        world.Input.Release(1, new Vector2(500, 300));
        Step();
        Step();
        Assert.True(shown[^1]);
    }

    [Fact]
    public void Only_the_mouse_turns_the_ship_the_other_way()
    {
        orbit.m_XInvert = true;
        Assert.True(Drag(Pointers.Mouse) * Drag(1) < 0);
    }

    /// <summary>How far a drag to the right takes the eye.</summary>
    private float Drag(int finger)
    {
        world.Input.Press(finger, new Vector2(500, 300));
        Step(0.6);
        var before = Eye.X;
        world.Input.Move(finger, new Vector2(510, 300));
        Step();
        world.Input.Release(finger, new Vector2(510, 300));
        Step(0.1);
        return Eye.X - before;
    }

    private void Step(double seconds = 0.02)
    {
        for (; seconds > 0.0001; seconds -= 0.02)
        {
            time.Seconds += 0.02;
            world.Step();
            world.EndFrame();
        }
    }
}
