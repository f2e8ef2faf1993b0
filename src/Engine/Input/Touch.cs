using System.Numerics;

namespace Saltmere.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Resting,
    Ended,

    /// <summary>The system took it away; what it began should not take effect.</summary>
    Cancelled,
}

/// <summary>A finger on the screen, or the mouse with its first button down, which is touch 0.</summary>
/// <param name="Id">The lowest number that was free when it began.</param>
/// <param name="Position">Pixels from the lower left corner of the window.</param>
/// <param name="Delta">The way since the last frame.</param>
/// <param name="Phase">What happened to it in this frame.</param>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
}
