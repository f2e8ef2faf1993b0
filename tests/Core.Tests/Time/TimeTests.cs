using Saltmere.Core.App;
using Saltmere.Core.Text;
using Saltmere.Core.Time;

namespace Saltmere.Core.Tests.Time;

public sealed class TimeTests : IDisposable
{
    private readonly TestCore core = new();

    public TimeTests() => OrbekCore.Instance.SetILocalization(new IdTexts());

    public void Dispose() => core.Dispose();

    [Theory]
    [InlineData(90_061, "3056 1 1")]
    [InlineData(86_460, "3060 1 ")]
    [InlineData(3661, "3057 1 1")]
    [InlineData(3600, "3061 1 ")]
    [InlineData(61, "3058 1 1")]
    [InlineData(60, "3062 1 ")]
    [InlineData(59, "3059 59 ")]
    [InlineData(0, "3059 0 ")]
    [InlineData(-5, "3059 0 ")]
    public void DurationsShowTheirTwoLargestUnits(int seconds, string expected) =>
        Assert.Equal(expected, Timestamp.TimeToString(seconds));

    [Theory]
    [InlineData(60, "46 1 ")]
    [InlineData(150, "46 2 ")]
    [InlineData(7200, "45 2 ")]
    [InlineData(200_000, "44 2 ")]
    public void TimesAgoShowTheLargestUnit(int seconds, string expected) =>
        Assert.Equal(expected, Timestamp.GetTimeStringBySecond(seconds));

    [Fact]
    public void OtherFormatsAreFixed()
    {
        Assert.Equal("01:05", Timestamp.SecondToCountDown(65));
        Assert.Equal("120:05", Timestamp.SecondToCountDown(7205));
        Assert.Equal("1970.01.01", Timestamp.timeSpanToYear(0));
        Assert.Equal("1970.01.02", Timestamp.timeSpanToYear(16 * 3600));
        Assert.Equal(new DateTime(1, 1, 1), Timestamp.ConvertToDateTime(""));
        Assert.Equal(
            new DateTime(2020, 6, 10, 23, 0, 0),
            Timestamp.ConvertToDateTimeByTimeZone("2020-06-10 20:00:00", 3)
        );
    }

    [Fact]
    public void HexTextsAndSizesRefuseWhatTheyCannotMean()
    {
        Assert.Equal([10, 255], Utils.HexStringToBytes("0aFF"));
        Assert.Equal("0aff", Utils.BytesToHexString([10, 255]));
        Assert.Equal(
            "The string contains an invalid digit.",
            Assert.Throws<FormatException>(() => Utils.HexStringToBytes("0g")).Message
        );
        Assert.ThrowsAny<Exception>(() => Utils.HexStringToBytes("abc"));
        Assert.Equal(128, Utils.Roundup(100, 16));
        Assert.Equal(16, Utils.Roundup(16, 16));
        Assert.ThrowsAny<Exception>(() => Utils.Roundup(5, 0));
    }

    /// <summary>Gives a text that shows its id and its arguments.</summary>
    private sealed class IdTexts : ILocalization
    {
        public string GetString(int key) =>
            key
                is Language.UniteTimestampDayHour
                    or Language.UniteTimestampHourMinute
                    or Language.UniteTimestampMinuteSecond
                ? $"{key} {{0}} {{1}}"
                : $"{key} {{0}} ";
    }
}
