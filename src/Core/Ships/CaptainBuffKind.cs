using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What a type of captain's buff raises, and for whom. What it does in a fight beyond that is the fight's.</summary>
public sealed class CaptainBuffKind
{
    private static readonly Dictionary<int, CaptainBuffKind> kinds = new()
    {
        [1] = new("agility")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Ship],
        },
        [2] = new("hp")
        {
            Condition = BuffTriggerCondition.AllShip,
            Conditions =
            [
                (19, BuffTriggerCondition.HaveAllKindShip_AddHp),
                (20, BuffTriggerCondition.BesideBattleshipShipCombination_AddHp),
            ],
            Targets = [BagType.Type.All],
        },
        [3] = new("radar_range")
        {
            Condition = BuffTriggerCondition.AllShip_RiseRadarRange,
            Targets = [BagType.Type.Equip],
        },
        [4] = new("agility"),
        [5] = new("speed")
        {
            Condition = BuffTriggerCondition.AllShip_QuZouJian,
            Targets = [BagType.Type.Ship],
        },
        [6] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Gun],
            GunPosition = BagType.GunPosition.SecondGun,
        },
        [7] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Fighter, PlaneType.Bombing],
        },
        [8] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Fighter],
        },
        [9] = new("torpedao_damage")
        {
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (7, BuffTriggerCondition.Ship_NoCondition),
            ],
            Targets = [BagType.Type.Torpedo],
            GunPosition = BagType.GunPosition.Torpedo,
        },
        [10] = new("range")
        {
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (16, BuffTriggerCondition.Ship_QuZouJian),
            ],
            Targets = [BagType.Type.Torpedo],
        },
        [11] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Gun],
        },
        [12] = new("hp") { Targets = [BagType.Type.Ship] },
        [13] = new("armor")
        {
            Conditions =
            [
                (5, BuffTriggerCondition.Ship_ZhanLieJian),
                (7, BuffTriggerCondition.Ship_NoCondition),
            ],
            Targets = [BagType.Type.Ship],
        },
        [14] = new("load")
        {
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (16, BuffTriggerCondition.Ship_QuZouJian),
            ],
            Targets = [BagType.Type.Ship],
        },
        [15] = new("none"),
        [16] = new("none"),
        [17] = new("maingun_damage")
        {
            Conditions =
            [
                (5, BuffTriggerCondition.Ship_ZhanLieJian),
                (6, BuffTriggerCondition.Ship_ZhnaLieJianLv7),
            ],
            GunPosition = BagType.GunPosition.MainGun,
        },
        [18] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_ZhanLieJian,
            Targets = [BagType.Type.Gun],
            GunPosition = BagType.GunPosition.MainGun,
        },
        [19] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Scout, PlaneType.Torpedo],
        },
        [20] = new("supply")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Torpedo, PlaneType.Scout],
        },
        [21] = new("plane_hp")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Scout, PlaneType.Torpedo],
        },
        [22] = new("none"),
        [23] = new("maingun_damage"),
        [24] = new("none"),
        [25] = new("none"),
        [26] = new("none"),
        [27] = new("none")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing],
        },
        [28] = new("none"),
        [29] = new("none"),
        [30] = new("none") { PlaneTypes = [PlaneType.Bombing] },
        [31] = new("none")
        {
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Torpedo, PlaneType.Scout],
        },
        [32] = new("none"),
        [33] = new("none"),
        [34] = new("hp", "maingun_damage")
        {
            Condition = BuffTriggerCondition.Ship_ZhanLieJian,
            Targets = [BagType.Type.Ship, BagType.Type.Gun],
            GunPosition = BagType.GunPosition.MainGun,
        },
    };

    private CaptainBuffKind(params string[] attributes) => Attributes = attributes;

    /// <summary>The names of what it raises, such as "load"; "none" is nothing.</summary>
    public IReadOnlyList<string> Attributes { get; }

    /// <summary>
    /// On what it acts, as kinds of the bag: each target belongs to the attribute at its place. Null for nothing.
    /// </summary>
    public IReadOnlyList<int>? Targets { get; private init; }

    /// <summary>The place of the guns that it is for; 0 for any.</summary>
    public int GunPosition { get; private init; }

    /// <summary>The planes that it is for; null for none.</summary>
    public IReadOnlyList<int>? PlaneTypes { get; private init; }

    private int Condition { get; init; }

    /// <summary>The conditions of those that depend on when the buff acts.</summary>
    private (int LaunchMode, int Condition)[] Conditions { get; init; } = [];

    /// <summary>Null for a type that is none.</summary>
    public static CaptainBuffKind? Of(int type) => kinds.GetValueOrDefault(type);

    /// <summary>For which ships it holds, one of <see cref="BuffTriggerCondition"/>.</summary>
    public int GetCondition(int launchMode)
    {
        foreach (var (mode, condition) in Conditions)
            if (mode == launchMode)
                return condition;
        return Condition;
    }

    /// <summary>A value with its raise: an amount for 1, ten-thousandths for 2.</summary>
    public static float Raise(float original, float value, int valueType) =>
        valueType switch
        {
            1 => original + value,
            2 => original + original * value / 10000,
            _ => original,
        };

    /// <summary>The same with the value of a buff's row.</summary>
    public static float Raise(float original, ConfigItemCaptainBuff buff) =>
        Raise(
            original,
            JsonUtil.GetFloat(buff.Value, "value", 0),
            JsonUtil.GetInt32(buff.Value, "type", 0)
        );
}
