/*
 * Defines what each player skill does on release and how its upgrades change it. ReleaseSkill
 * either hands back a command that plays out over later frames, as the two bombing skills and the
 * emergency repair do, or acts at once and returns null. AddSubSkillData folds an upgrade into the
 * skill's own numbers through BuffFactory.GetValue, so upgrades have to be added before the
 * release that should feel them, and each one builds on the result of the last.
 */
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Skills;

/// <summary>One bomber crosses the place and drops bomb after bomb.</summary>
public sealed class StrategicBombingSkill : SkillBase
{
    /// <summary>
    /// Type ids of the upgrades that this skill accepts; AddSubSkillData compares them with the sub
    /// skill's iSkillType.
    /// </summary>
    private const int MoreBombs = 12100;
    private const int MoreDamage = 12200;

    public override bool IsCanReleaseInIsland() => true;

    public override CommandBase ReleaseSkill(SkillTarget target, CommandContext context) =>
        new SummonBombingCommand(target.Place, this, context);

    public override void AddSubSkillData(SkillBase subSkill)
    {
        // MoreBombs works on Value1 and MoreDamage on Value2, but both take their amount from the
        // sub skill's Value1. A sub skill of another type changes nothing.
        if (subSkill.iSkillType == MoreBombs)
            Value1 = BuffFactory.GetValue(Value1, subSkill.Value1, subSkill.ValueType1);
        else if (subSkill.iSkillType == MoreDamage)
            Value2 = BuffFactory.GetValue(Value2, subSkill.Value1, subSkill.ValueType1);
    }
}

/// <summary>Four bombers dive at the place.</summary>
public sealed class DiveBombingSkill : SkillBase
{
    private const int MoreBombs = 12300;
    private const int MoreDamage = 12400;

    public override bool IsCanReleaseInIsland() => true;

    public override CommandBase ReleaseSkill(SkillTarget target, CommandContext context) =>
        new DiveBombingCommand(target.Place, this, context);

    public override void AddSubSkillData(SkillBase subSkill)
    {
        // Same split as in the strategic bombing, but with ids of its own, so an upgrade for one
        // bombing skill has no effect on the other.
        if (subSkill.iSkillType == MoreBombs)
            Value1 = BuffFactory.GetValue(Value1, subSkill.Value1, subSkill.ValueType1);
        else if (subSkill.iSkillType == MoreDamage)
            Value2 = BuffFactory.GetValue(Value2, subSkill.Value1, subSkill.ValueType1);
    }
}

/// <summary>Repairs the ship that the player chooses.</summary>
public sealed class SingleShipRepairSkill : SkillBase
{
    private const int MoreRepair = 12800;
    private const int ShorterPause = 12900;

    /// <summary>
    /// The pattern also fails on a null ship, so a target without a ship is refused just like a
    /// sunk or an enemy one.
    /// </summary>
    public override bool IsCanRelease(SkillTarget target) =>
        target.Ship is { IsSink: false, IsEnemy: false };

    public override CommandBase? ReleaseSkill(SkillTarget target, CommandContext context)
    {
        // The cast drops the fraction, so a Value1 of 120.9 after upgrades repairs 120.
        target.Ship?.ShowRepair((int)Value1, 0);
        return null;
    }

    public override void AddSubSkillData(SkillBase subSkill)
    {
        if (subSkill.iSkillType == MoreRepair)
            Value1 = BuffFactory.GetValue(Value1, subSkill.Value1, subSkill.ValueType1);
        else if (subSkill.iSkillType == ShorterPause)
            CD = BuffFactory.GetValue(CD, subSkill.Value2, subSkill.ValueType2);
    }
}

/// <summary>Repairs the ships that are near the place, again and again for some time.</summary>
public sealed class EmergencyRepairSkill : SkillBase
{
    private const int MoreRepair = 13000;
    private const int MoreTime = 13100;

    public override CommandBase ReleaseSkill(SkillTarget target, CommandContext context)
    {
        // Ships are chosen once, at release, and one at exactly Radius is included. A ship that
        // sails in later is not in this list.
        var near = context
            .dataSources.GetShips(false)
            .FindAll(ship => ship.GetDistance(target.Place) <= Radius);
        return new EmergencyRepairCommand(target.Place, this, near, context);
    }

    public override void AddSubSkillData(SkillBase subSkill)
    {
        if (subSkill.iSkillType == MoreRepair)
            Value1 = BuffFactory.GetValue(Value1, subSkill.Value1, subSkill.ValueType1);
        else if (subSkill.iSkillType == MoreTime)
            Value2 = BuffFactory.GetValue(Value2, subSkill.Value1, subSkill.ValueType1);
    }
}

/// <summary>Asks the server for a ship, which comes by a message of its own.</summary>
public sealed class CallReinforcementSkill : SkillBase
{
    public override CommandBase? ReleaseSkill(SkillTarget target, CommandContext context)
    {
        var place = target.Place;
        // Only the coordinates go out; no ship is made here, so there is no command to return.
        FightVerificationManager.Instance.CallReinforcement(place.X, place.Y, place.Z);
        return null;
    }
}
