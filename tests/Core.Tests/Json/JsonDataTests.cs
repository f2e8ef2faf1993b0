using System.Text.Json;
using Saltmere.Core.Json;

namespace Saltmere.Core.Tests.Json;

public class JsonDataTests
{
    [Fact]
    public void TheLastOfTwoMembersWithOneNameWins()
    {
        var data = JsonData.Parse("""{"a":1,"b":2,"a":3}""");
        Assert.Equal(2, data.Count);
        Assert.Equal("3", data["a"]!.ToString());
        Assert.Equal("""{"a":3,"b":2}""", data.ToJson());
    }

    [Theory]
    [InlineData("""{"z":[1,2.5,-7,true,false,null,"a\"b\n"],"a":{},"e":[]}""")]
    [InlineData("[9223372036854775807,-9223372036854775808,2.0,1E+20,0.1]")]
    [InlineData("\"text\"")]
    public void WhatIsWrittenIsWhatWasRead(string text) =>
        Assert.Equal(text, JsonData.Parse(text).ToJson());

    [Fact]
    public void AByteOrderMarkIsNoPartOfTheText() =>
        Assert.Equal("[1]", JsonData.Parse("\uFEFF[1]").ToJson());

    [Fact]
    public void DepthHasNoLimit()
    {
        const int Depth = 200_000;
        var text = new string('[', Depth) + new string(']', Depth);
        Assert.Equal(text, JsonData.Parse(text).ToJson());
    }

    [Fact]
    public void AnObjectIsMadeFromPlainValues()
    {
        var data = new JsonData
        {
            ["id"] = 5,
            ["name"] = "Möwe",
            ["none"] = (string?)null,
            ["ids"] = JsonData.NewArray(1, "x"),
        };
        data["id"] = 6L;
        data["ids"]!.Add(2.5);
        Assert.Equal("""{"id":6,"name":"Möwe","none":null,"ids":[1,"x",2.5]}""", data.ToString());
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("{\"a\":1}}")]
    [InlineData("<html>")]
    [InlineData("\"\\ud800\"")]
    public void WhatIsNoJsonIsToldByOneFailure(string text)
    {
        Assert.False(JsonData.TryParse(text, out _));
        Assert.ThrowsAny<JsonException>(() => JsonData.Parse(text));
    }
}
