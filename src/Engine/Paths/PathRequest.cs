using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A way that was asked for; the answer comes with the next frame, in the order of asking.</summary>
public sealed class PathRequest : IPending
{
    private readonly PathGrid grid;
    private readonly uint tagMask;
    private readonly Action<PathRequest>? answered;

    internal PathRequest(
        PathGrid grid,
        Vector3 from,
        Vector3 to,
        uint tagMask,
        Action<PathRequest>? answered
    )
    {
        this.grid = grid;
        this.tagMask = tagMask;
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
        HasFailed = !grid.Search.Find(From, To, tagMask, Waypoints);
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
