using System.Numerics;
using System.Text;

namespace Saltmere.Engine.Tests;

public class TextTests
{
    private static readonly TextStyle Style = new(Font.Default, 20);

    private static string[] Lines(string text, float width)
    {
        var layout = new TextLayout();
        layout.Build(text, Style, width);
        return [.. layout.Lines.Select(line => text[line.First..line.End].TrimEnd())];
    }

    [Theory]
    [InlineData("one two three", 1000, "one two three")]
    [InlineData("one two three", 90, "one two|three")]
    [InlineData("one\ntwo\n", 1000, "one|two|")]
    [InlineData("two-masted", 80, "two-|masted")]
    [InlineData("一二三四五，六", 105, "一二三四|五，六")]
    [InlineData("<b>one</b> <color=red>two</color>", 50, "<b>one</b>|<color=red>two</color>")]
    public void Lines_end_where_a_reader_expects_it(string text, float width, string expected) =>
        Assert.Equal(expected.Split('|'), Lines(text, width));

    [Fact]
    public void A_word_too_long_for_a_line_is_broken_within_its_width()
    {
        var layout = new TextLayout();
        layout.Build("Donaudampfschiff", Style, 60);
        Assert.True(layout.HasBrokenWord);
        Assert.All(layout.Lines, line => Assert.InRange(line.Width, 1, 60.1f));
        Assert.Equal(16, layout.Glyphs.Length);
    }

    [Theory]
    [InlineData("a<color=#FF0000>b<color=blue>c</color>d</color>e", "-RBR-")]
    [InlineData(
        "1 < 2 <b> <color=red>x <size=big>y</size>",
        "------------------------------------"
    )]
    [InlineData("<color=#0F0>a</color></color>", "G--------")]
    [InlineData("<size=NaN>a</size>", "------------------")]
    public void Colour_tags_nest_and_what_is_no_tag_is_text(string text, string colors)
    {
        var layout = new TextLayout();
        layout.Build(text, Style);
        var found = new StringBuilder();
        foreach (var glyph in layout.Glyphs)
            found.Append(
                glyph.Color < 0
                    ? '-'
                    : "RGB"[
                        layout.Colors[glyph.Color] switch
                        {
                            { R: 1 } => 0,
                            { G: 1 } => 1,
                            _ => 2,
                        }
                    ]
            );
        Assert.Equal(colors, found.ToString());
    }

    [Fact]
    public void Each_character_of_the_source_has_four_vertices_at_its_place()
    {
        using var ui = new UiWorld();
        var label = ui.Add<Label>(0, 0, 400, 40);
        label.Text = "To <b>a</b> fi 👍é";
        ui.Draw();
        var vertices = label.Mesh.Vertices;
        Assert.True(vertices.Length >= label.Text.Length * 4);
        var pen = float.NegativeInfinity;
        for (var i = 0; i < label.Text.Length; i++)
        {
            Assert.True(vertices[i * 4].Position.X >= pen - 2, $"character {i}");
            pen = vertices[i * 4].Position.X;
        }
        var isDrawn = vertices[6 * 4 + 2].Position.X - vertices[6 * 4].Position.X > 5;
        Assert.True(isDrawn, "the bold a stands at its index in the source");
        Assert.Equal(vertices[3 * 4].Position, vertices[3 * 4 + 2].Position);
    }

    [Theory]
    [InlineData(640, false)]
    [InlineData(960, false)]
    [InlineData(960, true)]
    [InlineData(1433, false)]
    public void Glyphs_are_drawn_pixel_for_pixel_on_every_canvas(int height, bool hasOwnCanvas)
    {
        using var ui = new UiWorld();
        ui.World.Drawing.Resize(new Vector2(height * 16 / 9, height));
        var label = ui.Add<Label>(33.3f, 21.7f, 400, 40);
        label.Text = "x";
        if (hasOwnCanvas)
            label.Object.Add<Canvas>();
        var draw = ui.Draw().Passes[^1].Draws.Single(item => item.Ui != null);
        var scale = height / 640f;
        var (low, high) = (draw.Ui!.Vertices[0], draw.Ui.Vertices[2]);
        var pixels = (high.Position - low.Position) * scale;
        var texels = (high.Uv - low.Uv) * GlyphPages.PageSize;
        Assert.Equal(texels.X, pixels.X, 0.01f);
        Assert.Equal(-texels.Y, pixels.Y, 0.01f);
        var corner = Vector3.Transform(new Vector3(low.Position, 0), draw.World);
        Assert.Equal(MathF.Round(corner.X), corner.X, 0.02f);
        Assert.Equal(MathF.Round(corner.Y), corner.Y, 0.02f);
    }

    [Fact]
    public void Measures_agree_with_what_is_laid_out()
    {
        using var ui = new UiWorld();
        var label = ui.Add<Label>(0, 0, 100, 50);
        label.FontSize = 24;
        label.Text = "AAAA AAAA AAAA AAAA";
        var sum = 4 * Font.Default.Advance(new Rune('A'), 24);
        Assert.Equal(sum, label.Measure("AAAA").X, 0.5f);
        Assert.Equal(4, label.LineCount);
        Assert.Equal(4 * Font.Default.LineHeight(24), label.PreferredHeight, 0.1f);
        Assert.Equal(5, label.VisibleCharacters);
        label.BestFit = true;
        Assert.True(label.VisibleCharacters > 5);
        label.LineSpacing = 2;
        label.BestFit = false;
        Assert.Equal(7 * Font.Default.LineHeight(24), label.PreferredHeight, 0.1f);
    }

    [Fact]
    public void Characters_that_the_font_lacks_come_from_its_fallbacks()
    {
        var bold = Font.Default.Face(true);
        Assert.Same(bold, Font.Default.FaceFor('A', true));
        Assert.False(bold.Has(0x2654));
        Assert.Null(Font.Load("broken", [1, 2, 3]));
        // Where no font has the wide form of a sign, the plain one stands in its place.
        Assert.Equal(bold.Shape(":"), bold.Shape("\uFF1A"));
    }
}
