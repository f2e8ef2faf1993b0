using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Tests.Ships;

public sealed class RepairTests
{
    private static readonly ConfigItemShip ship = new()
    {
        RepairTime = 600,
        RepairCostRes = JsonData.Parse("""{"gold":1000,"oil":10}"""),
    };

    [Theory]
    [InlineData(50, 200, 25, 450, 750)]
    [InlineData(1, 8, 12, 528, 880)]
    [InlineData(200, 200, 100, 0, 0)]
    [InlineData(300, 200, 100, 0, 0)]
    [InlineData(0, 200, 0, 600, 1000)]
    public void Time_and_cost_follow_the_lost_hit_points(
        int hp,
        int total,
        int left,
        int time,
        int gold
    )
    {
        Assert.Equal(
            (left, time, gold),
            (
                Repairs.GetLeft(hp, total),
                Repairs.GetTime(ship, hp, total),
                JsonUtil.GetInt32(Repairs.GetCost(ship, hp, total), "gold", -1)
            )
        );
    }
}
