using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Nine places inside a rectangle.</summary>
public enum Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>Turns places into shares.</summary>
public static class Alignments
{
    /// <summary>The place as shares: 0 is left or top, 1 right or bottom.</summary>
    public static Vector2 Share(this Alignment alignment) =>
        new((int)alignment % 3 / 2f, (int)alignment / 3 / 2f);
}
