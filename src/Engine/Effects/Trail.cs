using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A band that its object leaves behind and that fades with age.</summary>
public sealed class Trail : StreamRenderer
{
    private const int MostPoints = 64;

    /// <summary>Pixels between two of its points; nobody sees the corners of a finer one.</summary>
    private const float Shortest = 12;

    /// <summary>Where it has been, the oldest first; the last one is the object's present place.</summary>
    private readonly List<Point> points = [];
    private readonly Ramp ramp = new();
    private Bounds bounds;

    /// <summary>How long a piece of it lasts; with 0 there is no trail.</summary>
    public float Seconds { get; set; } = 1;

    public float Width { get; set; } = 1;

    /// <summary>The width over the age, from 0 to 1, as a share of its own.</summary>
    public Keys Grow { get; set; } = Keys.Always(1);

    /// <summary>The colour over the age, from 0 to 1.</summary>
    public Keys Color { get; set; } = new((0, Vector4.One), (1, new Vector4(1, 1, 1, 0)));

    public EffectShape Shape { get; set; } = EffectShape.Band;

    /// <summary>How much it shines by itself.</summary>
    public float Glow { get; set; }

    /// <summary>Units after which its picture begins again; 0 draws it out over the whole trail.</summary>
    public float Repeat { get; set; }

    /// <summary>How visible the piece is that it leaves now, from 0 to 1.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>It lies on the water instead of facing the camera.</summary>
    public bool IsFlat { get; set; }

    public override Bounds Bounds => bounds;

    /// <summary>Forgets where the object has been; for those that jump.</summary>
    public void Clear() => points.Clear();

    protected internal override void Write(GeometryStream stream, in ViewAxes view)
    {
        if (points.Count < 2)
            return;
        var place = EffectShapes.Place(Shape);
        // In powers of two, so that the same points stay while the view moves a little.
        var piece = MathF.Pow(2, MathF.Floor(MathF.Log2(Shortest * view.PixelAt(bounds.Center))));
        var before = Cross(0, view);
        for (var i = 1; i < points.Count; i++)
        {
            if (
                i < points.Count - 1
                && (int)(points[i].Way / piece) == (int)(points[i - 1].Way / piece)
            )
                continue;
            var next = Cross(i, view);
            Quads.WriteBand(stream.Add(Quads.Vertices), before, next, place, Glow);
            before = next;
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ramp.Fill(Color, Grow);
        Clear();
    }

    protected override void OnAnimate()
    {
        var now = Clock.Now;
        var old = 0;
        while (old < points.Count && now - points[old].Time > Seconds)
            old++;
        points.RemoveRange(0, old);
        if (Seconds > 0)
        {
            var place = Object.Position;
            var way =
                points.Count == 0 ? 0 : points[^1].Way + Vector3.Distance(points[^1].Place, place);
            var present = new Point(place, now, way, Strength);
            if (points.Count < 2 || now - points[^2].Time >= Seconds / MostPoints)
                points.Add(present);
            else
                points[^1] = present;
        }
        Measure();
    }

    /// <summary>The ends of the line across the trail at a point.</summary>
    private CrossLine Cross(int index, in ViewAxes view)
    {
        var point = points[index];
        var along =
            points[Math.Min(index + 1, points.Count - 1)].Place
            - points[Math.Max(index - 1, 0)].Place;
        var (width, color) = ramp.At((float)(Clock.Now - point.Time) / Seconds, 1);
        var side = Vector3.Cross(along, IsFlat ? Vector3.UnitY : point.Place - view.Eye);
        if (side != Vector3.Zero)
            side = Vector3.Normalize(side) * (width * Width * Object.WorldScale.X / 2);
        // There and back again, so that the picture has no seam.
        var rounds = Repeat > 0 ? point.Way / Repeat % 2 : 0.5f;
        var picture = rounds > 1 ? 2 - rounds : rounds;
        color = color & 0xFFFFFF | (uint)((color >> 24) * point.Strength) << 24;
        return new CrossLine(point.Place - side, point.Place + side, color, picture);
    }

    private void Measure()
    {
        Vector3 min = Object.Position,
            max = min;
        foreach (var point in points)
        {
            min = Vector3.Min(min, point.Place);
            max = Vector3.Max(max, point.Place);
        }
        var margin = new Vector3(Width * ramp.Largest * Object.WorldScale.X);
        bounds = Bounds.FromCorners(min - margin, max + margin);
    }

    /// <summary>A place with the time at which the object was there, how far it had come, and how visible it is.</summary>
    private readonly record struct Point(Vector3 Place, double Time, float Way, float Strength);
}
