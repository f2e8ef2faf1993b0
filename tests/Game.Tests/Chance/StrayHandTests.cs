using System.Globalization;
using Saltmere.Game.Tests.Design;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// The whole game in the hands of chance, over a bad line. On demand for as many hours of play as one says, which take less
/// than a minute each; a seed always brings the same taps.
/// <code>HOURS=10 SEED=1 dotnet test tests/Game.Tests --filter StrayHand --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class StrayHandTests(ITestOutputHelper output)
{
    private const int MostFaults = 20;

    /// <summary>Hours after which it has seen most places, and memory has to stay level.</summary>
    private const int WarmUp = 4;

    /// <summary>Each brings another player, and 2 one who speaks German.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_breaks(int seed) => Play(seed, 0.1);

    [OnDemandFact("HOURS")]
    public void Nothing_breaks_for_hours() => Play((int)Number("SEED", 1), Number("HOURS", 1));

    private void Play(int seed, double hours)
    {
        using var play = new StrayPlay(seed);
        var told = 0;
        var memory = new List<long>();
        try
        {
            play.Begin();
            while (play.Hours < hours && told < MostFaults)
            {
                play.PlayStretch();
                foreach (var fault in play.Faults.Skip(told))
                    Write(fault);
                told = play.Faults.Count;
                if (play.Hours > memory.Count + 1)
                    memory.Add(GC.GetTotalMemory(true) >> 20);
            }
        }
        catch (Exception failure)
        {
            throw new InvalidOperationException($"{play}, after\n{play.Hand.Trail}", failure);
        }
        Write($"{play}");
        Write($"MB in use, hour by hour: {string.Join(' ', memory)}");
        foreach (var (window, count) in play.Hand.Chart.Visits)
            Write($"{count, 6} {window}");
        foreach (var (order, count) in play.Hand.Chart.Orders)
            Write($"{count / play.Hours, 6:0.0} an hour: {order}");
        Write($"never: {string.Join(' ', play.Undone)}");
        Assert.Empty(play.Faults);
        if (memory.Count > WarmUp)
            Assert.InRange(memory[^1], 0, memory[WarmUp - 1] * 5 / 4);
    }

    private void Write(string text) => output.WriteLine(text);

    private static double Number(string variable, double otherwise) =>
        double.TryParse(
            Environment.GetEnvironmentVariable(variable),
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : otherwise;
}
