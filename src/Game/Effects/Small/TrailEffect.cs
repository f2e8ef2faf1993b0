using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// A band on the water behind a thing that moves, with a piece for each length of way: it lies where the thing has been,
/// however fast that was.
/// </summary>
public sealed class TrailEffect : StreamRenderer
{
    /// <summary>The pieces, the newest first.</summary>
    private readonly LinkedList<TrailNode> linkedList = [];

    private Vector3 posStart;
    private Vector3 posCurr;
    private Vector3 moveDir;
    private float moveDistance;
    private int made;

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

    /// <summary>How much of its picture a piece shows.</summary>
    public float Tiling { get; set; } = 1;

    internal IReadOnlyCollection<TrailNode> Nodes => linkedList;

    public override Bounds Bounds
    {
        get
        {
            var (low, high) = (Object.Position, Object.Position);
            foreach (var node in linkedList)
                (low, high) = (Vector3.Min(low, node.pos), Vector3.Max(high, node.pos));
            var rim = new Vector3(Math.Max(_SegWidthStart, _SegWidthEnd));
            return Bounds.FromCorners(low - rim, high + rim);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InitLinkedList();
    }

    protected override void OnAnimate()
    {
        UpdateNodesLife();
        posCurr = Object.Position;
        if (CheckMouseMove())
            UpdateFirstNode();
    }

    protected override void Write(GeometryStream stream, in ViewAxes view)
    {
        if (linkedList.Count < 2)
            return;
        var place = EffectShapes.Place(Shape);
        var vertices = stream.Add((linkedList.Count - 1) * Quads.Vertices);
        var (before, index) = (default(CrossLine), 0);
        foreach (var node in linkedList)
        {
            var next = Cross(index, node);
            if (index > 0)
                Quads.WriteBand(
                    vertices.Slice((index - 1) * Quads.Vertices, Quads.Vertices),
                    before,
                    next,
                    place,
                    0
                );
            (before, index) = (next, index + 1);
        }
    }

    /// <summary>One from a pool begins at its new place, without a band from the old one.</summary>
    private void InitLinkedList()
    {
        linkedList.Clear();
        posStart = Object.Position;
    }

    private void UpdateNodesLife()
    {
        if (linkedList.Count < 2)
            return;
        foreach (var node in linkedList)
        {
            node.widthLifeRatio = updateNodeTime(Clock.Delta / _WidthLifeTime, node.widthLifeRatio);
            node.colorLifeRatio = updateNodeTime(Clock.Delta / _ColorLifeTime, node.colorLifeRatio);
        }
    }

    private static float updateNodeTime(float delta, float lifeRatio) =>
        lifeRatio > delta ? lifeRatio - delta : 0;

    /// <summary>Whether the thing has moved on by the length of a piece.</summary>
    private bool CheckMouseMove()
    {
        moveDistance = Vector3.Distance(posCurr, GetPosFirstNode());
        return moveDistance >= _SegDistance;
    }

    private Vector3 GetPosFirstNode() => linkedList.First?.Value.pos ?? posStart;

    private void UpdateFirstNode()
    {
        moveDir = (posCurr - GetPosFirstNode()) / moveDistance;
        // Straight up or down there is no side, and the band has no width.
        var right = UnitOrZero(Vector3.Cross(Vector3.UnitY, moveDir));
        if (linkedList.Count == 0)
            AddOrCreateNode(posStart, moveDir, right);
        for (var count = (int)(moveDistance / _SegDistance); count > 0; count--)
            AddOrCreateNode(GetPosFirstNode() + moveDir * _SegDistance, moveDir, right);
        // The next two turn a little to the newest one's side, so that the band has no kinks.
        if (linkedList.First?.Next is not { } second)
            return;
        second.Value.right = UnitOrZero(Vector3.Lerp(right, second.Value.right, 0.6f));
        if (second.Next is { } third)
            third.Value.right = UnitOrZero(
                Vector3.Lerp(third.Value.right, second.Value.right, 0.5f)
            );
    }

    private void AddOrCreateNode(Vector3 pos, Vector3 forward, Vector3 right)
    {
        var node = linkedList.Last;
        if (node != null && linkedList.Count >= _SegCountMax)
            linkedList.Remove(node);
        else
            node = new LinkedListNode<TrailNode>(new TrailNode());
        (node.Value.pos, node.Value.forward, node.Value.right) = (pos, forward, right);
        node.Value.widthLifeRatio = node.Value.colorLifeRatio = 1;
        // There and back again, so that the picture's ends always meet.
        node.Value.Along = 1 - MathF.Abs(1 - made++ * Tiling % 2);
        linkedList.AddFirst(node);
    }

    private CrossLine Cross(int index, TrailNode node)
    {
        var offset = _vertPosOffest(node);
        return new CrossLine(
            node.pos + offset,
            node.pos - offset,
            ColorOf(index, node).Packed,
            node.Along
        );
    }

    private Vector3 _vertPosOffest(TrailNode node)
    {
        var young = node.widthLifeRatio * node.widthLifeRatio;
        return node.right * (float.Lerp(_SegWidthEnd, _SegWidthStart, young) / 2);
    }

    private Color ColorOf(int index, TrailNode node)
    {
        var young = node.colorLifeRatio * node.colorLifeRatio;
        var color = Color.Lerp(_ColorEnd, _ColorStart, young);
        // Transparent at both ends, and strongest close behind the thing.
        var fade = MathF.Sqrt(1 - index / (float)(linkedList.Count - 1));
        fade *= index switch
        {
            0 => 0,
            1 => 0.5f,
            _ => 1,
        };
        return new Color(color.R, color.G, color.B, color.A * fade);
    }

    private static Vector3 UnitOrZero(Vector3 way) =>
        way == Vector3.Zero ? way : Vector3.Normalize(way);

    /// <summary>A piece: where it lies, how the thing went there, and how much of its life is left.</summary>
    internal sealed class TrailNode
    {
        public Vector3 pos;
        public Vector3 forward;
        public Vector3 right;
        public float widthLifeRatio;
        public float colorLifeRatio;

        /// <summary>Which part of the picture lies here, from 0 to 1; it stays, so that the picture doesn't run along the band.</summary>
        public float Along;
    }
}
