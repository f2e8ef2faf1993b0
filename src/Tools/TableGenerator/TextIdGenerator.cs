using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Saltmere.Tools.TableGenerator;

/// <summary>
/// Makes the constants of the class <c>Language</c> from the list in Language.txt. Each block ends with a name that brings its id,
/// so nothing can move the names before it unseen.
/// </summary>
[Generator]
public sealed class TextIdGenerator() : ListGenerator("Language.txt", '#', "{0}")
{
    protected override string Write(IEnumerable<string> lines, Action<string> refuse)
    {
        var constants = new StringBuilder();
        var names = new HashSet<string>();
        var id = 1;
        string? open = null;
        int? kept = null;
        foreach (var line in lines)
        {
            var parts = line.Split('=');
            var name = parts[0].Trim();
            var number = id;
            if (
                parts.Length > 2
                || parts.Length == 2 && !TryNumber(parts[1], out number)
                || name != "" && !SyntaxFacts.IsValidIdentifier(name)
            )
            {
                refuse($"'{line}' is neither a name nor an id");
                continue;
            }
            if (name == "")
                CheckEnd();
            else if (!names.Add(name))
            {
                refuse($"{name} is there already");
                continue;
            }
            else if (number != id)
                refuse(
                    $"{name} has the id {number} and would get {id}. A new name goes to the end of its subject's block; where one "
                        + $"went, \"= N\" keeps the next one's id; of two that came at once, the second takes {id}"
                );
            kept = name == "" && number <= id ? number : null;
            id = number;
            open = name != "" && parts.Length == 1 ? name : null;
            if (name != "")
                constants.AppendLine($"    public const int {name} = {id++};");
        }
        CheckEnd();
        return $$"""
            namespace Saltmere.Core.Text;

            /// <summary>The ids of the game's texts.</summary>
            public static class Language
            {
            {{constants}}}
            """;

        void CheckEnd()
        {
            if (open != null)
                refuse(
                    $"The last name of a block brings its id: {open} = {id - 1}. If it is the last because the one behind it "
                        + $"went, \"= {id + 1}\" comes below it"
                );
            if (kept != null)
                refuse(
                    $"\"= {kept}\" keeps the ids before it for names that went. What is new stands below it"
                );
        }
    }

    private static bool TryNumber(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
