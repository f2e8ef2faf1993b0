using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Skills;

/// <summary>One skill in a running fight: whether it is ready, and the order that waits for the next step.</summary>
public sealed class FightSkill
{
    private const int Never = -999999;

    private int lastUseTime = Never;
    private int currentTime;
    private SkillTarget? order;

    public FightSkill(JsonData entry)
    {
        SkillBase = SkillFactory.CreateSkill(JsonUtil.GetInt32(entry, "skill_id", 0));
        SkillBase.Init(entry);
        foreach (var subSkill in SkillBase.SubSkill?.Items ?? [])
            SkillBase.AddSubSkillData(SkillFactory.GetSubSkill(subSkill));
    }

    public SkillBase SkillBase { get; }

    /// <summary>Seconds of the fight until it is ready again.</summary>
    public float Left => Math.Max(0, SkillBase.CD - (currentTime - lastUseTime) / 1000f);

    public bool WasUsed => lastUseTime != Never;

    public bool IsEndOfCD => order == null && Left <= 0;

    /// <summary>Orders its use; false when it isn't ready or can't be used there.</summary>
    public bool Release(SkillTarget target)
    {
        if (!IsEndOfCD || !SkillBase.IsCanRelease(target))
            return false;
        order = target;
        return true;
    }

    public void Run(FightSkills skills, CommandContext context)
    {
        currentTime = context.currentTime;
        if (order is not { } target)
            return;
        order = null;
        lastUseTime = currentTime;
        if (SkillBase.ReleaseSkill(target, context) is { } effect)
            skills.AddSkillEffect(effect);
        skills.SkillConsume.UseSkill(SkillBase.iSkillType);
        skills.Used(SkillBase.iSkillType, context.currentFrame);
    }
}
