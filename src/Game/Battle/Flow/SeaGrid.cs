using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The cells of a fight's map on which ships may sail.</summary>
public static class SeaGrid
{
    /// <summary>World units that ships keep from land.</summary>
    private const float Berth = 100;

    private const float AboveAll = 1000;

    /// <summary>Makes the map's grid and closes what the islands take.</summary>
    public static PathGrid Cut(IEnumerable<SceneObject> islands)
    {
        var map = FightMap.Instance;
        var grid = new PathGrid(map.MapWidth, map.MapWidth, map.CellWidth);
        foreach (var island in islands)
            Cut(grid, MakeSolid(island));
        return PathGrid.Main = grid;
    }

    /// <summary>Answers the ground that it covers.</summary>
    private static Bounds MakeSolid(SceneObject island)
    {
        Bounds? all = null;
        foreach (var part in island.GetAllInChildren<MeshRenderer>())
        {
            part.Object.Layer = Layers.Find("Island");
            if (part.Object.Get<MeshCollider>() == null)
                part.Object.Add<MeshCollider>().Mesh = part.Mesh;
            all = all?.With(part.Bounds) ?? part.Bounds;
        }
        return all ?? new Bounds(island.Position, Vector3.Zero);
    }

    private static void Cut(PathGrid grid, Bounds bounds)
    {
        for (var x = bounds.Min.X; x <= bounds.Max.X; x += grid.CellSize)
        for (var z = bounds.Min.Z; z <= bounds.Max.Z; z += grid.CellSize)
            if (IsLand(new Vector3(x, AboveAll, z)))
                grid.SetOpen(new Vector3(x, 0, z), Berth, open: false);
    }

    private static bool IsLand(Vector3 above) =>
        Physics.Cast(
            new Ray(above, -Vector3.UnitY),
            out var hit,
            layers: Layers.Mask("Island")
        )
        && hit.Point.Y > 0;
}
