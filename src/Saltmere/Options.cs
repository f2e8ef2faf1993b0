using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.UI;

namespace Saltmere;

/// <summary>What the command line asks for.</summary>
internal sealed class Options
{
    public static string Help { get; } =
        $"""
            Saltmere [options]      build {Device.Build}

              without any     plays the game
              --open NAME     shows a window of the game with practice data, or a scene of the gallery
              --list          lists what can be opened
              --shot FILE     saves a picture (PNG) before the end
              --album FOLDER  saves a picture of every window with practice data, and ends; with --open only of those
                              that are named there, as in UIDock,UIFleet/full
              --film FOLDER   saves a picture of every second, and what is heard as sound.wav; --frames says of how
                              many seconds
              --skip-talks    ends each talk of a fight as it opens
              --until SCENE   plays without a window until a scene of the game stands, such as MainScene
              --tour          plays without a window through port, map, dock and a fight, and tells how long each
                              took to come, and which frames a player would have noticed
              --frames N      draws N frames without opening a window, and ends
              --size W,H      the window's size in pixels, such as 1280,720
              --data FOLDER   keeps the player's files in this folder
              /pidx:[2]       plays beside another game, on its servers
              /ptest_config:[FILE]  plays by itself, as the file says
              --language NAME speaks this language from now on, such as German

            F12 saves a picture of the game to the folder "screenshots" of the player's files.

            The exit code is 0, or 1 when an error was logged. With --until it is 0 once the scene stands, and 1 when
            it doesn't within a minute.
            """;

    /// <summary>Enough for a window to have come, with all its pictures.</summary>
    private const int UsualFrames = 60;

    private static bool HasNoDisplay =>
        Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") == "offscreen";

    public string? Open { get; private set; }

    /// <summary>Whether the game itself runs, rather than a scene or a window alone.</summary>
    public bool Plays => Open == null && Album == null;

    /// <summary>What <see cref="Open"/> names; an album takes several.</summary>
    public string[]? Scenes => Album == null && Open != null ? [Open] : Open?.Split(',');

    /// <summary>Why one of them can't be shown; null when all can.</summary>
    public string? Refusal => Scenes?.Select(WhyNot).FirstOrDefault(why => why != null);

    public bool List { get; private set; }

    public bool ShowHelp { get; private set; }

    public string? Shot { get; private set; }

    public string? Album { get; private set; }

    public string? Film { get; private set; }

    public bool SkipsTalks { get; private set; }

    public string? Until { get; private set; }

    public bool Tour { get; private set; }

    public int? Frames { get; private set; }

    /// <summary>Whether somebody sees the window.</summary>
    public bool IsWatched =>
        Frames == null && Until == null && Album == null && Film == null && !Tour;

    /// <summary>0 for what suits the display.</summary>
    public (int Width, int Height) Size { get; private set; }

    public string? Data { get; private set; }

    public SystemLanguage? Language { get; private set; }

    /// <exception cref="FormatException">An option isn't known, or lacks its value.</exception>
    public static Options Read(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            switch (name)
            {
                case "--open":
                    options.Open = Value();
                    break;
                case "--list":
                    options.List = true;
                    break;
                case "--help" or "-h":
                    options.ShowHelp = true;
                    break;
                case "--shot":
                    options.Shot = Value();
                    break;
                case "--album":
                    options.Album = Value();
                    break;
                case "--film":
                    options.Film = Value();
                    break;
                case "--skip-talks":
                    options.SkipsTalks = true;
                    break;
                case "--until":
                    options.Until = Value();
                    break;
                case "--tour":
                    options.Tour = true;
                    break;
                case "--frames":
                    options.Frames = Number(Value());
                    break;
                case "--size":
                    var sides = Value().Split(',');
                    if (sides.Length != 2)
                        throw new FormatException(
                            "--size takes a width and a height, such as 1280,720"
                        );
                    options.Size = (Number(sides[0]), Number(sides[1]));
                    break;
                case "--data":
                    options.Data = Value();
                    break;
                case "--language":
                    options.Language = Enum.TryParse<SystemLanguage>(
                        Value(),
                        true,
                        out var language
                    )
                        ? language
                        : throw new FormatException($"{arguments[i]} is no language");
                    break;
                // The game reads these itself, as in /ptest_config:[file].
                case ['/', ..] when name.Contains(":["):
                    break;
                default:
                    throw new FormatException($"{name} isn't known; --help lists the options");
            }

            string Value() =>
                ++i < arguments.Length
                    ? arguments[i]
                    : throw new FormatException($"{name} lacks its value");

            int Number(string text) =>
                int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                && number > 0
                    ? number
                    : throw new FormatException($"{name}: {text} is no whole number above 0");
        }
        // Where no display is, nobody would ever close the window.
        if (options.Shot != null && options.IsWatched && HasNoDisplay)
            options.Frames = UsualFrames;
        return options;
    }

    private string? WhyNot(string name) =>
        GalleryScene.Find(name) switch
        {
            null => $"There is nothing named {name}; --list shows what there is",
            not WindowScene when Album != null =>
                $"{name} is no window, and an album has only these; --shot saves a picture of it",
            _ => null,
        };
}
