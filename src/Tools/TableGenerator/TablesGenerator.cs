using System;
using System.IO;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the rows, the containers and the registry of the game's data from the list in Tables.txt.</summary>
[Generator]
public sealed class TablesGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor BadList = new(
        "TABLES",
        "Bad line in the list of tables",
        "{0}",
        "Content",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(file => Path.GetFileName(file.Path) == "Tables.txt")
            .Select((file, cancel) => file.GetText(cancel)?.ToString() ?? "");
        context.RegisterSourceOutput(lists, Generate);
    }

    private static void Generate(SourceProductionContext context, string list)
    {
        try
        {
            var tables = TableLayout.Parse(list);
            foreach (var table in tables)
                Add(context, $"Config{table.Name}", TableSource.Write(table));
            foreach (
                var family in tables
                    .Where(table => table.Parent != null)
                    .GroupBy(table => table.Parent!)
            )
                Add(context, family.Key, TableSource.WriteParent(family.Key, family.ToList()));
            Add(context, "ConfigManager", RegistrySource.Write(tables));
        }
        catch (FormatException failure)
        {
            context.ReportDiagnostic(Diagnostic.Create(BadList, Location.None, failure.Message));
        }
    }

    private static void Add(SourceProductionContext context, string name, string code) =>
        context.AddSource(name + ".g.cs", SourceText.From(code, Encoding.UTF8));
}
