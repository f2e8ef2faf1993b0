/*
 * Checks how the modification levels of guns, ships and equipment add to the values in the config
 * tables. The constructor fills tiny tables, the tests put owned items into DataPool, and the
 * config services return the values with the additions. DataPool and BagBeenUsedManager are shared
 * by the whole process, so both are destroyed before and after a test.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Items;

/// <summary>A main gun of level 3 on a cruiser of level 2, and equipment on no ship.</summary>
public sealed class ModificationTests : IDisposable
{
    private readonly TestCore core = new();

    public ModificationTests()
    {
        DataPool.Destroy();
        // Another test's ships may have had guns of these numbers.
        BagBeenUsedManager.Destroy();
        var tables = ConfigManager.GetInstance();
        tables
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType;ChildActinObjectType;ChildActionObjectSubType",
                "1;2003;3;[1];0;[]",
                "2;2003;1;[3];3;[1]",
                "3;1002;1;[3];0;[]",
                "4;1003;5;[3];0;[]"
            );
        // StrengthenBuffId points to the buff rows above by Id: 1 for the gun, 2 for the ship, 4
        // for the equipment. Levels numbers the amounts from 1.
        tables
            .Gun()
            .Fill("Id;GunPosition;Range;StrengthenBuffId", $"7;1;100;{Levels(1, 10, 10, 10)}");
        tables.Ship().Fill("Id;Kind;Hp;StrengthenBuffId", $"5;3;900;{Levels(2, 20, 30)}");
        tables
            .Equip()
            .Fill(
                "Id;EquipType;Armor;Weight;Load;StrengthenBuffId",
                $"6;3;20;4;9;{Levels(4, 1, 2)}"
            );
    }

    public void Dispose()
    {
        DataPool.Destroy();
        BagBeenUsedManager.Destroy();
        core.Dispose();
    }

    [Fact]
    public void AllLevelsOfShipAndGunAddUp()
    {
        var gun = new BagGunItemData();
        gun.Init(JsonData.Parse("""{"gun_id":70,"type":7,"in_use":1,"transform":{"lv":3}}"""));
        DataPool.Instance.bagDataMgr.ListGunsItem.Add(gun);
        // The gun says in_use, but no ship is recorded for it yet, so only its own levels count:
        // 100 + 10 + 10 + 10.
        Assert.Equal(130, Range());
        DataPool.Instance.shipDataMgr.ListShipItem.Add(
            new ShipItemData
            {
                ShipId = 50,
                Type = 5,
                Modify_Lv = 2,
            }
        );
        // This link brings in the two levels of the ship: 130 + 20 + 30 = 180.
        BagBeenUsedManager.Instance.SetGunBeenUsedShip(70, 50);
        Assert.Equal(180, Range());
        // Asked twice because additions must not pile up from call to call; the next line checks
        // that the table's own row still says 100.
        Assert.Equal(180, Range());
        Assert.Equal(100, ConfigGunService.Instance.GetGunInfo(7)!.Range);

        // Gun 71 is not in the bag, so the plain row comes back; type 8 has no row at all and
        // gives null.
        Assert.Equal(100, ConfigGunService.Instance.GetAdditionGunInfo(7, 71)!.Range);
        Assert.Null(ConfigGunService.Instance.GetAdditionGunInfo(8, 70));
        Assert.Null(ConfigGunService.Instance.GetGunItemData(71));
        Assert.Equal(["Error: Current Not Find Gun GunID:71"], core.Errors.TakeLast(1));

        static int Range() => ConfigGunService.Instance.GetAdditionGunInfo(7, 70)!.Range;
    }

    [Fact]
    public void EquipmentOnNoShipHasItsOwnLevels()
    {
        var service = ConfigEquipService.Instance;
        var piece = new BagEquipsItemData();
        piece.Init(JsonData.Parse("""{"equip_id":60,"type":6,"transform":{"lv":2}}"""));
        DataPool.Instance.bagDataMgr.ListEquipsItem.Add(piece);
        // Level 2 adds the first two amounts: 20 + 1 + 2.
        Assert.Equal(23, service.GetAdditionEquipInfo(6, 60)!.Armor);
        Assert.Equal((4, 9), (service.GetLoad(6), service.GetWeight(6)));
        // A second Init with partial data keeps the id, but without a transform the level falls
        // back to 0 and the armor to 20.
        piece.Init(JsonData.Parse("""{"lock_status":true}"""));
        Assert.Equal((60, true, 0), (piece.EquipId, piece.IsLock, piece.Modify_Lv));
        Assert.Equal(20, service.GetAdditionEquipInfo(6, 60)!.Armor);
    }

    /// <summary>A list of buffs, level by level, that add amounts.</summary>
    private static string Levels(int buff, params int[] amounts) =>
        JsonData
            .NewArray(
                amounts.Select(
                    (amount, i) =>
                        new JsonData
                        {
                            ["lv"] = i + 1,
                            ["buff"] = new JsonData
                            {
                                ["id"] = buff,
                                ["value"] = new JsonData { ["type"] = 1, ["value"] = amount },
                            },
                        }
                )
            )
            .ToJson();
}
