/*
 * Checks how ConfigBuffService applies a buff to the row of a gun or a building level. The
 * constructor fills the shared Buff table with one row for each situation, and Describe and Level
 * build the JSON that names a row and its strength. The service finds the row by id, compares its
 * object types with the owner and the item, and then changes the field that belongs to the
 * BuffType.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Tests.Data.Services;

public sealed class BuffTests : IDisposable
{
    /// <summary>
    /// These are the kinds of owner that the service is given. The table counts differently: there
    /// a ship is 1, a building 2 and a gun 3.
    /// </summary>
    private const int Ship = 9;
    private const int Gun = 2;
    private const int Building = -1;

    private readonly TestCore core = new();

    public BuffTests() =>
        ConfigManager
            .GetInstance()
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType;ChildActinObjectType;ChildActionObjectSubType",
                "1;2003;3;[1,2];0;[]", // a gun's own range
                "2;2005;3;[1];0;[]", // a gun's own gap
                "3;2003;1;[3,4];3;[1]", // the range of the main guns of cruisers and destroyers
                "4;2003;0;[];3;[1]", // the same without a look at the owner
                "5;1003;1;[1];0;[]", // a ship's own armour
                "6;5002;2;[7];0;[]", // a building's gold
                "7;4002;3;[1];0;[]", // changes no field
                "8;9999;3;[1];0;[]", // of no known type
                "9;2003;1;[3];2;[7]" // a ship on a building
            );

    public void Dispose() => core.Dispose();

    /// <summary>
    /// Type 1 adds the value and type 2 adds that many percent. Whole fields round halves to the
    /// even number: 12.5 gives 12 and 7.5 gives 8. The sign of the start is dropped, so -40 and 10
    /// give 50. A result too large for an int leaves the field as it was.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 1, 30, 130)]
    [InlineData(1, 10, 2, 25, 12)]
    [InlineData(1, 5, 2, 50, 8)]
    [InlineData(1, 200, 2, 5, 210)]
    [InlineData(1, 1000, 2, -20, 800)]
    [InlineData(1, -40, 1, 10, 50)]
    [InlineData(1, 2000000000, 2, 100, 2000000000)]
    [InlineData(2, 2.5, 1, 1, 3.5)]
    [InlineData(2, 0.4, 2, -10, 0.36)]
    public void ABuffAddsAnAmountOrAPercentage(
        int id,
        double start,
        int type,
        int value,
        double expected
    )
    {
        var gun = new ConfigItemGun { GunPosition = 1 };
        var field = id == 1 ? "Range" : "Gap";
        gun.SetNumber(field, start);
        // The first item is changed and the second gives the start value; here one gun is both.
        ConfigBuffService.Instance.AddSingleBuffArributeToConfigItem(
            gun,
            gun,
            Describe(id, type, value),
            Gun,
            1
        );
        Assert.Equal(expected, gun.GetNumber(field)!.Value, 5);
    }

    /// <summary>
    /// A gun's own buff needs a gun as owner and a listed position. Buff 3 needs the kind of the
    /// ship and the position of the gun to match, while buff 4 takes any kind of owner but not a
    /// ship passing it on. Buff 5 matches the ship but changes a field that isn't Range, and 99 has
    /// no row.
    /// </summary>
    [Theory]
    [InlineData(1, Gun, 1, 1, true)]
    [InlineData(1, Gun, 1, 3, false)]
    [InlineData(1, Ship, 3, 1, false)]
    [InlineData(3, Ship, 3, 1, true)]
    [InlineData(3, Ship, 3, 2, false)]
    [InlineData(3, Ship, 2, 1, false)]
    [InlineData(4, Gun, 9, 1, true)]
    [InlineData(4, Ship, 3, 1, false)]
    [InlineData(5, Ship, 1, 1, false)]
    [InlineData(7, Gun, 1, 1, false)]
    [InlineData(8, Gun, 1, 1, false)]
    [InlineData(9, Ship, 3, 1, false)]
    [InlineData(99, Gun, 1, 1, false)]
    public void ABuffActsOnTheKindsThatItNames(
        int id,
        int owner,
        int ownerKind,
        int position,
        bool isChanged
    )
    {
        var gun = new ConfigItemGun { GunPosition = position, Range = 10 };
        ConfigBuffService.Instance.AddSingleBuffArributeToConfigItem(
            gun,
            gun,
            Describe(id, 1, 5),
            owner,
            ownerKind
        );
        Assert.Equal(isChanged ? 15 : 10, gun.Range);
    }

    [Fact]
    public void ABuildingIsToldByItsId()
    {
        // The list in row 6 is compared with the Id of the level, 7, and not with the owner kind,
        // which is 0 here.
        var level = new ConfigItemBuildLevel { Id = 7, GoldProduction = 10 };
        ConfigBuffService.Instance.AddSingleBuffArributeToConfigItem(
            level,
            level,
            Describe(6, 1, 5),
            Building,
            0
        );
        Assert.Equal(15, level.GoldProduction);
    }

    [Fact]
    public void TheLastEntryOfALevelCounts()
    {
        var original = new ConfigItemGun { GunPosition = 1, Range = 10 };
        var copy = original.Clone();
        // Level 1 is there twice and the later entry wins: 10 + 6 is 16. The bare 7 is no entry
        // and must not stop the search.
        var list = JsonData.NewArray(Level(1, 5), Level(2, 50), 7, Level(1, 6));
        Apply(1);
        // The second call starts from the original again, so the buff doesn't add up to 22.
        Apply(1);
        Assert.Equal((16, 10), (copy.Range, original.Range));
        // No entry has level 3, so the copy keeps its value and the log names a buff with id 0.
        Apply(3);
        Assert.Equal(16, copy.Range);
        Assert.EndsWith("BuffActionObjectType Is Error BuffID:0", core.Lines[^1]);

        void Apply(int level) =>
            ConfigBuffService.Instance.AddBuffArributeToConfigItem(
                copy,
                original,
                list,
                level,
                Gun,
                1
            );
    }

    private static JsonData Level(int lv, int value)
    {
        // The lv stands beside the buff, not inside it, and is what the level asked for is
        // compared with.
        var entry = Describe(1, 1, value);
        entry["lv"] = lv;
        return entry;
    }

    private static JsonData Describe(int id, int type, int value) =>
        new()
        {
            ["buff"] = new JsonData
            {
                ["id"] = id,
                ["value"] = new JsonData { ["type"] = type, ["value"] = value },
            },
        };
}
