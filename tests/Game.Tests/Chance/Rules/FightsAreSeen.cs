using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Who looks on sees somebody in a fight, but for when he looks for a place for an order.</summary>
internal sealed class FightsAreSeen : PlayRule
{
    /// <summary>Seconds in which the view finds back by itself.</summary>
    private const int Longest = 12;

    private double lastSeen;
    private bool isEmpty;

    public override void BeforeAct(WholeGame game) => lastSeen = Clock.Now;

    public override void AfterStep(WholeGame game)
    {
        if (
            game.Scene != GameScenes.Fight
            || Fight.Current is not { IsPaused: false } fight
            || game.Core.World.FindFirst<FightReplayManager>() is not { Enabled: true }
            || game.Core.World.FindFirst<ShipSelectManager>() is { IsChoosing: true }
            || FightMapSignManager.Instance.Goals.Any(IsSeen)
            || new[] { false, true }.Any(side =>
                fight.DataSources.GetShips(side).Exists(ship => IsSeen(ship.Position))
                || fight
                    .DataSources.GetBuildings(side)
                    .Exists(building => IsSeen(building.Position))
            )
        )
            lastSeen = Clock.Now;
        isEmpty |= Clock.Now - lastSeen > Longest;
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (isEmpty)
            yield return "Nobody is to be seen in a fight";
        isEmpty = false;
    }

    private static bool IsSeen(Vector3 place) =>
        Camera.Main?.WorldToScreen(place) is { X: > 0, Y: > 0, Z: > 0 } at
        && at.X < Screen.Size.X
        && at.Y < Screen.Size.Y;
}
