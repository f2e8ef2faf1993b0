using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What a type of captain's buff raises, and for whom. What it does in a fight beyond that is the fight's.</summary>
public sealed class CaptainBuffKind
{
    private static readonly Dictionary<int, CaptainBuffKind> kinds = new()
    {
        [BuffType.Condition_AvoidanceMethod] = new("agility")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Ship],
            Mark = true,
        },
        [BuffType.Condition_AddAllShipHp] = new("hp")
        {
            Condition = BuffTriggerCondition.AllShip,
            Conditions =
            [
                (19, BuffTriggerCondition.HaveAllKindShip_AddHp),
                (20, BuffTriggerCondition.BesideBattleshipShipCombination_AddHp),
            ],
            Targets = [BagType.Type.All],
            Mark = true,
        },
        [BuffType.All_RiseRadarEffect] = new("radar_range")
        {
            IsTimeless = true,
            Condition = BuffTriggerCondition.AllShip_RiseRadarRange,
            Targets = [BagType.Type.Equip],
            Mark = true,
        },
        [BuffType.Condition_RiseAvoidEffect] = new("agility") { Mark = false },
        [BuffType.Condition_RiseMoveSpeed] = new("speed")
        {
            Condition = BuffTriggerCondition.AllShip_QuZouJian,
            Targets = [BagType.Type.Ship],
            Mark = true,
        },
        [BuffType.Condition_RiseSecondaryRange] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Gun],
            GunPosition = BagType.GunPosition.SecondGun,
            Mark = true,
        },
        [BuffType.Condition_RiseFightAndBomberPlaneDamage] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Fighter, PlaneType.Bombing],
            Mark = false,
        },
        [BuffType.Condition_RiseFightPlane] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Fighter],
            Mark = true,
        },
        [BuffType.Static_RiseTorpedoDamge] = new("torpedao_damage")
        {
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (7, BuffTriggerCondition.Ship_NoCondition),
            ],
            Targets = [BagType.Type.Torpedo],
            GunPosition = BagType.GunPosition.Torpedo,
            Mark = false,
        },
        [BuffType.Condition_RiseTorpedoRange] = new("range")
        {
            IsWhole = true,
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (16, BuffTriggerCondition.Ship_QuZouJian),
            ],
            Targets = [BagType.Type.Torpedo],
            Mark = true,
        },
        [BuffType.Condition_RiseGunRange] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_XuYangJian,
            Targets = [BagType.Type.Gun],
            Mark = true,
        },
        [BuffType.Static_RiseHP] = new("hp") { Mark = false, Targets = [BagType.Type.Ship] },
        [BuffType.Static_RiseArmor] = new("armor")
        {
            Conditions =
            [
                (5, BuffTriggerCondition.Ship_ZhanLieJian),
                (7, BuffTriggerCondition.Ship_NoCondition),
            ],
            Targets = [BagType.Type.Ship],
        },
        [BuffType.Condition_RiseLoad] = new("load")
        {
            Conditions =
            [
                (4, BuffTriggerCondition.Ship_XuYangJian),
                (16, BuffTriggerCondition.Ship_QuZouJian),
            ],
            Targets = [BagType.Type.Ship],
        },
        [BuffType.Static_RecoveryHp] = new("none"),
        [BuffType.Conditin_RiseTorpedoDamage] = new("none"),
        [BuffType.Condition_RiseMainGunDamage] = new("maingun_damage")
        {
            Conditions =
            [
                (5, BuffTriggerCondition.Ship_ZhanLieJian),
                (6, BuffTriggerCondition.Ship_ZhnaLieJianLv7),
            ],
            GunPosition = BagType.GunPosition.MainGun,
        },
        [BuffType.Condition_RiseMainGunRange] = new("range")
        {
            Condition = BuffTriggerCondition.Ship_ZhanLieJian,
            Targets = [BagType.Type.Gun],
            GunPosition = BagType.GunPosition.MainGun,
        },
        [BuffType.Condition_RisePlaneDamge] = new("plane_damage")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Scout, PlaneType.Torpedo],
        },
        [BuffType.Condition_RisePlanePreparation] = new("supply")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Torpedo, PlaneType.Scout],
        },
        [BuffType.Condition_RisePlaneHp] = new("plane_hp")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Scout, PlaneType.Torpedo],
        },
        [BuffType.Static_NextHitRiseMainGunDamage] = new("none"),
        [BuffType.Static_RiseMainGunDamgeAtHurt] = new("maingun_damage"),
        [BuffType.Static_RiseMainGunDamgeAtMyShipSink] = new("none"),
        [BuffType.Static_RiseAllShipAvoidAtMyShipSink] = new("none"),
        [BuffType.Static_RecoveryHpAtShipHurt] = new("none"),
        [BuffType.Static_RiseBomberPlane] = new("none")
        {
            Condition = BuffTriggerCondition.Ship_HangMu,
            Targets = [BagType.Type.Plane],
            PlaneTypes = [PlaneType.Bombing],
        },
        [BuffType.Static_SecondaryNoGapTimeHitAtHitEnemy] = new("none"),
        [BuffType.Static_MainGunNpGapTimeHitAtHitEnemy] = new("none"),
        [BuffType.Static_RiseBomberPlaneDamgeAtPlaneFormationAce] = new("none")
        {
            PlaneTypes = [PlaneType.Bombing],
        },
        [BuffType.Static_RiseCarrierBornePlaneAtPlaneFormationAce] = new("none")
        {
            PlaneTypes = [PlaneType.Bombing, PlaneType.Fighter, PlaneType.Torpedo, PlaneType.Scout],
            Mark = false,
        },
        [BuffType.Static_RiseMainGunAndSecondaryGunAttackSpeed] = new("none"),
        [BuffType.Condition_RiseAllTorpedoDamgeAndGunDamge] = new("none") { Mark = false },
        [BuffType.Condition_RiseMainGunDamgeAndHp] = new("hp", "maingun_damage")
        {
            Condition = BuffTriggerCondition.Ship_ZhanLieJian,
            Targets = [BagType.Type.Ship, BagType.Type.Gun],
            GunPosition = BagType.GunPosition.MainGun,
            Mark = true,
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

    /// <summary>What a question for its value makes of a buff's mark of use; null leaves that as it is.</summary>
    public bool? Mark { get; private init; }

    /// <summary>Its value isn't added to what is raised, but stands for all of it.</summary>
    public bool IsWhole { get; private init; }

    /// <summary>No clock ends or repeats it.</summary>
    public bool IsTimeless { get; private init; }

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
