/*
 * Makes text for every configuration table by reflection, then measures loading it and looking
 * rows up. SetUp takes the table types from ConfigManager's private fields and lets MakeText and
 * Cell write rows that fit their columns. The later list holds those tables that
 * DelayLoadConfigMgr names, and MeasureUnread prints how much memory these keep before a row is
 * asked for.
 */
using System.Collections;
using System.Reflection;
using BenchmarkDotNet.Attributes;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>The game data: all tables with 30,000 rows together, the eight whose rows are read later, and a look-up.</summary>
[MemoryDiagnoser]
public class TableBenchmarks
{
    /// <summary>
    /// Whole-number division gives 182 rows per table, with ids 0 to 181, so the ids 5 and 100 used
    /// below exist.
    /// </summary>
    private const int Rows = 30_000 / 164;

    private readonly List<(Type Type, string Text)> all = [];
    private readonly ConfigShip ships = new();
    private readonly ConfigBuildLevel levels = new();
    private List<(Type Type, string Text)> later = [];

    [GlobalSetup]
    public void SetUp()
    {
        _ = new World(new ManualTime());
        LanguageUtil.AddLanguageClassType(typeof(Language));
        OrbekCore.Instance.SetILocalization(new Texts());
        // Every private instance field is taken for a table, so each type must fit what MakeText
        // expects: a name that starts with Config and a generic base type.
        foreach (
            var field in typeof(ConfigManager).GetFields(
                BindingFlags.Instance | BindingFlags.NonPublic
            )
        )
            all.Add((field.FieldType, MakeText(field.FieldType)));
        later = all.FindAll(table =>
            DelayLoadConfigMgr.Instance.IsDelayloadConfig(table.Type.Name)
        );
        ships.LoadFromConfig(all.Find(table => table.Type == typeof(ConfigShip)).Text);
        levels.LoadFromConfig(all.Find(table => table.Type == typeof(ConfigBuildLevel)).Text);
        Console.WriteLine($"// {all.Sum(table => (long)table.Text.Length)} characters");
        Console.WriteLine($"// Unread rows hold {MeasureUnread():F1} times their files' size");
    }

    [Benchmark]
    public object LoadAllTables() => Load(all);

    [Benchmark]
    public object? LoadLaterTablesAndTheirFirstRow()
    {
        object? row = null;
        // Only the last table's row is returned, but GetItem runs for each. The reflection is part
        // of the measured time.
        foreach (var table in Load(later))
            row = table.GetType().GetMethod("GetItem", [typeof(int)])!.Invoke(table, [5]);
        return row;
    }

    [Benchmark]
    public ConfigItemShip? RowById() => ships.GetItem(100);

    [Benchmark]
    public ConfigItemBuildLevel? RowByIdAndPosition() => levels.GetItem(100, 0);

    /// <summary>What the tables keep of rows that nobody has asked for, without the placeholders.</summary>
    private double MeasureUnread()
    {
        var before = GC.GetTotalMemory(true);
        // The texts are copied so that a table that holds on to its text is charged for it; the
        // originals were already counted in before.
        var tables = Load([.. later.Select(table => (table.Type, new string(table.Text)))]);
        foreach (var table in tables)
            ((IDictionary)table.GetType().GetMethod("GetConfig")!.Invoke(table, null)!).Clear();
        var held = GC.GetTotalMemory(true) - before;
        // Keeps the tables from being collected before the second measurement, which would make
        // the result too small.
        GC.KeepAlive(tables);
        // Bytes per character: as a char takes two bytes, a table that kept just its whole text
        // would give about 2.
        return held / (double)later.Sum(table => (long)table.Text.Length);
    }

    private static List<ICsvTable> Load(List<(Type Type, string Text)> tables)
    {
        var loaded = new List<ICsvTable>(tables.Count);
        foreach (var (type, text) in tables)
        {
            var table = (ICsvTable)Activator.CreateInstance(type)!;
            table.LoadFromConfig(text);
            loaded.Add(table);
        }
        return loaded;
    }

    private static string MakeText(Type table)
    {
        // The row type is the base class's first type argument. For ConfigShip the column class is
        // ConfigItemship_FiledIndex, whose static fields hold each column's position; sorting by
        // them puts the cells in file order.
        var row = table.BaseType!.GetGenericArguments()[0];
        var name = table.Name["Config".Length..].ToLowerInvariant();
        var columns = table.Assembly.GetType($"{table.Namespace}.ConfigItem{name}_FiledIndex")!;
        var kinds = columns
            .GetFields()
            .OrderBy(column => (int)column.GetValue(null)!)
            .Select(column => column.Name["FiledIndex_".Length..])
            .Select(column => (column, row.GetField(column)?.FieldType))
            .ToList();
        var lines = Enumerable
            .Range(0, Rows)
            .Select(i => string.Join(',', kinds.Select(kind => Cell(kind, i))));
        // Two empty lines come before the rows, so row 0 is the third line.
        return string.Join('\n', ["", "", .. lines]);
    }

    /// <summary>
    /// The order of the cases counts: Id gets the row number whatever its type, and a column
    /// without a field of that name in the row type stays empty instead of getting 1500.
    /// </summary>
    private static string Cell((string Name, Type? Type) column, int row) =>
        column switch
        {
            ("Id", _) => row.ToString(),
            (_, var type) when type == typeof(JsonData) => "[10100^^10200]",
            (_, var type) when type == typeof(string) => "LOGIN",
            (_, null) => "",
            _ => "1500",
        };

    private sealed class Texts : ILocalization
    {
        public string GetString(int key) => "text";
    }
}
