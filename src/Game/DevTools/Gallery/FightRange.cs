using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// A fight on open sea to which single ships are added, armed as one likes: to show, test and measure what they do.
/// </summary>
public sealed class FightRange : IDisposable
{
    private const int SeaWidth = 300;
    private const int CellSize = 45;

    /// <summary>The origin lies in the middle of the sea.</summary>
    private static readonly Vector3 Corner = new Vector3(-1, 0, -1) * (SeaWidth * CellSize / 2);

    private readonly FightShips ships = new(Tables);
    private readonly SceneObject node = new("Range");
    private readonly FleetFight fleets;

    /// <param name="watched">Whether there is a picture of it, too.</param>
    /// <param name="canvas">Where bars and numbers are shown.</param>
    public FightRange(int seed, bool watched = false, SceneObject? canvas = null)
    {
        PathGrid.Main = new PathGrid(SeaWidth, SeaWidth, CellSize, Corner);
        fleets = new FleetFight(
            seed,
            context =>
            {
                if (watched)
                    FightPools.Fill(context, new SceneObject("Pools", node));
                (context.HurtValueParent, context.BuffNameParent) = (canvas, canvas);
            }
        );
    }

    public Fight Fight => fleets.Fight;

    public CommandContext Context => Fight.Context;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>The best type of a kind up to a level.</summary>
    public static int Type(int kind, int level = 10) =>
        Tables
            .Ship()
            .GetConfig()
            .Keys.Select(id => Tables.Ship().GetItem(id)!)
            .Where(row => row.Kind == kind && row.Level <= level)
            .MaxBy(row => row.Level)!
            .Id;

    /// <summary>The first type of planes of a kind.</summary>
    public static int Plane(int kind) =>
        Tables
            .Plane()
            .GetConfig()
            .Keys.Select(id => Tables.Plane().GetItem(id)!)
            .First(row => row.PlaneType == kind)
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
        var outfit = FightOutfit.OfType(Tables.Ship().GetItem(type)!);
        var json = ships.Make(type, arm?.Invoke(outfit) ?? outfit)!;
        change?.Invoke(json);
        var team = isEnemy ? fleets.EnemyTeam : fleets.MyTeam;
        team.IsEnemy = isEnemy;
        var colour = isEnemy ? 2 : 1;
        var ship = ShipFactory.CreateShip(team, json, null, isEnemy, Context, node, colour)!;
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
        if (!node.IsGone())
            node.DestroyNow();
    }
}
