using Saltmere.Core.Text;

namespace Saltmere.Core.Tests.Text;

public class SpellingTests
{
    private static readonly Spelling German = new("1.234,5 %", "dd.MM.yyyy, HH:mm");

    [Theory]
    [InlineData("{0}", 1468, "1468")]
    [InlineData("{0:n0}", -1234567L, "-1.234.567")]
    [InlineData("{0}", 1468.25f, "1.468,25")]
    [InlineData("{0}", 4f, "4")]
    [InlineData("{0:0.0}", 2.82, "2,8")]
    [InlineData("{0}", null, "")]
    public void ATextGroupsWhatItAsksFor(string text, object? value, string expected) =>
        Assert.Equal(expected, string.Format(German, text, value));

    [Fact]
    public void EnglishIsWhatShowsBeforeTextsAreLoaded()
    {
        Assert.Equal("1468 of 2,440", Spelling.Fill("{0} of {1:n0}", 1468, 2440));
        const string Time = "{0} {0:day|days}";
        Assert.Equal("0 days", Spelling.Fill(Time, 0));
        Assert.Equal("1 day", Spelling.Fill(Time, 1));
        Assert.Equal("1001 days", Spelling.Fill(Time, 1001));
        Assert.Equal("1,468%", Spelling.Percent(1468));
        Assert.Equal("24 Dec 2026, 03:05", Spelling.Date(new DateTime(2026, 12, 24, 3, 5, 0)));
    }
}
