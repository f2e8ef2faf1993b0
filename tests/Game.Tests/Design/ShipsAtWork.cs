using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>What ships weigh and can do with the arms with which they leave the yard.</summary>
internal static class ShipsAtWork
{
    private const int Dock = 10001;

    /// <summary>The places of a formation from its head to its end.</summary>
    private static readonly int[] Line = [6, 3, 9, 5, 2, 8, 4, 1, 7];

    private static ConfigManager Tables => ConfigManager.GetInstance();
    private static readonly Dictionary<int, int> Known = [];

    /// <summary>The power of the best fleet of plain ships that a dock of a level builds and sends out.</summary>
    public static int BestFleet(int dock) =>
        Known.TryGetValue(dock, out var power) ? power : Known[dock] = FindBestFleet(dock);

    public static int Power(ConfigItemShip ship) =>
        ship.FightCapacity
        + Sum(ship, g => g.FightCapacity, e => e.FightCapacity, p => p.FightCapacity);

    public static int Load(ConfigItemShip ship) =>
        ship.Weight + Sum(ship, g => g.Weight, e => e.Weight, p => p.Weight);

    public static IEnumerable<int> Ids(JsonData? list) =>
        list!.Items.Select(id => (int)id.ToInt64());

    /// <summary>
    /// Armour in front, carriers behind: each ship with her place. The first ships to meet the enemy draw all his fire.
    /// </summary>
    public static IEnumerable<(int Place, ConfigItemShip Ship)> InLine(
        IEnumerable<ConfigItemShip> ships
    ) =>
        Line.Zip(
            ships.OrderBy(ship => ship.Kind == ShipType.AircraftCarrier ? int.MaxValue : ship.Kind)
        );

    private static int Sum(
        ConfigItemShip ship,
        Func<ConfigItemGun, int> ofGun,
        Func<ConfigItemEquip, int> ofEquipment,
        Func<ConfigItemPlane, int> ofPlane
    ) =>
        ship.InitMainGun!.Items.Select(gun => (int)gun["gun_type"]!.ToInt64())
            .Concat(Ids(ship.InitSecondaryGun))
            .Concat(Ids(ship.InitTorpedo))
            .Sum(id => ofGun(Tables.Gun().GetItem(id)!))
        + Ids(ship.InitEquip)
            .Concat(Ids(ship.InitTurbine))
            .Sum(id => ofEquipment(Tables.Equip().GetItem(id)!))
        + Ids(ship.InitPlane).Sum(id => ofPlane(Tables.Plane().GetItem(id)!));

    /// <summary>
    /// What a player sends out who likes variety: from the largest to the smallest kind the newest ship that still
    /// fits, again and again. Another taste begins with another kind.
    /// </summary>
    public static List<ConfigItemShip> MixedFleet(int dock, int taste = 0)
    {
        var room = ConfigBuildLevelService.Instance.GetBuildLvInfo(Dock, dock)!.FleetCost;
        var newest = Built(dock)
            .GroupBy(ship => ship.Kind)
            .OrderBy(kind => kind.Key == 1 ? 2.5 : kind.Key)
            .Select(kind => kind.MaxBy(ship => (ship.Level, Power(ship)))!)
            .ToList();
        newest = [.. newest.Skip(taste % newest.Count), .. newest.Take(taste % newest.Count)];
        var fleet = new List<ConfigItemShip>();
        for (var count = -1; count < fleet.Count; )
        {
            count = fleet.Count;
            foreach (var ship in newest)
                if (fleet.Count < Const.FLEET_SHIP_NUM && Load(ship) <= room)
                {
                    room -= Load(ship);
                    fleet.Add(ship);
                }
        }
        return fleet;
    }

    /// <summary>The plain ships that a dock of a level builds.</summary>
    public static IEnumerable<ConfigItemShip> Built(int dock) =>
        Tables
            .ShipProductPoint()
            .GetListItem(dock)!
            .Values.SelectMany(row => Ids(row.Item))
            .Select(id => ConfigShipService.Instance.GetShipInfo(id)!)
            .Where(ship => ship.Quality == 1);

    private static int FindBestFleet(int dock)
    {
        var room = ConfigBuildLevelService.Instance.GetBuildLvInfo(Dock, dock)!.FleetCost;
        var ships = Built(dock).Select(ship => (Load: Load(ship), Power: Power(ship))).ToList();
        // The best that so many ships can be with a load, built up ship by ship in steps of ten.
        var best = new int[room / 10 + 1];
        for (var count = 0; count < Const.FLEET_SHIP_NUM; count++)
        for (var load = best.Length - 1; load >= 0; load--)
            foreach (var ship in ships)
                if (ship.Load / 10 + 1 is var weight && weight <= load)
                    best[load] = Math.Max(best[load], best[load - weight] + ship.Power);
        return best[^1];
    }
}
