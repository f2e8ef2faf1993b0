using Saltmere.Core.App;
using Saltmere.Core.Time;
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Replay;

/// <summary>Keeps the recorded fights that were watched or wait for their upload.</summary>
public sealed class FightRecordManager : Singleton<FightRecordManager>
{
    private const int DaysKept = 2;

    private FightRecordManager() { }

    /// <summary>Deletes the records of two days ago and before.</summary>
    public void CheckFile()
    {
        var now = DateTimeOffset.FromUnixTimeSeconds(TimeSync.Instance.GetServerTime()).UtcDateTime;
        foreach (var file in Directory.GetFiles(UploadHelper.Instance.GetBattleRecordLocalFolder()))
            if ((now - File.GetCreationTimeUtc(file)).Days >= DaysKept)
                File.Delete(file);
    }
}
