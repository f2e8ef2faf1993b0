using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Finds the place on the screen for what belongs over something in the fight: bars, names, numbers, signs.</summary>
public static class Overhead
{
    /// <summary>No screen reaches it.</summary>
    private static readonly Vector3 OutOfSight = new(-100000, -100000, 0);

    /// <summary>Out of sight while nobody looks, and for what lies behind the camera.</summary>
    public static Vector3 Place(Vector3 position) =>
        Camera.Main?.WorldToScreen(position) is { Z: > 0 } seen ? seen with { Z = 0 } : OutOfSight;
}
