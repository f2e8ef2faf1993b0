/*
 * Turns lines such as "MAX_SHIPS = 5" into public static int fields of Const, and into a Read
 * method that passes each field by reference to GetProfileInt, so that settings can replace the
 * default. TableBuilder looks up the names in const.ini among these fields.
 */
using System;
using System.Collections.Generic;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Makes the fields of the class <c>Const</c>, with their defaults, from the list in Constants.txt.</summary>
[Generator]
public sealed class ConstantsGenerator()
    : ListGenerator("Constants.txt", ';', "'{0}' is no constant such as NAME = 5")
{
    protected override string Write(IEnumerable<string> lines, Action<string> refuse)
    {
        var fields = new StringBuilder();
        var reads = new StringBuilder();
        // Go through the lines one at a time: ListGenerator yields them lazily, and refuse reports
        // the place of the line read last.
        foreach (var line in lines)
        {
            var parts = line.Split('=');
            var name = parts[0].Trim();
            // "A = 1 = 2" has three parts and is refused, as is a number beyond the range of int.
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
                refuse(line);
        }
        return $$"""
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
            """;
    }
}
