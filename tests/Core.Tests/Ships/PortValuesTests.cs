/*
 * Checks the values PortValues works out for a port from its buildings, ornaments, cards and
 * research. The constructor fills small tables with numbers chosen so that each source leaves a
 * distinct trace in the result. Make then describes a port with or without purchases and research,
 * and Get reads one value from it by name. The theory compares all four combinations, so a bonus
 * that is counted twice, or left out, changes at least one number.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Tests.Ships;

public sealed class PortValuesTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly ConfigManager tables = new();

    public PortValuesTests()
    {
        // These are static and shared, so they are set anew for each test, before any port is
        // built.
        Const.FLEET_BASIC_COST = 100;
        Const.INIT_GOLD_STORAGE = 5000;
        tables
            .BuildLevel()
            .Fill(
                "Id;Seq;Level;Hp;UpTime;GoldProduction;StorageGold;FleetCost;Range;Power;ProtectRatio",
                "10001;1;1;1000;60;0;0;900;0;0;0", // dock
                "10006;1;1;1000;60;10;300;0;0;0;0", // gold mine
                "10006;2;2;1000;60;20;700;0;0;0;0",
                "10013;1;1;1000;60;0;0;0;0;0;60", // bunker
                "10014;1;1;1000;60;0;0;0;72;0;0", // radar
                "10014;2;2;1000;60;0;0;0;84;0;0",
                "10017;1;1;1000;60;0;0;0;0;700;0", // mine
                "10018;1;1;1000;60;0;0;800;0;0;0" // military port
            );
        // The first row raises production of gold mines, the second the load given by docks.
        tables
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType",
                "1;5002;2;[10006]",
                "2;5006;2;[10001]"
            );
        // Card 1 brings services 1 and 5, card 2 brings 11. Service 12 with its 90 belongs to
        // neither card and would stand out if it were counted.
        tables.MonthlyCard().Fill("Id;ServiceBuff", "1;[1,5]", "2;[11]");
        tables
            .MonthlyCardBuff()
            .Fill("Id;BuffType;AttrValue", "1;1;10", "5;5;20", "11;1;5", "12;1;90");
        tables.RoleShop().Fill("Id;CardType;AttrValue", "1;5;0", "2;6;10", "3;6;50");
        // Two mines are allowed at role level 4; the last research row adds 3 as a plain number
        // and makes 5.
        tables.RoleLevel().Fill("Id;BuildNum", """4;[{"build_type":10017,"num":2}]""");
        tables
            .TechnologyGovernment()
            .Fill(
                "Id;Seq;DefineType;BuildID;Value",
                Row(1, 19, 0, -10),
                Row(2, 20, 10006, 20),
                Row(3, 22, 0, 2),
                Row(4, 23, 0, 15),
                Row(5, 24, 0, 40),
                Row(6, 25, 0, 20),
                Row(7, 26, 0, 30),
                Row(8, 27, 0, 25),
                """9;0;21;10017;{"type1":1,"value1":3}"""
            );

        // A type1 of 2 makes the value a percentage, while the hand-written row 9 uses 1 for a
        // plain number.
        static string Row(int id, int define, int building, int percent) =>
            $$"""{{id}};0;{{define}};{{building}};{"type1":2,"value1":{{percent}}}""";
    }

    public void Dispose() => core.Dispose();

    /// <summary>Each value of a bare port, with what is bought, with research, and with both.</summary>
    [Theory]
    [InlineData("strength of a dock", 1000, 1000, 1300, 1300)]
    [InlineData("time for a dock", 60, 60, 54, 54)]
    [InlineData("power of a mine", 700, 700, 980, 980)]
    [InlineData("mines allowed", 2, 2, 5, 5)]
    [InlineData("load at a military port", 800, 800, 1000, 1000)]
    [InlineData("load of a fleet", 1000, 1365, 1150, 1522)] // 1050 by an ornament, 20 % and 10 % by cards
    [InlineData("gold in an hour", 1800, 2484, 2160, 2980)] // 20 % by an ornament, 10 % and 5 % by cards
    [InlineData("gold of an island", 300, 300, 306, 306)]
    [InlineData("room for gold", 6000, 6000, 6000, 6000)]
    [InlineData("safe from raids", 60, 60, 72, 72)]
    [InlineData("reach by radar", 84, 84, 84, 84)]
    public void All_that_raises_a_value_counts_once(
        string value,
        int bare,
        int bought,
        int researched,
        int both
    )
    {
        // Fleet load starts as 100 + 900. With both it is (1000 + 50) × (1 + 0.20 + 0.10 + 0.15) =
        // 1522.5, cut to 1522: the percentages are added first. Gold is (10 + 20) × 60 = 1800 an
        // hour, and with both 1800 × 1.2 × 1.2 × 1.15 = 2980.8, cut to 2980: here ornament,
        // research and cards multiply.
        Assert.Equal(
            [bare, bought, researched, both],
            new[]
            {
                Get(value, Make(false, false)),
                Get(value, Make(true, false)),
                Get(value, Make(false, true)),
                Get(value, Make(true, true)),
            }
        );
    }

    [Fact]
    public void More_bunkers_than_stores_shelter_all_of_them()
    {
        // Without a dock, radar or research, to show the values a port falls back to.
        var port = new PortValues(
            tables,
            new ShipBonuses(tables),
            new() { Buildings = [(10013, 1), (10013, 1)] }
        );
        // Two bunkers of 60 would make 120, but the share is capped at 100.
        Assert.Equal(100, port.Sheltered);
        // Only the basic fleet cost is left. Level 9 is not in the table, so its yield is 0 and Of
        // returns null.
        Assert.Equal((100, 0, 0), (port.FleetLoad, port.RadarReach, port.GetYield(10006, 9)));
        Assert.Null(port.Of(10006, 9));
    }

    /// <summary>
    /// Names without an arm of their own, "reach by radar" among them, give RadarReach. That is 84
    /// for radars of 72 and 84, as the farther one counts and they are not summed.
    /// </summary>
    private static int Get(string value, PortValues port) =>
        value switch
        {
            "strength of a dock" => port.Of(10001, 1)!.Hp,
            "time for a dock" => port.Of(10001, 1)!.UpTime,
            "power of a mine" => port.Of(10017, 1)!.Power,
            "mines allowed" => port.GetAllowed(10017, 4),
            "load at a military port" => port.Of(10018, 1)!.FleetCost,
            "load of a fleet" => port.FleetLoad,
            "gold in an hour" => port.GetYield(MinedResource.OfReward(RewardType.GOLD)!),
            "gold of an island" => port.GetYield(new ConfigItemResIsland { Production = 5 }),
            "room for gold" => port.GetStorage(MinedResource.OfReward(RewardType.GOLD)!),
            "safe from raids" => port.Sheltered,
            _ => port.RadarReach,
        };

    private PortValues Make(bool hasBought, bool hasResearched)
    {
        var make = new PortMake
        {
            Buildings = [(10001, 1), (10006, 1), (10006, 2), (10013, 1), (10014, 1), (10014, 2)],
        };
        if (hasBought)
        {
            // Ornament 1 gives 20 percent, ornament 2 a plain 50, as type 2 is a percentage and
            // type 1 a number.
            make.Bonuses = [Bonus(1, 2, 20), Bonus(2, 1, 50)];
            make.MonthCards = [1, 2];
            // Cards 3 and 2 are both of type 6, with 50 and 10; the expected load contains only
            // the 10.
            make.ShopCards = [3, 1, 2];
        }
        // Takes in all nine research ids at sequence 0; it must happen before PortValues is built
        // from this port.
        if (hasResearched)
            make.Research.Calculation(tables, Enumerable.Range(1, 9).Select(id => (id, 0)));
        return new(tables, new ShipBonuses(tables), make);
    }

    /// <summary>
    /// The spaces between the closing braces are needed: in a raw string with two dollar signs, two
    /// literal braces in a row would be taken for the end of an interpolation.
    /// </summary>
    private static JsonData Bonus(int id, int type, int value) =>
        JsonData.Parse(
            $$"""{"buff":{"id":{{id}},"value":{"type":{{type}},"value":{{value}} } } }"""
        );
}
