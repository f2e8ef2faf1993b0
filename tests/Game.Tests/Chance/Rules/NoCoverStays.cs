using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Who has come home can go on.</summary>
internal sealed class NoCoverStays : PlayRule
{
    /// <summary>Seconds for which a lesson may close the game.</summary>
    private const int Longest = 25;

    public override IEnumerable<string> InPort(WholeGame game)
    {
        if (UIWaitLoading.IsShown)
            yield return "The game still waits for something";
        for (var seconds = 0; !TakesTaps(game.Core.World); seconds++)
        {
            if (seconds == Longest)
            {
                yield return "Nothing can be tapped";
                break;
            }
            game.Run(1);
        }
    }

    private static bool TakesTaps(World world) =>
        StrayHand.FindFree(world).Count > 0
        || Enumerable
            .Range(0, 100)
            .Select(at => Screen.Size * new Vector2(at / 10 + 0.5f, at % 10 + 0.5f) / 10)
            .Any(at => Pointers.Handler<IPointerClick>(world.Pointers.Hit(at)?.Object) != null);
}
