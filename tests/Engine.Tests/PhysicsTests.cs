using System.Numerics;

namespace Saltmere.Engine.Tests;

public class PhysicsTests
{
    private const int Sea = 5;
    private const int Ship = 7;

    /// <summary>A box of 10 × 10 × 10 at x = 0, a ball of radius 5 at x = 20, a hill at x = 40 and the sea.</summary>
    private static void BuildScene()
    {
        new SceneObject("sea") { Layer = Sea, Position = new Vector3(0, 99, 0) }.Add<SeaCollider>();
        var box = new SceneObject("box") { Layer = Ship, LocalScale = new Vector3(5) };
        box.Add<BoxCollider>().Size = new Vector3(2);
        var ball = new SceneObject("ball") { Layer = Ship, Position = new Vector3(20, 0, 0) };
        ball.Add<SphereCollider>().Radius = 5;
        var hill = new SceneObject("hill") { Position = new Vector3(40, 0, 0) };
        hill.Add<MeshCollider>().Mesh = Pyramid(5, 8);
    }

    private static Mesh Pyramid(float half, float height)
    {
        Vector3[] corners =
        [
            new(-half, 0, -half),
            new(half, 0, -half),
            new(half, 0, half),
            new(-half, 0, half),
            new(0, height, 0),
        ];
        return new Mesh(
            "hill",
            [.. corners.Select(at => new MeshVertex(at, Vector3.UnitY, Vector2.Zero, 0))],
            [0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4]
        );
    }

    [Theory]
    [InlineData("0,50,0", "0,-1,0", "box", 45)]
    [InlineData("4.99,50,0", "0,-1,0", "box", 45)]
    [InlineData("20,50,0", "0,-1,0", "ball", 45)]
    [InlineData("40,50,0", "0,-1,0", "hill", 42)]
    [InlineData("44,50,0.5", "0,-1,0", "hill", 48.4f)]
    [InlineData("100,50,0", "0,-1,0", "sea", 50)]
    [InlineData("100,-1,0", "0,1,0", null, 0)]
    [InlineData("100,0,0", "1,0,0", null, 0)]
    [InlineData("0,3,0", "0,-1,0", "sea", 3)]
    [InlineData("-50,2,0", "1,0,0", "box", 45)]
    public void A_ray_meets_the_nearest_shape_from_outside(
        string from,
        string direction,
        string? name,
        float distance
    )
    {
        using var test = new TestWorld();
        BuildScene();
        var ray = new Ray(Read(from), Read(direction));
        Assert.Equal(name != null, Physics.Cast(ray, out var hit));
        if (name == null)
            return;
        Assert.Equal(name, hit.Object.Name);
        Assert.Equal(distance, hit.Distance, 3);
        Assert.False(Physics.Cast(ray, distance - 0.01f));
    }

    [Fact]
    public void Layers_choose_and_all_hits_come_nearest_first()
    {
        using var test = new TestWorld();
        BuildScene();
        var ray = new Ray(new Vector3(-50, 2, 0), Vector3.Normalize(new Vector3(1, -0.001f, 0)));
        var hits = new List<RayHit>();
        Physics.CastAll(ray, hits);
        Assert.Equal(["box", "ball", "hill", "sea"], hits.Select(hit => hit.Object.Name));
        Assert.Equal(0, hits[^1].Point.Y);
        Physics.CastAll(ray, hits, 100, 1u << Ship);
        Assert.Equal(["box", "ball"], hits.Select(hit => hit.Object.Name));
    }

    [Fact]
    public void Moves_switches_layers_and_sizes_count_at_once()
    {
        using var test = new TestWorld();
        var ship = new SceneObject("ship");
        var deck = new SceneObject("deck", ship) { Layer = Ship };
        var box = deck.Add<BoxCollider>();
        var down = new Ray(new Vector3(100, 50, 0), -Vector3.UnitY);
        Assert.False(Physics.Cast(down));
        ship.Position = new Vector3(100, 0, 0);
        Assert.True(Physics.Cast(down, out var hit));
        Assert.Equal(49.5f, hit.Distance, 3);
        ship.Euler = new Vector3(0, 0, 45);
        Physics.Cast(down, out hit);
        Assert.Equal(50 - MathF.Sqrt(0.5f), hit.Distance, 3);
        box.Size = new Vector3(1, 1, 0.5f);
        box.Center = new Vector3(0, 0, 3);
        Assert.False(Physics.Cast(down));
        box.Center = Vector3.Zero;
        deck.Layer = Sea;
        Assert.False(Physics.Cast(down, 100, 1u << Ship));
        Assert.True(Physics.Cast(down, 100, 1u << Sea));
        ship.SetActive(false);
        Assert.False(Physics.Cast(down));
    }

    [Fact]
    public void A_large_mesh_gives_the_same_hits_as_a_look_at_every_triangle()
    {
        using var test = new TestWorld();
        var random = new Random(7);
        var vertices = new MeshVertex[900];
        for (var i = 0; i < vertices.Length; i++)
        {
            var middle = i % 3 == 0 ? Spot(random, 50) : vertices[i / 3 * 3].Position;
            vertices[i] = new MeshVertex(middle + Spot(random, 20), default, default, 0);
        }
        int[] all = [.. Enumerable.Range(0, vertices.Length)];
        new SceneObject("rocks").Add<MeshCollider>().Mesh = new Mesh("rocks", vertices, all);
        var single = new SceneObject("single").Add<MeshCollider>();
        single.Object.Layer = 3;
        var met = 0;
        for (var i = 0; i < 50; i++)
        {
            var ray = new Ray(Spot(random, 50), Vector3.Normalize(Spot(random, 1)));
            var nearest = float.PositiveInfinity;
            for (var first = 0; first < all.Length; first += 3)
            {
                single.Mesh = new Mesh("one", vertices, all[first..(first + 3)]);
                if (Physics.Cast(ray, out var one, layers: 1u << 3))
                    nearest = Math.Min(nearest, one.Distance);
            }
            var found = Physics.Cast(ray, out var hit, layers: 1);
            Assert.Equal(float.IsFinite(nearest), found);
            if (found)
                Assert.Equal(nearest, hit.Distance, 3);
            met += found ? 1 : 0;
        }
        Assert.InRange(met, 5, 49);
    }

    private static Vector3 Spot(Random random, float reach) =>
        new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 * reach
        - new Vector3(reach);

    private static Vector3 Read(string text) =>
        TextValues.TryParse(typeof(Vector3), text, out var value) ? (Vector3)value! : default;
}
