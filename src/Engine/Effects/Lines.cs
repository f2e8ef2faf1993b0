using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Straight lines in the scene, placed and turned with their object.</summary>
public sealed class Lines : StreamRenderer
{
    /// <summary>Two points for each line, as seen from the object.</summary>
    public List<Vector3> Points { get; } = [];

    public Color Color { get; set; } = Color.White;

    /// <summary>In units of the UI, the same near and far; or in units of the world.</summary>
    public float Width { get; set; } = 1;

    public bool IsWidthInWorld { get; set; }

    public override Bounds Bounds
    {
        get
        {
            if (Points.Count == 0)
                return new Bounds(Object.Position, Vector3.Zero);
            Vector3 min = Points[0],
                max = min;
            foreach (var point in Points)
            {
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
            return Bounds.FromCorners(min, max).Transform(Object.ToWorld);
        }
    }

    public void Add(Vector3 from, Vector3 to)
    {
        Points.Add(from);
        Points.Add(to);
    }

    public void Clear() => Points.Clear();

    protected internal override void Write(GeometryStream stream, in ViewAxes view)
    {
        var toWorld = Object.ToWorld;
        var place = EffectShapes.Place(EffectShape.Band);
        var color = Color.Packed;
        var unit = Object.World.Drawing.Unit;
        for (var i = 1; i < Points.Count; i += 2)
        {
            var from = Vector3.Transform(Points[i - 1], toWorld);
            var to = Vector3.Transform(Points[i], toWorld);
            var side = Vector3.Cross(to - from, (from + to) / 2 - view.Eye);
            if (side == Vector3.Zero)
                continue;
            side = Vector3.Normalize(side);
            // The band's soft sides take half of it.
            var start = side * (IsWidthInWorld ? Width : Width * unit * view.PixelAt(from));
            var end = side * (IsWidthInWorld ? Width : Width * unit * view.PixelAt(to));
            Quads.WriteBand(
                stream.Add(Quads.Vertices),
                new CrossLine(from - start, from + start, color, 0.5f),
                new CrossLine(to - end, to + end, color, 0.5f),
                place,
                glow: 1,
                covers: true
            );
        }
    }
}
