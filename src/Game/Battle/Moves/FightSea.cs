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

    /// <summary>Cuts the map's cells, once all islands stand and before the first step, and gives them to all ships.</summary>
    public static PathGrid Cut(World world)
    {
        var map = FightMap.Instance;
        var sea = new PathGrid(map.MapWidth, map.MapWidth, map.CellWidth, map.OriginPositon);
        foreach (var coast in world.FindAll<Coast>())
            coast.MakeSolid();
        foreach (var coast in world.FindAll<Coast>())
            Close(sea, coast.Land);
        PathGrid.Main = sea;
        return sea;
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
