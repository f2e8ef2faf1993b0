/*
 * Looks up the scale for an island's model by its name; the table is filled once with a scale of
 * one for each listed name, and a name that is not listed gets the same scale instead of an
 * exception.
 */
using System.Numerics;
using Saltmere.Core.App;

namespace Saltmere.Game.Island;

/// <summary>The scale in which each island's model is shown.</summary>
public sealed class IslandSize : Singleton<IslandSize>
{
    private readonly Dictionary<string, Vector3> sizes = new[]
    {
        "FalseIsland1",
        "FalseIsland2",
        "FalseIsland3",
        "MediumIsland1",
        "MediumIsland2",
        "SmallIsland1",
        "SmallIsland2",
        "SmallIsland3",
        "SmallIsland4",
        "Playerisland",
        "Pveisland",
        "Reisland",
    }.ToDictionary(name => name, _ => Vector3.One);

    private IslandSize() { }

    public Vector3 GetSize(string islandName) => sizes.GetValueOrDefault(islandName, Vector3.One);
}
