/*
 * Reads all that is said of each stage, in English and in German, and looks for number words and
 * for kinds of ships that don't sail there. The test sets the language, gathers the kinds from the
 * stage's ship rows, and runs the patterns over what WordsOf returns. Tables and language are
 * shared state, so the language is chosen before any text is read and put back in Dispose.
 */
using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Enemies are computed, so what is said of a stage may name a kind of ship only where one sails, and never how many come.
/// </summary>
public sealed partial class StageWordsTests : IDisposable
{
    /// <summary>Words for each kind of ship, in the order of their numbers.</summary>
    private static readonly Regex[] Kinds = [Carrier(), Battleship(), Cruiser(), Destroyer()];

    private readonly WindowGame game = new();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose()
    {
        // The language is set through a static call and would otherwise stay German for whatever
        // runs next.
        WindowGame.Speak(SystemLanguage.English);
        game.Dispose();
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.German)]
    public void No_stage_promises_ships_that_do_not_come(SystemLanguage language)
    {
        WindowGame.Speak(language);
        var wrong = new List<string>();
        foreach (var stage in Tables.Carbon().GetConfig().Values)
        {
            // Takes the rows of both camps, so a friendly ship also allows her kind to be named.
            var ships = Tables
                .CarbonShip()
                .GetListItem(stage.Id)!
                .Values.Select(row => Tables.Ship().GetItem(row.ShipType)!.Kind)
                .ToHashSet();
            foreach (var words in WordsOf(stage))
            {
                // Faults are gathered instead of asserted one by one, so that a single run lists
                // them all.
                if (Count().IsMatch(words))
                    wrong.Add($"{stage.Id} counts: {words}");
                // Kinds are numbered from 1 and the array from 0: kind 2 is tested with Kinds[1],
                // the battleships.
                for (var kind = 1; kind <= Kinds.Length; kind++)
                    if (Kinds[kind - 1].IsMatch(words) && !ships.Contains(kind))
                        wrong.Add($"{stage.Id} has no such ship: {words}");
            }
        }
        Assert.Empty(wrong);
    }

    /// <summary>
    /// A TalkNum of 0 means that a part has no talk, so it is dropped before the lookup. The
    /// fleet's name, the stage's name and its description are checked like spoken lines.
    /// </summary>
    private static IEnumerable<string> WordsOf(ConfigItemCarbon stage) =>
        Tables
            .CarbonStage()
            .GetListItem(stage.Id)!
            .Values.Select(part => part.TalkNum)
            .Where(talk => talk != 0)
            .SelectMany(talk => Tables.Talk().GetListItem(talk)!.Values.Select(row => row.Dialogue))
            .Append(stage.FleetName)
            .Append(stage.Name)
            .Append(stage.Des);

    /// <summary>
    /// Holds the words of both languages, as do the patterns below, so neither test case has to
    /// choose. An open ending such as zwei\w* also catches "zweite", while "dreizehn" passes.
    /// </summary>
    [GeneratedRegex(
        @"\b(two|three|four|five|six|pairs?|both|zwei\w*|drei|vier|fünf|sechs|beide\w*|paar)\b",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Count();

    /// <summary>
    /// German joins words, so the part before "träger" is open and "Flugzeugträger" is found.
    /// </summary>
    [GeneratedRegex(@"\b(carriers?|\w*träger\w*)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Carrier();

    [GeneratedRegex(@"\b(battleships?|schlachtschiff\w*)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Battleship();

    /// <summary>
    /// "Schlachtkreuzer" counts as a cruiser here, but the English "battlecruiser" doesn't, as no
    /// word begins at its "cruiser".
    /// </summary>
    [GeneratedRegex(@"\b(cruisers?|\w*kreuzer\w*)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Cruiser();

    [GeneratedRegex(@"\b(destroyers?|\w*zerstörer\w*)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Destroyer();
}
