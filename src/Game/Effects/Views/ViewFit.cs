using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Finds where a camera that looks down has places on the sea in the part of its picture that the panels leave free. It
/// never turns.
/// </summary>
public static class ViewFit
{
    /// <summary>That part, in shares from the picture's middle to its edges.</summary>
    private const float Left = -0.8f;
    private const float Right = 0.76f;
    private const float Low = -0.45f;
    private const float High = 0.58f;

    /// <returns>The place of the camera, and the height from which all would be seen.</returns>
    public static (Vector3 Place, float Height) Find(
        Camera camera,
        IReadOnlyList<Vector3> places,
        float lowest,
        float highest
    )
    {
        var (forward, right) = (camera.Object.Forward, camera.Object.Right);
        var (cos, sin) = (new Vector2(forward.X, forward.Z).Length(), -forward.Y);
        var ahead = new Vector3(forward.X, 0, forward.Z) / cos;
        var slope = MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        var pitch = MathF.Atan2(sin, cos);

        // What each unit of height adds: where the picture's part begins and ends on the sea.
        var near = 1 / MathF.Tan(pitch - MathF.Atan(Low * slope));
        var far = 1 / MathF.Tan(pitch - MathF.Atan(High * slope));
        var (left, end) = (Left * slope * camera.Aspect, Right * slope * camera.Aspect);

        var (first, last) = (float.MaxValue, float.MinValue);
        foreach (var place in places)
        {
            var way = Vector3.Dot(place, ahead);
            (first, last) = (Math.Min(first, way), Math.Max(last, way));
        }
        var middle = (first + last) / 2;
        var back = (near + far) / 2;

        var (most, least) = (float.MinValue, float.MaxValue);
        foreach (var place in places)
        {
            var depth = cos * (Vector3.Dot(place, ahead) - middle);
            var side = Vector3.Dot(place, right);
            most = Math.Max(most, side - end * depth);
            least = Math.Min(least, side - left * depth);
        }
        var deepening = cos * back + sin;
        var needed = Math.Max(
            (last - first) / (far - near),
            (most - least) / ((end - left) * deepening)
        );
        var height = Math.Clamp(needed, lowest, highest);
        var across = (most + least - (end + left) * deepening * height) / 2;
        return (right * across + ahead * (middle - back * height) + Vector3.UnitY * height, needed);
    }
}
