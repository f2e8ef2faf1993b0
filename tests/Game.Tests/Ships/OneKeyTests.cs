/*
 * Checks which free items OneKeyManager picks for a ship when places and load are limited. The
 * constructor fills small tables and a bag whose items refer to them, and each test then asks the
 * manager for one kind of outfit. The weight used so far, the guns taken and the tips travel by
 * reference from call to call, so the order of calls within a test matters. Tables and bag belong
 * to shared instances, and Dispose destroys the pool again.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Ships;

/// <summary>What outfitting with one key chooses from guns, torpedoes, equipment and captains that lie free.</summary>
public sealed class OneKeyTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly OneKeyManager manager = new() { IsShowTip = false };
    private Queue<string> tips = [];
    /// <summary>
    /// Weight that is already taken up; the manager adds to it with each choice. xUnit makes a new
    /// object for each test case, so it starts at 0 there.
    /// </summary>
    private int added;

    public OneKeyTests()
    {
        DataPool.Destroy();
        var tables = ConfigManager.GetInstance();
        // Big, middle and small main guns, one for all places, a secondary one, and torpedoes.
        tables
            .Gun()
            .Fill(
                "Id;GunPosition;MainGunSize;FightCapacity;Weight",
                "1;1;1;50;10",
                "2;1;1;80;10",
                "3;1;2;90;10",
                "4;1;3;20;10",
                "5;3;3;10;10",
                "6;2;0;70;10",
                "7;4;0;99;500",
                "8;4;0;30;10",
                "9;4;0;20;0"
            );
        tables
            .Equip()
            .Fill(
                "Id;EquipType;FightCapacity;Weight;Load",
                "1;5;10;20;60",
                "2;3;10;50;0",
                "3;1;90;500;0",
                "4;1;5;10;0"
            );
        tables.Ship().Fill("Id;Kind;Cost", "30;3;1000");
        tables.Captain().Fill("Id;StarSkill1", "60;[14]");
        tables.CaptainLevel().Fill("Id;Seq;Level;Load", "60;0;1;25");
        tables.CaptainBuff().Fill("Id;Type;LaunchMode;Value", """14;14;4;{"type":2,"value":500}""");
        var bag = DataPool.Instance.bagDataMgr;
        for (var id = 1; id <= 9; id++)
            bag.ListGunsItem.Add(Make<BagGunItemData>("gun_id", id, id, false));
        // This second gun of type 2 is in use, so it must not turn up in an expected list although
        // its type is the strongest big gun.
        bag.ListGunsItem.Add(Make<BagGunItemData>("gun_id", 10, 2, true));
        for (var id = 1; id <= 4; id++)
            bag.ListEquipsItem.Add(Make<BagEquipsItemData>("equip_id", id, id, false));
    }

    public void Dispose()
    {
        DataPool.Destroy();
        core.Dispose();
    }

    [Theory]
    [InlineData(ShipType.BattleShip, "2,1")]
    [InlineData(ShipType.Cruiser, "3,2")]
    [InlineData(ShipType.Chaser, "4,5")]
    [InlineData(ShipType.AircraftCarrier, "")]
    public void Each_kind_of_ship_has_guns_that_suit_her(int kind, string expected)
    {
        var used = new List<int>();
        // The gun at position 2 stays, which leaves places 1 and 3 of the three to fill.
        ShipGunItemData[] fitted = [new() { GunId = 99, Position = 2 }];
        var chosen = manager.GetMainGunAddLoad(
            kind,
            3,
            [.. fitted],
            1000,
            0,
            ref added,
            ref used,
            ref tips
        );
        Assert.Equal(expected, string.Join(",", used));
        if (chosen != null)
            Assert.Equal("1,3", string.Join(",", chosen.Items.Select(gun => gun["position"])));

        var second = manager.GetSecondaryGunAddLoad(
            1,
            kind,
            5,
            0,
            1000,
            0,
            ref added,
            ref used,
            ref tips
        );
        // The chaser's main guns have already taken gun 5, and the list of used guns tells this
        // call so; just 6 is left for her. The others can still have both.
        Assert.Equal(
            kind == ShipType.Chaser ? "[6]"
                : kind == ShipType.Cruiser ? "[6,5]"
                : "[5,6]",
            $"{second}"
        );
    }

    [Fact]
    public void What_is_too_heavy_leaves_its_place_empty()
    {
        // Torpedo 7 is the strongest but weighs 500 against a limit of 100. Its place stays empty
        // instead of going to 9, and the second place gets 8.
        Assert.Equal("[8]", $"{manager.GetTorpedo(2, 0, 100, 0, ref added, ref tips)}");
        // The 10 that torpedo 8 weighs stays in the sum. The next call therefore has 15 - 10 = 5
        // left, too little for another 8.
        Assert.Equal((10, 1), (added, tips.Count));
        // Only the weightless one would fit, which alone is no choice.
        Assert.Null(manager.GetTorpedo(3, 0, 15, 0, ref added, ref tips));

        // The best radar is too heavy for a destroyer; with two places the next one comes, too.
        var most = 15;
        Assert.Null(manager.GetEquip(ShipType.Chaser, 1, 0, ref most, 0, ref added, ref tips));
        // Without this the 10 from the torpedo would still count, and equipment 4 would bring the
        // sum to 20, over the limit of 15.
        added = 0;
        Assert.Equal(
            "[4]",
            $"{manager.GetEquip(ShipType.Chaser, 2, 0, ref most, 0, ref added, ref tips)}"
        );
    }

    [Fact]
    public void A_turbine_makes_room_for_the_armour_behind_it()
    {
        var most = 25;
        // The turbine has to come first: its weight of 20 fits into 25, and its load raises the
        // limit to 25 + 60 = 85. Then armour and radar fit, 20 + 50 + 10 = 80, while the armour's
        // 50 alone would have been over 25.
        var chosen = manager.GetEquip(ShipType.BattleShip, 3, 0, ref most, 0, ref added, ref tips);
        Assert.Equal(("[1,2,4]", 85, 80), ($"{chosen}", most, added));
    }

    [Fact]
    public void A_captains_load_counts_once()
    {
        var captain = new CaptainItemData
        {
            CaptainType = 60,
            CaptainLv = 1,
            StarNum = 1,
        };
        // The level row gives 25. The skill's value of 500, taken as ten-thousandths of the ship's
        // Cost of 1000, gives the other 50.
        Assert.Equal(25 + 50, manager.GetCaptainAddLoad(captain, 30));
    }

    private static T Make<T>(string name, int id, int type, bool isUsed)
        where T : BagItemData, new()
    {
        var item = new T();
        item.Init(
            new JsonData
            {
                [name] = id,
                ["type"] = type,
                ["in_use"] = isUsed,
            }
        );
        return item;
    }
}
