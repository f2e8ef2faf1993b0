using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Island;

/// <summary>Shows in which cell of the map its object stands, for those who lay out maps.</summary>
public sealed class PointCheck : Component
{
    public int CurrentPoint;

    protected override void OnLateFrame() =>
        CurrentPoint = FightMap.Instance.GetCellByPosition(Object.Position);
}
