using SkiaSharp;

namespace Saltmere.Engine;

/// <summary>Finds characters that the game's own fonts lack in the fonts of the system.</summary>
internal static class SystemFonts
{
    private static readonly string[] Special =
    [
        "Bold",
        "Italic",
        "Oblique",
        "Mono",
        "Serif",
        "Light",
        "Thin",
        "Black",
        "Condensed",
    ];

    private static readonly Dictionary<int, FontFace?> Known = [];
    private static readonly List<FontFace> Opened = [];
    private static Queue<string>? files;

    public static FontFace? Find(int character)
    {
        if (!Known.TryGetValue(character, out var face))
            Known[character] = face = Match(character) ?? Search(character);
        return face;
    }

    /// <summary>Asks the system, which answers on Windows and macOS.</summary>
    private static FontFace? Match(int character)
    {
        if (SKFontManager.Default.MatchCharacter(character) is not { } found)
            return null;
        var face = Opened.Find(opened =>
            opened.Typeface.FamilyName == found.FamilyName
            && opened.Typeface.FontWeight == found.FontWeight
        );
        if (face == null)
            Opened.Add(face = new FontFace(found));
        return face;
    }

    /// <summary>Opens one font file after the other until one has the character, plain ones first.</summary>
    private static FontFace? Search(int character)
    {
        if (Opened.Find(face => face.Has(character)) is { } known)
            return known;
        files ??= new Queue<string>(
            Folders()
                .Where(Directory.Exists)
                .SelectMany(folder =>
                    Directory.EnumerateFiles(
                        folder,
                        "*.?t?",
                        new EnumerationOptions
                        {
                            RecurseSubdirectories = true,
                            IgnoreInaccessible = true,
                        }
                    )
                )
                .Where(file =>
                    Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc"
                )
                .OrderBy(file => Special.Count(Path.GetFileName(file).Contains))
        );
        while (files.TryDequeue(out var file))
        {
            if (SKTypeface.FromFile(file, 0) is not { IsEmpty: false } typeface)
                continue;
            var face = new FontFace(typeface);
            Opened.Add(face);
            if (face.Has(character))
                return face;
        }
        return null;
    }

    private static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return
        [
            "/usr/share/fonts",
            "/usr/local/share/fonts",
            Path.Combine(home, ".fonts"),
            Path.Combine(home, ".local/share/fonts"),
        ];
    }
}
