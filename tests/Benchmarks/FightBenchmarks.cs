/*
 * Measures single steps of two kinds of large battle, both without drawing. The first is a
 * gunfight in which ships shoot without sinking, with or without a recording; the second is pure
 * sailing among islands. Both start from the same prepared game world, play on in one battle from
 * call to call, and print figures at the end that show whether the load was as intended.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Replay;
using Saltmere.Game.Ships;

namespace Saltmere.Benchmarks;

/// <summary>A step of a large fight without a window: 18 ships with 144 guns, some 600 shells and 12 squadrons.</summary>
[MemoryDiagnoser]
public class FightBenchmarks
{
    private World world = null!;
    private FightRange range = null!;

    /// <summary>Whether it can be watched again later.</summary>
    [Params(false, true)]
    public bool IsRecorded { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        world = OpenGame();
        range = new FightRange(7);
        // Set before any ship is added or any step is played, so the recording covers the fight
        // from its start.
        if (IsRecorded)
            range.Context.fightReplayDetail = new FightReplayDetail();
        var type = FightRange.Type(ShipType.BattleShip);
        for (var i = 0; i < 18; i++)
        {
            var ship = range.Add(
                type,
                i % 2 == 1,
                new Vector3(i % 2 * 1000, 0, i / 2 * 300),
                0,
                outfit =>
                    outfit with
                    {
                        MainGuns = [.. Enumerable.Repeat(outfit.MainGuns[0], 4)],
                        SecondaryGuns = [.. Enumerable.Repeat(outfit.MainGuns[0], 4)],
                        Planes = i < 12 ? [FightRange.Plane(PlaneType.Scout)] : [],
                    },
                Prepare
            );
            // Fires would sink them all before the measuring ends.
            foreach (var gun in ship.GunList)
                gun.FixBuffList = [];
        }
        // Play runs on until shells and squadrons are in the air, so that measuring does not begin
        // with an empty sky.
        range.Play(40);
        Console.WriteLine(Describe());
    }

    /// <summary>A world in which the game's services, tables and models are at hand.</summary>
    internal static World OpenGame()
    {
        var folder = Directory.CreateTempSubdirectory("fight").FullName;
        (Device.PersistentPath, Device.CachePath) = (folder, folder);
        var time = new ManualTime();
        var world = new World(time);
        world.Scenes.Register(
            "LoginScene",
            () =>
            {
                new SceneObject("Canvas").Add<Canvas>();
                // StartsGame is off, so the app object is there without the game starting by
                // itself.
                new SceneObject("App").Add<App>().StartsGame = false;
            }
        );
        world.Scenes.Load("LoginScene");
        time.Seconds += 0.1;
        // The login scene gets its first step before the constants and tables are loaded, and
        // callers build their fights only after that.
        world.Step();
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
        return world;
    }

    [GlobalCleanup]
    public void End()
    {
        // Printed again to compare with the line from Begin: if ships or shells have dwindled, the
        // measured steps were lighter than meant.
        Console.WriteLine(Describe());
        range.Dispose();
        world.Dispose();
    }

    [Benchmark]
    public void Step() => range.Fight.Step();

    /// <summary>Slow shells that nobody is hurt by keep the air full.</summary>
    private static void Prepare(JsonData ship)
    {
        // Still fits in an int, whose limit is 2,147,483,647. With a power of 0 as well, shells
        // fly and hit as usual but the fleet stays whole.
        ship["hp"] = ship["remain_hp"] = 2_000_000_000;
        foreach (var list in (string[])["main_gun_id_list", "secondary_gun_id_list"])
        foreach (var gun in JsonUtil.GetValues(ship, list))
            (gun["gap"], gun["speed"], gun["power"]) = (1.8f, 95, 0);
    }

    private string Describe()
    {
        var sources = range.Fight.DataSources;
        List<ShipBase> ships = [.. sources.GetShips(false), .. sources.GetShips(true)];
        // Ships of one side share a team; without Distinct its shells would be counted once for
        // each of its ships.
        var teams = ships.Select(ship => ship.ShipTeam).Distinct();
        var shells = teams.Sum(team => team.ShellCommand.CommandList.Count(node => node is Shell));
        var squadrons = sources.GetSquadrons(false).Count + sources.GetSquadrons(true).Count;
        return $"{ships.Count} ships, {ships.Sum(ship => ship.GunList.Count)} guns, {shells} shells, {squadrons} squadrons";
    }
}

/// <summary>A step of 18 unarmed ships that hunt each other among islands, ways included.</summary>
[MemoryDiagnoser]
public class SailingBenchmarks
{
    private static readonly Vector3 Middle = new(3600, 0, 3600);

    private World world = null!;
    private FleetFight battle = null!;
    private float side = 1800;

    [GlobalSetup]
    public void Begin()
    {
        world = FightBenchmarks.OpenGame();
        battle = new FleetFight(7) { Outfit = _ => new FightOutfit() };
        battle.AddIsland(0, Middle + new Vector3(-300, 0, 350), 0);
        battle.AddIsland(1, Middle + new Vector3(900, 0, -200), 90);
        battle.AddIsland(2, Middle + new Vector3(-1300, 0, -500), 0);
        // Comes after the last island, so that the sea is cut around all three, and before the
        // fleets that must find their ways in it.
        battle.CutSea();
        var (south, north) = (new Vector3(0, 0, -1500), new Vector3(0, 0, 1700));
        int[] fleet = [4011, 4011, 4011, 3011, 2011, 3011, 2011, 4011, 3011];
        battle.AddFleet(false, Middle + south, Middle + north, fleet);
        battle.AddFleet(true, Middle + north, Middle + south, fleet);
    }

    [GlobalCleanup]
    public void End()
    {
        var sources = battle.Fight.DataSources;
        List<ShipBase> ships = [.. sources.GetShips(false), .. sources.GetShips(true)];
        // A pace near zero would show that the ships were stuck or idle and that little was
        // measured.
        var pace = ships.Average(ship => ship.RVO!.Velocity.Length());
        Console.WriteLine($"{ships.Count} ships at {pace:F0} units a second");
        battle.Fight.End();
        world.Dispose();
    }

    /// <summary>Both fleets are sent past each other again and again.</summary>
    [Benchmark]
    public void Sail()
    {
        // New orders come only every 1500 frames, so most calls measure plain sailing. The first
        // turn makes side -1800, which sends the enemy to z 3600 - 1800 = 1800 and the others to
        // 5400, each beyond where the opposing fleet began.
        if (battle.Fight.Context.currentFrame % 1500 == 0)
        {
            side = -side;
            foreach (var isEnemy in (bool[])[false, true])
            foreach (var ship in battle.Fight.DataSources.GetShips(isEnemy))
                ship.SelectControl!.SetMoveObject(
                    Middle + new Vector3(300, 0, isEnemy ? side : -side)
                );
        }
        battle.Fight.Step();
    }
}
