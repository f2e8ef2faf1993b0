using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Campaigns;

public sealed class ExpeditionFleetTests : IDisposable
{
    private const int Base = 3;

    private readonly WindowGame game = new();

    public ExpeditionFleetTests()
    {
        var tables = ConfigManager.GetInstance();
        // The class says the kind and the quality.
        tables
            .Ship()
            .Fill(
                "Id;Kind;Quality;Level",
                "41;4;1;1",
                "42;4;2;1",
                "31;3;1;1",
                "32;3;2;5",
                "11;1;1;1"
            );
        tables
            .expeditionConditio()
            .Fill(
                "Id;Num;Level;Quality;Kind;ShipId",
                "1;1;0;0;4;0",
                "2;1;0;0;3;0",
                "3;2;0;2;0;0",
                "4;1;0;0;1;0",
                "5;1;0;0;0;32",
                "6;3;0;0;3;0",
                "7;1;0;0;2;0"
            );
    }

    public void Dispose() => game.Dispose();

    /// <param name="owned">The classes of the player's ships, in their order; a minus for one that is away.</param>
    /// <param name="fleet">The places of those that go.</param>
    [Theory]
    [InlineData("41 41 41 41 41 41 31", "1 2", "1 7 2 3 4")]
    [InlineData("41 41 41 41 41 31 42 32", "1 2 3", "7 8 1 2 3")]
    [InlineData("41 41 41 41 41 -31 31", "2", "7 1 2 3 4")]
    [InlineData("41 41 41 41 41 31 32", "7 5", "7 1 2 3 4")]
    [InlineData("41 41 41 41 41 31", "7", "1 2 3 4 5")]
    [InlineData("31 41 11 41 41 41 31 31", "6 1 4", "1 7 8 2 3")]
    [InlineData("41 41 31", "1 2", "1 2 3")]
    public void The_best_fleet_has_what_the_base_asks_for(
        string owned,
        string conditions,
        string fleet
    )
    {
        DataPool.Instance.shipDataMgr.Init(
            new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    Numbers(owned)
                        .Select(
                            (type, at) =>
                                new JsonData
                                {
                                    ["ship_id"] = at + 1,
                                    ["type"] = Math.Abs(type),
                                    ["expedition_base"] = type < 0 ? 7 : 0,
                                    ["main_gun_list"] = JsonData.Parse(
                                        $$"""[{"gun_id":{{at + 1}},"position":1}]"""
                                    ),
                                }
                        )
                ),
            }
        );
        var expeditions = UIExpeditionManager.GetInstance();
        expeditions.ClearExpeditionConditionByBaseId(Base);
        foreach (var condition in Numbers(conditions))
            expeditions.AddExpeditionCondition(Base, condition);
        Assert.Equal(Numbers(fleet), expeditions.AutoConfigExpeditionShipByBaseId(Base));
    }

    private static IEnumerable<int> Numbers(string text) => text.Split(' ').Select(int.Parse);
}
