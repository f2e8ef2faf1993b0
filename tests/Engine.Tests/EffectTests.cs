using System.Numerics;

namespace Saltmere.Engine.Tests;

public class EffectTests
{
    private readonly FrameData frame = new();

    private static TestWorld Start()
    {
        var test = new TestWorld();
        new SceneObject("camera") { Position = new Vector3(0, 0, -100) }.Add<Camera>();
        return test;
    }

    /// <summary>The corners of what the only pass draws from the stream, draw by draw.</summary>
    private List<Vector3[]> Draw(TestWorld test)
    {
        test.World.Drawing.Draw(frame);
        var pass = Assert.Single(frame.Passes);
        var draws = new List<Vector3[]>();
        foreach (var at in pass.Order)
        {
            var item = pass.Draws[at];
            var run = frame.Stream.Vertices.Slice(item.First, item.Count);
            draws.Add([.. run.ToArray().Select(vertex => vertex.Position)]);
        }
        return draws;
    }

    [Fact]
    public void An_effect_bursts_where_it_was_placed_ends_and_begins_anew_when_switched_on()
    {
        using var test = Start();
        var effect = new SceneObject("effect");
        var part = new SceneObject("smoke", effect).Add<ParticleSystem>();
        (part.Burst, part.Rate, part.Duration, part.Life) = (5, 10, 0.5f, 0.4f);
        (part.Speed, part.Radius) = (2, 1);
        effect.Position = new Vector3(30, 0, 0);
        Assert.False(ParticleSystem.HaveStopped(effect));
        test.Step(0.01);
        Assert.Equal(5, part.Count);
        Assert.All(Draw(test).Single(), corner => Assert.InRange(corner.X, 28, 32));
        for (var i = 0; i < 5; i++)
            test.Step(0.1);
        Assert.InRange(part.Count, 3, 5);
        for (var i = 0; i < 5; i++)
            test.Step(0.1);
        Assert.True(ParticleSystem.HaveStopped(effect));
        Assert.Empty(Draw(test));
        effect.SetActive(false);
        effect.SetActive(true);
        Assert.False(ParticleSystem.HaveStopped(effect));
        Assert.True(ParticleSystem.HaveStopped(new SceneObject("nothing")));
    }

    [Fact]
    public void Effects_of_one_material_are_drawn_at_once_the_furthest_first()
    {
        using var test = Start();
        var own = new Material("own", "particle") { Queue = 3000 };
        foreach (
            var (depth, material) in new[] { (10f, null), (50f, null), (90f, own), (70f, null) }
        )
        {
            var lines = new SceneObject("lines")
            {
                Position = new Vector3(0, 0, depth),
            }.Add<Lines>();
            lines.Material = material;
            lines.Add(-Vector3.UnitX, Vector3.UnitX);
        }
        var draws = Draw(test);
        Assert.Equal([Quads.Vertices, 3 * Quads.Vertices], draws.Select(draw => draw.Length));
        Assert.Equal([70, 50, 10], draws[1].Select(corner => corner.Z).Distinct());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(400)]
    public void A_line_is_as_wide_near_as_it_is_far(float depth)
    {
        using var test = Start();
        var lines = new SceneObject("lines") { Position = new Vector3(0, 0, depth) }.Add<Lines>();
        lines.Add(-Vector3.UnitX, Vector3.UnitX);
        lines.Width = 3;
        var corners = Draw(test).Single();
        var camera = Camera.Main!;
        var heights = corners.Select(corner => camera.WorldToScreen(corner).Y).ToList();
        Assert.Equal(6, heights.Max() - heights.Min(), 2);
    }

    [Fact]
    public void Far_away_few_particles_cover_as_much_as_many()
    {
        using var test = Start();
        var smoke = new SceneObject("smoke").Add<ParticleSystem>();
        (smoke.Burst, smoke.Rate, smoke.Life, smoke.Speed) = (400, 0, 100, 0);
        smoke.Follows = true;
        test.Step(0.01);
        var near = Draw(test).Single();
        smoke.Object.Position = new Vector3(0, 0, 800);
        var far = Draw(test).Single();
        Assert.InRange(far.Length, 1, near.Length / 3);
        Assert.Equal(Area(near), Area(far), Area(near) * 0.01f);

        static float Area(Vector3[] corners) =>
            corners
                .Chunk(Quads.Vertices)
                .Sum(quad => Vector3.Cross(quad[1] - quad[0], quad[3] - quad[0]).Length());
    }

    [Fact]
    public void A_trail_follows_fades_with_age_and_can_be_cleared()
    {
        using var test = Start();
        var ship = new SceneObject("ship");
        var trail = ship.Add<Trail>();
        trail.Seconds = 0.5f;
        void Sail(int steps)
        {
            for (; steps > 0; steps--)
            {
                ship.Position += Vector3.UnitX;
                test.Step(0.1);
            }
        }
        float Length() =>
            Draw(test)
                .SelectMany(draw => draw)
                .Select(corner => ship.Position.X - corner.X)
                .DefaultIfEmpty()
                .Max();
        Sail(3);
        Assert.Equal(2, Length(), 3);
        Sail(20);
        Assert.InRange(Length(), 4, 5);
        trail.Clear();
        Assert.Equal(0, Length());
        trail.Seconds = 0;
        Sail(5);
        Assert.Equal(0, Length());
        trail.Seconds = 1;
        Sail(5);
        Assert.Equal(4, Length(), 3);
    }
}
