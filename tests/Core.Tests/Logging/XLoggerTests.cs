/*
 * Checks how XLogger formats lines, holds them back and writes them to its file. WriteLogToFileEx
 * only queues a line until enough are waiting or FlushLog is called, so the tests choose between
 * counting lines and flushing by hand. Each test has its own logger and TestCore, and the logger
 * is closed before the core is disposed.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Tests.Logging;

public sealed class XLoggerTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly XLogger logger = new();

    public XLoggerTests() => GameSettingCommon.Instance.bEnableLogEx = true;

    public void Dispose()
    {
        logger.Close();
        core.Dispose();
    }

    [Fact]
    public void LinesHaveTheirFormat()
    {
        var at = new DateTime(2020, 6, 10, 20, 12, 44, 7);
        Assert.Equal(
            "Log \t[hello]\t[1] 2020-6-10 20:12:44.7 .",
            XLogger.FormatLine("hello", LogTypeEx.Log, null, 1, at)
        );
        Assert.Equal(
            "[Exception]\tbad\tStack:at A\nat B \t[1] 2020-6-10 20:12:44.7 .",
            XLogger.FormatLine("bad", LogTypeEx.Exception, "at A\nat B", 1, at)
        );
    }

    [Fact]
    public void TheHundredAndFirstLineBringsAllToTheFile()
    {
        // The logger's own opening line counts too: 1 + 99 lines still wait and the file is empty,
        // while the next one makes 101 and writes them all.
        Write(99);
        Assert.Equal(0, new FileInfo(logger.GetGameLogFilePath()).Length);
        Write(1);
        var lines = Read();
        Assert.Equal(101, lines.Length);
        Assert.StartsWith("Log \t[---InitLogger---end .]\t[", lines[0]);
        // 0xEF would be the first byte of a UTF-8 byte order mark.
        Assert.NotEqual(0xEF, File.ReadAllBytes(logger.GetGameLogFilePath())[0]);
    }

    [Fact]
    public void AFullFileIsMovedAsideAndReplacesTheOneBefore()
    {
        Write(1);
        logger.FlushLog();
        var path = logger.GetGameLogFilePath();
        // The limit is set to the present length, with two lines in the file. A file just at the
        // limit still takes the third line; only after that is it moved to ".1", over the "older"
        // text, and the fourth line starts a new file.
        logger.MaximumLength = new FileInfo(path).Length;
        Write(1);
        Assert.False(File.Exists(path + ".1"));
        File.WriteAllText(path + ".1", "older");
        logger.FlushLog();
        Write(1);
        logger.FlushLog();
        Assert.Equal(3, File.ReadAllLines(path + ".1").Length);
        Assert.Single(Read());
    }

    [Fact]
    public void AClearedFileTakesTheWaitingLines()
    {
        Write(2);
        logger.FlushLog();
        Write(1);
        // Empties the file of its three lines but keeps the queue, so the following flush writes
        // the one waiting line.
        logger.ClearLog();
        logger.FlushLog();
        Assert.Single(Read());
    }

    [Fact]
    public void AFullDiskCostsTheWaitingLinesAndNothingElse()
    {
        // Where this device does not exist the test ends here and passes without checking
        // anything.
        if (!File.Exists("/dev/full"))
            return;
        // Writes through the link fail as on a full disk. The link can be made only while the
        // logger has not yet created its file, since an existing path makes this call throw.
        File.CreateSymbolicLink(Path.Combine(logger.getLogDir(), "GameLog.txt"), "/dev/full");
        logger.WriteLogToFileEx(new string('x', 10_000), LogTypeEx.App, null, false);
        Assert.Throws<IOException>(logger.FlushLog);
        logger.ClearLog();
        Write(1);
        logger.FlushLog();
        Assert.Single(Read());
    }

    private void Write(int count)
    {
        for (var i = 0; i < count; i++)
            logger.WriteLogToFileEx("line", LogTypeEx.App, null, false);
    }

    private string[] Read() => File.ReadAllLines(logger.GetGameLogFilePath());
}
