/*
 * Runs the Lua scripts in the tables' folder and adds the rows they compute to the tables already
 * read. Run starts one Lua state, gives it the embedded Rows.lua and the callbacks find_id and
 * run, then has the scripts run in it; finish() hands the rows back as JSON, and Add spreads them
 * over the tables. Complaints go through Split, which finds the script and line they belong to.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.HotFix;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>
/// Runs the scripts beside the tables, which compute rows from short descriptions. "Rows.lua" holds what they can call.
/// </summary>
internal sealed partial class TableScripts(string folder, Action<string, string> report)
{
    private readonly string name = Path.GetFileName(folder);

    /// <summary>Adds what the scripts compute to the tables.</summary>
    public void Run(IReadOnlyDictionary<string, SourceTable> tables)
    {
        var scripts = Directory.GetFiles(folder, "*.lua");
        if (scripts.Length == 0)
            return;
        using var lua = new LuaState(new ScriptClasses(typeof(TableScripts).Assembly));
        lua.Run(TableBuilder.ReadResource("Rows.lua"), "Rows.lua");
        var ids = new IdList(folder, report);
        lua["find_id"] = (Func<string, string, long>)ids.Find;
        lua["run"] =
            (Action<string>)(
                script =>
                    lua.Run(File.ReadAllText(Path.Combine(folder, script)), $"{name}/{script}")
            );
        try
        {
            // The file system promises no order, so sorting keeps the scripts' order the same on
            // every machine.
            foreach (var script in scripts.Order(StringComparer.Ordinal))
                lua.Run($"use '{Path.GetFileNameWithoutExtension(script)}'", name);
            // Rows are taken only after the last script: a LuaException before that leaves the
            // tables as they were.
            var computed = JsonData.Parse((string)lua.Run("return finish()", name)!);
            foreach (var table in computed.Items)
                Add(table["name"]!.ToString(), table["rows"]!, tables);
            ids.CheckAllFound();
        }
        catch (LuaException failure)
        {
            Complain(failure.Message);
        }
    }

    private void Add(string table, JsonData rows, IReadOnlyDictionary<string, SourceTable> tables)
    {
        foreach (var row in rows.Items)
        {
            var place = row["place"]!.ToString();
            var (file, line, _) = Split(place);
            if (tables.TryGetValue(table, out var known))
                known.Add(row["cells"]!, file, line);
            else
                Complain($"{place}the game has no table {table}");
        }
    }

    private void Complain(string message)
    {
        var (file, line, text) = Split(message);
        new FileReport(file, report).Complain(new CsvCell("", line, 1), text);
    }

    /// <summary>
    /// Takes "tables/ships.lua:12: text" apart. Scripts that ran this one may stand before it with their own places.
    /// </summary>
    private (string File, int Line, string Text) Split(string message)
    {
        var parts = Place().Match(message);
        return parts.Success
            ? (
                parts.Groups[1].Value,
                int.Parse(parts.Groups[2].Value, CultureInfo.InvariantCulture),
                parts.Groups[3].Value
            )
            : (name, 1, message);
    }

    /// <summary>
    /// The greedy group takes the outer places and leaves the last: "tables/a.lua:3:
    /// tables/b.lua:7: bad" gives tables/b.lua, 7 and "bad".
    /// </summary>
    [GeneratedRegex(@"^(?:\S+\.lua:\d+: ?)*(\S+\.lua):(\d+): ?(.*)", RegexOptions.Singleline)]
    private static partial Regex Place();
}
