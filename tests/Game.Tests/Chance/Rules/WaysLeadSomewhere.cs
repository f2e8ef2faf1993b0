/*
 * Taps one button of the top window in each call and reports it if the screen stays as it was.
 */
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Each button of the port shows something, one after the other.</summary>
internal sealed class WaysLeadSomewhere : PlayRule
{
    private readonly HashSet<string> taken = [];

    public override IEnumerable<string> BeforeLeaving(WholeGame game)
    {
        var port = UIManager.Instance.GetTopWindowSceneObject()!;
        var ways = port.GetAllInChildren<Button>()
            .Intersect(StrayHand.FindFree(game.Core.World).OfType<Button>())
            .ToList();
        // Add is false for a path already taken, so this finds the first new button and marks it
        // at once. With none left, the round starts again at the next call.
        if (ways.Find(way => taken.Add(way.Object.Path)) is not { } next)
        {
            taken.Clear();
            yield break;
        }
        var (name, before) = (next.Object.Path, See(game));
        new Hand(game).Tap(next);
        // Ten waits of 0.3 seconds give a slow window about 3 seconds to show.
        for (var tries = 0; See(game).SetEquals(before); tries++)
        {
            if (tries == 10)
            {
                yield return $"{name} shows nothing";
                break;
            }
            game.Run(0.3);
        }
    }

    /// <summary>
    /// Only the scene and the paths of graphics count, so a changed text alone is no change.
    /// </summary>
    private static HashSet<string> See(WholeGame game) =>
        [game.Scene, .. game.Core.World.FindAll<Graphic>().Select(each => each.Object.Path)];
}
