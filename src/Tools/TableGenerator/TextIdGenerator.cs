using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the constants of the class <c>Language</c> from the list in Language.txt.</summary>
[Generator]
public sealed class TextIdGenerator()
    : ListGenerator("Language.txt", '#', "'{0}' is neither a name nor an id")
{
    protected override string Write(IEnumerable<string> lines, Action<string> refuse)
    {
        var constants = new StringBuilder();
        var id = 1;
        foreach (var line in lines)
            if (line[0] == '=' && TryNumber(line.Substring(1), out var next))
                id = next;
            else if (SyntaxFacts.IsValidIdentifier(line))
                constants.AppendLine($"    public const int {line} = {id++};");
            else
                refuse(line);
        return $$"""
            namespace Saltmere.Core.Text;

            /// <summary>The ids of the game's texts.</summary>
            public static class Language
            {
            {{constants}}}
            """;
    }

    private static bool TryNumber(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
