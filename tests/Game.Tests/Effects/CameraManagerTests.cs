using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Effects;

public sealed class CameraManagerTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1136, 640, -75)]
    [InlineData(1920, 1080, -75)]
    [InlineData(1920, 1080, 900)]
    public void The_sea_goes_with_the_finger_that_drags_it(int width, int height, int distance)
    {
        game.World.Drawing.Resize(new Vector2(width, height));
        var eye = new SceneObject("Eye") { LocalEuler = new Vector3(24, -15, 0) };
        var lens = eye.Add<Camera>();
        lens.FieldOfView = 34;
        var view = eye.Add<CameraManager>();
        view.IsNeedStart = true;
        game.Run(0.1);
        view.CameraDistance = distance;
        foreach (var way in (Vector2[])[new(0.1f, 0), new(0, 0.1f), new(0, -0.1f), new(0.1f, 0.1f)])
        foreach (var start in (Vector2[])[new(0.5f, 0.5f), new(0.3f, 0.3f)])
        {
            view.InitCamera(new Vector3(3600, 460, 2500));
            var from = start * new Vector2(width, height);
            var ray = lens.ScreenRay(from);
            var held = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
            Drag(from, way * height);
            var seen = lens.WorldToScreen(held);
            var went = (new Vector2(seen.X, seen.Y) - from) / height;
            var off = Vector2.Distance(went, way);
            Assert.True(off < 0.06f, $"from {start} the finger went {way}, the sea {went}");
        }
    }

    private void Drag(Vector2 from, Vector2 by)
    {
        var input = game.World.Input;
        input.Press(1, from);
        game.Core.Step();
        for (var i = 1; i <= 10; i++)
        {
            input.Move(1, from + by * i / 10);
            game.Core.Step();
        }
        input.Release(1, from + by);
        game.Run(5);
    }
}
