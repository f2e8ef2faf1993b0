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

    /// <summary>The same for what has to be read: it slides down from beneath the fight's bars.</summary>
    public static Vector3 PlaceBelowBars(Vector3 position, Rect shown) =>
        SlideBelowBars(Place(position), shown);

    /// <summary>The same for a place on the screen.</summary>
    public static Vector3 SlideBelowBars(Vector3 place, Rect shown)
    {
        if (Camera.Main is not { } camera || place.Y > camera.TargetSize.Y)
            return place;
        return place with { Y = Math.Min(place.Y, Highest(camera, shown)) };
    }

    /// <summary>The same for words: while their place is on the screen, its sides don't cut them off.</summary>
    public static Vector3 PlaceInside(Vector3 position, Rect shown)
    {
        var place = PlaceBelowBars(position, shown);
        if (Camera.Main is not { } camera || place.X < 0 || place.X > camera.TargetSize.X)
            return place;
        var half = shown.Width * shown.Object.WorldScale.X / 2;
        return place with
        {
            X = Math.Clamp(place.X, half, Math.Max(half, camera.TargetSize.X - half)),
        };
    }

    /// <summary>Pixels that something on the screen can rise before the fight's bars lie over it; below 0 when they do.</summary>
    public static float RoomBelowBars(Vector3 place, Rect shown) =>
        Camera.Main is { } camera ? Highest(camera, shown) - place.Y : 0;

    private static float Highest(Camera camera, Rect shown) =>
        camera.TargetSize.Y - (Bars + shown.Height) * shown.Object.WorldScale.Y;
}

/// <summary>How high a building is, so that what hangs over it stays near it from wherever one looks.</summary>
public sealed class Roof : Component
{
    private const float Highest = 160;

    private float? height;

    /// <summary>Of a building, in world units from its ground.</summary>
    public static float HeightOf(SceneObject building) => building.GetOrAdd<Roof>().Measure();

    private float Measure() =>
        height ??= Math.Min(
            Highest,
            Object
                .GetAllInChildren<MeshRenderer>(inactive: true)
                .Select(part => part.Bounds.Max.Y - Object.Position.Y)
                .DefaultIfEmpty()
                .Max()
        );
}
