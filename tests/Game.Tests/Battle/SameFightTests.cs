using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>The same fights before somebody's eyes and without any.</summary>
public sealed class SameFightTests : IDisposable
{
    private const int SecondsAtMost = 240;

    private readonly WindowGame game = new();

    public SameFightTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(10101)]
    [InlineData(10103)]
    [InlineData(10106)]
    [InlineData(10204)]
    [InlineData(10302)]
    [InlineData(10404)]
    [InlineData(10505)]
    [InlineData(10706)]
    [InlineData(11005)]
    [InlineData(20905)]
    public void A_stage_goes_the_same_way_with_and_without_a_window(int stage)
    {
        var seen = Play(stage, isSeen: true);
        var unseen = Play(stage, isSeen: false);
        Assert.True(seen.Count > 500);
        var same = seen.Zip(unseen)
            .TakeWhile(step => step.First.SequenceEqual(step.Second))
            .Count();
        if (same == seen.Count && same == unseen.Count)
            return;
        var parted =
            seen.ElementAtOrDefault(same) is { } one && unseen.ElementAtOrDefault(same) is { } other
                ? one.Except(other).Concat(other.Except(one)).Select(part => part.Node).Distinct()
                : ["its end"];
        Assert.Fail($"They part in step {same} of {seen.Count}: {string.Join(", ", parted)}");
    }

    /// <summary>Two of each kind: in crowds ships look for places that nobody else has taken.</summary>
    private static List<JsonData> Fleet(FightShips yard, int level)
    {
        var fleet = new List<JsonData>();
        for (var place = 1; place <= 8; place++)
        {
            var type = FightRange.Type((place + 1) / 2, level);
            var row = ConfigManager.GetInstance().Ship().GetItem(type)!;
            fleet.Add(yard.Make(type, FightOutfit.OfType(row))!);
            fleet[^1]["position"] = place;
        }
        return fleet;
    }

    private List<(string Node, uint Sum)[]> Play(int stage, bool isSeen)
    {
        var steps = new List<(string, uint)[]>();
        var local = new LocalFight(stage, yard => Fleet(yard, Math.Max(4, stage / 100 % 100)))
        {
            Left = () => { },
        };
        var fight = StageFight.Enter(game, local, 7);
        var manager = World.Current.FindFirst<FightReplayManager>()!;
        fight.Stepped.Add(_ =>
        {
            if (local.HasWon == null)
                steps.Add([.. fight.Sums().Select(part => (FightSum.Name(part.Node), part.Sum))]);
        });
        if (!isSeen)
        {
            var context = fight.Context;
            context.effectPool =
                context.BulletPool =
                context.PlanePool =
                context.BuffNamePool =
                    null;
            context.screen = null;
        }
        while (local.HasWon == null && fight.Context.currentTime < SecondsAtMost * 1000)
            if (fight.IsPaused || isSeen)
            {
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
                game.Core.Step(1 / 75d);
            }
            else
            {
                fight.Step();
                if (manager.GetResult() != FightResult.Continue)
                    manager.EndFight();
            }
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return steps;
    }
}
