using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tech;

/// <summary>A skill of the player with the rows of its present and its next level, which the next study brings.</summary>
public sealed record SkillRows(
    ConfigItemSkill Skill,
    int Level,
    int Highest,
    ConfigItemSkillLevel Now,
    ConfigItemSkillLevel Next
)
{
    public bool IsHighest => Level >= Highest;

    /// <summary>Null for what is no skill.</summary>
    public static SkillRows? Of(int id)
    {
        var service = ConfigSkillService.Instance;
        var level = DataPool.Instance.skillDataMgr.GetSkillLv(id);
        return
            id != 0
            && service.GetInfo(id) is { } skill
            && service.GetSkillLevel(id, level) is { } now
            && service.GetSkillLevel(id, level + 1) is { } next
            ? new(skill, level, service.GetMaxSkillLv(id), now, next)
            : null;
    }

    public static Sprite? Icon(int id) =>
        ConfigSkillService.Instance.GetInfo(id) is { } skill
            ? AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_SKILL, skill.Icon)
            : null;
}
