using System.IO;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the fields of the class <c>Const</c>, with their defaults, from the list in Constants.txt.</summary>
[Generator]
public sealed class ConstantsGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor BadLine = new(
        "CONSTANTS",
        "Bad line in the list of constants",
        "'{0}' is no constant such as NAME = 5",
        "Content",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(file => Path.GetFileName(file.Path) == "Constants.txt")
            .Select((file, cancel) => file.GetText(cancel));
        context.RegisterSourceOutput(lists, Generate);
    }

    private static void Generate(SourceProductionContext context, SourceText? list)
    {
        if (list == null)
            return;
        var fields = new StringBuilder();
        var reads = new StringBuilder();
        foreach (var read in list.Lines)
        {
            var line = read.ToString().Trim();
            if (line.Length == 0 || line[0] == ';')
                continue;
            var parts = line.Split('=');
            var name = parts[0].Trim();
            if (
                parts.Length == 2
                && SyntaxFacts.IsValidIdentifier(name)
                && int.TryParse(parts[1], out var value)
            )
            {
                fields.AppendLine($"    public static int {name} = {value};");
                reads.AppendLine($"        values.GetProfileInt(\"{name}\", ref {name});");
            }
            else
                context.ReportDiagnostic(Diagnostic.Create(BadLine, Location.None, line));
        }
        context.AddSource(
            "Const.g.cs",
            SourceText.From(
                $$"""
                namespace Saltmere.Core.Data;

                /// <summary>The game's named numbers: limits, costs, counts and sizes.</summary>
                public static class Const
                {
                {{fields}}
                    internal static void Read(Saltmere.Core.Settings.ProfileIni values)
                    {
                {{reads}}
                    }
                }
                """,
                Encoding.UTF8
            )
        );
    }
}
