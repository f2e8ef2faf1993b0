using System.Numerics;
using Saltmere.Engine;
using static Saltmere.Game.Island.BuildPositionUtil;

namespace Saltmere.Game.Tests.Island;

public sealed class GridTests : IDisposable
{
    private readonly TestCore core = new();

    public GridTests() => ResetMapSize();

    public void Dispose()
    {
        ResetMapSize();
        core.Dispose();
    }

    [Theory]
    [InlineData(0, 495, 967.5)]
    [InlineData(1, 517.5, 900)]
    [InlineData(2, 450, 877.5)]
    [InlineData(3, 427.5, 945)]
    public void A_footprint_turns_about_its_first_cell(int turns, float x, float z)
    {
        var first = new Vector2(10, 20);
        var middle = CoordinateToPosition(first, 2, 3, turns);
        Assert.Equal(new Vector2(x, z), middle);
        Assert.Equal(first, PositionToCoordinateByRotate(middle, 2, 3, turns));
    }

    [Fact]
    public void Cells_are_counted_in_rows_from_1()
    {
        Assert.Equal(new Vector2(349, 0), CellToCoordinate(350));
        Assert.Equal(122500, CoordinateToCell(349, 349));
        Assert.Equal(
            (1, 1, 352),
            (PositionToCell(44.9f, 0), PositionToCell(-44.9f, 0), PositionToCell(45, 45))
        );
        Assert.Equal([7, 8, 357, 358], GetPosListInMap(7, 2, 2));
        Assert.Equal(
            [1, 13, 16, 4, 1],
            Enumerable.Range(0, 5).Select(turns => GetRotatedPos(1, turns, 4))
        );
    }

    [Fact]
    public void Each_map_has_its_own_width()
    {
        SetMapSize(60);
        Assert.Equal(60, MaxCellNumber);
        World.Current.Scenes.Register("GuildMainScene", () => { });
        World.Current.Scenes.Load("GuildMainScene");
        core.Step();
        Assert.Equal(Core.Data.Const.UNION_WIDTH, MaxCellNumber);
    }

    [Fact]
    public void A_cell_of_a_square_is_found_from_its_middle()
    {
        for (var cell = 1; cell <= 49; cell++)
        {
            var middle =
                CellToLocalPos(cell, 7, 0) + new Vector3(WidthOneCell / 2f, 0, WidthOneCell / 2f);
            Assert.Equal(cell, PositionToCellForEditor(middle, 7));
        }
    }
}
