/*
 * Checks one table at a time against all the others, guided by the references in its layout. Check
 * first tests the table's own keys, then goes through it column by column, and ends with the
 * columns that pair a reward's type with its id. Ids are looked up in the other tables and
 * complained of when absent. Assets and texts are only asked for through the callback. The set of
 * what was asked is shared by all calls on one instance, so a name used in several tables is asked
 * for once.
 */
using System.Globalization;
using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Json;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>Finds cells that name rows which aren't there, and the assets and texts that cells name.</summary>
public sealed class ReferenceCheck(IReadOnlyDictionary<string, SourceTable> tables, Action<Ask> ask)
{
    /// <summary>The tables in which rewards of a type have their ids.</summary>
    private static readonly Dictionary<long, string> RewardTables = new()
    {
        [8] = "Ship",
        [9] = "Plane",
        [10] = "Gun",
        [11] = "Equip",
        [12] = "Captain",
        [13] = "Sailor",
        [17] = "ShipSkin",
        [21] = "ChestType",
        [33] = "GiftType",
    };

    /// <summary>
    /// Only the first cell that names something is passed on as its place.
    /// </summary>
    private readonly HashSet<(string Kind, string Path)> asked = [];

    public void Check(SourceTable table)
    {
        CheckKeys(table);
        foreach (var (place, column) in table.Layout.Columns.Index())
        {
            var isJson = column.Kind is "array" or "object";
            // References without an asset are read as JSON even in plain columns, since a number
            // such as 4011 is JSON by itself. Cells that don't parse are passed over here.
            foreach (var reference in column.References)
            foreach (var row in table.Rows)
                if (reference.Asset != null)
                    AskFor(table, row[place], isJson, reference);
                else if (JsonData.TryParse(row[place].Text, out var value))
                    CheckReference(table, row[place], column, value, reference);
            // Only an empty cell counts as lacking its picture. When the file leaves out the whole
            // column, the text is null and nothing is said.
            if (column.Kind == "string" && column.References.Exists(IsPicture))
                foreach (var row in table.Rows.Where(row => row[place].Text == ""))
                    if (IsSeen(table, row))
                        table.Report.Complain(
                            row[place],
                            $"{column.Name} of row {row[table.Column("Id")].Text} needs a picture"
                        );
            foreach (var row in column.Kind == "text" ? table.Rows : [])
                AskFor(table, row[place], nameof(String), row[place].Text);
            foreach (var row in isJson ? table.Rows : [])
                if (JsonData.TryParse(row[place].Text, out var value))
                    CheckRewards(table, row[place], value);
        }
        CheckRewardColumns(table, "RewardType", "RewardId");
        CheckRewardColumns(table, "Type", "ItemId");
    }

    private static bool IsPicture(ReferenceLayout reference) =>
        reference.Asset?.StartsWith("Sprite/", StringComparison.Ordinal) == true;

    /// <summary>Rows that no window shows, as the goals that open lessons, have no words either.</summary>
    private static bool IsSeen(SourceTable table, CsvCell[] row)
    {
        // A table without text columns can't show by its words whether a row is seen, so all its
        // rows count as seen.
        var words = table.Layout.Columns.Index().Where(each => each.Item.Kind == "text").ToList();
        return words.Count == 0 || words.Exists(each => row[each.Index].Text is not (null or ""));
    }

    /// <summary>One row for each Id; where there are several, their Seq counts from 0.</summary>
    private static void CheckKeys(SourceTable table)
    {
        var id = table.Column("Id");
        // A negative seq marks a table in which each Id may stand only once.
        var seq = table.Layout.Shape == "idseq" ? table.Column("Seq") : -1;
        var counts = new Dictionary<string, int>();
        foreach (var row in table.Rows)
        {
            // The count is the number of earlier rows with this Id, so three rows of Id 7 need Seq
            // 0, 1 and 2, even with others between them. It grows after a complaint too, so one
            // wrong Seq doesn't make the next row wrong.
            var count = counts.GetValueOrDefault(row[id].Text);
            if (seq < 0 && count > 0)
                table.Report.Complain(row[id], $"the Id {row[id].Text} is there already");
            if (seq >= 0 && row[seq].Text != count.ToString(CultureInfo.InvariantCulture))
                table.Report.Complain(
                    row[seq],
                    $"the next Seq of Id {row[id].Text} is {count}, not {row[seq].Text}"
                );
            counts[row[id].Text] = count + 1;
        }
        // A table without rows belongs to a feature that is still to come.
        if (table.Rows.Count > 0)
            foreach (var needed in table.Layout.FixedIds.Where(each => !table.Has("Id", each)))
                table.Report.Complain($"the game needs the row {needed}, which isn't there");
    }

    private void AskFor(SourceTable table, CsvCell cell, bool isJson, ReferenceLayout reference)
    {
        // The asset needs a slash, with the kind before it and the family behind. For a cell "a",
        // the family Ship gives the path "Ship/a", * gives "a/a" and an empty family gives "a".
        var (kind, family) = (reference.Asset!.Split('/')[0], reference.Asset.Split('/')[1]);
        IEnumerable<string> names =
            !isJson ? [cell.Text]
            : JsonData.TryParse(cell.Text, out var value)
                ? Follow(value, Steps(reference)).Select(each => each.ToString())
            : [];
        foreach (var name in names)
            AskFor(
                table,
                cell,
                kind,
                family == "" ? name : $"{(family == "*" ? name : family)}/{name}"
            );
    }

    private void AskFor(SourceTable table, CsvCell cell, string kind, string path)
    {
        // An empty cell with a family gives a path such as "Ship/", which the slash at the end
        // gives away as naming nothing. Both tests come before Add, so such paths never enter the
        // set.
        if (path != "" && !path.EndsWith('/') && asked.Add((kind, path)))
            ask(new Ask(kind, path, table.Report.PlaceOf(cell)));
    }

    /// <summary>
    /// A path such as "[].buff.id" becomes three steps; an empty one has none and means the cell's
    /// whole value.
    /// </summary>
    private static string[] Steps(ReferenceLayout reference) =>
        reference.Path.Split('.', StringSplitOptions.RemoveEmptyEntries);

    private void CheckReference(
        SourceTable table,
        CsvCell cell,
        ColumnLayout column,
        JsonData value,
        ReferenceLayout reference
    )
    {
        // 0 and -1 stand for no reference. One target that has the Id is enough, though the
        // complaint names only the first target's table.
        foreach (var found in Follow(value, Steps(reference)))
            if (found.Kind != JsonKind.Integer)
                table.Report.Complain(cell, $"{column.Name} takes Ids, not '{found}'");
            else if (
                found.ToInt64() is not (0 or -1) and var id
                && !reference.Targets.Exists(each => tables[each.Table].Has(each.Column, id))
            )
                table.Report.Complain(
                    cell,
                    $"{column.Name} names {reference.Targets[0].Table} {id}, which isn't there"
                );
    }

    /// <summary>The values at a path such as [], buff, id.</summary>
    private static IEnumerable<JsonData> Follow(JsonData value, ReadOnlyMemory<string> path)
    {
        // Without steps left, the value itself is what was looked for.
        if (path.IsEmpty)
            return [value];
        var step = path.Span[0];
        var rest = path[1..];
        // [] branches into all items: "[].id" on [{"id":3},{"id":5}] gives 3 and 5.
        if (step == "[]")
            return value.Items.SelectMany(item => Follow(item, rest));
        // A number in brackets picks one item, so "[2]" takes index 2; any other step is the name
        // of a member.
        var next =
            step[0] == '['
                ? value[int.Parse(step[1..^1], CultureInfo.InvariantCulture)]
                : value[step];
        // A step that finds nothing ends its branch without a complaint, so members may be left
        // out.
        return next == null ? [] : Follow(next, rest);
    }

    /// <summary>
    /// Calls itself for the value's items, so rewards within nested lists are found as well. A
    /// value with only one of the two members isn't checked itself.
    /// </summary>
    private void CheckRewards(SourceTable table, CsvCell cell, JsonData value)
    {
        if (value["reward_type"] is { } type && value["reward_id"] is { } id)
            CheckReward(table, cell, type.ToString(), id.ToString());
        foreach (var item in value.Items)
            CheckRewards(table, cell, item);
    }

    /// <summary>
    /// Column gives -1 for a name the layout lacks, so tables without both columns are passed over.
    /// </summary>
    private void CheckRewardColumns(SourceTable table, string typeColumn, string idColumn)
    {
        var (type, id) = (table.Column(typeColumn), table.Column(idColumn));
        if (type < 0 || id < 0)
            return;
        foreach (var row in table.Rows)
            CheckReward(table, row[id], row[type].Text, row[id].Text);
    }

    private void CheckReward(SourceTable table, CsvCell cell, string type, string id)
    {
        // Type 8 with id 4011 needs a Ship with that Id. Types that RewardTables doesn't list, and
        // text that isn't a number, pass without complaint. Unlike in CheckReference, an id of 0
        // or -1 is looked up like any other.
        if (
            long.TryParse(type, CultureInfo.InvariantCulture, out var kind)
            && long.TryParse(id, CultureInfo.InvariantCulture, out var number)
            && RewardTables.TryGetValue(kind, out var target)
            && !tables[target].Has("Id", number)
        )
            table.Report.Complain(cell, $"a reward names {target} {id}, which isn't there");
    }
}
