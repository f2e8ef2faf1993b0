using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>A wave of enemies that sails against a player's port, as the tables describe it.</summary>
public static class SiegeWave
{
    /// <summary>Waves have a player's number beyond those of all players.</summary>
    private const long Ids = 7_000_000_000;

    private const int MiddlePlace = 5;

    /// <summary>Cells between the port and the square in which a wave gathers.</summary>
    private const int Apart = 34;

    /// <summary>The side of that square.</summary>
    private const int Square = 40;

    /// <param name="islands">Those of the port.</param>
    public static FightSide Make(
        ConfigManager tables,
        FightShips ships,
        ConfigItemMonsterSiege row,
        IEnumerable<JsonData> islands
    )
    {
        var wave = new FightSide(isEnemy: false)
        {
            Id = Ids + row.Id,
            Name = row.FleetName,
            Level = row.NeedRoleLv,
        };
        var corner = FindCorner(tables, islands);
        foreach (var each in tables.WaveShip().GetListItem(row.Id)?.Values.ToArray() ?? [])
            if (ships.Make(each.ShipType) is { } ship)
            {
                FightShips.Weaken(ship, each.HpPercent);
                ship["position"] = MiddlePlace;
                ship["ship_ai"] = each.ShipAi;
                wave.AddGroup(corner + each.Position, 0, [ship]);
            }
        return wave;
    }

    /// <summary>
    /// The square lies in open sea north of the port, or south of one that reaches too far up. The table counts places from
    /// its first cell.
    /// </summary>
    private static int FindCorner(ConfigManager tables, IEnumerable<JsonData> islands)
    {
        var width = Const.MAP_WIDTH;
        var (left, right, bottom, top) = (width, 0, width, 0);
        foreach (var island in islands)
        {
            var cell = JsonUtil.GetInt32(island, "position", 0) - 1;
            var side = tables.Island().GetItem(JsonUtil.GetInt32(island, "type", 0))?.Size ?? 0;
            (left, right) = (Math.Min(left, cell % width), Math.Max(right, cell % width + side));
            (bottom, top) = (Math.Min(bottom, cell / width), Math.Max(top, cell / width + side));
        }
        var (x, y) = ((left + right - Square) / 2, top + Apart);
        if (y + Square > width)
            y = bottom - Apart - Square;
        return Math.Clamp(x, 0, width - Square) + Math.Max(y, 0) * width;
    }
}
