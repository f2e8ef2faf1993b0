/*
 * Keeps an air ship for each island on random routes: edge cells are gathered first, then each
 * ship gets a path together with a callback that draws her next one. The edge list must be filled
 * before a path is set, as its first two shuffled entries are read unchecked.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>An air ship for each island comes and goes over the edges of the map.</summary>
public sealed partial class BuildLoader
{
    private readonly List<AirShipObj> airShipObjs = [];
    private readonly List<int> airShipEdgeList = [];

    private void GetAirShipEgeList()
    {
        const int last = BuildPositionUtil.worldMapSize - 1;
        int[] quarters = [87, 174, 261];
        foreach (var y in quarters)
            airShipEdgeList.AddRange([Cell(0, y), Cell(last, y)]);
        foreach (var x in quarters)
            airShipEdgeList.AddRange([Cell(x, 0), Cell(x, last)]);

        static int Cell(int x, int y) =>
            BuildPositionUtil.CoordinateToCell(x, y, BuildPositionUtil.worldMapSize);
    }

    private void SetAirShipPath()
    {
        // Ships are only added here; with fewer islands than ships, the surplus stay listed but
        // get no path from this call.
        while (airShipObjs.Count < listIsland.Count)
            airShipObjs.Add(new AirShipObj());
        foreach (var ship in airShipObjs.Take(listIsland.Count))
            SetOneAirShipPath(ship);
    }

    /// <summary>From one edge over an island to another edge, and then on.</summary>
    private void SetOneAirShipPath(AirShipObj ship)
    {
        if (listIsland.Count == 0)
            return;
        var edges = airShipEdgeList.ToArray();
        // Shuffling a copy picks two different entries and leaves the field's order alone.
        Dice.Shared.Shuffle(edges);
        var island = listIsland[Dice.Shared.Next(listIsland.Count)];
        var over = BuildPositionUtil.PositionToCell(
            island.Position(),
            BuildPositionUtil.worldMapSize
        );
        ship.SetFlyPath([edges[0], over, edges[1]], () => SetOneAirShipPath(ship));
    }
}
