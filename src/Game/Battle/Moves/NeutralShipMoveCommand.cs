using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>Sails a ship from cell to cell of her own way.</summary>
public sealed class NeutralShipMoveCommand : AStarMoveCommand
{
    /// <summary>A cell this near counts as reached.</summary>
    private const float Distance = 300;

    public SceneObject TragetTransform;
    public List<int> PathList;
    public int Index;
    public bool IsLoop;

    /// <summary>She is on her way back.</summary>
    public bool IsBack;

    public NeutralShipMoveCommand(ShipBase ship, float speed, JsonData? path)
        : base(ship, speed)
    {
        PathList = [.. path?.Items.Select(cell => cell.ToInt32()) ?? []];
        IsLoop = ship.IsLoop;
        TragetTransform = new SceneObject("MoveTransform");
        if (PathList.Count > 0)
            Head();
        aiPath.Target = TragetTransform;
    }

    public override void Run(CommandContext context)
    {
        ChangePoint(context);
        if (!SelfShip.IsRemove)
            Move(context);
    }

    public void ChangePoint(CommandContext context)
    {
        if (PathList.Count == 0 || SelfShip.GetDistance(TragetTransform.Position) > Distance)
            return;
        var last = PathList.Count - 1;
        if (!IsLoop)
        {
            if (Index == last)
                SendArriveRequest(context);
            else
                Index++;
        }
        else if (last > 0)
        {
            IsBack = Index >= last || (Index > 0 && IsBack);
            Index += IsBack ? -1 : 1;
        }
        if (!TragetTransform.IsGone())
            Head();
    }

    /// <summary>She has come to the end of her way: she leaves the fight, and the server hears of it.</summary>
    public void SendArriveRequest(CommandContext context)
    {
        SelfShip.ArriveShip(context);
        TragetTransform.Destroy();
    }

    private void Head() =>
        TragetTransform.Position = FightMap.Instance.GetPositionByCell(PathList[Index]);
}
