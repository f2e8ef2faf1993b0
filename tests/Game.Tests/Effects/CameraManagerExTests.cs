using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Effects;

public sealed class CameraManagerExTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly CameraManagerEx eye;

    public CameraManagerExTests()
    {
        ConfigManagerBase.Instance.LoadAllConfigJson();
        var camera = new SceneObject("Eye") { Position = new Vector3(7000, 1000, 6000) };
        camera.LocalEuler = new Vector3(45, 0, 0);
        eye = camera.Add<CameraManagerEx>();
        game.Run(0.1);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Looks_at_a_place_from_a_distance()
    {
        var place = new Vector3(7300, 0, 5800);
        eye.SetPosition(place, 1000);
        AssertNear(place - eye.Object.Forward * 1000, eye.Object.Position);

        eye.SetTarget(place + Vector3.UnitX * 500, 0, Vector3.Zero, 1);
        game.Run(4);
        Assert.Equal(1000, eye.GetTargetDis());
        AssertNear(place + Vector3.UnitX * 500 - eye.Object.Forward * 1000, eye.Object.Position);

        eye.IsDragAndPinchEnabled = false;
        eye.SetTarget(place, 2000, Vector3.Zero, 1);
        Assert.Equal(1000, eye.GetTargetDis());
    }

    [Fact]
    public void On_its_way_it_keeps_looking_at_the_place()
    {
        var place = new Vector3(7300, 0, 5800);
        eye.SetPosition(place, 1000);
        eye.SetTarget(place, 0, new Vector3(-20, 0, 0), 1);
        for (var i = 0; i < 10; i++)
        {
            game.Core.Step();
            var way = Vector3.Normalize(place - eye.Object.Position);
            Assert.InRange(Vector3.Dot(eye.Object.Forward, way), 0.999f, 1.001f);
        }
    }

    [Fact]
    public void Who_takes_hold_of_it_on_its_way_has_it_at_once()
    {
        var (here, there) = (new Vector3(7300, 0, 5800), new Vector3(7900, 0, 5800));
        eye.SetPosition(here, 1000);
        eye.SetTarget(there, 0, Vector3.Zero, 60);
        game.Run(0.1);
        Drag(new Vector2(-40, 0));
        Assert.True(eye.Object.Position.X > there.X + 50);

        eye.SetTarget(there, 0, Vector3.Zero, 60);
        game.Run(0.1);
        eye.SetPosition(here, 1000);
        game.Run(1);
        AssertNear(here - eye.Object.Forward * 1000, eye.Object.Position);
    }

    [Fact]
    public void Fingers_move_it_within_the_borders_of_the_scene()
    {
        var before = eye.Object.Position;
        Drag(new Vector2(-40, 0));
        Assert.True(eye.Object.Position.X > before.X + 50);
        Assert.Equal(before.Z, eye.Object.Position.Z, 1);

        for (var i = 0; i < 60; i++)
            Drag(new Vector2(-100, 0));
        Assert.InRange(eye.Object.Position.X, 8000, 9000);
    }

    [Fact]
    public void A_turn_of_the_wheel_that_a_window_breaks_off_leaves_it_movable()
    {
        game.World.Input.Scroll(new Vector2(500, 300), Vector2.UnitY);
        game.Core.Step();
        eye.IsDragAndPinchEnabled = false;
        game.Run(1);
        eye.IsDragAndPinchEnabled = true;
        var before = eye.Object.Position.X;
        Drag(new Vector2(-40, 0));
        Assert.True(eye.Object.Position.X > before + 50);
    }

    private void Drag(Vector2 by)
    {
        var input = game.World.Input;
        var start = new Vector2(500, 300);
        input.Press(1, start);
        game.Run(0.05);
        input.Move(1, start + by);
        game.Run(0.05);
        input.Release(1, start + by);
        game.Run(2);
    }

    private static void AssertNear(Vector3 wanted, Vector3 found) =>
        Assert.True(Vector3.Distance(wanted, found) < 5, $"{found} instead of {wanted}");
}
