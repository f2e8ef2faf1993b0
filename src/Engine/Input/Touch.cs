using System.Numerics;

namespace Saltmere.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Resting,
    Ended,
    Canceled,
}

/// <summary>A finger on the screen, or the mouse with its button down, as it is in this frame.</summary>
public readonly record struct Touch(
    int Id,
    TouchPhase Phase,
    Vector2 Position,
    Vector2 Delta,
    double Since
)
{
    /// <summary>How it will have ended in the next frame: whoever looks once a frame has to see that it began.</summary>
    internal TouchPhase? Next { get; init; }

    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;

    internal bool IsDown => !IsOver && Next == null;
}
