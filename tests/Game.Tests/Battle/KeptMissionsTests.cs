using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>The first stage of each kind of mission: who takes part, what the list says while one side falls, and who wins.</summary>
public sealed class KeptMissionsTests : IDisposable
{
    private const int FramesAtMost = 1000;

    private readonly List<string> lines = [];
    private readonly WindowGame game = new();

    public KeptMissionsTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Missions_ask_for_what_they_did()
    {
        var tables = ConfigManager.GetInstance();
        var names = FightWitness.NamesOf(typeof(FightConditionType));
        var stages = tables.CarbonStage().GetConfig().Values.SelectMany(stages => stages.Values);
        foreach (var stage in stages.DistinctBy(KindOf))
        {
            lines.AddRange(["", names[KindOf(stage)]]);
            Play(stage.Id, isEnemy: true);
            var target = tables.CarbonDescCondition().GetItem(KindOf(stage))!.VictoryTarget;
            if (target is FightTargetType.LeavingShip or FightTargetType.ProtectBuild)
                Play(stage.Id, isEnemy: false);
        }
        Kept.Compare("Fights/Missions", lines.Skip(1));
    }

    private void Step()
    {
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        game.Core.Step(0.1);
    }

    private static int KindOf(ConfigItemCarbonStage stage) =>
        JsonUtil.GetInt32(stage.VictoryCondition?[0], "condition", 0);

    /// <summary>All of a side go down one by one, those first whom the mission is about.</summary>
    private void Play(int stage, bool isEnemy)
    {
        var local = new LocalFight(stage) { Left = () => { } };
        var fight = StageFight.Enter(game, local, 1);
        var sources = fight.DataSources;
        if (isEnemy)
            lines.AddRange([$"own: {Roll(sources, false)}", $"enemy: {Roll(sources, true)}"]);
        lines.Add(isEnemy ? "the enemy falls:" : "the player falls:");
        for (var frame = 0; frame < FramesAtMost && local.HasWon == null; frame++)
        {
            Step();
            var missions = World.Current.FindAll<FightConditionItem>(inactive: true);
            var told = string.Join(" | ", missions.Select(item => item.TextDecp!.Text));
            if (told != lines[^1])
                lines.Add(told);
            if (sources.GetShips(isEnemy).MaxBy(ship => ship.Target) is { } ship)
                ship.ShipData.Hp = 0;
            if (sources.GetBuildings(isEnemy).FirstOrDefault() is { } building)
                building.BuildingData.Hp = 0;
        }
        lines.Add($"won: {local.HasWon}");
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    private static string Roll(DataSources sources, bool isEnemy)
    {
        var parts = FightWitness.NamesOf(typeof(FightTargetType));
        var orders = FightWitness.NamesOf(typeof(ShipAIType));
        return FightWitness.Count(
            sources
                .GetShips(isEnemy)
                .Select(ship =>
                    $"{ship.GetType().Name} ({parts[ship.Target]}, {orders[ship.iShipAIType]})"
                )
                .Concat(
                    sources
                        .GetBuildings(isEnemy)
                        .Select(building => $"building ({parts[building.Target]})")
                )
        );
    }
}
