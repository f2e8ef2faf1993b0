using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Skills;

/// <summary>
/// The skills that a player brought into a fight, all that they have released and how often each was used. It needs
/// no window: whoever releases one gives an order, which the next step carries out.
/// </summary>
public sealed class FightSkills : CommandBase
{
    /// <param name="list">The side's "skill_list"; null for a player without skills.</param>
    public FightSkills(JsonData? list)
    {
        GlobalCD = JsonUtil.GetInt32(list, "global_cd", 0);
        foreach (var entry in JsonUtil.GetValues(list, "skills"))
            SkillList.Add(new FightSkill(entry));
        (Running, Used) = (RunAll, NoteUse);
        (AddSkillEffect, AddShell) = (SkillEffectCommand.AddCommand, ShellCommand.AddCommand);
    }

    public int GlobalCD { get; }

    public List<FightSkill> SkillList { get; } = [];

    /// <summary>What released skills still do.</summary>
    public CommandBase SkillEffectCommand { get; } = new();

    /// <summary>The bombs that they have dropped.</summary>
    public CommandBase ShellCommand { get; } = new();

    public SkillConsume SkillConsume { get; } = new();

    /// <summary>The steps in which each skill was used.</summary>
    public Dictionary<int, List<int>> SkillUsedTable { get; } = [];

    /// <summary>What the skills do in a step and as they are used. A bar puts its own operations here, which scripts can change.</summary>
    public Action<CommandContext> Running { get; set; }

    public Action<int, int> Used { get; set; }

    public Action<CommandBase> AddSkillEffect { get; set; }

    public Action<CommandBase> AddShell { get; set; }

    public override void Run(CommandContext context) => Running(context);

    public void RunAll(CommandContext context)
    {
        foreach (var skill in SkillList)
            skill.Run(this, context);
        SkillEffectCommand.Run(context);
        ShellCommand.Run(context);
    }

    public void NoteUse(int skillId, int frame)
    {
        if (!SkillUsedTable.TryGetValue(skillId, out var frames))
            SkillUsedTable[skillId] = frames = [];
        frames.Add(frame);
    }
}

/// <summary>How often each skill was used in a fight.</summary>
public sealed class SkillConsume
{
    private readonly Dictionary<int, int> skillConsumeTable = [];

    public void UseSkill(int skillId) =>
        skillConsumeTable[skillId] = skillConsumeTable.GetValueOrDefault(skillId) + 1;

    public JsonData GetSkillConsume() =>
        JsonData.NewArray(
            skillConsumeTable.Select(used => new JsonData
            {
                ["skill_id"] = used.Key,
                ["consume_num"] = used.Value,
            })
        );
}
