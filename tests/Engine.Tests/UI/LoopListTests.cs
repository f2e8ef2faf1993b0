using System.Numerics;

namespace Saltmere.Engine.Tests;

public class LoopListTests
{
    private static LoopList Make(UiWorld ui, Growth direction, Func<int, float>? size = null)
    {
        var area = ui.Add<HitArea>(0, 0, 200, 200).Object.Add<ScrollArea>();
        (area.IsHorizontal, area.IsVertical) = (direction.Axis() == 0, direction.Axis() == 1);
        area.Content = ui.Add<Rect>(0, 0, 200, 200, area.Object);
        var model = ui.Add<Image>(0, 0, 50, 50, area.Content.Object);
        model.Object.Name = "RowBlueprint";
        model.Object.SetActive(false);
        var list = area.Object.Add<LoopList>();
        list.Direction = direction;
        list.Gap = 10;
        list.Begin(
            1000,
            (from, index) =>
            {
                var row = from.NewRow("RowBlueprint");
                if (size != null)
                    row.Rect.Height = size(index);
                return row;
            }
        );
        return list;
    }

    private static string Seen(LoopList list) =>
        string.Join(
            ' ',
            list.Shown.OrderBy(row => row.Key)
                .Select(row =>
                {
                    var corner = list.Object.PointToLocal(
                        row.Value.Object.PointToWorld(new Vector3(row.Value.Rect.Min, 0))
                    );
                    return $"{row.Key}@{corner.X:0},{corner.Y + 200:0}";
                })
        );

    [Theory]
    [InlineData(Growth.Down, "0@0,150 1@0,90 2@0,30 3@0,-30", "7@0,150 8@0,90 9@0,30 10@0,-30")]
    [InlineData(Growth.Up, "0@0,0 1@0,60 2@0,120 3@0,180", "7@0,0 8@0,60 9@0,120 10@0,180")]
    [InlineData(
        Growth.Right,
        "0@0,150 1@60,150 2@120,150 3@180,150",
        "7@0,150 8@60,150 9@120,150 10@180,150"
    )]
    [InlineData(
        Growth.Left,
        "0@150,150 1@90,150 2@30,150 3@-30,150",
        "7@150,150 8@90,150 9@30,150 10@-30,150"
    )]
    public void Rows_in_view_have_objects(Growth direction, string atStart, string atRow7)
    {
        using var ui = new UiWorld();
        var list = Make(ui, direction);
        Assert.Equal(atStart, Seen(list));
        list.MoveTo(7);
        Assert.Equal(atRow7, Seen(list));
        list.MoveTo(999);
        Assert.Equal([996, 997, 998, 999], list.Shown.Keys.Order());
        Assert.InRange(list.Area.Content!.Object.ChildCount, 5, 7);
        list.SetRowCount(2, resetPosition: false);
        ui.Step(60);
        Assert.Equal([0, 1], list.Shown.Keys.Order());
        list.SetRowCount(1, resetPosition: true);
        Assert.Equal([0], list.Shown.Keys);
    }

    [Fact]
    public void Rows_of_unknown_size_appear_above_without_a_jump()
    {
        using var ui = new UiWorld();
        var list = Make(ui, Growth.Down, index => 40 + index % 5 * 10);
        list.MoveTo(500);
        float TopOf(int row) => list.RowAt(row)!.Object.Position.Y;
        ui.Drag(100, 20, 100, 60, release: false);
        var before = TopOf(501);
        ui.World.Pointers.Move(0, UiWorld.Pixel(100, 75));
        ui.Step();
        Assert.Equal(before + -15, TopOf(501), 0.1f);
        Assert.Contains(499, list.Shown.Keys);
        var next = TopOf(501);
        list.RowAt(500)!.Rect.Height += 25;
        list.NoteSizeChange(500);
        Assert.Equal(next - 25, TopOf(501), 0.1f);
    }
}
