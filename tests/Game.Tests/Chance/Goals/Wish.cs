using System.Globalization;
using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>
/// What the words of a goal ask for, read as a player reads them: nothing here knows how the server counts. New words need a
/// line in <see cref="Phrases"/>.
/// </summary>
/// <param name="Phrase">Its place in the list.</param>
/// <param name="Thing">The building, the kind of ship, the island … ; 0 for any.</param>
/// <param name="Quality">That a ship has at least.</param>
/// <param name="Number">How often, or up to which level.</param>
internal readonly record struct Wish(int Phrase, int Thing, int Quality, int Number)
{
    /// <summary>Whoever asks for something in words has these to choose from. "#" is a number, "N" also one or an article.</summary>
    private static readonly Phrase[] Phrases =
    [
        new("Build N ships?", "Baue N Schiffe?", [Act.Ship]),
        new("Build N (QUALITY )?KINDs?", "Baue N (QUALITY )?KIND", [Act.Ship]),
        new("Build N KINDs?, QUALITY or better", "Baue N KIND, mindestens QUALITY", [Act.Ship]),
        new("Make N ARMS", "Stelle N ARMS her", [Act.Arm]),
        new("Improve ARMS by N levels?", "Verbessere ARMS um N Stufen?", [Act.Improved]),
        new("Recruit N( people)?", "Heuere N( Leute)? an", [Act.Recruit]),
        new("Repair N ships?", "Repariere N Schiffe?", [Act.Repair]),
        new("Spend # diamonds", "Gib # Diamanten aus", [Act.Diamonds]),
        new("Buy N in the shop", "Kauf N im Laden", [Act.Purchase]),
        new("Finish N research projects?", "Schließe N Forschung(en)? ab", [Act.Research]),
        new("Build or upgrade N buildings?", "Baue N Gebäude neu oder aus", [Act.Building]),
        new("Empty N MINE( # times)?", "Leere (#-mal )?N MINE", [Act.Mine]),
        new("Collect MINE( # times)?", "Sammle (#-mal )?MINE ein", [Act.Mine]),
        new("Win N fights", "Gewinne N Kämpfe", [Act.Stage, Act.Raid, Act.Island, Act.Duel]),
        new("Win N campaign (fight|stage)s?", "Gewinne N (Feldzugskämpfe|Etappen?)", [Act.Stage]),
        new("Win N new campaign stages?", "Gewinne N neue Etappen?", [Act.Stage])
        {
            IsFirst = true,
        },
        new("Win N raids?", "Gewinne N Überf(a|ä)lle?", [Act.Raid]),
        new("Win N arena fights", "Gewinne N Arenakämpfe", [Act.Duel]),
        new("Fight # times in the arena", "Kämpfe #-mal in der Arena", [Act.Duel, Act.LostDuel]),
        new("Attack N resource island", "Greife N Rohstoffinsel an", [Act.Island, Act.LostIsland]),
        new("(Bring N )?BUILDING (to|at) level #", "(Bring N )?BUILDING auf Stufe #")
        {
            State = State.Level,
        },
        new("Build N BUILDING", "Baue N BUILDING") { State = State.Buildings },
        new("Reach level #", "Erreiche Stufe #") { State = State.Role },
        new("Have # ships in your port", "Hab # Schiffe im Hafen") { State = State.Ships },
        new("Research (# levels|something) for KINDs", "Erforsche (# Stufen|etwas) für KIND")
        {
            State = State.Researched,
        },
        new("Clear (the )?ISLAND", "Befreie (den|die|das) ISLAND") { State = State.Island },
        new("Win your first campaign fight", "Gewinne deinen ersten Feldzugskampf")
        {
            State = State.FirstStage,
        },
    ];

    private const string Digits = "(?<NUMBER>[0-9]+)";
    private const string Some =
        $"({Digits}|an?|the|someone|something|ein(e[nms]?)?|die|den|das|jemanden|etwas)";

    /// <summary>Names that stand in the words, in English and German.</summary>
    private static readonly (string Part, int Id, string English, string German)[] Names =
    [
        ("KIND", 1, "carrier", "Flugzeugträger"),
        ("KIND", 2, "battleship", "Schlachtschiffe?"),
        ("KIND", 3, "cruiser", "Kreuzer"),
        ("KIND", 4, "destroyer", "Zerstörer"),
        ("QUALITY", 2, "blue", "blau"),
        ("QUALITY", 3, "violet", "violett"),
        ("QUALITY", 4, "golden", "goldene[ns]?"),
        ("ARMS", 0, "(arms|weapon)", "Waffen?"),
        ("ARMS", 0, "(a )?ships? or (arms|a weapon)", "(ein )?Schiffe? oder (eine )?Waffen?"),
        ("ARMS", 1, "(a )?(pieces? of )?equipment", "(ein )?Ausrüstung(steile?)?"),
        ("ARMS", 2, "(a )?guns?", "(ein )?Geschütze?"),
        ("ARMS", 3, "(a )?planes?", "(ein )?Flugzeuge?"),
        ("ARMS", 9, "(a )?ships?", "(ein )?Schiffe?"),
        ("MINE", 0, "mines?", "Minen?"),
        ("MINE", RewardType.GOLD, "gold mines?", "Goldminen?"),
        ("MINE", RewardType.OIL, "oil", "Öl"),
    ];

    public Phrase Meaning => Phrases[Phrase];

    /// <summary>Null for words that nobody here understands.</summary>
    public static Wish? Read(string words, SystemLanguage language)
    {
        var isGerman = language == SystemLanguage.German;
        var names = NamesIn(isGerman);
        for (var at = 0; at < Phrases.Length; at++)
        {
            var pattern = Regex
                .Replace(isGerman ? Phrases[at].German : Phrases[at].English, @"\bN\b", Some)
                .Replace("#", Digits);
            foreach (var part in names.Select(name => name.Part).Distinct())
                pattern = pattern.Replace(
                    part,
                    $"(?<{part}>{string.Join('|', names.Where(name => name.Part == part).Select(name => name.Words))})"
                );
            if (
                Regex.Match(words, $"^{pattern}$", RegexOptions.IgnoreCase)
                is not { Success: true } match
            )
                continue;
            var number = match.Groups["NUMBER"];
            return new Wish(
                at,
                Find("KIND") + Find("BUILDING") + Find("ARMS") + Find("MINE") + Find("ISLAND"),
                Find("QUALITY"),
                number.Success ? int.Parse(number.Value, CultureInfo.InvariantCulture) : 1
            );

            int Find(string part) =>
                match.Groups[part] is { Success: true } found
                    ? names
                        .First(name =>
                            name.Part == part
                            && Regex.IsMatch(
                                found.Value,
                                $"^({name.Words})$",
                                RegexOptions.IgnoreCase
                            )
                        )
                        .Id
                    : 0;
        }
        return null;
    }

    /// <summary>How often something counts for this.</summary>
    public int Count(Done done) =>
        Meaning.Acts.Contains(done.Act)
        && (Thing == 0 || done.One == Thing)
        && (Quality == 0 || done.Two >= Quality)
        && (!Meaning.IsFirst || done.Two == 1)
            ? done.Times
            : 0;

    /// <summary>With those of the tables, in the language in which these were loaded.</summary>
    private static List<(string Part, int Id, string Words)> NamesIn(bool isGerman)
    {
        var tables = ConfigManager.GetInstance();
        return
        [
            .. Names.Select(name => (name.Part, name.Id, isGerman ? name.German : name.English)),
            .. tables
                .Build()
                .GetConfig()
                .Values.Where(row => row.BuildName != "")
                .Select(row => ("BUILDING", row.Id, Regex.Escape(row.BuildName))),
            // German bends what stands before the noun.
            .. tables
                .CarbonUi()
                .GetConfig()
                .Values.Select(row =>
                    ("ISLAND", row.Id, $@"(\w+ )*{Regex.Escape(row.Name.Split(' ')[^1])}")
                ),
        ];
    }
}

/// <summary>A way to ask for something, in both languages, and what counts for it.</summary>
internal sealed record Phrase(string English, string German, params Act[] Acts)
{
    /// <summary>Only the first time counts.</summary>
    public bool IsFirst { get; init; }

    /// <summary>What it looks at where nothing is counted.</summary>
    public State State { get; init; }
}

/// <summary>What a player has, at the moment.</summary>
internal enum State
{
    None,
    Level,
    Buildings,
    Role,
    Ships,
    Researched,
    Island,
    FirstStage,
}
