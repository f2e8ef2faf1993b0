using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Finds the place on the screen for what belongs over something in the fight: bars, names, numbers, signs.</summary>
public static class Overhead
{
    /// <summary>A place that no screen reaches, for what hangs over something behind the camera.</summary>
    public static readonly Vector3 OutOfSight = new(-100000, -100000, 0);

    /// <summary>None while nobody looks, or when the place lies behind the camera.</summary>
    public static Vector3? Place(SceneObject target, Vector3 offset)
    {
        if (Camera.Main is not { } camera)
            return null;
        var seen = camera.WorldToScreen(target.Position + offset);
        return seen.Z <= 0 ? null : seen with { Z = 0 };
    }
}
