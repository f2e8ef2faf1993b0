/*
 * Feeds PerfGuard start times in the past, so that slow work is simulated without waiting, and
 * checks the warning and the summary lines.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Tests.Logging;

public class PerfGuardTests
{
    [Fact]
    public void SlowWorkIsWarnedOfAndSummedUp()
    {
        using var core = new TestCore();
        var guard = new PerfGuard();
        // Anything from ten to twenty seconds reads alike.
        guard.GuardEnd(DateTime.Now.Ticks - 10 * TimeSpan.TicksPerSecond, 0, "slow");
        guard.GuardEnd(DateTime.Now.Ticks - 10 * TimeSpan.TicksPerSecond, 60, "slow");
        // A start one minute ahead makes the elapsed time negative, which gives no warning even
        // with a limit of 0.
        guard.GuardEnd(DateTime.Now.AddMinutes(1).Ticks, 0, "fast");
        Assert.StartsWith(
            "Warning: [PerfGuard]GuardEnd slow  timeOut: 1",
            Assert.Single(core.Lines, line => line.Contains("GuardEnd"))
        );
        core.Lines.Clear();
        // The calls at 0 and 299 write three lines between them, and the one at 300 writes two
        // more.
        guard.ProcessLoop(0);
        guard.ProcessLoop(299);
        Assert.Equal(3, core.Lines.Count);
        Assert.Contains(" count:2 ", core.Lines[1]);
        core.Lines.Clear();
        guard.ProcessLoop(300);
        Assert.Equal(2, core.Lines.Count);
    }
}
