using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>A buff that a captain has for his stars.</summary>
public readonly record struct StarBuff(ConfigItemCaptainBuff Row, CaptainBuffKind Kind)
{
    /// <summary>What it adds to a whole value.</summary>
    public int GetRaise(int value) => (int)CaptainBuffKind.Raise(value, Row) - value;
}

/// <summary>What a captain's stars give the ship that he commands, outside of fights.</summary>
public static class CaptainStars
{
    /// <summary>The ids of the buffs for exactly this many stars.</summary>
    public static JsonData? GetIds(ConfigItemCaptain? captain, int stars) =>
        stars switch
        {
            1 => captain?.StarSkill1,
            2 => captain?.StarSkill2,
            3 => captain?.StarSkill3,
            4 => captain?.StarSkill4,
            5 => captain?.StarSkill5,
            6 => captain?.StarSkill6,
            _ => null,
        };

    /// <summary>The captain's buffs that hold for his ship.</summary>
    public static IEnumerable<StarBuff> Get(ConfigManager tables, ShipMake make)
    {
        foreach (var id in make.StarBuffs.Elements())
            if (
                int.TryParse(id.ToString(), out var number)
                && tables.CaptainBuff().GetItem(number) is { } row
                && CaptainBuffKind.Of(row.Type) is { } kind
                && Holds(kind.GetCondition(row.LaunchMode), make.Hull)
            )
                yield return new(row, kind);
    }

    /// <summary>What the buffs add to one of the ship's own values, such as "hp".</summary>
    public static int GetShipRaise(IReadOnlyList<StarBuff> buffs, string attribute, int value)
    {
        var raise = 0;
        foreach (var buff in buffs)
            for (var i = 0; i < buff.Kind.Attributes.Count; i++)
                if (
                    buff.Kind.Attributes[i] == attribute
                    && buff.Kind.Targets?.ElementAtOrDefault(i) == BagType.Type.Ship
                )
                    raise += buff.GetRaise(value);
        return raise;
    }

    /// <summary>Of several buffs for one gun the last counts.</summary>
    /// <param name="position">Where it stands, which also tells what a common gun is.</param>
    public static int GetGunRaise(IReadOnlyList<StarBuff> buffs, ConfigItemGun gun, int position)
    {
        var raise = 0;
        foreach (var buff in buffs)
            for (var i = 0; i < buff.Kind.Attributes.Count; i++)
                if (
                    buff.Kind.GunPosition == position
                    && buff.Kind.Attributes[i] is "maingun_damage" or "torpedao_damage"
                    && buff.Kind.Targets?.ElementAtOrDefault(i)
                        is BagType.Type.Gun
                            or BagType.Type.Torpedo
                )
                    raise = buff.GetRaise(gun.Power);
        return raise;
    }

    public static int GetPlaneRaise(IReadOnlyList<StarBuff> buffs, ConfigItemPlane plane)
    {
        var raise = 0;
        foreach (var buff in buffs)
            for (var i = 0; i < buff.Kind.Attributes.Count; i++)
                if (
                    buff.Kind.Attributes[i] == "plane_damage"
                    && buff.Kind.Targets?.ElementAtOrDefault(i) == BagType.Type.Plane
                    && buff.Kind.PlaneTypes?.Contains(plane.PlaneType) == true
                )
                    raise = buff.GetRaise(plane.Power);
        return raise;
    }

    private static bool Holds(int condition, ConfigItemShip ship) =>
        condition switch
        {
            BuffTriggerCondition.Ship_NoCondition => true,
            BuffTriggerCondition.Ship_HangMu => ship.Kind == 1,
            BuffTriggerCondition.Ship_ZhanLieJian => ship.Kind == 2,
            BuffTriggerCondition.Ship_XuYangJian => ship.Kind == 3,
            BuffTriggerCondition.Ship_QuZouJian => ship.Kind == 4,
            BuffTriggerCondition.Ship_ZhnaLieJianLv7 => ship is { Kind: 2, Level: >= 8 },
            _ => false,
        };
}
