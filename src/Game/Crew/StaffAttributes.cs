/*
 * Turns one config row for a captain's or a sailor's level into a dictionary keyed by attribute
 * number. Both public overloads hand the same fourteen values by position to List, which pairs
 * each with its number and has AddAtrributeClass.Fill work on a new dictionary. Nothing is kept
 * between calls, so each caller gets a dictionary of its own.
 */
using Saltmere.Core.Data;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>What a level of a captain or a sailor adds to his ship, by attribute, in the order of the command post.</summary>
internal static class StaffAttributes
{
    /// <summary>
    /// A missing row gives an empty dictionary, not null, so a caller can go through the result
    /// unchecked.
    /// </summary>
    public static Dictionary<int, AddAtrributeClass> Of(ConfigItemCaptainLevel? row) =>
        row == null
            ? []
            : List(
                row.Hp,
                row.Armor,
                row.Speed,
                row.Load,
                row.Agility,
                row.RadarRange,
                row.Power,
                row.Range,
                row.Rotate,
                row.Gap,
                row.Hits,
                row.CriticalStrike,
                row.Supply,
                row.FightCapacity
            );

    public static Dictionary<int, AddAtrributeClass> Of(ConfigItemSailorLevel? row) =>
        row == null
            ? []
            : List(
                row.Hp,
                row.Armor,
                row.Speed,
                row.Load,
                row.Agility,
                row.RadarRange,
                row.Power,
                row.Range,
                row.Rotate,
                row.Gap,
                row.Hits,
                row.CriticalStrike,
                row.Supply,
                row.FightCapacity
            );

    /// <summary>
    /// Since the parameters are all floats, two swapped arguments still compile and only show as
    /// wrong bonuses. A new order here has to be followed in both overloads; the row's
    /// CriticalStrike, twelfth in line, arrives as piercing and gets number 29.
    /// </summary>
    private static Dictionary<int, AddAtrributeClass> List(
        float hp,
        float armor,
        float speed,
        float load,
        float agility,
        float radar,
        float power,
        float range,
        float rotate,
        float gap,
        float hits,
        float piercing,
        float supply,
        float fightCapacity
    )
    {
        var list = new Dictionary<int, AddAtrributeClass>();
        AddAtrributeClass.Fill(
            list,
            (hp, 4),
            (armor, 6),
            (speed, 34),
            (load, 36),
            (agility, 27),
            (radar, 18),
            (power, 14),
            (range, 16),
            (rotate, 23),
            (gap, 21),
            (hits, 25),
            (piercing, 29),
            (supply, 31),
            (fightCapacity, 2)
        );
        return list;
    }
}
