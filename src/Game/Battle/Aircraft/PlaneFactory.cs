/*
 * Turns a plane entry into the squadron class that fits its kind. PlaneCommand.TakeOff calls it
 * and registers the result; Launch bundles the arguments so that all squadron constructors take
 * the same single value.
 */
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

public static class PlaneFactory
{
    public static SquadronBase? CreateSquadron(
        PlaneCommand planeCommand,
        CommandTransform owner,
        PlaneData? entry,
        bool isEnemy,
        CommandContext context,
        int bloodColorType,
        bool isCaptainBuff
    )
    {
        if (entry == null)
            return null;
        var launch = new Launch(
            planeCommand,
            owner,
            entry,
            isEnemy,
            context,
            bloodColorType,
            isCaptainBuff
        );
        // An unknown kind gives null, and TakeOff then adds no squadron. By that time it has
        // already set TakeOffTime, so the wait for the next start begins anyway.
        return entry.iPlaneType switch
        {
            PlaneType.Fighter => new FighterSquadron(launch),
            PlaneType.Torpedo => new TorpedoSquadron(launch),
            PlaneType.Bombing => new BombingSquadron(launch),
            PlaneType.Scout => new ScoutSquadron(launch),
            _ => null,
        };
    }
}

/// <summary>All that a squadron learns when it leaves.</summary>
public readonly record struct Launch(
    PlaneCommand Wing,
    CommandTransform Owner,
    PlaneData Entry,
    bool IsEnemy,
    CommandContext Context,
    int BloodColorType,
    bool IsCaptainBuff
);
