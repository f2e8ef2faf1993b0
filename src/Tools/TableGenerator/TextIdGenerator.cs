using System.Globalization;
using System.IO;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the constants of the class <c>Language</c> from the list in Language.txt.</summary>
[Generator]
public sealed class TextIdGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor BadLine = new(
        "TEXTID",
        "Bad line in the list of text ids",
        "'{0}' is neither a name nor an id",
        "Content",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(file => Path.GetFileName(file.Path) == "Language.txt")
            .Select((file, cancel) => file.GetText(cancel));
        context.RegisterSourceOutput(lists, Generate);
    }

    private static void Generate(SourceProductionContext context, SourceText? list)
    {
        if (list == null)
            return;
        var code = new StringBuilder();
        code.AppendLine("namespace Saltmere.Core.Text;");
        code.AppendLine();
        code.AppendLine("/// <summary>The ids of the game's texts.</summary>");
        code.AppendLine("public static class Language");
        code.AppendLine("{");
        var id = 1;
        foreach (var read in list.Lines)
        {
            var line = read.ToString().Trim();
            if (line.Length == 0 || line[0] == '#')
                continue;
            if (line[0] == '=' && TryNumber(line.Substring(1), out var next))
                id = next;
            else if (SyntaxFacts.IsValidIdentifier(line))
                code.Append("    public const int ").Append(line).Append($" = {id++};\n");
            else
                context.ReportDiagnostic(Diagnostic.Create(BadLine, Location.None, line));
        }
        code.AppendLine("}");
        context.AddSource("Language.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }

    private static bool TryNumber(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
