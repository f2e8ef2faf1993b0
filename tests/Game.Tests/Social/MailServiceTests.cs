/*
 * Checks that mail times are shown in the zone of the machine with summer time at the moment in
 * question. Both moments are midnight UTC; Berlin is one hour ahead in January and two in July.
 */
using Saltmere.Game.Social;

namespace Saltmere.Game.Tests.Social;

public sealed class MailServiceTests : IDisposable
{
    private readonly string? formerZone = Environment.GetEnvironmentVariable("TZ");

    public void Dispose() => SetZone(formerZone);

    [Theory]
    [InlineData(1_704_067_200, "2024-01-01 01:00")]
    [InlineData(1_719_792_000, "2024-07-01 02:00")]
    public void ASummerMomentIsShownInSummerTime(int moment, string expected)
    {
        if (!TimeZoneInfo.TryFindSystemTimeZoneById("Europe/Berlin", out _))
            return; // This machine knows no zones.
        SetZone("Europe/Berlin");
        var time = ConfigMailService.Instance.ConverIntDataTime(moment);
        Assert.Equal(expected, time.ToString("yyyy-MM-dd HH:mm"));
    }

    private static void SetZone(string? zone)
    {
        // A null zone removes the variable again. .NET keeps the local zone once it is read, so
        // the cache has to go as well.
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
    }
}
