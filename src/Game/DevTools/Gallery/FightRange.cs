using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// A fight on open sea without a server: whoever needs one puts the ships where he wants them. The gallery, tests and
/// benchmarks share it.
/// </summary>
public sealed class FightRange : IDisposable
{
    private const int SeaWidth = 300;
    private const int CellSize = 45;

    /// <summary>The origin lies in the middle of the sea.</summary>
    private static readonly Vector3 Corner = new Vector3(-1, 0, -1) * (SeaWidth * CellSize / 2);

    private readonly FightShips ships;

    /// <param name="watched">Whether there is a picture of it, too.</param>
    /// <param name="canvas">Where bars and numbers are shown.</param>
    public FightRange(int seed, bool watched = false, SceneObject? canvas = null)
    {
        if (Tables.Ship().GetConfig().Count == 0)
        {
            ConstLoader.ConstInit();
            ConfigManagerBase.Instance.LoadAllConfigJson();
        }
        ships = new FightShips(Tables);
        PathGrid.Main = new PathGrid(SeaWidth, SeaWidth, CellSize, Corner);
        Fight = new Fight(seed);
        if (watched)
            FightPools.Fill(Fight.Context, new SceneObject("Pools"));
        (Fight.Context.HurtValueParent, Fight.Context.BuffNameParent) = (canvas, canvas);
        Fight.Command = new Command
        {
            MyTeam = new ShipTeamCommand(),
            EnemyTeam = new ShipTeamCommand { IsEnemy = true },
            MyBuildCommand = new BuildCommand(),
            EnemyBuildCommand = new BuildCommand(),
        };
        Fight.Command.AddAllCommand();
    }

    public Fight Fight { get; }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public CommandContext Context => Fight.Context;

    /// <summary>The best type of a kind up to a level.</summary>
    public static int Type(int kind, int level = 10) =>
        Tables
            .Ship()
            .GetConfig()
            .Keys.Select(id => Tables.Ship().GetItem(id)!)
            .Where(row => row.Kind == kind && row.Level <= level)
            .MaxBy(row => row.Level)!
            .Id;

    /// <summary>A ship with what a new one of her type carries, or with other arms.</summary>
    /// <param name="change">Changes what the server would send of her.</param>
    public ShipBase Add(
        int type,
        bool isEnemy,
        Vector3 place,
        float heading = 0,
        Func<FightOutfit, FightOutfit>? arm = null,
        Action<JsonData>? change = null
    )
    {
        var row = Tables.Ship().GetItem(type)!;
        var outfit = FightOutfit.OfType(row);
        var json = ships.Make(type, arm?.Invoke(outfit) ?? outfit)!;
        change?.Invoke(json);
        var team = isEnemy ? Fight.Command.EnemyTeam : Fight.Command.MyTeam;
        var ship = ShipFactory.CreateShip(
            team,
            json,
            null,
            isEnemy,
            Context,
            null,
            isEnemy ? 2 : 1
        )!;
        ship.Position = place;
        ship.EulerAngles = new Vector3(0, heading, 0);
        team.Enlist(ship, Context, 0);
        return ship;
    }

    /// <summary>Plays a time of the fight.</summary>
    public void Play(float seconds)
    {
        for (var steps = (int)(seconds * 50); steps > 0; steps--)
            Fight.Step();
    }

    public void Dispose()
    {
        Fight.End();
        PathGrid.Main = null;
    }

    private sealed class Command : FightCommand;
}
