/*
 * Fills the configuration tables and the player's data pool with made-up rows, then measures reads
 * from them. SetUp writes straight into the dictionaries that GetConfig hands out, so no table
 * file is read. Every ship, gun and plane points at row 1 of its table and has modify level 5, and
 * the rows name buffs that AddBuff has stored under the same ids. ById and ByLevel ask the config
 * services for one row, while Dock and DockAnew add up the fight power of the whole fleet through
 * ShipWorth.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Ships;

namespace Saltmere.Benchmarks;

/// <summary>Look-ups by id and level, and the values of 200 ships with all that they carry, everything modified.</summary>
[MemoryDiagnoser]
public class LookupBenchmarks
{
    private const int Ships = 200;
    private const int Levels = 5;

    /// <summary>So many guns and so many planes are on each ship.</summary>
    private const int Things = 6;

    [GlobalSetup]
    public void SetUp()
    {
        _ = new World(new ManualTime());
        var tables = ConfigManager.GetInstance();
        var levels = new OrderedDictionary<int, ConfigItemBuildLevel>();
        // Levels 0 to 30 go in under one id, so the level 20 that ByLevel asks for is present.
        for (var level = 0; level <= 30; level++)
            levels.Add(
                level,
                new()
                {
                    Id = 10012,
                    Seq = level,
                    Level = level,
                }
            );
        tables.BuildLevel().GetConfig()[10012] = levels;
        // Each kind has its own block of ids: 1 to 5 for the ship, 11 to 15 for the gun, 21 to 25
        // for the plane. The calls to Buffs below start at 1, 11 and 21 and must keep matching
        // these blocks.
        for (var level = 1; level <= Levels; level++)
        {
            AddBuff(level, BuffActionObjectType.Ship, 1002);
            AddBuff(10 + level, BuffActionObjectType.Gun, 2003);
            AddBuff(20 + level, BuffActionObjectType.Plane, 2002);
        }
        tables.Ship().GetConfig()[1] = new()
        {
            Id = 1,
            Kind = 1,
            Hp = 900,
            StrengthenBuffId = Buffs(1),
        };
        tables.Gun().GetConfig()[1] = new()
        {
            Id = 1,
            GunPosition = 1,
            Range = 90,
            StrengthenBuffId = Buffs(11),
        };
        tables.Plane().GetConfig()[1] = new()
        {
            Id = 1,
            PlaneType = 1,
            Power = 9,
            StrengthenBuffId = Buffs(21),
        };
        // The pool is taken only after Destroy, so that the lists filled below belong to the new
        // instance, which Dock reads later.
        DataPool.Destroy();
        var pool = DataPool.Instance;
        for (var id = 1; id <= Ships; id++)
        {
            var ship = new ShipItemData
            {
                IsOwn = true,
                ShipId = id,
                Type = 1,
                Modify_Lv = Levels,
            };
            pool.shipDataMgr.ListShipItem.Add(ship);
            // Ids start at ten times the ship's id: ship 1 has 10 to 15, ship 2 has 20 to 25. They
            // stay unique only while Things is at most 10.
            for (var thing = id * 10; thing < id * 10 + Things; thing++)
            {
                pool.bagDataMgr.ListGunsItem.Add(
                    new()
                    {
                        GunId = thing,
                        GunType = 1,
                        Modify_Lv = Levels,
                        gunData = tables.Gun().GetItem(1),
                    }
                );
                pool.bagDataMgr.ListPlaneItem.Add(
                    new()
                    {
                        PlaneId = thing,
                        PlaneType = 1,
                        Modify_Lv = Levels,
                        PlaneData = tables.Plane().GetItem(1),
                    }
                );
                ship.MainGunIdList.Add(thing);
                ship.PlaneList.Add(thing);
            }
        }
    }

    [Benchmark]
    public ConfigItemShip? ById() => ConfigShipService.Instance.GetShipInfo(1);

    [Benchmark]
    public ConfigItemBuildLevel? ByLevel() => ConfigBuildService.Instance.GetBuildLevel(10012, 20);

    /// <summary>After the server has changed something.</summary>
    [Benchmark]
    public int DockAnew()
    {
        // This call is the only difference from Dock, so comparing the two results shows what
        // forgetting costs.
        ShipWorth.Instance.Forget();
        return Dock();
    }

    [Benchmark]
    public int Dock()
    {
        var sum = 0;
        foreach (var ship in DataPool.Instance.shipDataMgr.ListShipItem)
            sum += ShipWorth.Instance.Get(ship)!.Total.FightPower;
        return sum;
    }

    private static void AddBuff(int id, int target, int type) =>
        ConfigManager.GetInstance().Buff().GetConfig()[id] = new()
        {
            Id = id,
            BuffType = type,
            ActionObjectType = target,
            ActionObjectSubType = JsonData.NewArray(1),
        };

    /// <summary>
    /// Builds one entry per level, with the buff id rising alongside: Buffs(11) gives level 1 buff
    /// 11 and level 5 buff 15. Each entry carries the same value, 10 of type 1.
    /// </summary>
    private static JsonData Buffs(int first) =>
        JsonData.NewArray(
            Enumerable
                .Range(0, Levels)
                .Select(i => new JsonData
                {
                    ["lv"] = i + 1,
                    ["buff"] = new JsonData
                    {
                        ["id"] = first + i,
                        ["value"] = new JsonData { ["type"] = 1, ["value"] = 10 },
                    },
                })
        );
}
