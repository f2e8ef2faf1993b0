using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Items;

namespace Saltmere.Benchmarks;

/// <summary>Look-ups by id and level, and the rows of a dock of 200 ships with the bonuses of all modifications.</summary>
[MemoryDiagnoser]
public class LookupBenchmarks
{
    private const int Ships = 200;
    private const int Levels = 5;

    [GlobalSetup]
    public void SetUp()
    {
        _ = new World(new ManualTime());
        var tables = ConfigManager.GetInstance();
        var levels = new OrderedDictionary<int, ConfigItemBuildLevel>();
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
        DataPool.Destroy();
        var pool = DataPool.Instance;
        for (var id = 1; id <= Ships; id++)
        {
            pool.shipDataMgr.ListShipItem.Add(
                new()
                {
                    ShipId = id,
                    Type = 1,
                    Modify_Lv = Levels,
                }
            );
            pool.bagDataMgr.ListGunsItem.Add(
                new()
                {
                    GunId = id,
                    GunType = 1,
                    Modify_Lv = Levels,
                    gunData = tables.Gun().GetItem(1),
                }
            );
            pool.bagDataMgr.ListPlaneItem.Add(
                new()
                {
                    PlaneId = id,
                    PlaneType = 1,
                    Modify_Lv = Levels,
                    PlaneData = tables.Plane().GetItem(1),
                }
            );
            BagBeenUsedManager.Instance.SetGunBeenUsedShip(id, id);
            BagBeenUsedManager.Instance.SetPlaneBeenUsedShip(id, id);
        }
    }

    [Benchmark]
    public ConfigItemShip? ById() => ConfigShipService.Instance.GetShipInfo(1);

    [Benchmark]
    public ConfigItemBuildLevel? ByLevel() => ConfigBuildService.Instance.GetBuildLevel(10012, 20);

    [Benchmark]
    public int DockWithBonuses()
    {
        var sum = 0;
        foreach (var ship in DataPool.Instance.shipDataMgr.ListShipItem)
        {
            var row = ship.ShipConfig!.Clone();
            for (var level = 1; level <= ship.Modify_Lv; level++)
                ConfigBuffService.Instance.AddBuffArributeToConfigItem(
                    row,
                    row,
                    row.StrengthenBuffId,
                    level,
                    BagType.Type.Ship,
                    row.Kind
                );
            sum += row.Hp;
            sum += ConfigGunService.Instance.GetAdditionGunInfo(1, ship.ShipId)!.Range;
            sum += ConfigPlaneService.Instance.GetAdditionPlaneInfo(1, ship.ShipId)!.Power;
        }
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
