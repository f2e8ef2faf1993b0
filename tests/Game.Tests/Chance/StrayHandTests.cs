using System.Diagnostics;
using System.Globalization;
using Saltmere.Game.Tests.Design;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// The whole game in the hands of chance, over a bad line. On demand for as many hours of play as one says, which take half
/// a minute each; a seed always brings the same taps.
/// <code>HOURS=10 SEED=1 dotnet test tests/Game.Tests --filter StrayHand --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class StrayHandTests(ITestOutputHelper output)
{
    [OnDemandFact("HOURS")]
    public void Nothing_breaks_for_hours()
    {
        var file = Environment.GetEnvironmentVariable("OUT");
        void Write(string l) { output.WriteLine(l); if (file != null) File.AppendAllText(file, l + "\n"); }
        using var play = new StrayPlay(Number("SEED", 1));
        var clock = Stopwatch.StartNew();
        var told = 0;
        try
        {
            while (play.Seconds < Number("HOURS", 1) * 3600)
            {
                play.PlayStretch();
                Write($"{clock.Elapsed.TotalSeconds:0} s {play}");
                foreach (var fault in play.Faults.Skip(told))
                    Write($"FAULT {fault}");
                told = play.Faults.Count;
            }
        }
        catch (Exception e)
        {
            Write($"{play}\n{e}\n    {play.Hand.Trail}");
            throw;
        }
        finally
        {
            foreach (var (place, count) in play.Hand.Places)
                Write($"{count,6} {place}");
        }
        Assert.Empty(play.Faults);
    }

    private static int Number(string variable, int otherwise) =>
        int.TryParse(
            Environment.GetEnvironmentVariable(variable),
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : otherwise;
}
