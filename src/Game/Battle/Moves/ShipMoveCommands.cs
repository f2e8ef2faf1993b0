using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>Slows down once enemies are in reach of guns that need time to aim.</summary>
public class BattleShipMoveCommand(ShipBase ship, float speed) : AStarMoveCommand(ship, speed)
{
    /// <summary>What she sails then, in hundredths of her speed.</summary>
    protected virtual int SlowPercent => Const.SHIP_DOWN_SPEED;

    public override float GetSpeed(float baseSpeed, CommandContext context)
    {
        SetIsSlowDown(SelfShip.IsInMinRange && !SelfShip.IsCanAccelerate());
        return base.GetSpeed(baseSpeed, context);
    }

    public override float GetTargetSpeed(float baseSpeed) =>
        IsSlowDown || IsRoundIsland ? SlowPercent / 100f * baseSpeed : baseSpeed;
}

public sealed class CruiserShipMoveCommand(ShipBase ship, float speed)
    : BattleShipMoveCommand(ship, speed)
{
    protected override int SlowPercent => Const.SHIP_DOWN_SPEED_CA;
}
