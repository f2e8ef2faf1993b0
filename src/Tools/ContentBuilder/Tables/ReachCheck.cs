/*
 * Works out which missions and technologies can be reached, and complains of the rest. Missions
 * spread outwards from those open at the start, along the lists of what each one opens.
 * Technologies are gone over again and again until a pass adds none, as each needs all its
 * conditions at once. Both collect the Ids they reach in a set, which Complain compares with the
 * table.
 */
using Saltmere.Core.Json;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>Finds missions and technologies that no player could ever come to, because each waits for another one.</summary>
internal static class ReachCheck
{
    private static readonly string[] TechnologyTrees =
    [
        "Technology",
        "TechnologyGovernment",
        "TechnologyCV",
        "TechnologyBB",
        "TechnologyCA",
        "TechnologyDD",
    ];

    public static void Check(IReadOnlyDictionary<string, SourceTable> tables)
    {
        CheckMissions(tables["Carbon"]);
        foreach (var tree in TechnologyTrees)
            CheckTechnologies(tables[tree]);
    }

    /// <summary>A mission is open from the start, or a passed one opens it.</summary>
    private static void CheckMissions(SourceTable missions)
    {
        var opens = new Dictionary<long, List<long>>();
        var start = new List<long>();
        foreach (var row in missions.Rows)
        {
            var id = missions.GetNumber(row, "Id");
            // If an Id has several rows, the last one's list counts.
            opens[id] = [.. Items(missions, row, "NextOpenList").Select(Whole)];
            if (Items(missions, row, "NeedPass").Count == 0)
                start.Add(id);
        }
        var reached = new HashSet<long>();
        var next = new Queue<long>(start);
        // Add is false for a mission reached before, so missions that open each other can't keep
        // the loop going. An opened Id without a row leads nowhere.
        while (next.TryDequeue(out var id))
            if (reached.Add(id))
                foreach (var opened in opens.GetValueOrDefault(id) ?? [])
                    next.Enqueue(opened);
        Complain(missions, reached, "no mission that can be reached opens this one");
    }

    /// <summary>A technology starts when its first row's conditions, levels of others, can be met.</summary>
    private static void CheckTechnologies(SourceTable tree)
    {
        var needs = new Dictionary<long, List<long>>();
        // TryAdd keeps the first row of an Id, so conditions of its later rows are ignored.
        foreach (var row in tree.Rows)
            needs.TryAdd(
                tree.GetNumber(row, "Id"),
                [.. Items(tree, row, "UpConditions").Select(item => Whole(item["id"]))]
            );
        var reached = new HashSet<long>();
        int before;
        // If B needs A, and C and D need each other, A and B are reached in one pass or two,
        // depending on their order. The pass after that adds nothing and ends the loop, with C and
        // D left over.
        do
        {
            before = reached.Count;
            foreach (var (id, conditions) in needs)
                if (conditions.TrueForAll(reached.Contains))
                    reached.Add(id);
        } while (reached.Count > before);
        Complain(tree, reached, "this technology waits for others that wait for it");
    }

    /// <summary>
    /// An Id with several rows is complained of once, at its first row.
    /// </summary>
    private static void Complain(SourceTable table, HashSet<long> reached, string text)
    {
        var id = table.Column("Id");
        foreach (var row in table.Rows.DistinctBy(row => row[id].Text))
            if (!reached.Contains(table.GetNumber(row, "Id")))
                table.Report.Complain(row[id], text);
    }

    /// <summary>
    /// A cell that isn't JSON gives no items, so a mission with such a NeedPass counts as open from
    /// the start.
    /// </summary>
    private static IReadOnlyList<JsonData> Items(SourceTable table, CsvCell[] row, string column) =>
        JsonData.TryParse(row[table.Column(column)].Text, out var value) ? value.Items : [];

    /// <summary>
    /// A condition without a whole number as its id becomes 0, which is met only if a row with Id 0
    /// is reached.
    /// </summary>
    private static long Whole(JsonData? value) =>
        value is { Kind: JsonKind.Integer } ? value.ToInt64() : 0;
}
