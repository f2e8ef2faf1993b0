using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Benchmarks;

/// <summary>A step of a large fight without a window: 18 ships with 144 guns, some 600 shells and 12 squadrons.</summary>
[MemoryDiagnoser]
public class FightBenchmarks
{
    private World world = null!;
    private FightRange range = null!;

    [GlobalSetup]
    public void Begin()
    {
        var folder = Directory.CreateTempSubdirectory("fight").FullName;
        (Device.PersistentPath, Device.CachePath) = (folder, folder);
        var time = new ManualTime();
        world = new World(time);
        world.Scenes.Register(
            "LoginScene",
            () =>
            {
                new SceneObject("Canvas").Add<Canvas>();
                new SceneObject("App").Add<App>().StartsGame = false;
            }
        );
        world.Scenes.Load("LoginScene");
        time.Seconds += 0.1;
        world.Step();
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
        range = new FightRange(7);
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
        range.Play(40);
        Console.WriteLine(Describe());
    }

    [GlobalCleanup]
    public void End()
    {
        Console.WriteLine(Describe());
        range.Dispose();
        world.Dispose();
    }

    [Benchmark]
    public void Step() => range.Fight.Step();

    /// <summary>Slow shells that nobody is hurt by keep the air full.</summary>
    private static void Prepare(JsonData ship)
    {
        ship["hp"] = ship["remain_hp"] = 2_000_000_000;
        foreach (var list in (string[])["main_gun_id_list", "secondary_gun_id_list"])
        foreach (var gun in JsonUtil.GetValues(ship, list))
            (gun["gap"], gun["speed"], gun["power"]) = (1.8f, 95, 0);
    }

    private string Describe()
    {
        var sources = range.Fight.DataSources;
        List<ShipBase> ships = [.. sources.GetShips(false), .. sources.GetShips(true)];
        var teams = ships.Select(ship => ship.ShipTeam).Distinct();
        var shells = teams.Sum(team => team.ShellCommand.CommandList.Count(node => node is Shell));
        var squadrons = sources.GetSquadrons(false).Count + sources.GetSquadrons(true).Count;
        return $"{ships.Count} ships, {ships.Sum(ship => ship.GunList.Count)} guns, {shells} shells, {squadrons} squadrons";
    }
}
