using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Keeps a carrier away while her planes fight: she runs from who fires at her, and joins in only when all of them are lost.
/// </summary>
public sealed class AircraftCarrierMoveCommand : AStarMoveCommand
{
    private const int EscapeLasts = 5000;

    /// <summary>On the fight's clock.</summary>
    public int EscapeTime;

    public Vector3 EndPosition;
    public SceneObject? EscapeTransform;

    private readonly AircraftCarrier carrier;

    public AircraftCarrierMoveCommand(AircraftCarrier ship, float speed)
        : base(ship, speed)
    {
        carrier = ship;
        // Carriers sent to one point don't all stop at the same distance from it.
        var random = Fight.Current?.Random;
        var steps = random?.Range(1, 3) ?? 1;
        var side = random?.Range(0, 2) == 0 ? -1 : 1;
        StopDistance = steps * side * 50 + 200;
    }

    /// <summary>Runs to a place, unless the player has sent her somewhere.</summary>
    public void StartEscape(Vector3 endPosition, int startTime)
    {
        if (IsUserControl)
        {
            carrier.IsEscape = false;
            return;
        }
        EscapeTime = startTime;
        EndPosition = endPosition;
        EscapeTransform ??= new SceneObject("EscapeTransform");
        EscapeTransform.Position = endPosition;
        aiPath.Target = EscapeTransform;
    }

    public override void Run(CommandContext context)
    {
        if (carrier.IsWaitShipEnterRadar)
            return;
        if (IsTurbineDamage)
        {
            Drift(context);
            return;
        }
        if (IsUserControl)
        {
            Move(context);
            IsAtPoint();
            return;
        }
        if (IsDestroy())
        {
            LoseTarget();
            ChooseTarget(context.dataSources, followsOrders: false);
        }
        if (carrier.IsEscape)
        {
            Escape(context);
            return;
        }
        if (IsDestroy())
        {
            Drift(context);
            return;
        }
        if (IsMoveToAttackTarget)
            ShowWhetherInRadar(tellsGuns: false);
        if (carrier.IsAllPlaneCrash())
            Move(context);
        else
            Drift(context);
    }

    private void Escape(CommandContext context)
    {
        if (context.currentTime - EscapeTime >= EscapeLasts)
        {
            carrier.IsEscape = false;
            aiPath.Target = IsDestroy() ? null : PlaceOf(RecentlyTarget!);
        }
        MoveToPosition(EscapeTransform!, context);
    }
}
