using System.Diagnostics;
using System.Globalization;
using Saltmere.Game.Tests.Design;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>
/// What time brings to some players who order things by chance. For long on demand:
/// <code>WEEKS=100 SEED=1 dotnet test tests/Game.Tests --filter WeeksTests --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class WeeksTests(ITestOutputHelper output)
{
    [OnDemandFact("WEEKS")]
    public void Nothing_breaks_for_long()
    {
        var clock = Stopwatch.StartNew();
        var findings = new Findings();
        var seed = Number("SEED", 1);
        using (var play = new LongPlay(seed, 6, findings))
        {
            output.WriteLine($"begins after {clock.Elapsed.TotalSeconds:F0} s");
            while (
                play.Weeks < Number("WEEKS", 1)
                && clock.Elapsed.TotalSeconds < Number("SECONDS", 100000)
            )
                play.Play();
            output.WriteLine(
                $"seed {seed}: {play.Weeks:F0} weeks, {findings.Orders} orders, {findings.Accepted} accepted, {clock.Elapsed.TotalSeconds:F0} s"
            );
        }
        output.WriteLine(string.Join('\n', findings.NeverAccepted));
        Assert.True(!findings.Faults.Any(), string.Join("\n\n", findings.Faults));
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
