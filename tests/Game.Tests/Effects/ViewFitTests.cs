using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Effects;

public sealed class ViewFitTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly Camera camera;

    public ViewFitTests()
    {
        camera = new SceneObject("Eye").Add<Camera>();
        camera.Object.LocalEuler = new Vector3(37, -15, 0);
        camera.FieldOfView = 34;
        camera.Far = 9000;
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("3000,4000")]
    [InlineData("3000,4000 3900,4100")]
    [InlineData("3000,4000 3100,5000 2600,4400")]
    [InlineData("-500,200 900,-300 400,900")]
    public void Sees_all_places_clear_of_the_panels(string list)
    {
        var places = list.Split(' ')
            .Select(place => place.Split(',').Select(float.Parse).ToArray())
            .Select(place => new Vector3(place[0], 0, place[1]))
            .ToList();

        var (eye, height) = ViewFit.Find(camera, places, 800, 3000);
        camera.Object.Position = eye;

        Assert.Equal(Math.Max(800, height), eye.Y, 1);
        foreach (var place in places)
        {
            var share = camera.WorldToScreen(place) / new Vector3(camera.TargetSize, 1);
            Assert.InRange(share.X, 0.09f, 0.89f);
            Assert.InRange(share.Y, 0.27f, 0.8f);
        }
    }
}
