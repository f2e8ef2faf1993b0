/*
 * Checks the rules for laying out a port: where buildings may stand, how islands may touch, and
 * how roads are found and shaped. The constructor fills small tables by hand and puts two islands
 * next to each other, and the tests then move or turn them and ask BuildCheck. The road tests need
 * no islands; they call IslandPath and IslandPathObj directly on a grid 7 cells wide. Cells are
 * numbered from 1, row by row.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.Island;

/// <summary>Two islands of 4 by 4 cells: two rows to build on, a dock row above them, the rest is water.</summary>
public sealed class LayoutTests : IDisposable
{
    private const int Row = 350;
    /// <summary>
    /// Column 100, row 100 of the map; adding x + y * Row to it gives the cell at that offset on
    /// the first island.
    /// </summary>
    private const int First = 100 + 100 * Row + 1;

    private readonly TestCore core = new();
    private readonly List<IslandObject> islands;

    public LayoutTests()
    {
        // The field initializer has already created the TestCore when this runs. Building sizes
        // matter to the cases below: 10006 covers 2 by 2 cells, 10001 covers 2 by 1, the others
        // one.
        var tables = ConfigManager.GetInstance();
        tables
            .Island()
            .Fill(
                "Id;Size;CanBuildPos;DockPos;NoBuildPos;DockRotation",
                "1;4;[1,2,3,4,5,6,7,8];[9,10,11,12];[13];0"
            );
        tables.Build().Fill("Id;CellX;CellY", "10001;2;1", "10006;2;2", "10012;1;1", "10017;1;1");
        islands = [Island(1, First, 0), Island(2, First + 4, 0)];
    }

    public void Dispose() => core.Dispose();

    [Theory]
    [InlineData(10006, 0, 0, 0, true)]
    [InlineData(10006, 3, 0, 0, false)] // on two islands
    [InlineData(10006, 0, 1, 0, false)] // partly on the dock
    [InlineData(10006, 0, 1, 1, true)] // turned, it reaches down
    [InlineData(10001, 0, 2, 0, true)]
    [InlineData(10001, 0, 0, 0, false)]
    [InlineData(10017, 1, 3, 0, true)]
    [InlineData(10017, 0, 3, 0, false)] // rocks
    public void Each_building_has_its_own_ground(int type, int x, int y, int turns, bool isRight)
    {
        // At offset (0, 1) the unturned 2 by 2 building covers rows 1 and 2, and row 2 is dock.
        // Turned once it covers rows 0 and 1, so the same cell becomes valid.
        Assert.Equal(isRight, IsRight(Build(type, First + x + y * Row, turns)));
        // The same building twice on one cell overlaps itself, so the check must fail even where a
        // single one is right.
        Assert.False(
            IsRight(
                Build(type, First + x + y * Row, turns),
                Build(type, First + x + y * Row, turns)
            )
        );
    }

    [Fact]
    public void On_a_turned_island_all_ground_turns_and_docks_face_its_water()
    {
        // One turn makes the dock row a dock column at x = 2. The ground at (2, 2) is therefore
        // refused, while a turned dock at (2, 3) reaches down to (2, 2) and fits.
        islands[0] = Island(1, First, 1);
        Assert.True(IsRight(Build(10012, First, 0)));
        Assert.False(IsRight(Build(10012, First + 2 * Row + 2, 0)));
        Assert.True(IsRight(Build(10001, First + 2 + 3 * Row, 1)));
        Assert.Equal(1, islands[0].GetDockRotateType());
    }

    [Theory]
    [InlineData(4, 0, true)]
    [InlineData(5, 0, false)] // apart
    [InlineData(3, 0, false)] // one on the other
    [InlineData(4, 4, false)] // only the corners meet
    [InlineData(4, 3, true)]
    public void Islands_lie_side_by_side(int x, int y, bool isRight)
    {
        // The islands are 4 wide, so an x of 4 touches without overlap. With y = 3 they still
        // share an edge one cell long; with y = 4 only a corner is left.
        islands[1].Cell = First + x + y * Row;
        Assert.Equal(isRight, BuildCheck.Instance.CheckIsland(islands));
    }

    [Fact]
    public void Roads_join_the_nearest_doors_first()
    {
        var open = Enumerable.Range(1, 49);
        var path = IslandPath.GetAllPath(
            7,
            open,
            [10],
            [
                [1],
                [3],
                [7],
                [49],
            ],
            out var ways
        );
        // Doors 1 and 3 are two steps apart and 3 and 7 four, so these roads come first. Three
        // roads are enough to connect four doors.
        Assert.Equal(
            [
                [3, 2, 1],
                [3, 4, 5, 6, 7],
            ],
            ways.Take(2)
        );
        Assert.Equal(3, ways.Count);
        Assert.DoesNotContain(10, path!);
        // A door that is walled in stays without a road.
        IslandPath.GetAllPath(
            7,
            open,
            [2, 8],
            [
                [1],
                [3],
                [7],
            ],
            out ways
        );
        Assert.Single(ways);
    }

    [Fact]
    public void A_failed_search_for_roads_is_told_and_lays_none()
    {
        // Select is lazy: 7 / 0 throws only when the search enumerates the cells, so the exception
        // arises inside GetAllPath, which logs it and returns null.
        var broken = new[] { 1, 0 }.Select(cell => 7 / cell);
        Assert.Null(
            IslandPath.GetAllPath(
                7,
                broken,
                [],
                [
                    [1],
                    [3],
                ],
                out var ways
            )
        );
        Assert.Empty(ways);
        Assert.Contains(
            "ChangeCellToValid exception found  islandSize:7 ",
            string.Concat(core.Errors)
        );
    }

    [Fact]
    public void A_road_at_the_edge_doesnt_go_on_in_the_next_row()
    {
        var piece = new IslandPathObj(8, 7);
        // Cell 8 starts the second row. Cell 7 is its neighbour by number but ends the row before,
        // so only 9 to the right and 15 above count.
        piece.CalculatePathType(new HashSet<int> { 7, 8, 9, 15 });
        Assert.Equal(IslandPathObj.PathType.Right_Up, piece.pathType);
        Assert.Equal(90, piece.pathData.yAngle);
    }

    private static IslandObject Island(int id, int cell, int turns) =>
        new()
        {
            IslandId = id,
            IslandType = 1,
            Cell = cell,
            RotateType = turns,
            IslandSceneObject = new SceneObject("island"),
        };

    private static BuildObject Build(int type, int cell, int turns) =>
        new()
        {
            BuildType = type,
            Cell = cell,
            RotateType = turns,
        };

    private bool IsRight(params List<BuildObject> builds) =>
        BuildCheck.Instance.CheckBuild(builds, islands, false);
}
