using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Skills;

/// <summary>What a player aims a skill at: a place, or one of his ships.</summary>
public readonly record struct SkillTarget(Vector3 Place, ShipBase? Ship = null);

/// <summary>A skill that a player brings into a fight. Those of no known kind do nothing when released.</summary>
public class SkillBase
{
    public int iSkillType;
    public int Lv;

    /// <summary>What the values mean where research changes them: 1 an amount, 2 ten-thousandths.</summary>
    public int ValueType1;
    public int ValueType2;
    public int ValueType3;

    public float Value1;
    public float Value2;
    public float Value3;

    /// <summary>In units of the sea.</summary>
    public int Radius;

    /// <summary>Seconds until it can be used again.</summary>
    public float CD;

    /// <summary>The researched skills that improve this one, as the server sent them.</summary>
    public JsonData? SubSkill;

    public JsonData? Summon;
    public string Name = "";
    public string Icon = "";
    public string Effect = "";
    public string Sound = "";

    public void Init(JsonData? entry)
    {
        if (entry == null)
            return;
        CD = JsonUtil.GetInt32(entry, "cd", 0);
        iSkillType = JsonUtil.GetInt32(entry, "skill_id", 0);
        Lv = JsonUtil.GetInt32(entry, "lv", 0);
        SubSkill = JsonUtil.GetJsonArray(entry, "sub_skill");
        ReadValues(entry);
        Radius = JsonUtil.GetInt32(entry, "radius", 0);
        Summon = JsonUtil.GetJsonArray(entry, "summon");
        if (ConfigTechnologyService.Instance.GetTechnologyItem(iSkillType, Lv) is not { } row)
            return;
        (Icon, Name, Effect, Sound) = (row.Icon, row.Name, row.Effect, row.Voice);
    }

    public void InitSubSkillData(JsonData? entry)
    {
        if (entry == null)
            return;
        iSkillType = JsonUtil.GetInt32(entry, "id", 0);
        ReadValues(entry);
    }

    public string GetIcon() => Icon;

    public virtual bool IsCanReleaseInIsland() => false;

    /// <summary>Whether it may be released there.</summary>
    public virtual bool IsCanRelease(SkillTarget target) =>
        IsCanReleaseInIsland() || !Ground.IsIsland(target.Place);

    /// <summary>Does what it does at once, and answers what goes on in the fight from now on, if anything does.</summary>
    public virtual CommandBase? ReleaseSkill(SkillTarget target, CommandContext context) => null;

    /// <summary>Takes in what a researched skill improves.</summary>
    public virtual void AddSubSkillData(SkillBase subSkill) { }

    private void ReadValues(JsonData entry)
    {
        var value = JsonUtil.GetJsonObject(entry, "value");
        (Value1, ValueType1) = Read(1);
        (Value2, ValueType2) = Read(2);
        (Value3, ValueType3) = Read(3);

        (int, int) Read(int number) =>
            (
                JsonUtil.GetInt32(value, $"value{number}", 0),
                JsonUtil.GetInt32(value, $"type{number}", 0)
            );
    }
}
