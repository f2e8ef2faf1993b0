using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Finds the place on the screen for what belongs over something in the fight: bars, names, numbers, signs.</summary>
public static class Overhead
{
    /// <summary>No screen reaches it.</summary>
    private static readonly Vector3 OutOfSight = new(-100000, -100000, 0);

    /// <summary>Units at the upper edge that the fight's bars take.</summary>
    private const float Bars = 62;

    /// <summary>Out of sight while nobody looks, and for what lies behind the camera.</summary>
    public static Vector3 Place(Vector3 position) =>
        Camera.Main?.WorldToScreen(position) is { Z: > 0 } seen ? seen with { Z = 0 } : OutOfSight;

    /// <summary>The same for words: while their place is on the screen, neither its sides nor the fight's bars cut them off.</summary>
    public static Vector3 PlaceInside(Vector3 position, Rect shown)
    {
        var place = Place(position);
        if (
            Camera.Main is not { TargetSize: var screen }
            || place.X < 0
            || place.X > screen.X
            || place.Y > screen.Y
        )
            return place;
        var scale = shown.Object.WorldScale;
        var half = shown.Width * scale.X / 2;
        return place with
        {
            X = Math.Clamp(place.X, half, Math.Max(half, screen.X - half)),
            Y = Math.Min(place.Y, screen.Y - (Bars + shown.Height) * scale.Y),
        };
    }
}
