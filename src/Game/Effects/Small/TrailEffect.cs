using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// A band on the water behind a thing that moves, with a piece for each length of way: it lies where the thing has been,
/// however fast that was.
/// </summary>
public sealed class TrailEffect : StreamRenderer
{
    private readonly List<TrailNode> nodes = [];
    private Vector3 posStart;

    /// <summary>Units from one piece to the next.</summary>
    public float _SegDistance = 5;

    public float _SegWidthStart = 1;
    public float _SegWidthEnd = 5;

    /// <summary>Seconds until it has its last width.</summary>
    public float _WidthLifeTime = 5;

    public Color _ColorStart = Color.White;
    public Color _ColorEnd = new(0, 0, 0);
    public float _ColorLifeTime = 10;

    /// <summary>Pieces at most; the oldest become the newest.</summary>
    public int _SegCountMax = 50;

    public EffectShape Shape { get; set; } = EffectShape.Foam;

    /// <summary>The pieces, the newest first.</summary>
    internal IReadOnlyList<TrailNode> Nodes => nodes;

    public override Bounds Bounds =>
        nodes.Count == 0
            ? new Bounds(Object.Position, Vector3.Zero)
            : Bounds.FromCorners(
                nodes.Aggregate(Object.Position, (low, node) => Vector3.Min(low, node.pos))
                    - new Vector3(_SegWidthEnd),
                nodes.Aggregate(Object.Position, (high, node) => Vector3.Max(high, node.pos))
                    + new Vector3(_SegWidthEnd)
            );

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // One from a pool begins at its new place, without a band from the old one.
        nodes.Clear();
        posStart = Object.Position;
    }

    protected override void OnAnimate()
    {
        UpdateNodesLife();
        var way = Object.Position - GetPosFirstNode();
        var distance = way.Length();
        if (distance >= _SegDistance)
            UpdateFirstNode(way / distance, (int)(distance / _SegDistance));
    }

    protected override void Write(GeometryStream stream, in ViewAxes view)
    {
        if (nodes.Count < 2)
            return;
        var place = EffectShapes.Place(Shape);
        var vertices = stream.Add((nodes.Count - 1) * Quads.Vertices);
        var before = Cross(0);
        for (var i = 1; i < nodes.Count; i++)
        {
            var next = Cross(i);
            var at = vertices.Slice((i - 1) * Quads.Vertices, Quads.Vertices);
            Quads.WriteBand(at, before, next, place, 0);
            before = next;
        }
    }

    private void UpdateNodesLife()
    {
        if (nodes.Count > 1)
            for (var i = 0; i < nodes.Count; i++)
                nodes[i] = nodes[i] with { Age = nodes[i].Age + Clock.Delta };
    }

    private Vector3 GetPosFirstNode() => nodes.Count == 0 ? posStart : nodes[0].pos;

    private void UpdateFirstNode(Vector3 along, int count)
    {
        var side = Vector3.Cross(Vector3.UnitY, along);
        // Straight up or down there is no side, and the band has no width.
        side = side == Vector3.Zero ? side : Vector3.Normalize(side);
        if (nodes.Count == 0)
            AddOrCreateNode(posStart, side);
        for (; count > 0; count--)
            AddOrCreateNode(nodes[0].pos + along * _SegDistance, side);
        if (nodes.Count > 1)
            Smooth(1, nodes[0].right, 0.6f);
        if (nodes.Count > 2)
            Smooth(2, nodes[1].right, 0.5f, toward: true);
    }

    private void AddOrCreateNode(Vector3 place, Vector3 side)
    {
        if (nodes.Count >= _SegCountMax)
            nodes.RemoveAt(nodes.Count - 1);
        nodes.Insert(0, new TrailNode(place, side, 0));
    }

    /// <summary>Turns a piece's side a little to its neighbour's, so that the band has no kinks.</summary>
    private void Smooth(int index, Vector3 neighbour, float share, bool toward = false)
    {
        var own = nodes[index].right;
        var mixed = toward
            ? Vector3.Lerp(own, neighbour, share)
            : Vector3.Lerp(neighbour, own, share);
        if (mixed != Vector3.Zero)
            nodes[index] = nodes[index] with { right = Vector3.Normalize(mixed) };
    }

    private CrossLine Cross(int index)
    {
        var node = nodes[index];
        var width = Left(node.Age, _WidthLifeTime);
        var half = node.right * (float.Lerp(_SegWidthEnd, _SegWidthStart, width * width) / 2);
        var young = Left(node.Age, _ColorLifeTime);
        var color = (Color)Vector4.Lerp(_ColorEnd, _ColorStart, young * young);
        // Transparent at both ends, and strongest close behind the thing.
        var fade = MathF.Sqrt(1 - index / (float)(nodes.Count - 1));
        fade *= index switch
        {
            0 => 0,
            1 => 0.5f,
            _ => 1,
        };
        color = new Color(color.R, color.G, color.B, color.A * fade);
        return new CrossLine(node.pos + half, node.pos - half, color.Packed, index % 2);
    }

    private static float Left(float age, float life) => life <= 0 ? 0 : Math.Max(0, 1 - age / life);

    internal readonly record struct TrailNode(Vector3 pos, Vector3 right, float Age);
}
