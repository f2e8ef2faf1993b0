using System.Numerics;
using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Util;

public sealed class SmallHelpersTests
{
    [Theory]
    [InlineData(20, 1, 0, 100, new[] { 24, 40, 81, 59, 62 })]
    [InlineData(20, 1, 100, 0, new[] { 24, 40, 81, 59, 62 })]
    [InlineData(1000, 50, -10, 10, new[] { 6, -1, -10, 0, 1 })]
    [InlineData(0, 0, 5, 15, new[] { 5, 5, 5 })]
    public void Seeds_alone_decide_the_draws(int a, int b, int min, int max, int[] expected)
    {
        var random = new SARandom();
        random.SetSeed(a, b);
        Assert.Equal(7, random.Range(7, 7));
        Assert.Equal(expected, expected.Select(_ => random.Range(min, max)));
    }

    [Fact]
    public void Every_draw_between_two_bounds_is_a_step()
    {
        var random = new SARandom();
        random.SetSeed(20, 1);
        Assert.Equal(int.MinValue, random.Range(int.MinValue, int.MaxValue));
        Assert.Equal(40, random.Range(0, 100));
    }

    [Fact]
    public void The_smallest_number_has_no_positive_counterpart()
    {
        // Both steps together give exactly -2^31: 36969 * 0x8000 is even above bit 15 only in its lowest place.
        var random = new SARandom();
        random.SetSeed(0x8000, 0);
        Assert.Equal(int.MinValue, random.GetNext());
        random.SetSeed(0x8000, 0);
        Assert.InRange(random.Range(0, 100), -99, 0);
    }

    [Fact]
    public void Texts_are_written_anew_or_at_the_end_of_what_is_there()
    {
        var file = Path.GetTempFileName();
        CUtil.WriteTxtFile(file, "a", false);
        CUtil.WriteTxtFile(file, "b", true);
        Assert.Equal("ab", File.ReadAllText(file));
        CUtil.WriteTxtFile(file, "c", false);
        Assert.Equal("c", File.ReadAllText(file));
        File.Delete(file);
    }

    [Theory]
    [InlineData("1.2.3", "1.2.4", true)]
    [InlineData("1.2.4", "1.2.3", false)]
    [InlineData("1.2.3", "1.2.3", false)]
    [InlineData("1.10.0", "1.9.0", false)]
    [InlineData("1.9.0", "1.10.0", true)]
    [InlineData("2.0.1", "1.9.9", false)]
    [InlineData("1.2", "1.2.0", true)]
    [InlineData("1.2", "", false)]
    public void Versions_compare_by_their_numbers(string current, string server, bool isOlder) =>
        Assert.Equal(isOlder, VersionCompare.IsNeedUpgrade(current, server));

    [Theory]
    [InlineData("1.2.3", "1.2.3", true)]
    [InlineData("1.02", "1.2", false)]
    [InlineData("1.2", "1.2.0", false)]
    [InlineData("1.2", null, false)]
    public void Equal_versions_are_written_alike(string current, string? server, bool isEqual) =>
        Assert.Equal(isEqual, VersionCompare.IsEqual(current, server));

    [Theory]
    [InlineData(0, "0")]
    [InlineData(-0.4, "0")]
    [InlineData(9999, "9,999")]
    [InlineData(9999.6, "10,000")]
    [InlineData(10000, "10K")]
    [InlineData(-12345, "-12K")]
    [InlineData(1234567, "1,234K")]
    [InlineData(12345678, "12M")]
    [InlineData(123456789, "123M")]
    public void Amounts_are_shortened(double amount, string text) =>
        Assert.Equal(text, ShortNumber.Short((float)amount));

    [Fact]
    public void Amounts_above_their_limit_are_red()
    {
        Assert.Equal("5", ShortNumber.ShortWithColor(5, 5));
        Assert.Equal("<color=#FF0000>6</color>", ShortNumber.ShortWithColor(6, 5));
    }

    [Theory]
    [InlineData("game /pidx:[3] /ptest_config:[a.txt] /pidx:[4]", "pidx", "3")]
    [InlineData("game /ptest_config:[a.txt]", "ptest_config", "a.txt")]
    [InlineData("game /pidx:[3", "pidx", "")]
    [InlineData("game /pidx:[]", "pidx", "")]
    [InlineData("game", "pidx", "")]
    public void Parameters_are_read_from_the_command_line(string line, string tag, string value) =>
        Assert.Equal(value, CUtil.GetCmdLineParam(line, tag));

    [Fact]
    public void Depth_makes_nothing_far()
    {
        var centre = new Vector3(MathUtil.viewCenterPoint, 0);
        Assert.False(MathUtil.isFarway(new Vector3(1, 0.5f, 99), centre, 0.5f));
        Assert.True(MathUtil.isFarway(new Vector3(0.5f, 1.1f, 0), centre, 0.5f));
    }

    [Fact]
    public void Texts_survive_Base64() =>
        Assert.Equal(
            "Größe 船",
            Base64Generation.Base64ToString(Base64Generation.StringToBase64("Größe 船"))
        );
}
