using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Orders;

/// <summary>Gives the ships that are sent to one point a place each around it, or they would push each other off.</summary>
public static class FleetOrders
{
    private const int Ring = 6;

    public static void Send(IEnumerable<ShipSelectControl> ships, Vector3 point)
    {
        var sent = ships.Where(ship => !ship.IsSink && !ship.IsDestroyed).ToList();
        if (sent.Count == 1)
            sent[0].SetMoveObject(point);
        if (sent.Count < 2)
            return;
        // Whoever is nearest takes the middle, and so on outward: few ways cross.
        var places = Places(point, sent.Count);
        foreach (var place in places)
        {
            var nearest = sent.MinBy(ship => Vector3.DistanceSquared(ship.Object.Position, place))!;
            sent.Remove(nearest);
            nearest.SetMoveObject(point, place);
        }
    }

    /// <summary>The point, six around it, twelve around those; only open water counts.</summary>
    private static List<Vector3> Places(Vector3 point, int count)
    {
        var places = new List<Vector3>();
        for (var ring = 0; places.Count < count && ring < 5; ring++)
        for (var i = 0; i < Math.Max(1, ring * Ring) && places.Count < count; i++)
        {
            var (x, z) = MathF.SinCos(i * MathF.Tau / Math.Max(1, ring * Ring));
            var place = point + new Vector3(x, 0, z) * (ring * ShipTeamCommand.Spacing);
            if (IsOpen(place))
                places.Add(place);
        }
        while (places.Count < count)
            places.Add(point);
        return places;
    }

    private static bool IsOpen(Vector3 place) =>
        PathGrid.Main is not { } sea
        || (sea.CellAt(place) is >= 0 and var cell && sea.IsOpen(cell));
}
