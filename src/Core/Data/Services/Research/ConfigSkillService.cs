using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a tactical skill is and what each of its levels, from 1, gives and costs.</summary>
public sealed class ConfigSkillService
{
    private static ConfigSkillService? s_ConfigSkillService;

    public static ConfigSkillService Instance
    {
        get => s_ConfigSkillService ??= new();
        set { }
    }

    public ConfigItemSkill? GetInfo(int id) => ConfigManager.GetInstance().Skill().GetItem(id);

    public string GetSkillName(int id) => GetInfo(id)?.Name ?? "";

    /// <summary>The row of a level; 0 counts as 1, and levels above the highest get that one's.</summary>
    public ConfigItemSkillLevel? GetSkillLevel(int skillId, int skillLv) =>
        Levels(skillId).AtLevelOrTop(skillLv == 0 ? 1 : skillLv, row => row.Level);

    public int GetMaxSkillLv(int id) => Levels(id)?.Count ?? 0;

    public JsonData? GetUpNeedRes(int id, int lv) =>
        GetSkillLevel(id, lv)?.UpgradeRes?[0] is { IsObject: true } cost ? cost : null;

    public int GetNeedBuildLv(int id, int lv) => GetSkillLevel(id, lv)?.NeedBuildLv ?? 0;

    public int GetUpTime(int id, int lv) => GetSkillLevel(id, lv)?.UpgradeTime ?? 0;

    public float GetAttrValue(int id, int lv) => GetSkillLevel(id, lv)?.Value ?? 0;

    /// <summary>Whether other skills must be researched before.</summary>
    public bool IsPreSkill(int id, int lv) => GetSkillLevel(id, lv)?.NeedResearch is { Count: > 0 };

    public List<int>? GetPreSkillData(int id, int lv) =>
        GetSkillLevel(id, lv) is { } row
            ? [.. row.NeedResearch.Elements().Select(skill => skill.ToInt32())]
            : null;

    private static OrderedDictionary<int, ConfigItemSkillLevel>? Levels(int id) =>
        ConfigManager.GetInstance().SkillLevel().GetListItem(id);
}
