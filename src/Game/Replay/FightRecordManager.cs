using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Replay;

/// <summary>
/// Brings recorded fights to the storage service and back, and shows them. What was watched, or waits for its upload, is
/// kept for two days.
/// </summary>
public sealed class FightRecordManager : Singleton<FightRecordManager>
{
    private const int DaysKept = 2;

    /// <summary>One is being fetched or read; another tap mustn't fetch a second.</summary>
    private bool isBusy;

    private FightRecordManager() { }

    /// <summary>The file of a replay; null for an id that isn't one plain name.</summary>
    public static string? PlaceOf(string id) =>
        id is "" or "." or ".." || id.AsSpan().ContainsAny('/', '\\')
            ? null
            : UploadHelper.Instance.GetBattleRecordFileLocal(id);

    /// <summary>Stores a replay and tells the game server where. One that can't be sent stays here until it is old.</summary>
    public void UploadFightRecord(int sceneID, string filePath, string replayID) =>
        OrbekStorageService
            .shareInstance()
            .UploadFile(
                OrbekStorageTime.Three,
                filePath,
                (isDone, reply) =>
                {
                    if (!isDone || reply is not { errcode: 0 })
                    {
                        DebugHelp.LogDebug("UploadFightRecord respon:{0}", reply?.errmsg ?? "");
                        return;
                    }
                    new BattleRequest().SetReplayUrl(sceneID, reply.data ?? "", replayID);
                    File.Delete(filePath);
                },
                isCdn: true
            );

    /// <summary>Shows the replay that is stored at an address, from the files kept here if it is among them.</summary>
    /// <param name="from">Where the player comes back to; null for the present scene.</param>
    public void DownloadFightRecord(string url, ChangeSceneData? from = null)
    {
        if (isBusy)
            return;
        if (PlaceOf(Path.GetFileNameWithoutExtension(url)) is not { } local)
        {
            ShowError();
            return;
        }
        if (File.Exists(local))
        {
            StartFightReplay(local, from);
            return;
        }
        SetBusy(true);
        OrbekStorageService
            .shareInstance()
            .DownloadFile(
                url,
                (isDone, reply) =>
                {
                    SetBusy(false);
                    if (!isDone || reply is not { errcode: 0, data: { } saved })
                    {
                        ShowError();
                        return;
                    }
                    if (saved != local)
                        Disk.Replace(saved, local);
                    StartFightReplay(local, from);
                }
            );
    }

    public void StartFightReplay(string filePath, ChangeSceneData? from = null)
    {
        SetBusy(true);
        App.Instance!.StartRoutine(Start(filePath, from));
    }

    /// <summary>Deletes the replays of two days ago and before.</summary>
    public void CheckFile()
    {
        var now = DateTimeOffset.FromUnixTimeSeconds(TimeSync.Instance.GetServerTime()).UtcDateTime;
        foreach (var file in Directory.GetFiles(UploadHelper.Instance.GetBattleRecordLocalFolder()))
            if ((now - File.GetCreationTimeUtc(file)).Days >= DaysKept)
                File.Delete(file);
    }

    /// <summary>Covers the game meanwhile, as a slow line or a long fight takes seconds.</summary>
    private void SetBusy(bool isOn)
    {
        isBusy = isOn;
        if (isOn)
            UIMessageUtil.ShowUILoading();
        else
            UIMessageUtil.CloseUILoading();
    }

    private IEnumerator Start(string filePath, ChangeSceneData? from)
    {
        ReplayResult? replay = null;
        yield return new OrbekWaitForThreadedTask(() => replay = ReplayFile.Read(filePath));
        SetBusy(false);
        if (replay == null)
        {
            // The next attempt fetches it again.
            File.Delete(filePath);
            ShowError();
            yield break;
        }
        WayBack.Remember(from ?? WayBack.Here());
        FightSceneParams.Instance.ReplayResult = replay;
        FightSceneParams.Instance.InitReplay();
    }

    private static void ShowError() => UITipUtil.Show("download error");
}
