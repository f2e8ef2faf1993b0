/*
 * Compares what the shared Taps fixture tells of each window with the record kept under its name.
 */
namespace Saltmere.Game.Tests.UI;

public sealed class KeptWindowsTests(Taps taps) : IClassFixture<Taps>
{
    public static TheoryData<string> Names => EveryWindowTests.Names;

    [Theory]
    [MemberData(nameof(Names))]
    public void A_window_shows_and_does_what_it_did(string window) =>
        Kept.Compare($"Windows/{window}", taps.Tell(window));
}
