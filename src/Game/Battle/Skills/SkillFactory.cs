/*
 * Maps skill ids to the classes that carry them out. CreateSkill returns a skill without its data,
 * so the caller must call Init next, as FightSkill does. GetSubSkill instead returns a filled
 * SkillBase, which FightSkill hands to AddSubSkillData of the skill that it belongs to.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Battle.Skills;

/// <summary>The numbers of the skills that fights know.</summary>
public static class SkillType
{
    public const int Unknown = 0;
    public const int StrategicBombing = 11100;
    public const int DiveBombing = 11200;
    public const int SingleShipRepair = 11400;
    public const int EmergencyRepair = 11500;
    public const int CallReinforcement = 11600;

    /// <summary>From here on, those that only improve one of the others.</summary>
    public const int StrategicBombingNum = 12100;
    public const int StrategicBombingHurt = 12200;
    public const int DiveBombingNum = 12300;
    public const int DiveBombingHurt = 12400;
    public const int SingleShipRepairHp = 12800;
    public const int SingleShipCDTime = 12900;
    public const int EmergencyRepairHp = 13000;
    public const int EmergencyRepairTime = 13100;
}

public static class SkillFactory
{
    /// <summary>
    /// Ids from StrategicBombingNum on have no case here: they, 0 and unknown ids give a plain
    /// SkillBase, which can be ordered and cools down but whose ReleaseSkill returns null.
    /// </summary>
    public static SkillBase CreateSkill(int skillId) =>
        skillId switch
        {
            SkillType.StrategicBombing => new StrategicBombingSkill(),
            SkillType.DiveBombing => new DiveBombingSkill(),
            SkillType.SingleShipRepair => new SingleShipRepairSkill(),
            SkillType.EmergencyRepair => new EmergencyRepairSkill(),
            SkillType.CallReinforcement => new CallReinforcementSkill(),
            _ => new SkillBase(),
        };

    /// <summary>A researched skill, which only improves others.</summary>
    public static SkillBase GetSubSkill(JsonData entry)
    {
        var skill = new SkillBase();
        // Reads the id from "id", not "skill_id", and otherwise only the values, so CD, Lv and
        // Radius stay 0.
        skill.InitSubSkillData(entry);
        return skill;
    }
}
