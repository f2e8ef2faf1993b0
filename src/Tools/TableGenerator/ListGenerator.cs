using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes code from a list that people write, an entry a line.</summary>
/// <param name="file">The list's name.</param>
/// <param name="remark">What lines begin with that are only for the reader.</param>
/// <param name="complaint">What to say of a line that isn't understood, with {0} for the line.</param>
public abstract class ListGenerator(string file, char remark, string complaint)
    : IIncrementalGenerator
{
    private readonly DiagnosticDescriptor badLine = new(
        "LIST",
        $"Bad line in {file}",
        complaint,
        "Content",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(text => Path.GetFileName(text.Path) == file)
            .Select((text, cancel) => (text.Path, Text: text.GetText(cancel)));
        context.RegisterSourceOutput(
            lists,
            (output, list) =>
            {
                if (list.Text != null)
                    Generate(output, list.Path, list.Text);
            }
        );
    }

    /// <summary>Writes the code for the lines; those that it doesn't understand it refuses.</summary>
    protected abstract string Write(IEnumerable<string> lines, Action<string> refuse);

    private void Generate(SourceProductionContext context, string path, SourceText list)
    {
        var at = default(TextLine);
        var code = Write(Lines(), Refuse);
        context.AddSource(
            Path.ChangeExtension(file, ".g.cs"),
            SourceText.From(code, Encoding.UTF8)
        );

        IEnumerable<string> Lines()
        {
            foreach (var read in list.Lines)
            {
                at = read;
                var line = read.ToString().Trim();
                if (line.Length > 0 && line[0] != remark)
                    yield return line;
            }
        }

        void Refuse(string line)
        {
            var place = list.Lines.GetLinePositionSpan(at.Span);
            context.ReportDiagnostic(
                Diagnostic.Create(badLine, Location.Create(path, at.Span, place), line)
            );
        }
    }
}
