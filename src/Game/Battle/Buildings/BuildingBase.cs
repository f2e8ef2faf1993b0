using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>A building or a naval mine in the fight.</summary>
public partial class BuildingBase : CommandTransform
{
    public const int NavalMine = 10017;

    public int BuildType;
    public BuildingData BuildingData = new();
    public bool IsEnemy;
    public bool IsBreakDown;
    public int CarbonStage;
    public int Target;
    public BuildCommand BuildCommand = null!;

    /// <summary>Where ships sail to attack it.</summary>
    public virtual SceneObject? Anchorage => SceneObject;

    /// <summary>Takes a hit, as far as anything is left to hit.</summary>
    public virtual void ShowDamage(int damage, int hp, int iWeaponType)
    {
        damage = Math.Min(damage, BuildingData.Hp);
        BuildingData.Hp -= damage;
        if (FrameContext is { } context)
            context.dataSources.HurtBuild(damage, context);
    }

    public bool IsInEffectiveRadius(Vector3 pos) =>
        GetDistance(pos) <= BuildingData.EffectiveRadius;
}

public partial class BuildingData
{
    public int BuildUid;
    public int Hp;
    public int FightTargetType;
    public int Index;
    public int Stage;
    public int Group;

    public void SetStage(int stage) => Stage = stage;

    public void SetGroup(int group) => Group = group;

    public float Radar;

    /// <summary>Bombs that fall nearer hit it.</summary>
    public float EffectiveRadius = 200;
}
