using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Planes of one kind that fly together.</summary>
public abstract partial class SquadronBase : CommandTransform
{
    public PlaneData PlaneData = new();
    public bool IsEnemy;
}

public partial class PlaneData
{
    public int ID;
    public int PlaneUid;
}
