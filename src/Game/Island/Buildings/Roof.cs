using Saltmere.Engine;

namespace Saltmere.Game.Island;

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
