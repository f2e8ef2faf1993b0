/*
 * Sets up an arena fight between two robot fleets and judges it in the client. The constructor
 * builds both sides, gives their units to a DuelReferee and then passes each side's opening
 * messages to Receive. Enter loads the scene, and the referee reports the end through Finish.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;

namespace Saltmere.Game.DevTools;

/// <summary>An arena fight without a server: the fleets of two places of the ladder.</summary>
public sealed class LocalDuel : LocalJudge
{
    private const int PlayerId = 1;
    private const int FoeId = 2;

    /// <param name="own">The row of fleets that the player leads, from 1, the weakest, to 30.</param>
    public LocalDuel(int own, int foe)
    {
        var tables = ConfigManager.GetInstance();
        var map = tables.ArenaMap().GetItem(1)!;
        var ships = new FightShips(tables);
        // Neither side has skills to use: an empty list is deployed.
        Skills = new DeployedSkills(tables, LocalFight.Deploy([]), ships);
        var sides = new[]
        {
            Lead(
                new FightSide(isEnemy: false) { Id = PlayerId, Name = "Albatross" },
                own,
                map.MyPoint
            ),
            Lead(
                new FightSide(isEnemy: true) { Id = FoeId, Name = "Kestrel" },
                foe,
                map.EnemyAllPoint
            ),
        };
        // The groups are already in place, because Lead ran while the array was built. The referee
        // exists before the first message is received.
        Referee = new DuelReferee(PlayerId, sides.SelectMany(side => side.Units), Tell, Finish);
        foreach (var message in sides.SelectMany(side => side.Messages()))
            Receive(message);

        // Places count from 1 in the order of the ship list, so the third ship gets position 3.
        // Each type must be one that the yard can make.
        FightSide Lead(FightSide side, int row, int start)
        {
            var line = new List<JsonData>();
            foreach (var type in FightItems.Ids(tables.ArenaRobot().GetItem(row)?.ShipList))
            {
                var ship = ships.Make(type)!;
                ship["position"] = line.Count + 1;
                line.Add(ship);
            }
            side.AddGroup(start, 0, line);
            return side;
        }
    }

    protected override IReferee Referee { get; }

    protected override DeployedSkills Skills { get; }

    public void Enter(int sceneId = 1) => Enter(sceneId, FightType.Arena, new JsonData());

    /// <summary>
    /// Notes the result for the player's side; a duel pays no rewards.
    /// </summary>
    private JsonData Finish(DuelEnd end)
    {
        HasWon = end.IsVictory;
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }
}
