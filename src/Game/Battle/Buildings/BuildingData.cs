using Saltmere.Core.Json;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>What a building is and what is left of it.</summary>
public sealed class BuildingData
{
    public int Hp;
    public int TotalHp;

    /// <summary>How far it sees; a mine explodes when an enemy comes so near.</summary>
    public float Radar;

    /// <summary>What a mine does to a ship.</summary>
    public int Power;

    /// <summary>Bombs that fall nearer hit it.</summary>
    public float EffectiveRadius = 200;

    public int Type;
    public int BuildUid;

    /// <summary>One of <see cref="Battle.FightTargetType"/>.</summary>
    public int FightTargetType;

    public int Index;

    /// <summary>The campaign stage and the group whose sign stands over it.</summary>
    public int Stage;
    public int Group;

    public void Init(JsonData? json)
    {
        if (json == null)
            return;
        Hp = JsonUtil.GetInt32(json, "remain_hp", 0);
        TotalHp = JsonUtil.GetInt32(json, "hp", 0);
        Radar = JsonUtil.GetFloat(json, "radar", 0);
        Power = JsonUtil.GetInt32(json, "power", 0);
        Type = JsonUtil.GetInt32(json, "type", 0);
        BuildUid = JsonUtil.GetInt32(json, "build_uid", 0);
        FightTargetType = JsonUtil.GetInt32(json, "target", 0);
        Index = JsonUtil.GetInt32(json, "index", 0);
    }

    public void SetStage(int stage) => Stage = stage;

    public void SetGroup(int group) => Group = group;
}
