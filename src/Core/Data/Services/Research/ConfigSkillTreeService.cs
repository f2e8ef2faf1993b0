/*
 * Looks up skill tree rows through ConfigManager on every call and keeps no copy of them.
 * GetByInfo narrows GetInfo's list by its key and gives null when the tree or the key is missing.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Answers which skills belong to a tree.</summary>
public sealed class ConfigSkillTreeService
{
    private static ConfigSkillTreeService? s_ConfigSkillTreeService;

    public static ConfigSkillTreeService Instance
    {
        get => s_ConfigSkillTreeService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemSkillTree>? GetInfo(int iSkillTreeType) =>
        ConfigManager.GetInstance().SkillTree().GetListItem(iSkillTreeType);

    public ConfigItemSkillTree? GetByInfo(int skillTreeType, int index) =>
        GetInfo(skillTreeType)?.GetValueOrDefault(index);

    /// <summary>
    /// Compares id with the SkillId inside the rows, not with the list's key, which is what
    /// GetByInfo takes as index.
    /// </summary>
    public bool IsSkillTree(int iSkillTreeType, int id) =>
        GetInfo(iSkillTreeType).FirstWith(id, row => row.SkillId) != null;
}
