/*
 * Checks how TechnologyAdditionManager applies the player's technologies to a value. The
 * constructor fills three trees with rows at level 0 and tells the manager which of them the
 * player has; the tests then ask for ships by kind and for buildings.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Tests.Tech;

public sealed class TechnologyAdditionTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly TechnologyAdditionManager additions = new();

    public TechnologyAdditionTests()
    {
        var tables = ConfigManager.GetInstance();
        tables
            .TechnologyCV()
            .Fill(
                "Id;Seq;AdditionType;Value",
                """1;0;54;{"type1":1,"value1":2}""",
                """2;0;54;{"type1":1,"value1":3}""",
                """3;0;56;{"value1":3}"""
            );
        tables
            .TechnologyCA()
            .Fill("Id;Seq;AdditionType;Value", """5;0;49;{"type1":2,"value1":10}""");
        tables
            .TechnologyGovernment()
            .Fill(
                "Id;Seq;AdditionType;Value",
                """1;0;70;{"type1":1,"value1":-5}""",
                """2;0;57;{"type1":1,"value1":9}"""
            );
        // Entry 2 has no level and is still read as level 0, and 9 has no row and must be passed
        // over.
        additions.Init(
            JsonData.Parse(
                """
                {"technology_cv":{"1":{"lv":0},"2":{},"3":{"lv":0},"9":{"lv":0}},"technology_ca":{"5":{"lv":0}},
                "technology_government":{"1":{"lv":0},"2":{"lv":0}}}
                """
            )
        );
    }

    public void Dispose() => core.Dispose();

    /// <summary>
    /// Two carrier rows raise the number of fighters, and the last one counts alone: 6 + 3 = 9, not
    /// 11. The row for their hit points has no type1 and adds nothing. With type1 2 the value is a
    /// percentage: 150 + 10 % = 165. A battleship gets nothing from the cruisers' tree, and
    /// ShipType.All has no tree.
    /// </summary>
    [Theory]
    [InlineData(ShipType.AircraftCarrier, TechnologyAdditionType.FighterNum, 6, 9)]
    [InlineData(ShipType.AircraftCarrier, TechnologyAdditionType.FighterHp, 6, 6)]
    [InlineData(ShipType.Cruiser, TechnologyAdditionType.CruiserMainGunRange, 150, 165)]
    [InlineData(ShipType.BattleShip, TechnologyAdditionType.CruiserMainGunRange, 150, 150)]
    [InlineData(ShipType.All, TechnologyAdditionType.FighterNum, 6, 6)]
    public void A_ship_gets_what_her_own_tree_adds_last(
        int kind,
        int type,
        float value,
        float expected
    ) => Assert.Equal(expected, additions.GetShipAddition(kind, type, value));

    [Fact]
    public void A_tree_adds_only_what_is_its_own()
    {
        // The government row adds -5, so 20 becomes 15. Its other row is for battleships' hit
        // points and has no effect on a building.
        Assert.Equal(15, additions.GetBuildingAddition(TechnologyAdditionType.ShoreGunRange, 20));
        Assert.Equal(20, additions.GetBuildingAddition(TechnologyAdditionType.BattleShipHp, 20));
    }
}
