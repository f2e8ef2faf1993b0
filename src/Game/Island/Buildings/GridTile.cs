using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>A flat, see-through rectangle on the ground with a frame, and lines that part it where it has a step.</summary>
public sealed class GridTile : MeshRenderer
{
    /// <summary>World units.</summary>
    private const float FrameWidth = 2.6f;

    private const float LineWidth = 1.2f;

    private static readonly Material Glowing = new("Grid", "effect") { Queue = 3000 };

    public GridTile()
    {
        SharedMaterials = [Glowing];
        ThrowsShadow = false;
    }

    /// <summary>World units along x and z.</summary>
    public Vector2 Size { get; set; } = new(BuildPositionUtil.WidthOneCell);

    /// <summary>From line to line; 0 for none.</summary>
    public float Step { get; set; }

    /// <summary>How much of what is below the tile it covers between its lines.</summary>
    public float Fill { get; set; } = 0.35f;

    public void Resize(Vector2 size, float step = 0)
    {
        (Size, Step) = (size, step);
        Mesh = Make();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Mesh ??= Make();
    }

    private Mesh Make()
    {
        var half = Size / 2;
        var rows = new Strips();
        rows.Add(-half, half, Fill);
        rows.Add(-half, new Vector2(half.X, FrameWidth - half.Y));
        rows.Add(new Vector2(-half.X, half.Y - FrameWidth), half);
        rows.Add(-half, new Vector2(FrameWidth - half.X, half.Y));
        rows.Add(new Vector2(half.X - FrameWidth, -half.Y), half);
        if (Step > 0)
        {
            for (var x = Step - half.X; x < half.X - 1; x += Step)
                rows.Add(new Vector2(x, -half.Y), new Vector2(x + LineWidth, half.Y), 0.5f);
            for (var y = Step - half.Y; y < half.Y - 1; y += Step)
                rows.Add(new Vector2(-half.X, y), new Vector2(half.X, y + LineWidth), 0.5f);
        }
        return new Mesh("Grid", [.. rows.Vertices], [.. rows.Indices]);
    }

    private sealed class Strips
    {
        public List<MeshVertex> Vertices { get; } = [];
        public List<int> Indices { get; } = [];

        public void Add(Vector2 from, Vector2 to, float strength = 0.9f)
        {
            var first = Vertices.Count;
            var color = Color.White.WithAlpha(strength).Packed;
            foreach (
                var (x, z) in new[]
                {
                    (from.X, from.Y),
                    (from.X, to.Y),
                    (to.X, to.Y),
                    (to.X, from.Y),
                }
            )
                // Where others have a normal, this shader has the share that shines by itself.
                Vertices.Add(new MeshVertex(new Vector3(x, 0, z), Vector3.UnitX, default, color));
            Indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }
}
