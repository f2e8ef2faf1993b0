using System.Numerics;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>Who can still be fought, and who is nearest.</summary>
public static class Targets
{
    public const int Ships = 1;
    public const int Buildings = 2;
    public const int Squadrons = 3;

    /// <summary>It has sunk, broken down, crashed, landed or left. Its object may still be there for seconds.</summary>
    public static bool IsGone(CommandTransform? target) =>
        target switch
        {
            null or { IsRemove: true } => true,
            ShipBase ship => ship.IsSink,
            SquadronBase squadron => squadron.IsCrash,
            BuildingBase building => building.IsBreakDown,
            _ => true,
        };

    /// <summary>The nearest over the chart; of two at the same distance the one that was first.</summary>
    public static T? Nearest<T>(List<T> candidates, Vector3 from)
        where T : CommandTransform
    {
        T? nearest = null;
        var distance = float.PositiveInfinity;
        foreach (var candidate in candidates)
        {
            var away = Course.Flat(candidate.Position, from);
            if (away >= distance || IsGone(candidate))
                continue;
            nearest = candidate;
            distance = away;
        }
        return nearest;
    }
}
