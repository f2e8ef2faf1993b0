using SkiaSharp;

namespace Saltmere.Engine;

/// <summary>
/// A glyph's picture on a page: its corner seen from the pen on the baseline, and its size, in pixels. One with colours
/// of its own, such as a flag, keeps them whatever the text's colour is.
/// </summary>
internal sealed record GlyphImage(
    Texture? Page,
    float U,
    float V,
    int Left,
    int Top,
    int Width,
    int Height,
    bool IsColored = false
);

/// <summary>
/// Textures with the glyphs that were drawn so far, each made for the pixel size at which it shows. When they
/// take too much room, all start anew.
/// </summary>
internal static class GlyphPages
{
    public const int PageSize = 1024;
    public const float LargestSize = 256;

    private const int MostPages = 8;
    private const ushort Missing = 0;

    private static readonly Dictionary<ulong, GlyphImage> Known = [];
    private static readonly List<Texture> Pages = [];
    private static readonly GlyphImage Empty = new(null, 0, 0, 0, 0, 0, 0);
    private static readonly SKPaint Paint = new() { IsAntialias = true, Color = SKColors.White };

    private static int shelfX;
    private static int shelfY;
    private static int shelfHeight;
    private static (int Left, int Top, int Right, int Bottom)? changed;

    /// <summary>Rises when the pages start anew; quads filled before then need filling again.</summary>
    public static int Generation { get; private set; }

    /// <param name="face">The face that has the glyph.</param>
    /// <param name="glyph">Its number in the face.</param>
    /// <param name="size">Font size in quarters of a pixel.</param>
    /// <param name="shift">Quarters of a pixel by which it lies to the right.</param>
    /// <param name="italic">Slant it.</param>
    /// <param name="embolden">Thicken it, for faces without a bold weight.</param>
    public static GlyphImage Get(
        FontFace face,
        ushort glyph,
        int size,
        int shift,
        bool italic,
        bool embolden
    )
    {
        var key =
            (ulong)face.Id << 40
            | (ulong)glyph << 24
            | (ulong)(uint)size << 8
            | (ulong)(uint)shift << 4
            | (italic ? 2u : 0u)
            | (embolden ? 1u : 0u);
        if (!Known.TryGetValue(key, out var image))
            Known[key] = image = Make(face, glyph, size / 4f, shift / 4f, italic, embolden);
        return image;
    }

    /// <summary>Hands what was added to the renderer, once for all labels of a frame.</summary>
    public static void Publish()
    {
        if (changed is { } area)
            Pages[^1].Publish(area.Left, area.Top, area.Right - area.Left, area.Bottom - area.Top);
        changed = null;
    }

    private static GlyphImage Make(
        FontFace face,
        ushort glyph,
        float size,
        float shift,
        bool italic,
        bool embolden
    )
    {
        using var font = new SKFont(face.Typeface, size, 1, italic ? -0.2f : 0)
        {
            Hinting = SKFontHinting.None,
            Embolden = embolden,
        };
        using var path = glyph == Missing ? Box(size) : font.GetGlyphPath(glyph);
        // Glyphs without an outline are pictures, or blank.
        var isColored = path is not { IsEmpty: false };
        var bounds = isColored ? MeasurePicture(font, glyph) : path!.Bounds;
        if (bounds.IsEmpty)
            return Empty;
        int left = (int)MathF.Floor(bounds.Left + shift),
            top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right + shift) - left,
            height = (int)MathF.Ceiling(bounds.Bottom) - top;
        width = Math.Min(width, PageSize - 2);
        height = Math.Min(height, PageSize - 2);
        var (x, y) = Reserve(width + 2, height + 2);

        using var bitmap = new SKBitmap(
            new SKImageInfo(
                width,
                height,
                isColored ? SKColorType.Rgba8888 : SKColorType.Alpha8,
                SKAlphaType.Premul
            )
        );
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(shift - left, -top);
            if (isColored)
                DrawPicture(canvas, font, glyph);
            else
                canvas.DrawPath(path, Paint);
        }
        Copy(isColored ? ColorsOf(bitmap) : AlphaOf(bitmap), width, height, x + 1, y + 1);
        return new GlyphImage(
            Pages[^1],
            (x + 1f) / PageSize,
            (y + 1f) / PageSize,
            left,
            -top,
            width,
            height,
            isColored
        );
    }

    private static SKRect MeasurePicture(SKFont font, ushort glyph)
    {
        font.GetGlyphWidths([glyph], out var bounds);
        return bounds[0];
    }

    private static void DrawPicture(SKCanvas canvas, SKFont font, ushort glyph)
    {
        using var text = new SKTextBlobBuilder();
        text.AddRun([glyph], font);
        using var blob = text.Build();
        canvas.DrawText(blob, 0, 0, Paint);
    }

    /// <summary>Stands for a character that no font has.</summary>
    private static SKPath Box(float size)
    {
        using var outline = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        var edge = new SKRect(size * 0.12f, size * -0.7f, size * 0.62f, 0);
        outline.AddRect(edge);
        edge.Inflate(-size * 0.06f, -size * 0.06f);
        outline.AddRect(edge);
        return outline.Detach();
    }

    private static byte[] AlphaOf(SKBitmap bitmap)
    {
        var alpha = bitmap.GetPixelSpan();
        var pixels = new byte[bitmap.Width * bitmap.Height * 4];
        pixels.AsSpan().Fill(255);
        for (var row = 0; row < bitmap.Height; row++)
        for (var column = 0; column < bitmap.Width; column++)
            pixels[(row * bitmap.Width + column) * 4 + 3] = alpha[row * bitmap.RowBytes + column];
        return pixels;
    }

    private static byte[] ColorsOf(SKBitmap bitmap) =>
        [
            .. bitmap.Pixels.SelectMany(color =>
                new[] { color.Red, color.Green, color.Blue, color.Alpha }
            ),
        ];

    private static void Copy(byte[] pixels, int width, int height, int x, int y)
    {
        Pages[^1].Write(x, y, width, height, pixels);
        int right = x + width,
            bottom = y + height;
        changed = changed is { } old
            ? (
                Math.Min(old.Left, x),
                Math.Min(old.Top, y),
                Math.Max(old.Right, right),
                Math.Max(old.Bottom, bottom)
            )
            : (x, y, right, bottom);
    }

    /// <summary>Finds room on the last page, in rows from the top.</summary>
    private static (int X, int Y) Reserve(int width, int height)
    {
        if (shelfX + width > PageSize)
        {
            shelfY += shelfHeight;
            shelfX = shelfHeight = 0;
        }
        if (Pages.Count == 0 || shelfY + height > PageSize)
            AddPage();
        shelfHeight = Math.Max(shelfHeight, height);
        shelfX += width;
        return (shelfX - width, shelfY);
    }

    private static void AddPage()
    {
        Publish();
        if (Pages.Count >= MostPages)
        {
            Pages.Clear();
            Known.Clear();
            Generation++;
        }
        Pages.Add(new Texture($"Glyphs {Pages.Count}", PageSize, PageSize));
        // Unused pixels are white too, so that smooth edges don't darken.
        var empty = new byte[PageSize * PageSize * 4];
        for (var i = 0; i < empty.Length; i += 4)
            empty[i] = empty[i + 1] = empty[i + 2] = 255;
        Pages[^1].SetPixels(empty);
        shelfX = shelfY = shelfHeight = 0;
    }
}
