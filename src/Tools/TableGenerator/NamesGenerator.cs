using System.IO;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the classes of writable text fields that scripts and code share from the lists in Names.txt.</summary>
[Generator]
public sealed class NamesGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor BadLine = new(
        "NAMES",
        "Bad line in a list of names",
        "'{0}' is neither a class in brackets nor a constant with its text",
        "Content",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(file => Path.GetFileName(file.Path) == "Names.txt")
            .Select((file, cancel) => file.GetText(cancel));
        context.RegisterSourceOutput(lists, Generate);
    }

    private static void Generate(SourceProductionContext context, SourceText? list)
    {
        if (list == null)
            return;
        var code = new StringBuilder("namespace Saltmere.Core.Net.Protocol;\n");
        var isOpen = false;
        foreach (var read in list.Lines)
        {
            var line = read.ToString().Trim();
            if (line.Length == 0 || line[0] == '#')
                continue;
            var end = line.IndexOf(line[0] == '[' ? ']' : ' ');
            if (line[0] == '[' && end > 0)
            {
                code.Append(isOpen ? "}\n\n" : "\n");
                code.Append($"/// <summary>{line.Substring(end + 1).Trim()}</summary>\n");
                code.Append($"public static class {line.Substring(1, end - 1)}\n{{\n");
                isOpen = true;
                continue;
            }
            var name = end < 0 ? line : line.Substring(0, end);
            var text = end < 0 ? line : line.Substring(end + 1).Trim();
            if (isOpen && SyntaxFacts.IsValidIdentifier(name))
                code.Append(
                    $"    public static string {name} = {SymbolDisplay.FormatLiteral(text, true)};\n"
                );
            else
                context.ReportDiagnostic(Diagnostic.Create(BadLine, Location.None, line));
        }
        code.Append(isOpen ? "}\n" : "");
        context.AddSource("Names.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }
}
