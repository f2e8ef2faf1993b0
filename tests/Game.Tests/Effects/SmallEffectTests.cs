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
        Assert.Equal(6, one._waves.Count);
        Assert.Equal(one._waves, other._waves);
        Assert.All(one._waves, wave => Assert.InRange(wave.amplitude, 0.6f, 2.7f));
        other.surfaceData!.randomSeed++;
        other.Init();
        Assert.NotEqual(one._waves[0], other._waves[0]);
        (one.surfaceData!._customWaves, var before) = (true, one._maxWaveHeight);
        one.Init();
        Assert.Equal((0, true), (one._maxWaveHeight, before > 0));
    }

    [Fact]
    public void The_seas_colours_go_with_its_depth_and_its_foam_with_its_waves()
    {
        var sea = new SceneObject("Sea").Add<Sea>();
        var data = sea.Object.Add<WaterSurfaceData>();
        data._scatterRamp = new Keys((0, Color.White), (1, Color.Black));
        var waves = sea.Object.Add<WaterWave>();
        var ramp = sea.SharedMaterials[0].Properties.GetTexture("_AbsorptionScatteringRamp")!;
        Assert.Equal((255, 128), (Red(1, 0), Red(1, 64)));
        Assert.Equal((0, 255), (Red(2, 10), Red(2, 127)));
        data.foamType = FoamType.None;
        waves.Init();
        Assert.Equal(0, Red(2, 127));

        int Red(int row, int column) => ramp.Pixels[(row * 128 + column) * 4];
    }

    [Fact]
    public void Water_gets_only_the_pictures_that_it_needs_and_is_in_none_of_them()
    {
        new SceneObject("Main Camera").Add<Camera>().Object.Position = new Vector3(0, 20, 0);
        var sea = new SceneObject("Sea") { Layer = Layers.Find("Sea") }.Add<Sea>();
        var water = sea.Object.Add<WaterEffect>();
        Assert.Equal(["__WaterDepth"], Pictures());
        water.waterMode = PostEffect.Refractive;
        water.textureSize = 64;
        Assert.Equal(["__WaterDepth", "__WaterRefraction"], Pictures());
        water.Enabled = false;
        Assert.Empty(Pictures());
        Assert.Empty(sea.SharedMaterials[0].Properties.Keywords);
        (water.waterMode, water.Enabled) = (PostEffect.Reflective, true);
        Assert.Equal(["__WaterReflection"], Pictures());

        List<string> Pictures()
        {
            Step();
            var frame = new FrameData();
            world.Drawing.Draw(frame);
            var helpers = frame.Passes.FindAll(pass => pass.Target != null);
            Assert.All(helpers, pass => Assert.Equal(water.textureSize, pass.Target!.Width));
            Assert.All(helpers, pass => Assert.Empty(pass.Draws));
            Assert.NotEmpty(frame.Passes.Except(helpers).Single().Draws);
            return helpers.ConvertAll(pass => pass.Target!.Name.TrimEnd([.. "0123456789"]));
        }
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
