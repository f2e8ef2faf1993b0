using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns a laid out text into quads whose pixels lie exactly on the screen's.</summary>
internal static class TextQuads
{
    /// <summary>Above this many pixels a shift by parts of a pixel doesn't show.</summary>
    private const float ShiftedUpTo = 48;

    private static Texture?[] pages = new Texture?[256];

    public static void Fill(
        UiMesh mesh,
        Label label,
        TextLayout layout,
        int characters,
        int lineCount
    )
    {
        var scale = Math.Max(0.01f, label.PixelScale);
        var corner = label.Corner;
        var own = label is { IsFaint: true, FaintColor: { } faint } ? faint : label.Color;
        var packed = own.Packed;
        var glyphs = layout.Glyphs;
        var vertices = mesh.AddEmpty(characters + Extra(glyphs));
        if (pages.Length < vertices.Length / 4)
            pages = new Texture?[vertices.Length / 2];
        PlaceBlanks(vertices, layout, label, corner, characters);

        var extra = characters;
        var source = -1;
        var line = -1;
        var left = 0f;
        foreach (ref readonly var glyph in glyphs)
        {
            if (glyph.Line >= lineCount)
                break;
            if (glyph.Line != line)
            {
                line = glyph.Line;
                left = corner.X + label.Indent(line);
            }
            var quad = glyph.Source == source ? extra++ : glyph.Source;
            source = glyph.Source;
            var pen = new Vector2(left + glyph.X, corner.Y - layout.Lines[line].Baseline + glyph.Y);
            var color = glyph.Color < 0 ? packed : Combine(layout.Colors[glyph.Color], own);
            if (glyph.Face == null)
                PlaceRoom(vertices.Slice(quad * 4, 4), pen, glyph.Advance);
            else
                pages[quad] = Place(vertices.Slice(quad * 4, 4), glyph, pen, scale, color);
        }
        AddRuns(mesh, vertices.Length / 4);
    }

    private static int Extra(ReadOnlySpan<PlacedGlyph> glyphs)
    {
        var count = 0;
        for (var i = 1; i < glyphs.Length; i++)
            if (glyphs[i].Source == glyphs[i - 1].Source)
                count++;
        return count;
    }

    private static uint Combine(Color tag, Color own) => tag.WithAlpha(tag.A * own.A).Packed;

    private static void PlaceBlanks(
        Span<UiVertex> vertices,
        TextLayout layout,
        Label label,
        Vector2 corner,
        int characters
    )
    {
        for (var i = 0; i < characters; i++)
        {
            var (x, line) = layout.PlaceOf(i);
            var at = new Vector2(
                corner.X + label.Indent(line) + x,
                corner.Y - layout.Lines[line].Baseline
            );
            foreach (ref var vertex in vertices.Slice(i * 4, 4))
                vertex.Position = at;
        }
    }

    private static void PlaceRoom(Span<UiVertex> quad, Vector2 pen, float size)
    {
        quad[1].Position = pen + new Vector2(0, size);
        quad[2].Position = pen + new Vector2(size);
        quad[3].Position = pen + new Vector2(size, 0);
    }

    private static Texture? Place(
        Span<UiVertex> quad,
        in PlacedGlyph glyph,
        Vector2 pen,
        float scale,
        uint color
    )
    {
        var pixels = glyph.Size * scale;
        var enlarged = Math.Max(1, pixels / GlyphPages.LargestSize);
        var step = scale / enlarged;
        float x = pen.X * step,
            y = MathF.Round(pen.Y * step);
        var shift = 0;
        if (pixels <= ShiftedUpTo)
        {
            var quarters = (int)MathF.Round(x * 4);
            shift = quarters & 3;
            x = quarters >> 2;
        }
        var image = GlyphPages.Get(
            glyph.Face!,
            glyph.Glyph,
            (int)MathF.Round(pixels / enlarged * 4),
            shift,
            glyph.IsItalic,
            glyph.IsEmboldened
        );
        if (image.Page == null)
            return null;
        if (image.IsColored)
            color |= 0x00FFFFFF;
        const float texel = 1f / GlyphPages.PageSize;
        var min = new Vector2(x + image.Left, y + image.Top - image.Height) / step;
        var max = new Vector2(x + image.Left + image.Width, y + image.Top) / step;
        float right = image.U + image.Width * texel,
            bottom = image.V + image.Height * texel;
        quad[0] = new UiVertex(min, new Vector2(image.U, bottom), color);
        quad[1] = new UiVertex(new Vector2(min.X, max.Y), new Vector2(image.U, image.V), color);
        quad[2] = new UiVertex(max, new Vector2(right, image.V), color);
        quad[3] = new UiVertex(new Vector2(max.X, min.Y), new Vector2(right, bottom), color);
        return image.Page;
    }

    /// <summary>Quads without a picture go along with those around them.</summary>
    private static void AddRuns(UiMesh mesh, int count)
    {
        Texture? current = null;
        for (var i = 0; i < count; i++)
        {
            if (pages[i] != null && pages[i] != current)
            {
                if (current != null)
                    mesh.EndRun(current, i);
                current = pages[i];
            }
            pages[i] = null;
        }
        mesh.EndRun(current ?? Texture.White, count);
    }
}
