using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Tests.Road;

public sealed class CrashTests
{
    [Fact]
    public void What_was_logged_before_a_crash_is_on_the_disk()
    {
        using var app = new TestApp();
        GameSettingCommon.Instance.bEnableLogEx = true;
        var log = XLogger.Instance;
        log.WriteLogToFileEx("the mast broke", LogTypeEx.Log, null, false);
        App.UnhandledExceptionEventHandler(app, new(new InvalidOperationException(), true));
        using var file = new FileStream(
            log.GetGameLogFilePath(),
            FileMode.Open,
            FileAccess.Read,
            FileShare.ReadWrite
        );
        Assert.Contains("the mast broke", new StreamReader(file).ReadToEnd());
    }
}
