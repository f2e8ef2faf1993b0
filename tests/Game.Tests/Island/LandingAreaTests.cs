/*
 * Checks the rectangle around the islands that a fleet may not enter. Around feeds islands one by
 * one into an IslandArea, then AddConstArea widens it by 35 cells a side and keeps it on the map.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;

namespace Saltmere.Game.Tests.Island;

public sealed class LandingAreaTests
{
    [Fact]
    public void No_fleet_enters_near_islands()
    {
        // The smallest x is 100 - 35 = 65 and the largest 130 + 9 + 35 = 174; y runs from 90 - 35
        // = 55 to 100 + 12 + 35 = 147.
        Assert.Equal(new IslandArea(65, 174, 55, 147), Around((100, 100, 12), (130, 90, 9)));
        // Here 330 + 8 + 35 = 373 is cut to the map's width of 350, and the lower bounds stop at
        // 0.
        Assert.Equal(new IslandArea(0, 350, 0, 45), Around((0, 0, 10), (330, 2, 8)));
    }

    private static IslandArea Around(params (int X, int Y, int Size)[] islands)
    {
        FightMap.Instance.SetMapWidth(350);
        var area = default(IslandArea);
        // Cell numbers start at 1, hence the + 1 after column and row. The map width must be set
        // first and match the 350 used here.
        foreach (var (x, y, size) in islands)
            area.CalculateArea(x + y * 350 + 1, size);
        area.AddConstArea();
        return area;
    }
}
