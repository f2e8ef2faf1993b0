using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;

namespace Saltmere.Game.DevTools;

/// <summary>An attack of the great lent fleet on a resource island's garrison, without a server.</summary>
public sealed class LocalIsland : LocalJudge
{
    private const int PlayerId = 1;
    private const int GarrisonId = 2;

    private readonly int island;

    /// <param name="island">The island's row.</param>
    /// <param name="level">The garrison's, from 1 to 10.</param>
    public LocalIsland(int island, int level, int[]? skills = null)
    {
        this.island = island;
        var tables = ConfigManager.GetInstance();
        var garrison =
            tables
                .ResGroup()
                .GetListItem(tables.ResIsland().GetItem(island)?.ResGroup ?? 0)
                ?.Values.FirstOrDefault(row => row.ResLevel == level)
            ?? throw new ArgumentException($"Island {island} has no garrison of level {level}");
        var ships = new FightShips(tables);
        Skills = new DeployedSkills(tables, LocalFight.Deploy(skills ?? []), ships);
        var own = new FightSide(isEnemy: false)
        {
            Id = PlayerId,
            Name = "Albatross",
            Level = 1,
            Extra = new JsonData { ["skill_list"] = Skills.List },
        };
        own.AddGroup(garrison.MyPoint, 0, ships.Lent());
        var foe = new FightSide(isEnemy: true)
        {
            Id = GarrisonId,
            Name = garrison.Name,
            Level = level,
        };
        IslandGarrison.AddCrew(foe, tables, ships, garrison);
        IslandGarrison.AddWorks(foe, tables, ships, garrison);
        Referee = new DuelReferee(PlayerId, own.Units.Concat(foe.Units), Tell, Finish);
        foreach (var message in own.Messages().Concat(foe.Messages()))
            Receive(message);
        ReceiveIslands(garrison.Islands);
    }

    protected override IReferee Referee { get; }

    protected override DeployedSkills Skills { get; }

    public void Enter(int sceneId = 1) =>
        Enter(sceneId, FightType.ResIsland, new JsonData { ["island_type"] = island });

    private JsonData Finish(DuelEnd end)
    {
        HasWon = end.IsVictory;
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }
}
