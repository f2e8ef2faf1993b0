using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Island;

namespace Saltmere.Game.Battle.Moves;

/// <summary>The water on which a fight's ships find their way.</summary>
public static class FightSea
{
    /// <summary>World units that ships keep off the land.</summary>
    private const float OffShore = 100;

    /// <summary>World units from the shore to the ring on which ships sail around an island to attack it.</summary>
    private const float RingOffShore = 260;

    private const int RingPoints = 12;

    /// <summary>Cuts the map's cells, once all islands stand and before the first step, and gives them to all ships.</summary>
    public static PathGrid Cut(World world)
    {
        var map = FightMap.Instance;
        var sea = new PathGrid(map.MapWidth, map.MapWidth, map.CellWidth, map.OriginPositon);
        // Half a ship would stick out over the map's edge.
        for (var i = 0; i < sea.Width; i++)
            foreach (
                var (x, z) in ((int, int)[])[(i, 0), (i, sea.Depth - 1), (0, i), (sea.Width - 1, i)]
            )
                sea.SetOpen(z * sea.Width + x, open: false);
        foreach (var coast in world.FindAll<Coast>())
            coast.MakeSolid();
        foreach (var coast in world.FindAll<Coast>())
            Close(sea, coast.Land);
        foreach (var coast in world.FindAll<Coast>())
            AddRing(sea, coast);
        PathGrid.Main = sea;
        return sea;
    }

    /// <summary>Marks the points by which ships round an island.</summary>
    private static void AddRing(PathGrid sea, Coast coast)
    {
        if (coast.Object.Find("RoundLine") != null)
            return;
        var ring = new SceneObject("RoundLine", coast.Object);
        var (middle, extents) = (coast.Land.Center with { Y = 0 }, coast.Land.Extents);
        for (var i = 0; i < RingPoints; i++)
        {
            var (x, z) = MathF.SinCos(MathF.Tau * i / RingPoints);
            var way = new Vector3(x, 0, z);
            var shore = Coast.FindShore(middle, way, MathF.Max(extents.X, extents.Z));
            sea.TryFindNearest(middle + way * (shore + RingOffShore), out var point);
            new SceneObject("Point", ring).Position = point;
        }
    }

    private static void Close(PathGrid sea, Bounds land)
    {
        for (var x = land.Min.X; x < land.Max.X + sea.CellSize; x += sea.CellSize)
        for (var z = land.Min.Z; z < land.Max.Z + sea.CellSize; z += sea.CellSize)
        {
            var cell = sea.CellAt(new Vector3(x, 0, z));
            if (cell >= 0 && Coast.IsLand(sea.Middle(cell)))
                sea.SetOpen(sea.Middle(cell), OffShore + sea.CellSize / 2, open: false);
        }
    }
}
