using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Leads a ship along the campaign's route. What the player orders comes first; then she goes on from the nearest point,
/// and after the last one she is her own again.
/// </summary>
public sealed class ShipOrderMoveCommand(ShipBase ship, float speed) : AStarMoveCommand(ship, speed)
{
    /// <summary>The point that she heads for.</summary>
    public ShipOrderMovePointCommand? PointCommand;

    public override void Run(CommandContext context)
    {
        if (IsUserControl && !IsAtPoint())
        {
            Move(context);
            return;
        }
        if (IsMoveToAttackTarget)
        {
            if (!IsDestroy())
            {
                ShowWhetherInRadar(tellsGuns: true);
                Move(context);
                return;
            }
            LoseTarget();
            PointCommand = null;
        }
        if (PointCommand is { IsDestory: false } point && aiPath.Target == point.SceneObject)
        {
            if (SelfShip.GetDistance(point) <= point.GetRadius())
            {
                SelfShip.AddOrderMoveIndex();
                RefreshPoint(context);
            }
        }
        else
        {
            SelfShip.SetOrderMoveIndex(
                context.ShipOrderMovePointManager?.GetRecentIndex(SelfShip) ?? 0
            );
            RefreshPoint(context);
        }
        // Past the last point another command has taken her over.
        if (!IsRemove)
            Move(context);
    }

    public void RefreshPoint(CommandContext context)
    {
        PointCommand = context.ShipOrderMovePointManager?.GetPointByIndex(SelfShip.MoveIndex);
        if (PointCommand != null)
        {
            aiPath.Target = PointCommand.SceneObject;
            return;
        }
        SelfShip.SetOrderMoveIndex(0);
        SelfShip.ChangeToDefaultAIMove();
    }
}
