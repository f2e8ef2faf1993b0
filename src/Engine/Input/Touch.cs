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
    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}
