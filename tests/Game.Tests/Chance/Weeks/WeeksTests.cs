using System.Diagnostics;
using System.Globalization;
using Saltmere.Game.Tests.Design;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>
/// What time brings to some players who order things by chance. For long on demand, with one seed after the other; each goes on with
/// what was of use in those before, so the same first seed brings the same orders.
/// <code>WEEKS=100 SEED=1 SEEDS=5 dotnet test tests/Game.Tests --filter WeeksTests --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class WeeksTests(ITestOutputHelper output)
{
    [Fact]
    public void Nothing_breaks_in_some_days()
    {
        var findings = new Findings();
        using (var play = new LongPlay(seed: 1, players: 2, findings))
            for (var stretches = 6; stretches > 0; stretches--)
                play.Play();
        AssertNone(findings);
    }

    [OnDemandFact("WEEKS")]
    public void Nothing_breaks_in_a_long_time()
    {
        var findings = new Findings();
        var first = Number("SEED", 1);
        for (var seed = first; seed < first + Number("SEEDS", 1); seed++)
        {
            var clock = Stopwatch.StartNew();
            using var play = new LongPlay(seed, players: 4, findings);
            while (play.Weeks < Number("WEEKS", 1))
                play.Play();
            output.WriteLine(
                $"Seed {seed}: {play.Weeks:F0} weeks in {clock.Elapsed.TotalSeconds:F0} s; until now {findings}"
            );
        }
        output.WriteLine($"Never accepted:\n{string.Join('\n', findings.NeverAccepted)}");
        AssertNone(findings);
    }

    private static void AssertNone(Findings findings) =>
        Assert.True(!findings.Faults.Any(), string.Join("\n\n", findings.Faults));

    private static int Number(string variable, int otherwise) =>
        int.TryParse(
            Environment.GetEnvironmentVariable(variable),
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : otherwise;
}
