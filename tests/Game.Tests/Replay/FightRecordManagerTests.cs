/*
 * Checks that CheckFile deletes a battle record by the server's clock and not by the machine's:
 * the file stays at 1.9 days and goes at 2.1. The test moves the shared clock ahead instead of
 * ageing the file.
 */
using Saltmere.Core.Time;
using Saltmere.Game.Replay;
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Tests.Replay;

public class FightRecordManagerTests
{
    [Fact]
    public void RecordsGoOnceTheServersClockSaysTwoDays()
    {
        using var app = new TestApp();
        var record = UploadHelper.Instance.GetBattleRecordFileLocal("fight-1");
        File.WriteAllText(record, "");
        Check(daysLater: 1.9);
        Assert.True(File.Exists(record));
        Check(daysLater: 2.1);
        Assert.False(File.Exists(record));
        // Sets the shared server clock back to the present, so that later tests do not run two
        // days ahead.
        TimeSync.Instance.SyncServerTime(TimeSync.GetClientTimeNowSec());

        static void Check(double daysLater)
        {
            TimeSync.Instance.SyncServerTime(
                DateTimeOffset.UtcNow.AddDays(daysLater).ToUnixTimeSeconds()
            );
            FightRecordManager.Instance.CheckFile();
        }
    }
}
