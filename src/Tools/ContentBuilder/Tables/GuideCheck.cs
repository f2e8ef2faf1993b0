/*
 * Walks the rows of Guide, one for each step, and tests first their numbering and then what they
 * point at. Which column holds the target, and whether it is a building, an element of a scene or
 * an island, follows from IsUI and ComponentName. Rows missing from other tables are complained of
 * at once. Scenes, windows and elements can't be judged from the tables, so they are handed to the
 * ask callback with the place of the row's first cell.
 */
using System.Globalization;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Templates;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>Finds lessons of the tutorial that can't be followed, and asks for the places to which their steps point.</summary>
internal static class GuideCheck
{
    /// <summary>The code gives later steps meanings of their own.</summary>
    private const int MostSteps = 8;

    /// <summary>
    /// These are values of IsUI, compared as text, so "00" would match none of them.
    /// </summary>
    private const string Button = "0";
    private const string Building = "1";
    private const string Talk = "4";
    private const string Island = "6";

    /// <summary>Entries of lists that are found by the type of a building.</summary>
    private static readonly string[] BuildingEntries = ["UIBuildCell", "BuildGain"];

    public static void Check(IReadOnlyDictionary<string, SourceTable> tables, Action<Ask> ask)
    {
        var lessons = tables["Guide"];
        foreach (var row in lessons.Rows)
        {
            CheckOrder(lessons, tables["Achievement"], row);
            var scene = Text(row, "SceneName");
            AskFor(row, PlaceStep.Scene, scene);
            AskFor(row, PlaceStep.Window, Text(row, "UIName"));
            // The first branch that fits decides, so a row with the component UIBuildCell needs a
            // building even when IsUI is 0. A Talk step with ObjValue 0 names no building and
            // passes through unchecked, while an empty ObjValue is complained of.
            var kind = Text(row, "IsUI");
            if (kind == Building || BuildingEntries.Contains(Text(row, "ComponentName")))
                Demand(row, "Build", "Id", Text(row, "ObjValue"));
            else if (kind == Talk && Text(row, "ObjValue") is not "0" and var built)
                Demand(row, "Build", "Id", built);
            else if (kind == Button && Text(row, "ComponentName") == "")
                AskFor(row, PlaceStep.Element, $"{scene}/{Text(row, "FatherPath")}");
            else if (kind == Island && !HasIsland(Text(row, "ComponentName")))
                lessons.Report.Complain(row[0], "there is no campaign island of this name");
        }

        string Text(CsvCell[] row, string column) => row[lessons.Column(column)].Text;

        // An empty path means that the step names nothing of this kind, so nothing is asked.
        void AskFor(CsvCell[] row, string kind, string path)
        {
            if (path != "")
                ask(new Ask(kind, path, lessons.Report.PlaceOf(row[0])));
        }

        // An id that isn't a whole number counts as missing, just like one without a row.
        void Demand(CsvCell[] row, string table, string column, string id)
        {
            if (
                !long.TryParse(id, CultureInfo.InvariantCulture, out var number)
                || !tables[table].Has(column, number)
            )
                lessons.Report.Complain(
                    row[0],
                    $"the step points at {table} {id}, which isn't there"
                );
        }

        bool HasIsland(string name)
        {
            var islands = tables["CarbonUi"];
            return islands.Rows.Exists(each => each[islands.Column("Model")].Text == name);
        }
    }

    /// <summary>
    /// A lesson's steps count from 1. Lessons for everybody follow each other by their ids, an achievement opens each of the others.
    /// </summary>
    private static void CheckOrder(SourceTable lessons, SourceTable achievements, CsvCell[] row)
    {
        // Seq counts from 0 and Order from 1, so the row with Seq 2 needs Order 3.
        var (id, seq) = (Number("Id"), Number("Seq"));
        if (Number("Order") != seq + 1)
            lessons.Report.Complain(row[0], $"this is step {seq + 1} of its lesson");
        // Seq 7 is the eighth step and the last one allowed.
        if (seq >= MostSteps)
            lessons.Report.Complain(row[0], $"a lesson has at most {MostSteps} steps");
        // Type 0, or a Type that isn't a number, needs an achievement whose Guideid is this
        // lesson. For other types lesson 5 needs a lesson 4; only the Id of the table's first row
        // may start the chain.
        if (Number("Type") == 0)
        {
            if (!achievements.Has("Guideid", id))
                lessons.Report.Complain(row[0], "no achievement opens this lesson");
        }
        else if (id != Number("Id", lessons.Rows[0]) && !lessons.Has("Id", id - 1))
            lessons.Report.Complain(row[0], $"nothing leads here, as there is no lesson {id - 1}");

        // Reads from the row being checked unless another is given; what isn't a whole number
        // becomes 0.
        long Number(string column, CsvCell[]? of = null) =>
            long.TryParse(
                (of ?? row)[lessons.Column(column)].Text,
                CultureInfo.InvariantCulture,
                out var number
            )
                ? number
                : 0;
    }
}
