using Saltmere.ContentBuilder.Texts;

namespace Saltmere.ContentBuilder.Tests.Texts;

public class TextTableTests
{
    private readonly List<string> complaints = [];

    [Fact]
    public void Each_language_gets_its_texts_by_id()
    {
        // GUEST comes first here, but the output is sorted by id, where LOGIN is 1 and GUEST 2. A
        // line break inside a text is written as a backslash and n, which keeps each text on one
        // line.
        var texts = Read("GUEST,Guest,Gast\nLOGIN,\"Log in,\nplease\",Anmelden");
        Assert.Equal("1=Log in,\\nplease\n2=Guest\n", texts.Write("English"));
        Assert.Equal("1=Anmelden\n2=Gast\n", texts.Write("German"));
        Assert.Empty(complaints);
    }

    [Theory]
    [InlineData("NO_SUCH_TEXT,a,b", "texts/a.csv:2,1: the game has no text id NO_SUCH_TEXT")]
    [InlineData("LOGIN,a,b\nLOGIN,c,d", "texts/a.csv:3,1: LOGIN is there already")]
    [InlineData(
        "dialogue106013order2,a,b\nMODIFY_FAILED,c,d",
        "texts/a.csv:3,1: another text has the id of MODIFY_FAILED, 4398"
    )]
    [InlineData("LOGIN,a", "texts/a.csv:2,1: LOGIN isn't there in every language")]
    [InlineData("LOGIN,a,", "texts/a.csv:2,1: LOGIN isn't there in every language")]
    [InlineData(
        "LOGIN,{0} of {1},{0}",
        "texts/a.csv:2,1: LOGIN has other places for values in one language than in the next"
    )]
    [InlineData("LOGIN,{0} of {1},{1}: {0}", null)]
    public void What_a_player_would_miss_is_complained_about(string line, string? complaint)
    {
        Read(line);
        // SingleOrDefault gives null for no complaint and throws for more than one.
        Assert.Equal(complaint, complaints.SingleOrDefault());
    }

    private TextTable Read(string lines)
    {
        var texts = new TextTable((place, text) => complaints.Add($"{place}: {text}"));
        texts.Add("texts/a.csv", "name,English,German\n" + lines);
        return texts;
    }
}
