/*
 * Finds ships that have somewhere to go and yet stay where they are. Look compares each own ship
 * with her position at the look before and counts the looks without progress in seen; Close moves
 * a count that is long enough to Found. Call Look at even intervals of a second, since it counts
 * calls and not time, and End once after the last, or standstills that are still going on are
 * missing from Found.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>Looks once a second whether ships that are on their way make any.</summary>
internal sealed class StandStills(Fight fight)
{
    /// <summary>
    /// Counted in looks: four still ones are forgotten, five are reported.
    /// </summary>
    private const int Long = 5;
    private const float Still = 10;
    private const float AtPlace = 400;
    private const float AtFoe = 450;

    private readonly Dictionary<ShipBase, (Vector3 Place, int Seconds, string Text)> seen = [];

    /// <summary>Those that lasted too long.</summary>
    public List<(int Seconds, string Text)> Found { get; } = [];

    public void Look()
    {
        var own = Tactics.Own(fight);
        // Ships that sank or left are closed first. The list is a copy, because Close removes from
        // seen during the loop.
        foreach (var gone in seen.Keys.Except(own).ToList())
            Close(gone);
        foreach (var ship in own)
        {
            // A ship not seen before gets the zero position and 0 seconds, so she normally goes to
            // the else branch, where Close finds nothing to remove.
            var (place, seconds, text) = seen.GetValueOrDefault(ship);
            // Progress is measured from the last look, not from where she stopped, so creeping by
            // less than 10 each time counts as standing. The text is written at the first still
            // look and kept, so it tells how the standstill began.
            if (IsUnderWay(ship) && Vector3.Distance(ship.Position, place) < Still)
                seen[ship] = (ship.Position, seconds + 1, seconds == 0 ? Describe(ship) : text);
            else
            {
                Close(ship);
                seen[ship] = (ship.Position, 0, "");
            }
        }
    }

    public void End() => seen.Keys.ToList().ForEach(Close);

    private void Close(ShipBase ship)
    {
        if (seen.Remove(ship, out var last) && last.Seconds >= Long)
            Found.Add((last.Seconds, last.Text));
    }

    private static bool IsUnderWay(ShipBase ship)
    {
        if (ship.SelectControl!.Goal is not { } goal || ship.MoveCommand!.IsTurbineDamage)
            return false;
        // The order of cases matters: a carrier with planes left must be let off before the
        // distance to a ship is asked. For a target that is no ship, having a goal is enough, at
        // any distance.
        return ship.SelectControl.AttackTarget switch
        {
            null => ship.GetDistance(goal) > AtPlace,
            // Carriers fight from afar.
            _ when ship is AircraftCarrier carrier && !carrier.IsAllPlaneCrash() => false,
            ShipBase => ship.GetDistance(goal) > AtFoe,
            _ => true,
        };
    }

    /// <summary>
    /// Needs a goal, which IsUnderWay has just checked for its only caller.
    /// </summary>
    private string Describe(ShipBase ship)
    {
        var control = ship.SelectControl!;
        var nearest = fight
            .DataSources.GetShips(false)
            .Concat(fight.DataSources.GetShips(true))
            .Where(other => other != ship)
            .MinBy(other => other.GetDistance(ship));
        return $"ship {ship.ShipUid} ({ship.GetType().Name}) stands from second {fight.Context.currentTime / 1000} on, "
            + $"{ship.GetDistance(control.Goal!.Value):F0} from {control.AttackTarget?.GetType().Name ?? "her place"}"
            + (
                nearest == null
                    ? ""
                    : $" and {ship.GetDistance(nearest):F0} from {(nearest.IsEnemy ? "enemy" : "own")} ship {nearest.ShipUid}"
            );
    }
}
