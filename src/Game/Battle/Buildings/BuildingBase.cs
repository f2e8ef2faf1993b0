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

    /// <summary>Where ships sail to attack it.</summary>
    public virtual SceneObject? Anchorage => SceneObject;
}

public partial class BuildingData
{
    public int BuildUid;
    public int Hp;
    public int FightTargetType;
}
