/*
 * Steers a carrier through three flags. The first enemy in radar range sets IsIdle and lets her
 * planes take off; fire from a ship ends the rest through IsBeAttack and, while she still has
 * planes, starts a single flight that IsEscape marks. EnterRader brings in the sightings,
 * ShowMissType the hits and misses, and GetStandardPoint answers according to IsIdle.
 */
using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;

namespace Saltmere.Game.Battle.Ships;

/// <summary>A carrier: she keeps away and lets her planes fight.</summary>
public sealed class AircraftCarrier(
    ShipTeamCommand team,
    JsonData json,
    JsonData? fixBuff,
    bool isEnemy,
    CommandContext context,
    int condition,
    SceneObject? teamTransform,
    int type
) : ShipBase(team, json, fixBuff, isEnemy, context, condition, teamTransform, type)
{
    /// <summary>World units that she runs from a ship that fires at her.</summary>
    private const float Flight = 500;

    /// <summary>She has seen an enemy and lies still while her planes fight.</summary>
    public bool IsIdle;

    /// <summary>A ship has fired at her while she lay still.</summary>
    public bool IsBeAttack;

    /// <summary>She has begun to run.</summary>
    public bool IsEscape;

    /// <summary>
    /// A carrier without a PlaneCommand counts as one that has lost all planes, so she does not run
    /// in BeFiredAt.
    /// </summary>
    public override bool IsAllPlaneCrash() => PlaneCommand?.IsAllPlaneCrash() ?? true;

    public override void ShowMissType(
        int missType,
        int damage,
        int hp,
        CommandBase? attacker,
        int weaponType,
        CommandContext context
    )
    {
        // Fire from something other than a ship, or from a removed one, does not stir her, and a
        // move that was ordered goes before flight.
        if (attacker is ShipBase { IsRemove: false } foe && !IsOrderMove)
            BeFiredAt(foe, context);
        base.ShowMissType(missType, damage, hp, attacker, weaponType, context);
    }

    public override void InitMoveCommand(float speed, float currentSpeed) =>
        Steer(new AircraftCarrierMoveCommand(this, speed), currentSpeed);

    public override void EnterRader(CommandContext context)
    {
        LookAround(context, ShipData.RadarRange);
        // IsBeAttack is not cleared here, so once she has been fired at a new sighting does not
        // lay her still again.
        if (!IsBeAttack && !IsIdle && (InRadarShips.Count > 0 || InRadarBuilds.Count > 0))
        {
            IsWaitShipEnterRadar = false;
            IsIdle = true;
            PlaneCommand?.IsCanTakeOff = true;
        }
        enterRarderDelegate?.Invoke(InRadarShips);
    }

    public override Vector3 GetStandardPoint(
        CommandContext context,
        float speed,
        Vector3 startPosition
    ) =>
        IsIdle
            ? Position + CalculationStandardPoint(context)
            : base.GetStandardPoint(context, speed, startPosition);

    private void BeFiredAt(ShipBase foe, CommandContext context)
    {
        if (!IsAllPlaneCrash() && !IsEscape && MoveCommand is AircraftCarrierMoveCommand helm)
        {
            // Flight is level: a foe 300 units to her right sends her to a point 500 units to her
            // left. If both are at the same place there is no direction, and normalizing zero
            // would give NaN, so the point is then her own position.
            var away = (Position - foe.Position) with { Y = 0 };
            if (away != Vector3.Zero)
                away = Vector3.Normalize(away) * Flight;
            IsEscape = true;
            helm.StartEscape(Position + away, context.currentTime);
        }
        // Ends her rest even when she cannot run.
        if (IsIdle && !IsBeAttack)
            (IsIdle, IsBeAttack) = (false, true);
    }
}
