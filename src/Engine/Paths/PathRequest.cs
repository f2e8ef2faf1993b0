using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A line with room around it that a single way keeps clear of, such as a ship that lies still.</summary>
public readonly record struct PathBarrier(Vector3 From, Vector3 To, float Room)
{
    internal bool Holds(Vector2 point)
    {
        var (from, along) = (PathGrid.Flat(From), PathGrid.Flat(To - From));
        var length = along.LengthSquared();
        var share = length == 0 ? 0 : Math.Clamp(Vector2.Dot(point - from, along) / length, 0, 1);
        return Vector2.DistanceSquared(point, from + along * share) < Room * Room;
    }
}

/// <summary>A way that was asked for; the answer comes with the next frame, in the order of asking.</summary>
public sealed class PathRequest : IPending
{
    private readonly PathGrid grid;
    private readonly uint tagMask;
    private readonly PathBarrier[] barriers;
    private readonly Action<PathRequest>? answered;

    internal PathRequest(
        PathGrid grid,
        Vector3 from,
        Vector3 to,
        uint tagMask,
        PathBarrier[] barriers,
        Action<PathRequest>? answered
    )
    {
        this.grid = grid;
        this.tagMask = tagMask;
        this.barriers = barriers;
        this.answered = answered;
        From = from;
        To = to;
    }

    public Vector3 From { get; }

    public Vector3 To { get; }

    public bool IsDone { get; private set; }

    /// <summary>There is no open water at all near the begin or the end.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>From the begin to the end, or as near to it as can be reached.</summary>
    public List<Vector3> Waypoints { get; } = [];

    internal void Answer()
    {
        HasFailed = !grid.Search.Find(From, To, tagMask, barriers, Waypoints);
        IsDone = true;
        answered?.Invoke(this);
    }
}

/// <summary>The ways asked for since the last frame.</summary>
internal sealed class PathRequests
{
    private readonly Queue<PathRequest> waiting = [];

    public void Add(PathRequest request) => waiting.Enqueue(request);

    public void Run()
    {
        for (var count = waiting.Count; count > 0; count--)
            Guarded.Run(waiting.Dequeue().Answer, "Path request");
    }
}
