namespace Saltmere.Game.Tests.UI;

public sealed class KeptWindowsTests : IClassFixture<EveryWindowTests.ShippedTables>
{
    public static TheoryData<string> Names => EveryWindowTests.Names;

    [Theory]
    [MemberData(nameof(Names))]
    public void A_window_shows_and_does_what_it_did(string window)
    {
        using var taps = new Taps(window);
        var seen = Sight.FindAll(taps.World).Select(sight => sight.ToString()).ToList();
        Kept.Compare($"Windows/{window}", [.. seen, "", .. taps.Tell()]);
    }
}
