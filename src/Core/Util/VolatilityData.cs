using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>A change of a number on the screen, for the tip that floats up from it.</summary>
public readonly record struct VolatilityData(int Voloatility, SceneObject TargetTextObj)
{
    public static VolatilityData CreateVolatilityData(int value, SceneObject target) =>
        new(value, target);
}
