using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.Core.Tests.Text;

/// <summary>What the build says to changes of the list of texts: none may move the ids behind it.</summary>
public partial class TextIdTests
{
    [Theory]
    [InlineData("A,B,C = 3,= 9,D = 9", "A = 1,B = 2,C = 3,D = 9")]
    [InlineData("A,B,C = 3,E = 4,= 9,D = 9", "A = 1,B = 2,C = 3,E = 4,D = 9")]
    [InlineData("A = 1,= 3,C = 3,= 9,D = 9", "A = 1,C = 3,D = 9")]
    [InlineData("A,NEW,B,C = 3", "C has the id 3 and would get 4.")]
    [InlineData("A,C = 3", "C has the id 3 and would get 2.")]
    [InlineData("A,= 3,C = 3", "The last name of a block brings its id: A = 1.")]
    [InlineData("A,B = 2,NEW", "The last name of a block brings its id: NEW = 3.")]
    [InlineData("A = 1,ONE = 2,OTHER = 2", "OTHER has the id 2 and would get 3.")]
    [InlineData("A = 1,= 3,= 9,D = 9", "A = 1,D = 9")]
    [InlineData("A = 1,NEW = 2,= 3,= 9,D = 9", "\"= 3\" keeps the ids before it")]
    [InlineData("A,B = 2,A", "A is there already")]
    [InlineData("A B", "'A B' is neither a name nor an id")]
    public void An_id_that_would_move_stops_the_build(string lines, string expected)
    {
        var result = CSharpGeneratorDriver
            .Create(new TextIdGenerator())
            .AddAdditionalTexts([new List(lines.Replace(',', '\n'))])
            .RunGenerators(CSharpCompilation.Create("texts"))
            .GetRunResult();
        var answer =
            result.Diagnostics.SingleOrDefault()?.GetMessage()
            ?? string.Join(
                ',',
                Constant().Matches($"{result.GeneratedTrees[0]}").Select(id => id.Groups[1].Value)
            );
        Assert.StartsWith(expected, answer);
    }

    [GeneratedRegex("int (.+);")]
    private static partial Regex Constant();

    private sealed class List(string text) : AdditionalText
    {
        public override string Path => "Language.txt";

        public override SourceText GetText(CancellationToken cancel = default) =>
            SourceText.From(text);
    }
}
