using System.Numerics;

namespace Saltmere.Engine;

/// <summary>How loud a place is on the left and on the right. One law holds at any distance, near a crane as over a sea.</summary>
internal static class Hearing
{
    /// <summary>Here a sound has lost 3 decibels. Fights and the port are seen from some 1,400 units away.</summary>
    private const float NearDistance = 450;
    private const float FarDistance = 8000;

    /// <summary>How far a sound may lie to one side, as a share.</summary>
    private const float Width = 0.7f;

    /// <param name="place">Null for what sounds everywhere alike.</param>
    public static (float Left, float Right) At(Vector3? place, Camera? ears)
    {
        if (place is not { } from || ears.IsGone())
            return (1, 1);
        var offset = from - ears.Object.Position;
        var distance = offset.Length();
        var loudness = NearDistance / MathF.Sqrt(NearDistance * NearDistance + distance * distance);
        loudness *= Math.Clamp((FarDistance - distance) / (FarDistance * 0.2f), 0, 1);
        var side = distance < 1 ? 0 : Vector3.Dot(offset, ears.Object.Right) / distance * Width;
        return (loudness * MathF.Sqrt(1 - side), loudness * MathF.Sqrt(1 + side));
    }
}
