using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>How a campaign fight went that was played in its scene, without a window or a server.</summary>
internal sealed class StageFight
{
    private const int SecondsAtMost = 600;
    private const int FramesAtMost = 100_000;

    public List<(int Step, int Ship, bool IsEnemy)> Sunk { get; } = [];

    public float Seconds { get; private set; }

    public bool HasWon { get; private set; }

    /// <summary>Ships of the player's own that sank. Allies that arrive leave the fight, too.</summary>
    public int Lost { get; private set; }

    /// <summary>What both sides have left of the hit points with which their ships came, as a part of 1.</summary>
    public (double Own, double Enemy) Left { get; private set; }

    /// <summary>The damage that each own ship did, by her type.</summary>
    public ILookup<int, int> Damage { get; private set; } =
        Array.Empty<int>().ToLookup(type => type);

    public static Fight Enter(WindowGame game, LocalFight local, int sceneId)
    {
        local.Enter(sceneId);
        return Await(game);
    }

    /// <summary>Loads the fight until its first words are said, or it begins without any.</summary>
    public static Fight Await(WindowGame game)
    {
        game.Core.StepUntil(() =>
            World.Current.FindFirst<UIDialogueWindown>() != null
            || Fight.Current is { Context.currentTime: > 0 }
        );
        return Fight.Current!;
    }

    public static StageFight Play(
        WindowGame game,
        int stage,
        int sceneId,
        Func<double> nextFrame,
        Func<FightShips, List<JsonData>>? fleet = null,
        Action<Fight>? command = null
    ) => Play(game, new LocalFight(stage, fleet), sceneId, nextFrame, command);

    public static StageFight Play(
        WindowGame game,
        LocalFight local,
        int sceneId,
        Func<double> nextFrame,
        Action<Fight>? command = null
    )
    {
        var left = false;
        local.Left = () => left = true;
        var fight = Enter(game, local, sceneId);
        var outcome = new StageFight();
        var ships = new List<(int Uid, bool IsEnemy)>();
        var isOver = false;
        fight.Stepped.Add(context =>
        {
            if (isOver)
                return;
            command?.Invoke(fight);
            // What still happens until the fight stands still depends on frames.
            isOver = local.HasWon != null;
            foreach (var isEnemy in new[] { false, true })
            foreach (
                var id in fight
                    .DataSources.GetSinkShips(isEnemy)
                    .Skip(ships.Count(ship => ship.IsEnemy == isEnemy))
                    .ToArray()
            )
            {
                ships.Add((id, isEnemy));
                outcome.Sunk.Add((context.currentFrame, id, isEnemy));
            }
        });
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        for (
            var frames = 0;
            local.HasWon == null && fight.Context.currentTime < SecondsAtMost * 1000;
            frames++
        )
        {
            Assert.True(frames < FramesAtMost, "the fight stands still");
            // Later stages may begin with a talk, too.
            if (fight.IsPaused && frames % 50 == 49)
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
            game.Core.Step(nextFrame());
        }
        outcome.Seconds = fight.Context.currentTime / 1000f;
        outcome.HasWon = local.HasWon == true;
        outcome.Lost = fight.DataSources.SinkShipIdList.Count;
        outcome.Left = (LeftOf(fight, false), LeftOf(fight, true));
        outcome.Damage = fight.Context.damage.ToResult(fight.DataSources)["player"]![
            "player_list"
        ]![0]!["ship_list"]!.Items.ToLookup(
            ship => ship["type"]!.ToInt32(),
            ship => ship["hurt"]!.ToInt32()
        );
        FightRoad.LeadHome();
        Assert.True(left);
        game.Enter("MainScene");
        return outcome;
    }

    private static double LeftOf(Fight fight, bool isEnemy)
    {
        var afloat = fight.DataSources.GetShips(isEnemy).FindAll(ship => !ship.IsSink);
        var all = afloat.Count + fight.DataSources.GetSinkShips(isEnemy).Count();
        return afloat.Sum(ship => ship.ShipData.HpShare) / Math.Max(1, all);
    }
}
