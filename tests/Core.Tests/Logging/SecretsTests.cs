/*
 * Checks that Secrets replaces secret values with three asterisks in JSON and in web addresses and
 * leaves the text around them unchanged.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Tests.Logging;

public class SecretsTests
{
    /// <summary>
    /// An escaped quote does not end a value, and "monkey" stays although it ends in "key".
    /// </summary>
    [Theory]
    [InlineData("""{"access_key":"k-1","aid":7}""", """{"access_key":"***","aid":7}""")]
    [InlineData("""{"signed_key" : "a\"b", "x":1}""", """{"signed_key" : "***", "x":1}""")]
    [InlineData("""{"monkey":"Jo"}""", """{"monkey":"Jo"}""")]
    public void ValuesOfSecretMembersAreHidden(string json, string masked) =>
        Assert.Equal(masked, Secrets.Mask(json));

    /// <summary>
    /// Only the query is searched: "key=1" in the path stays, as does the fragment behind "#".
    /// </summary>
    [Theory]
    [InlineData(
        "http://a/score?game_id=7&signed_key=k-1",
        "http://a/score?game_id=7&signed_key=***"
    )]
    [InlineData("http://a/signin?ticket=t&b=1#top", "http://a/signin?ticket=***&b=1#top")]
    [InlineData("http://a/key=1", "http://a/key=1")]
    public void SoAreThoseOfAWebAddress(string url, string masked) =>
        Assert.Equal(masked, Secrets.MaskAddress(url));
}
