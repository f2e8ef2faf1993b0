/*
 * Checks the text and level of what the static DebugHelp writes to the log. A test first creates a
 * TestCore, whose Lines collect the output as a level, a colon and the text, then calls DebugHelp
 * and compares the collected lines. The log level lives in the GameSettingCommon singleton and the
 * login times in static fields, so a test that depends on them sets them before its first call.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Tests.Logging;

public class DebugHelpTests
{
    [Theory]
    [InlineData(1, "App Debug Warning Error")]
    [InlineData(2, "App Warning Error")]
    [InlineData(3, "App Warning Error")]
    [InlineData(4, "App Error")]
    [InlineData(5, "App")]
    public void TheLevelChoosesWhatIsWritten(int level, string expected)
    {
        using var core = new TestCore();
        GameSettingCommon.Instance.LogLevel = (LOG_LEVEL)level;
        DebugHelp.LogApp("App");
        DebugHelp.LogDebug("Debug");
        DebugHelp.LogWarning("Warning");
        DebugHelp.LogError("Error");
        // The second word of a line is the text itself: "Warning: Warning" gives "Warning". The
        // order of the lines is compared as well.
        Assert.Equal(expected.Split(' '), core.Lines.Select(line => line.Split(' ')[1]));
    }

    [Fact]
    public void OnlyATextWithArgumentsIsExpanded()
    {
        using var core = new TestCore();
        // Without arguments the text is not treated as a format, so braces, as in JSON, come
        // through as they are.
        DebugHelp.LogApp("a{0}");
        DebugHelp.LogError("{\"json\":1}");
        DebugHelp.LogDebug("a{0}", 1.5);
        Assert.Equal(["Info: a{0}", "Error: {\"json\":1}", "Info: a1.5"], core.Lines);
    }

    [Fact]
    public void WorkersAreNamedInTheirLines()
    {
        using var core = new TestCore();
        var id = 0;
        var worker = new Thread(() =>
        {
            // Written on the worker and read only after Join, which guarantees that the id and the
            // line are both there.
            id = Environment.CurrentManagedThreadId;
            DebugHelp.LogApp("x{0}", 1);
        });
        worker.Start();
        worker.Join();
        Assert.Equal([$"Info: [[tid:{id}]] x1"], core.Lines);
    }

    [Fact]
    public void AnAssertionLogsAndFails()
    {
        using var core = new TestCore();
        DebugHelp.DebugAssert(true, "x{0}", 1);
        // This variant logs the failed condition but returns, whereas DebugAssert logs and then
        // throws.
        DebugHelp.DebugAssertNoException(false, "y");
        var failure = Assert.Throws<InvalidOperationException>(() =>
            DebugHelp.DebugAssert(false, "x{0}", 1)
        );
        Assert.Equal("x1", failure.Message);
        Assert.Equal(["Error: DebugAssert:y", "Error: DebugAssert:x1"], core.Lines);
    }

    [Fact]
    public void AnExceptionIsLoggedWithTheStateOfTheProcessAndNeverFails()
    {
        using var core = new TestCore();
        DebugHelp.LogException(null, "at {0}", "sea");
        Assert.Equal(
            "Error: Exception encounterd tag:at sea message:null stack:null",
            core.Lines[0]
        );
        Assert.Equal("Info: [PROC_INFO]  DumpProcessInfo end .", core.Lines[^1]);

        core.Lines.Clear();
        // Two placeholders with one argument cannot be formatted. The FormatException ends up in
        // the first line instead of reaching the caller, and the process information still
        // follows.
        DebugHelp.LogException(new IOException("gone"), "{0}{1}", "one argument short");
        Assert.Contains("FormatException", core.Lines[0]);
        Assert.Equal("Info: [PROC_INFO]  DumpProcessInfo end .", core.Lines[^1]);
    }

    [Fact]
    public void LoginStepsTellTheGapAndTheTotal()
    {
        using var core = new TestCore();
        // Both times are static and would carry over from earlier steps; zero makes the next step
        // the first, with no gap and a total of 0s.
        DebugHelp.firstWriteLoginStep = DebugHelp.lastWriteLoginStep = 0;
        var now = new DateTime(2026, 1, 1);
        DebugHelp.WriteLoginStep(now.Ticks, "first");
        // The total is cut to whole seconds, so 2850 ms gives 2s. Step c comes 250 ms later at
        // 3100 ms, hence 3s, and the 10 ms before d are too short to be shown.
        DebugHelp.WriteLoginStep(now.AddMilliseconds(2850).Ticks, "b");
        DebugHelp.WriteLoginStep(now.AddMilliseconds(3100).Ticks, "c");
        DebugHelp.WriteLoginStep(now.AddMilliseconds(3110).Ticks, "d");
        Assert.Equal(
            [
                "Info: [LoginStep]/0s  first.",
                "Info: [LoginStep]+2850ms/2s b.",
                "Info: [LoginStep]+250ms/3s c.",
                "Info: [LoginStep]/3s  d.",
            ],
            core.Lines
        );
    }
}
