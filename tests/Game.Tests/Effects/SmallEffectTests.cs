using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Tests.Effects;

public sealed class SmallEffectTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly World world;

    public SmallEffectTests() => world = new World(time);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_curve_passes_through_its_three_points()
    {
        var path = new CurvePath();
        path.Init(Vector3.Zero, new Vector3(10, 30, 0), new Vector3(40, 0, 5));
        Vector3[] met = [path.GetPoint(0), path.GetPoint(0.5f), path.GetPoint(1)];
        Assert.Equal(path.Points, met);
    }

    [Fact]
    public void The_same_seed_gives_the_same_sea()
    {
        var one = new SceneObject("One").Add<WaterWave>();
        var other = new SceneObject("Other").Add<WaterWave>();
        Assert.Equal(6, one.Waves.Count);
        Assert.Equal(one.Waves, other.Waves);
        Assert.All(one.Waves, wave => Assert.InRange(wave.Amplitude, 0.6f, 2.7f));
        other.randomSeed++;
        other.Init();
        Assert.NotEqual(one.Waves[0], other.Waves[0]);
        (one.CustomWaves, var before) = ([], one.MaxWaveHeight);
        one.Init();
        Assert.Equal((0, true), (one.MaxWaveHeight, before > 0));
    }

    [Fact]
    public void A_trail_has_a_piece_for_each_length_and_begins_anew_from_a_pool()
    {
        var trail = new SceneObject("Shell").Add<TrailEffect>();
        Step();
        trail.Object.Position = new Vector3(0, 0, 17.5f);
        Step();
        Assert.Equal([15f, 10, 5, 0], trail.Nodes.Select(node => node.pos.Z));
        trail.Object.Position += new Vector3(0, 500, 0);
        Step();
        Assert.All(trail.Nodes, node => Assert.True(float.IsFinite(node.right.Length())));

        trail.Object.SetActive(false);
        trail.Object.Position = new Vector3(9000, 0, 0);
        trail.Object.SetActive(true);
        Step();
        Assert.Empty(trail.Nodes);
    }

    [Fact]
    public void Rain_comes_in_again_ahead_of_the_camera()
    {
        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Add<Camera>();
        var rain = new SceneObject("Rain").Add<RainBoxStreaming>();
        (rain.fallingSpeed, rain.boundingDistX, rain.boundingDistZ) = (0, 100, 100);
        var box = new SceneObject("Box", rain.Object);
        rain.rainBoxs.Add(box);
        eye.Position = new Vector3(100, 0, 100);
        Step();
        Assert.Equal(Vector3.Zero, box.Position);
        eye.Position = new Vector3(101, 0, -101);
        Step();
        Assert.Equal(new Vector3(200, 0, 0), box.Position);
        Step();
        Assert.Equal(new Vector3(200, 0, -200), box.Position);
    }

    private void Step()
    {
        time.Seconds += 0.02;
        world.Step();
    }
}
