using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Core.Ships;

/// <summary>What an expedition asks of its fleet: so many ships of a kind. A value below 1 asks for nothing.</summary>
public sealed class ExpeditionConditionItem
{
    public int iNum = 1;

    /// <summary>At least this level of the ship's class, and this quality.</summary>
    public int iLevel = 1;
    public int iQuality = 1;

    /// <summary>A kind of ships.</summary>
    public int iKind = 1;

    /// <summary>The Id of a class.</summary>
    public int iShipId;

    /// <summary>Makes a condition out of its row.</summary>
    public static ExpeditionConditionItem Of(
        ConfigManager tables,
        ConfigItemexpeditionConditio row
    ) => Of(tables, row.Num, row.Level, row.Quality, row.Kind, row.ShipId);

    /// <summary>Who asks for a class asks for its kind too, so that windows can show it.</summary>
    public static ExpeditionConditionItem Of(
        ConfigManager tables,
        int num,
        int level,
        int quality,
        int kind,
        int shipId
    )
    {
        var item = new ExpeditionConditionItem();
        item.Set(
            Math.Max(1, num),
            Math.Max(1, level),
            Math.Max(1, quality),
            shipId < 1 ? Math.Max(0, kind) : tables.Ship().GetItem(shipId)?.Kind ?? 0,
            shipId
        );
        return item;
    }

    public void Set(int num, int level, int quality, int kind, int shipId) =>
        (iNum, iLevel, iQuality, iKind, iShipId) = (num, level, quality, kind, shipId);

    public bool FitsShip(ConfigItemShip ship) => iShipId < 1 || ship.Id == iShipId;

    public bool FitsKind(ConfigItemShip ship) => iKind < 1 || ship.Kind == iKind;

    public bool FitsQuality(ConfigItemShip ship) => ship.Quality >= iQuality;

    public bool FitsLevel(ConfigItemShip ship) => ship.Level >= iLevel;

    /// <summary>Whether a ship counts for it.</summary>
    public bool Fits(ConfigItemShip ship) =>
        FitsShip(ship) && FitsKind(ship) && FitsQuality(ship) && FitsLevel(ship);

    public bool IsMetBy(IEnumerable<ConfigItemShip> fleet) => fleet.Count(Fits) >= iNum;
}
