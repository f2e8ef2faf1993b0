using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Writes the code of one table: its row, the numbers of its columns and its container.</summary>
internal static class TableSource
{
    public static string Write(TableLayout table)
    {
        var code = Begin();
        WriteRow(code, table);
        if (!table.IsJson)
            WriteColumnNumbers(code, table);
        WriteContainer(code, table);
        return code.ToString();
    }

    /// <summary>Writes the class that the rows of several tables share.</summary>
    public static string WriteParent(string name, IReadOnlyCollection<TableLayout> tables)
    {
        var code = Begin();
        code.AppendLine($"public abstract class {name} : {ShapeClass(tables.First())}");
        code.AppendLine("{");
        foreach (
            var column in tables
                .SelectMany(table => table.Columns.Where(each => IsOwn(table, each)))
                .GroupBy(column => column.Name)
        )
            code.AppendLine($"    public {Declaration(column.First())};");
        code.AppendLine("}");
        return code.ToString();
    }

    private static StringBuilder Begin()
    {
        var code = new StringBuilder();
        code.AppendLine("#nullable enable");
        code.AppendLine("using System.Collections.Generic;");
        code.AppendLine("using Saltmere.Core.Json;");
        code.AppendLine();
        code.AppendLine("namespace Saltmere.Core.Data;");
        code.AppendLine();
        return code;
    }

    private static string ShapeClass(TableLayout table) =>
        table.Shape switch
        {
            "json" => "JsonConfigItem",
            "idseq" => "SeqConfigItem",
            _ => "CsvConfigItem",
        };

    private static void WriteRow(StringBuilder code, TableLayout table)
    {
        var row = $"ConfigItem{table.Name}";
        var parent = table.Parent ?? ShapeClass(table);
        code.AppendLine(
            $"public sealed class {row} : {parent}{(table.IsBuffed ? ", IBuffedItem" : "")}"
        );
        code.AppendLine("{");
        if (table.Parent == null)
            foreach (var column in table.Columns.Where(each => IsOwn(table, each)))
                code.AppendLine($"    public {Declaration(column)};");
        code.AppendLine($"    public {row} Clone() => ({row})MemberwiseClone();");
        if (table.IsJson)
            WriteMemberReader(code, table);
        else
            WriteCellReader(code, table);
        if (table.IsBuffed)
            WriteNumbersByName(code, table);
        code.AppendLine("}");
        code.AppendLine();
    }

    /// <summary>Whether a column needs a field beside those that all rows of the shape have.</summary>
    private static bool IsOwn(TableLayout table, ColumnLayout column) =>
        column.IsRead && column.Name != "Id" && (column.Name != "Seq" || table.Shape != "idseq");

    private static string Declaration(ColumnLayout column) =>
        column.Kind switch
        {
            "string" or "text" => $"string {column.Name} = \"\"",
            "array" or "object" => $"JsonData? {column.Name}",
            var number => $"{number} {column.Name}",
        };

    private static void WriteCellReader(StringBuilder code, TableLayout table)
    {
        code.AppendLine("    protected override void Read(ref CellReader cells)");
        code.AppendLine("    {");
        if (table.IsStrict)
            code.AppendLine("        cells.IsStrict = true;");
        foreach (var column in table.Columns)
            code.AppendLine(
                "        "
                    + (column.IsAdded ? "if (!cells.IsAtEnd) " : "")
                    + (
                        column.IsRead
                            ? $"{column.Name} = cells.{Reader(column)}();"
                            : "cells.Skip();"
                    )
            );
        code.AppendLine("    }");
    }

    private static void WriteMemberReader(StringBuilder code, TableLayout table)
    {
        code.AppendLine("    protected override void Read(JsonData members)");
        code.AppendLine("    {");
        foreach (var column in table.Columns)
            code.AppendLine(
                $"        {column.Name} = MemberReader.{Reader(column)}(members, \"{column.Key}\");"
            );
        code.AppendLine("    }");
    }

    private static string Reader(ColumnLayout column) =>
        char.ToUpperInvariant(column.Kind[0]) + column.Kind.Substring(1);

    private static void WriteNumbersByName(StringBuilder code, TableLayout table)
    {
        var numbers = table.Columns.Where(each => each.Kind is "int" or "float").ToList();
        code.AppendLine("    public double? GetNumber(string field) =>");
        code.AppendLine("        field switch");
        code.AppendLine("        {");
        foreach (var column in numbers)
            code.AppendLine($"            \"{column.Name}\" => {column.Name},");
        code.AppendLine("            _ => null,");
        code.AppendLine("        };");
        code.AppendLine("    public void SetNumber(string field, double value)");
        code.AppendLine("    {");
        code.AppendLine("        switch (field)");
        code.AppendLine("        {");
        foreach (var column in numbers)
        {
            var converted = column.Kind == "int" ? "System.Convert.ToInt32(value)" : "(float)value";
            code.AppendLine(
                $"            case \"{column.Name}\": {column.Name} = {converted}; break;"
            );
        }
        code.AppendLine("        }");
        code.AppendLine("    }");
    }

    private static void WriteColumnNumbers(StringBuilder code, TableLayout table)
    {
        code.AppendLine(
            $"public static class ConfigItem{table.Name.ToLowerInvariant()}_FiledIndex"
        );
        code.AppendLine("{");
        for (var i = 0; i < table.Columns.Count; i++)
            code.AppendLine($"    public const int FiledIndex_{table.Columns[i].Name} = {i};");
        code.AppendLine("}");
        code.AppendLine();
    }

    private static void WriteContainer(StringBuilder code, TableLayout table)
    {
        var row = $"ConfigItem{table.Name}";
        var (parent, rows) = table.Shape switch
        {
            "json" => ("JsonTable", row),
            "idseq" => ("IdSeqTable", $"OrderedDictionary<int, {row}>"),
            _ => ("IdTable", row),
        };
        code.AppendLine($"public sealed class Config{table.Name} : {parent}<{row}>");
        code.AppendLine("{");
        code.AppendLine(
            $"    public OrderedDictionary<int, {rows}> {table.Name.ToLowerInvariant()}Dict => GetConfig();"
        );
        code.AppendLine("}");
    }
}
