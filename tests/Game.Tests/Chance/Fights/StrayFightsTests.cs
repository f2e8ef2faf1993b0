using System.Globalization;
using Saltmere.Game.Tests.Design;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Fights;

/// <summary>
/// Nothing but fights in the hands of chance, some of which are left, and some lose their line just when they are decided.
/// On a Saturday there are those of the event island, too.
/// <code>FIGHTS=100 SEED=1 NOW=2026-06-20T12:00 dotnet test tests/Game.Tests --filter StrayFights --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class StrayFightsTests(ITestOutputHelper output)
{
    private const int FightsOfStretch = 5;

    [Fact]
    public void Nothing_breaks() => Play(seed: 5, fights: FightsOfStretch);

    [OnDemandFact("FIGHTS")]
    public void Nothing_breaks_in_many_fights() => Play(Number("SEED"), Number("FIGHTS"));

    private void Play(int seed, int fights)
    {
        using var play = new StrayPlay(seed, Beginner.Grown);
        try
        {
            play.Begin();
            for (var fought = 0; fought < fights; fought += FightsOfStretch)
                play.PlayFights(FightsOfStretch);
        }
        catch (Exception failure)
        {
            throw new InvalidOperationException($"{play}, after\n{play.Hand.Trail}", failure);
        }
        output.WriteLine($"{play}\n{string.Join('\n', play.Quarrels.Counts)}");
        play.Faults.ForEach(output.WriteLine);
        Assert.Empty(play.Faults);
    }

    private static int Number(string variable) =>
        int.Parse(
            Environment.GetEnvironmentVariable(variable) ?? "1",
            CultureInfo.InvariantCulture
        );
}
