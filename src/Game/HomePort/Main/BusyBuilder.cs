using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.HomePort;

/// <summary>Only one building is under way at a time: whoever wants another has to finish that one first.</summary>
public static class BusyBuilder
{
    /// <summary>Diamonds that it costs to end a work now.</summary>
    public static long PriceUntil(int endTime) =>
        PriceOf(endTime - TimeSync.Instance.GetServerTime());

    /// <summary>Diamonds that so many seconds cost.</summary>
    public static long PriceOf(int seconds) =>
        ResourceConversionManager.Instance.ResourceConversionToDiamond(
            ResourceType.TIME,
            seconds,
            0
        );

    /// <summary>
    /// Goes on at once when the builders are free. Otherwise the player is asked to pay for the work under way, with
    /// stored time if he has any, else in diamonds; it goes on only when that has freed them.
    /// </summary>
    public static void FreeThen(Action next, Action? givenUp = null)
    {
        if (DataPool.Instance.buildDataMgr.GetUpingBuild() is not { } work)
        {
            next();
            return;
        }
        var left = work.UpEndTime - TimeSync.Instance.GetServerTime();
        var stored = DataPool.Instance.roleDataMgr.GovernmentAccelerateTime;
        UIMessageUtil.ShowHarvestDlg(
            Text(stored > 0 ? Language.DIAMOND_SPEEDUP_TITLE : Language.ISLANDMAP_UI_RES_COST),
            Text(stored > 0 ? Language.USEGOVERMENTTIMEDES : Language.USEDIAMANDUPGRAD),
            () =>
            {
                // An earlier order may have used it up, and diamonds in its place he has to see first.
                if (stored > 0 && StoredTime.Building.Seconds == 0)
                    FreeThen(next, givenUp);
                else if (
                    stored == 0
                    && DataPool.Instance.roleDataMgr.Diamond < PriceUntil(work.UpEndTime)
                )
                {
                    UITipUtil.ShowEx(Language.code_114);
                    givenUp?.Invoke();
                }
                else
                    Finish(work.BuildId, next, givenUp);
            },
            stored > 0
                ? new HarvestWindowContentData { Gov = left }
                : new HarvestWindowContentData { Gem = (int)PriceUntil(work.UpEndTime) },
            givenUp
        );
    }

    /// <summary>Says how much stored time a finished work has taken, if any.</summary>
    /// <param name="text">Takes the time.</param>
    public static void TellUsedTime(RequestData reply, int text)
    {
        if (JsonUtil.GetInt32(reply.JsonObject, "accelerate_time_used", 0) is not 0 and var time)
            UITipUtil.Show(
                Localization.Instance.GetStringFormat(text, Timestamp.AccelerateTimeToString(time))
            );
    }

    /// <summary>
    /// Pays for the rest of a work, if any is left: it may have ended while the player was asked. Stored time may not reach,
    /// and then the builders stay busy.
    /// </summary>
    public static void Finish(int buildId, Action finished, Action? stillBusy = null)
    {
        var left = Left();
        if (left <= 0)
        {
            finished();
            return;
        }
        var request = new BuildingUpgradeRequest { OnSuccess = Answered };
        request.OnError = _ => (Left() <= 0 ? finished : stillBusy)?.Invoke();
        request.DirectUpgrade(buildId);

        int Left() =>
            DataPool.Instance.buildDataMgr.GetBuildEndTime(buildId)
            - TimeSync.Instance.GetServerTime();

        void Answered(RequestData reply)
        {
            var used = JsonUtil.GetInt32(reply.JsonObject, "accelerate_time_used", 0);
            TellUsedTime(reply, Language.USE_GOVERNMENT_TIME);
            if (used != 0 && used < left)
            {
                UITipUtil.ShowEx(Language.ACCELERATETIME_NOTENOUGH);
                stillBusy?.Invoke();
            }
            else
                finished();
        }
    }

    private static string Text(int id) => Localization.Instance.GetString(id);
}
