using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A finger on the scene; the pressed mouse is finger 0.</summary>
public sealed class Finger
{
    internal Finger(int index, Vector2 position)
    {
        Index = index;
        Start = Position = position;
        Pressed = Clock.RealNow;
    }

    public int Index { get; }

    /// <summary>Where it went down, in pixels from the lower left corner of the window.</summary>
    public Vector2 Start { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>Whether it has left the place where it went down.</summary>
    public bool HasMoved { get; internal set; }

    internal double Pressed { get; }
}
