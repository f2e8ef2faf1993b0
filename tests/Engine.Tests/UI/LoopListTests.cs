using System.Numerics;

namespace Saltmere.Engine.Tests;

public sealed class LoopListTests : IDisposable
{
    private readonly UiWorld ui = new();
    private readonly List<string> told = [];
    private float size = 50;

    public void Dispose() => ui.Dispose();

    /// <summary>A view of 200 by 200 with cells of 50 and gaps of 10.</summary>
    private LoopList<Image> Make(Growth direction, int count, Func<int, float>? sizes = null)
    {
        var area = ui.Add<HitArea>(0, 0, 200, 200).Object.Add<ScrollArea>();
        (area.IsHorizontal, area.IsVertical) = (direction.Axis() == 0, direction.Axis() == 1);
        area.Content = ui.Add<Rect>(0, 0, 200, 200, area.Object);
        area.Content.Pin(
            new Vector2(direction == Growth.Left ? 1 : 0, direction == Growth.Up ? 0 : 1)
        );
        var group = area.Content.Object.Add<Column>();
        (group.Gap, group.Expand) = (10, Axes.Both);
        LoopList<Image> list = null!;
        list = new LoopList<Image>(area.Object, direction)
        {
            SizeOf = index => sizes?.Invoke(index) ?? size,
            CellFor = index =>
            {
                if (index == 13)
                    throw new InvalidOperationException("unlucky");
                var cell = list.Take("Cell") ?? new SceneObject("Cell").Add<Image>();
                cell.Object.Tag = $"{index}";
                return cell;
            },
            KindOf = cell => cell.Object.Name,
            Shown = (_, index, isShown) => told.Add($"{(isShown ? '+' : '-')}{index}"),
        };
        list.Reload(count);
        return list;
    }

    /// <summary>The cells in their order as siblings, each with its distance from the view's start.</summary>
    private static string Seen(LoopList<Image> list, Growth direction) =>
        string.Join(
            ' ',
            list.Content.Object.Children.Where(child => child.IsActive)
                .Select(cell =>
                {
                    var view = list.Area.Object;
                    var rect = cell.Rect!;
                    var low = view.PointToLocal(cell.PointToWorld(new Vector3(rect.Min, 0)));
                    var high = view.PointToLocal(cell.PointToWorld(new Vector3(rect.Max, 0)));
                    var at = direction switch
                    {
                        Growth.Down => 0 - high.Y,
                        Growth.Up => low.Y + 200,
                        Growth.Right => low.X,
                        _ => 200 - high.X,
                    };
                    return $"{cell.Tag}@{at:0}";
                })
        );

    [Theory]
    [InlineData(Growth.Down)]
    [InlineData(Growth.Up)]
    [InlineData(Growth.Right)]
    [InlineData(Growth.Left)]
    public void Entries_in_view_have_cells_in_order(Growth direction)
    {
        var list = Make(direction, 1000);
        Assert.Equal("0@0 1@60 2@120 3@180", Seen(list, direction));
        list.ScrollTo(list.EdgeOf(7, true) + 10);
        Assert.Equal("7@0 8@60 9@120 10@180", Seen(list, direction));
        list.ScrollTo(330);
        Assert.Equal("5@-30 6@30 7@90 8@150", Seen(list, direction));
        list.ScrollTo(float.MaxValue);
        Assert.Equal("996@-30 997@30 998@90 999@150", Seen(list, direction));
        Assert.Equal(1, list.Share);
        Assert.Equal(4, list.Cells.Count);
        list.Reload(2);
        Assert.Equal("0@0 1@60", Seen(list, direction));
        Assert.Equal(0, list.Passed);
    }

    [Fact]
    public void Only_what_enters_is_filled_and_what_leaves_waits_in_line()
    {
        var list = Make(Growth.Down, 1000);
        var first = list.Cells[0];
        told.Clear();
        list.ScrollTo(85);
        Assert.Equal(["-0", "+4"], told);
        Assert.Same(first, list.Cells[4]);
        told.Clear();
        list.ScrollTo(0);
        Assert.Equal(["-4", "+0"], told);
        told.Clear();
        list.ScrollTo(6000);
        Assert.Equal("-0 -1 -2 -3 +100 +101 +102 +103", string.Join(' ', told));
        Assert.Same(first, list.Cells[100]);
    }

    [Fact]
    public void A_cell_that_fails_leaves_a_gap_and_nothing_else()
    {
        var list = Make(Growth.Down, 100);
        list.ScrollTo(720);
        Assert.Equal("12@0 14@120 15@180", Seen(list, Growth.Down));
        Assert.Single(ui.Errors);
        list.ScrollTo(730);
        list.Reload(100);
        Assert.Equal(3, list.Cells.Count);
        list.ScrollTo(0);
        Assert.Equal("0@0 1@60 2@120 3@180", Seen(list, Growth.Down));
        list.Reload(0);
        Assert.Empty(list.Cells);
        Assert.Empty(Seen(list, Growth.Down));
    }

    [Fact]
    public void Dragging_shows_every_entry_that_comes_into_view_in_the_same_frame()
    {
        var list = Make(Growth.Down, 1000, index => 40 + index % 5 * 10);
        ui.Drag(100, 190, 100, 20, release: false);
        Assert.InRange(list.Passed, 150, 175);
        ui.World.Pointers.Release(0, UiWorld.Pixel(100, 20));
        for (var frame = 0; frame < 60; frame++)
        {
            ui.Step();
            var (last, view) = (list.Cells[list.End - 1].Rect, list.Area.Object.Rect!);
            Assert.True(
                last.Object.PointToWorld(new Vector3(last.Min, 0)).Y
                    <= view.Object.PointToWorld(new Vector3(view.Min, 0)).Y + 10
            );
        }
        Assert.True(list.Passed > 180);
    }

    [Fact]
    public void An_entry_that_leaves_hands_its_place_to_the_next()
    {
        var list = Make(Growth.Down, 1000);
        var (gone, next) = (list.Cells[1], list.Cells[2]);
        told.Clear();
        list.TakeOut(1, true, (_, index) => told.Add($"{index}"));
        Assert.Equal(["+4", "1", "2", "3"], told);
        Assert.Same(next, list.Cells[1]);
        Assert.Equal((0, 4, 999), (list.First, list.End, list.Count));
        list.Store(gone);
        list.Refresh(999);
        ui.Step();
        Assert.Equal("0@0 2@60 3@120 4@180", Seen(list, Growth.Down));
        Assert.Same(gone, list.Take("Cell"));
    }

    [Fact]
    public void New_sizes_move_the_cells_that_stay()
    {
        var list = Make(Growth.Down, 10);
        var second = list.Cells[1];
        second.Rect.AnchoredPosition += new Vector2(8, 0);
        size = 80;
        list.NoteSize(0);
        ui.Step();
        Assert.Equal("0@0 1@90 2@150", Seen(list, Growth.Down));
        Assert.Equal(8, second.Rect.AnchoredPosition.X);
        list.Refresh(10);
        ui.Step();
        Assert.Equal("0@0 1@90 2@180", Seen(list, Growth.Down));
        // Given to another entry, it stands in line again.
        list.ScrollTo(400);
        Assert.All(list.Cells.Values, cell => Assert.Equal(0, cell.Rect.AnchoredPosition.X));
    }
}
