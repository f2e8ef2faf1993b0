using System.Numerics;

namespace Saltmere.Engine.Tests;

public class PlaceTests
{
    private static void Near(Vector3 expected, Vector3 actual, float within = 1e-3f) =>
        Assert.True(Vector3.Distance(expected, actual) < within, $"{actual} isn't {expected}");

    [Fact]
    public void Yaw_turns_forward_toward_x_and_turns_apply_in_the_order_z_x_y()
    {
        using var test = new TestWorld();
        var turned = new SceneObject("turned") { LocalEuler = new Vector3(0, 90, 0) };
        Near(Vector3.UnitX, turned.Forward);
        turned.LocalEuler = new Vector3(90, 90, 0);
        Near(-Vector3.UnitY, turned.Forward);
        Near(Vector3.UnitX, turned.Up);
    }

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(80, 350, 170)]
    [InlineData(300, 0, 0)]
    [InlineData(90, 40, 0)]
    public void Angles_survive_a_rotation(float x, float y, float z) =>
        Near(new Vector3(x, y, z), Angles.FromRotation(Angles.ToRotation(x, y, z)));

    [Fact]
    public void Moving_to_another_parent_keeps_the_world_place_or_the_local_one()
    {
        using var test = new TestWorld();
        var parent = new SceneObject("parent")
        {
            LocalPosition = new Vector3(5, 0, 0),
            LocalEuler = new Vector3(0, 90, 0),
            LocalScale = new Vector3(2),
        };
        var kept = new SceneObject("kept") { Position = new Vector3(1, 2, 3) };
        var moved = new SceneObject("moved") { Position = new Vector3(1, 2, 3) };
        kept.SetParent(parent);
        moved.SetParent(parent, keepWorld: false);
        Near(new Vector3(1, 2, 3), kept.Position);
        Near(Vector3.One, kept.WorldScale);
        Near(new Vector3(11, 4, -2), moved.Position);
        parent.LocalPosition += Vector3.UnitY;
        Near(new Vector3(1, 3, 3), kept.Position);
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(moved));
    }

    [Fact]
    public void A_camera_shows_points_where_its_rays_go()
    {
        using var test = new TestWorld();
        test.World.Drawing.Resize(new Vector2(1000, 500));
        var camera = new SceneObject("camera")
        {
            Position = new Vector3(3, 4, 5),
            LocalEuler = new Vector3(10, 200, 0),
        }.Add<Camera>();
        var point = camera.Object.PointToWorld(new Vector3(0, 0, 20));
        // Processors round differently, by more than a thousandth of a pixel.
        const float within = 0.05f;
        Near(new Vector3(500, 250, 20), camera.WorldToScreen(point), within);
        var pixel = new Vector3(200, 400, 12);
        Near(pixel, camera.WorldToScreen(camera.ScreenToWorld(pixel)), within);
    }
}
