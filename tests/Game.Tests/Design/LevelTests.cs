using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Design;

/// <summary>Goes through all tables whose rows are the levels of something: buildings, skills, captains, technologies, and those to come.</summary>
public sealed class LevelTests : IDisposable
{
    /// <summary>So begin the names of what a level costs.</summary>
    private const string Price = "Up";

    /// <summary>Of all levels: what captains add is rounded, and so their first ones bring no speed.</summary>
    private const double MostEmpty = 0.05;

    private readonly WindowGame game = new();

    public LevelTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void No_level_gives_nothing_or_less_than_the_one_before()
    {
        var (known, faults) = (0, new List<string>());
        foreach (var (table, rows) in Tables())
        foreach (var levels in rows.Items.GroupBy(row => row.Int("Id")))
        {
            var rising = levels.Where(row => LevelOf(row) > 0).OrderBy(LevelOf).ToList();
            foreach (var (name, first) in rising.FirstOrDefault()?.Members ?? [])
            {
                if (
                    name == "Seq"
                    || first?.Kind is not (JsonKind.Integer or JsonKind.Double)
                    || name.StartsWith(Price, StringComparison.Ordinal)
                )
                    continue;
                known++;
                double[] values = [.. rising.Select(row => row[name]!.ToDouble())];
                var empty = values.TakeWhile(value => value == 0).Count();
                if (
                    empty > values.Length * MostEmpty && empty < values.Length
                    || values.Zip(values.Skip(1)).Any(pair => pair.Second < pair.First)
                )
                    faults.Add($"{table} {levels.Key}, {name}: {string.Join(' ', values)}");
            }
        }
        Assert.InRange(known, 1000, int.MaxValue);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static IEnumerable<(string Name, JsonData Rows)> Tables() =>
        from each in typeof(ConfigManager).GetMethods()
        where
            each.GetParameters().Length == 0
            && each.ReturnType.BaseType is { IsGenericType: true } kind
            && kind.GetGenericTypeDefinition() == typeof(IdSeqTable<>)
        let rows = ((ICsvTable)each.Invoke(ConfigManager.GetInstance(), [])!).GetState()
        where rows.Count > 0 && LevelOf(rows[0]!) >= 0
        select (each.Name, rows);

    /// <summary>-1 in a table of something else.</summary>
    private static int LevelOf(JsonData row) =>
        JsonUtil.GetInt32(row, "Level", JsonUtil.GetInt32(row, "Lv", -1));
}
