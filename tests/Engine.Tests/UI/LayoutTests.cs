using System.Numerics;

namespace Saltmere.Engine.Tests;

public class LayoutTests
{
    private static string Places(SceneObject parent) =>
        string.Join(
            " ",
            parent
                .Children.Where(child => child.IsActive)
                .Select(child =>
                {
                    var rect = child.Rect!;
                    var corner = rect.AnchoredPosition - rect.Size * rect.Pivot;
                    return $"{corner.X:0},{-corner.Y - rect.Height:0},{rect.Width:0},{rect.Height:0}";
                })
        );

    [Theory]
    [InlineData(Axes.None, Alignment.TopLeft, "5,5,50,20 65,5,30,40")]
    [InlineData(Axes.None, Alignment.Center, "105,40,50,20 165,30,30,40")]
    [InlineData(Axes.None, Alignment.BottomRight, "205,75,50,20 265,55,30,40")]
    [InlineData(Axes.Both, Alignment.TopLeft, "5,5,140,90 155,5,140,90")]
    [InlineData(Axes.Height, Alignment.Left, "5,5,50,90 65,5,30,90")]
    public void A_row_places_its_children(Axes expand, Alignment align, string expected)
    {
        using var ui = new UiWorld();
        var row = ui.Add<Row>(10, 10, 300, 100);
        (row.Gap, row.Padding, row.Expand, row.Align) = (
            10,
            new Margins(5, 5, 5, 5),
            expand,
            align
        );
        ui.Add<Image>(0, 0, 50, 20, row.Object).Rect.Pivot = Vector2.One;
        ui.Add<Image>(0, 0, 30, 40, row.Object);
        ui.Add<Image>(0, 0, 30, 40, row.Object).Object.SetActive(false);
        ui.Step();
        Assert.Equal(expected, Places(row.Object));
    }

    [Fact]
    public void Wishes_share_the_room_and_shrink_where_it_lacks()
    {
        using var ui = new UiWorld();
        var column = ui.Add<Column>(0, 0, 100, 300);
        var first = ui.Add<LayoutElement>(0, 0, 100, 10, column.Object);
        var second = ui.Add<LayoutElement>(0, 0, 100, 10, column.Object);
        first.PreferredHeight = 100;
        second.PreferredHeight = 50;
        second.FlexibleHeight = 1;
        ui.Step();
        Assert.Equal("0,0,100,100 0,100,100,200", Places(column.Object));
        first.MinHeight = 80;
        second.MinHeight = 0;
        column.Object.Rect!.Height = 115;
        ui.Step();
        Assert.Equal("0,0,100,90 0,90,100,25", Places(column.Object));
    }

    [Fact]
    public void A_grid_fills_its_rows_one_after_the_other()
    {
        using var ui = new UiWorld();
        var grid = ui.Add<Grid>(0, 0, 230, 300);
        (grid.Cell, grid.Gap) = (new Vector2(60, 40), new Vector2(10, 5));
        for (var i = 0; i < 4; i++)
            ui.Add<Image>(0, 0, 1, 1, grid.Object);
        ui.Step();
        Assert.Equal("0,0,60,40 70,0,60,40 140,0,60,40 0,45,60,40", Places(grid.Object));
        grid.Columns = 2;
        grid.Align = Alignment.Bottom;
        ui.Step();
        Assert.Equal("50,215,60,40 120,215,60,40 50,260,60,40 120,260,60,40", Places(grid.Object));
    }

    [Fact]
    public void A_longer_text_deep_inside_moves_everything_that_follows()
    {
        using var ui = new UiWorld();
        var list = ui.Add<Column>(0, 0, 200, 10);
        list.Expand = Axes.Width;
        list.Object.Add<SizeFitter>().Axes = Axes.Height;
        var card = ui.Add<Column>(0, 0, 200, 10, list.Object);
        card.Expand = Axes.Width;
        card.Object.Add<SizeFitter>().Axes = Axes.Height;
        var label = ui.Add<Label>(0, 0, 200, 10, card.Object);
        label.Text = "short";
        label.Object.Add<SizeFitter>().Axes = Axes.Height;
        var last = ui.Add<Image>(0, 0, 200, 50, list.Object);
        ui.Step();
        var line = Font.Default.LineHeight(label.FontSize);
        Assert.Equal(line, card.Object.Rect!.Height, 0.1f);
        label.Text = "long enough to take several lines in this narrow column";
        ui.Step();
        var lines = label.LineCount;
        Assert.True(lines > 2);
        Assert.Equal(lines * line, card.Object.Rect.Height, 0.1f);
        Assert.Equal(lines * line + 50, list.Object.Rect!.Height, 0.1f);
        Assert.Equal(-lines * line, last.Rect.AnchoredPosition.Y, 0.1f);

        list.Object.Rect.Width = 400;
        ui.Step();
        Assert.True(label.LineCount < lines);
        Assert.Equal(label.LineCount * line + 50, list.Object.Rect.Height, 0.1f);
    }

    [Fact]
    public void Without_a_change_children_stay_where_others_put_them()
    {
        using var ui = new UiWorld();
        var row = ui.Add<Row>(0, 0, 300, 100);
        var child = ui.Add<Image>(0, 0, 50, 20, row.Object);
        ui.Step();
        child.Rect.AnchoredPosition = new Vector2(77, 0);
        ui.Step();
        Assert.Equal(77, child.Rect.AnchoredPosition.X);
        ui.Add<Image>(0, 0, 50, 20, row.Object);
        ui.Step();
        Assert.Equal(0, child.Rect.AnchoredPosition.X);
    }
}
