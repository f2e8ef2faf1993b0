using System;
using System.Collections.Generic;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the classes of writable text fields that scripts and code share from the lists in Names.txt.</summary>
[Generator]
public sealed class NamesGenerator()
    : ListGenerator(
        "Names.txt",
        '#',
        "'{0}' is neither a class in brackets nor a constant with its text"
    )
{
    protected override string Write(IEnumerable<string> lines, Action<string> refuse)
    {
        var code = new StringBuilder("namespace Saltmere.Core.Net.Protocol;\n");
        var isOpen = false;
        foreach (var line in lines)
        {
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
                refuse(line);
        }
        return code.Append(isOpen ? "}\n" : "").ToString();
    }
}
