using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools;

/// <summary>Two fleets and a few islands, without a server or an end: to look at, to test and to measure.</summary>
public sealed class FleetFight : FightCommand
{
    private static readonly string[] Islands = ["SmallIsland1", "SmallIsland2", "MediumIsland1"];

    private readonly FightShips ships = new(ConfigManager.GetInstance());

    /// <param name="sceneId">Another one gives another fight.</param>
    /// <param name="prepare">Gives the fight what those need who watch it.</param>
    public FleetFight(int sceneId, Action<CommandContext>? prepare = null)
    {
        Fight = new Fight(sceneId) { Command = this };
        MyTeam = new ShipTeamCommand();
        EnemyTeam = new ShipTeamCommand();
        MyBuildCommand = new BuildCommand();
        EnemyBuildCommand = new BuildCommand();
        AddAllCommand();
        prepare?.Invoke(Fight.Context);
    }

    public Fight Fight { get; }

    /// <summary>What the ships of the next fleets carry, by their class; nothing for fleets that only sail.</summary>
    public Func<ConfigItemShip, FightOutfit> Outfit { get; set; } = FightOutfit.OfType;

    public PathGrid Sea { get; private set; } = null!;

    public static int Cell(float x, float z) =>
        FightMap.Instance.GetCellByPosition(new Vector3(x, 0, z));

    /// <summary>Islands first, then <see cref="CutSea"/>, then fleets.</summary>
    public void AddIsland(int kind, Vector3 place, float turn)
    {
        var island = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.ISLAND,
            Islands[kind % Islands.Length]
        )!;
        island.Position = place;
        island.Euler = new Vector3(0, turn, 0);
        island.Add<Coast>();
    }

    public void CutSea(int cells = 160)
    {
        FightMap.Instance.SetMapWidth(cells);
        Sea = FightSea.Cut(World.Current);
    }

    /// <summary>A fleet of up to nine ships, as the yard delivers them; 0 leaves a place of the formation empty.</summary>
    public void AddFleet(bool isEnemy, Vector3 start, Vector3 facing, params int[] types)
    {
        var fleet = JsonData.NewArray();
        foreach (var (place, type) in types.Index())
        {
            if (type == 0)
                continue;
            var ship = ships.Make(type, Outfit(ConfigManager.GetInstance().Ship().GetItem(type)!))!;
            ship["position"] = place + 1;
            fleet.Add(ship);
        }
        var side = new JsonData
        {
            ["ship_list"] = JsonData.NewArray(
                new JsonData { ["start_point"] = Cell(start.X, start.Z), ["ships"] = fleet }
            ),
        };
        (isEnemy ? EnemyTeam : MyTeam).Init(
            Fight.DataSources,
            side,
            isEnemy,
            Fight.Context,
            Cell(facing.X, facing.Z),
            isEnemy ? 2 : 1
        );
    }
}
