using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.Island;

public sealed class LandingAreaTests
{
    [Fact]
    public void No_fleet_enters_near_islands()
    {
        static int At(int x, int y) => x + y * 350 + 1;
        Assert.Equal(
            new IslandArea(65, 174, 55, 147),
            UIPlayerMainWindow.AreaOf([(At(100, 100), 12), (At(130, 90), 9)], 35, 350)
        );
        Assert.Equal(
            new IslandArea(0, 350, 0, 45),
            UIPlayerMainWindow.AreaOf([(At(0, 0), 10), (At(330, 2), 8)], 35, 350)
        );
    }
}
