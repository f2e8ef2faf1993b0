/*
 * Lays pictures out on pages and turns each page into a texture with a sprite for each picture.
 * Fill chooses one width for all pages and offers each picture to the last page, opening another
 * when TryPlace refuses. Finish draws a page once its height is settled. It runs only as the
 * result is enumerated, so going through the result twice makes the textures twice.
 */
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>Pictures packed onto one texture, in shelves from the highest to the lowest.</summary>
public sealed class AtlasPage
{
    /// <summary>Room around each picture, filled with its edge so that smoothing finds no strangers there.</summary>
    private const int Margin = 4;

    /// <summary>
    /// Bounds the doubling of the width and the height of a page, but a single picture beyond it
    /// still gets a page large enough.
    /// </summary>
    private const int Largest = 2048;

    /// <summary>
    /// X and Y are the corner of the picture itself, inside its margin.
    /// </summary>
    private readonly List<(VectorPicture Picture, int X, int Y)> places = [];
    private readonly int width;
    /// <summary>
    /// The next picture goes to x = next on the shelf that starts at y = shelf; height is the lower
    /// end of all that is placed so far.
    /// </summary>
    private int next;
    private int shelf;
    private int height;

    private AtlasPage(int width) => this.width = width;

    /// <summary>The texture and the sprites of each page that the pictures need.</summary>
    public static IEnumerable<(Texture Texture, List<Sprite> Sprites)> Fill(
        string name,
        IReadOnlyCollection<VectorPicture> pictures
    )
    {
        var area = pictures.Sum(picture =>
            (long)(picture.Width + 2 * Margin) * (picture.Height + 2 * Margin)
        );
        // Without pictures this is 0, where Max alone would throw; no page is made then.
        var widest = pictures.Select(picture => picture.Width + 2 * Margin).DefaultIfEmpty().Max();
        var width = 64;
        // Ten pictures of 56 by 56 take 64 by 64 each with their margins, 40960 in all. 128
        // squared is 16384 and too small, 256 squared is 65536, so the width becomes 256.
        while (width < Largest && (width < widest || (long)width * width < area))
            width *= 2;
        width = Math.Max(width, widest);

        var pages = new List<AtlasPage>();
        foreach (
            var picture in pictures
                .OrderByDescending(picture => picture.Height)
                .ThenBy(picture => picture.Name, StringComparer.Ordinal)
        )
            if (pages.Count == 0 || !pages[^1].TryPlace(picture))
            {
                pages.Add(new AtlasPage(width));
                // An empty page takes any picture, so the answer needs no check.
                pages[^1].TryPlace(picture);
            }
        return pages.Select(
            (page, number) => page.Finish(number == 0 ? name : $"{name}-{number + 1}")
        );
    }

    private bool TryPlace(VectorPicture picture)
    {
        int wide = picture.Width + 2 * Margin,
            high = picture.Height + 2 * Margin;
        // On a page 256 wide, the fifth picture of 64 by 64 finds next at 256 and starts a shelf
        // at y = 64. As the pictures come from high to low, the first on a shelf sets its height.
        if (next + wide > width)
        {
            shelf = height;
            next = 0;
        }
        // The shelf may have moved on already when this refuses, which does no harm, since Fill
        // doesn't come back to an earlier page.
        if (places.Count > 0 && shelf + high > Largest)
            return false;
        places.Add((picture, next + Margin, shelf + Margin));
        next += wide;
        height = Math.Max(height, shelf + high);
        return true;
    }

    private (Texture, List<Sprite>) Finish(string name)
    {
        // Four bytes for each pixel; places that no picture covers stay zero.
        var pixels = new byte[width * height * 4];
        foreach (var (picture, x, y) in places)
            Copy(picture, x, y, pixels);
        var texture = new Texture(name, width, height, pixels);
        return (texture, [.. places.Select(place => Cut(texture, place))]);
    }

    private static Sprite Cut(Texture texture, (VectorPicture Picture, int X, int Y) place) =>
        new(
            place.Picture.Name,
            texture,
            place.X,
            place.Y,
            place.Picture.Width,
            place.Picture.Height
        )
        {
            Border = place.Picture.Border,
            PixelsPerUnit = place.Picture.Detail,
        };

    private void Copy(VectorPicture picture, int x, int y, byte[] pixels)
    {
        for (var row = -Margin; row < picture.Height + Margin; row++)
        for (var column = -Margin; column < picture.Width + Margin; column++)
        {
            // In a picture 10 wide, columns -4 to -1 read column 0, and columns 10 to 13 read
            // column 9. A picture must have at least one pixel each way, as Clamp throws when its
            // upper bound is below the lower.
            var from =
                Math.Clamp(row, 0, picture.Height - 1) * picture.Width
                + Math.Clamp(column, 0, picture.Width - 1);
            picture
                .Pixels.AsSpan(from * 4, 4)
                .CopyTo(pixels.AsSpan(((y + row) * width + x + column) * 4));
        }
    }
}
