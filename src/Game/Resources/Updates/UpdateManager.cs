/*
 * Starts the resource check, shows its progress on a panel and passes its end on. OnCreated makes
 * the routine check and opens the panel if updates are enabled; CheckAllRes then starts the check
 * that is set. Reports may come from any thread, so they only store numbers, which OnFrame hands
 * to the panel. ResDownloadFinish closes the panel, renews what changed files have outdated, and
 * tells the core and then the listeners. When no check is wanted, OnFrame brings about that end
 * itself, so those who wait still get it.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>Runs the resource check at the start, shows how it gets on, and passes its end on.</summary>
[NoHotFix]
public sealed class UpdateManager : BaseManager, IUpdateProgress
{
    /// <summary>
    /// Makes comparing and storing the progress one step, as transfers report from several threads
    /// at once.
    /// </summary>
    private readonly Lock reports = new();
    private UpdatePanel? update_panel;
    private long m_progress;
    private long m_total;
    private int m_idx;
    private volatile bool m_bDownloading;
    private bool hasEnded;

    /// <summary>Whether there is anything to check; otherwise the game goes on at once.</summary>
    private static bool IsWanted =>
        GameSettingCommon.Instance.bEnableUpdateOnStart
        && GameSettingAssetProfile.Instance.bLoadAssetOneByOne;

    /// <summary>The check that a start uses.</summary>
    public CheckAllRes_Routine? m_checkAllResRoutine { get; set; }

    /// <summary>Takes the place of the other when a script clears that one and sets this.</summary>
    public CheckAllRes_MutilThread? m_checkAllResMutilThread { get; set; }

    /// <summary>Gets the end after the core has had it, with whether anything changed.</summary>
    public event Action<bool>? Finished;

    /// <summary>Called once, when the facade starts.</summary>
    public void CheckAllRes()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_UPDATE_BEGIN);
        // The end isn't lost by returning here: OnFrame sees the same condition and calls
        // ResDownloadFinish with 0.
        if (!IsWanted)
            return;
        update_panel?.Begin();
        // The routine wins when both are set, so the threaded check runs only after a script has
        // cleared this one.
        if (m_checkAllResRoutine != null)
            m_checkAllResRoutine.CheckAllRes(this);
        else
            m_checkAllResMutilThread?.CheckAllRes(this);
    }

    public void ShowUpdatePanelAndRegisterListener() =>
        update_panel = UpdatePanel.Open(Object.World);

    public void HideUpdatePanelAndRemoveListener() => update_panel?.End();

    public void SetDownloading(bool bDownloading)
    {
        DebugHelp.LogApp("SetDownloading bDownloading:{0} ", bDownloading);
        m_bDownloading = bDownloading;
    }

    /// <summary>Transfers report out of order; what would go backwards is dropped.</summary>
    public void SetResUpdateProgress(
        string strResLocal,
        long progress,
        long total,
        long delta,
        long lDownloadingCount
    )
    {
        lock (reports)
        {
            // With 700 stored, a report of 650 is dropped, while 700 or more is taken. A progress
            // of 0 always passes, as the report sent before the transfers begin may carry it.
            if (progress != 0 && progress < m_progress)
            {
                DebugHelp.LogDebug(
                    "@!!!!!!invalid progress:{0}< m_progress:{1}/{2} ResLocal:{3}",
                    progress,
                    m_progress,
                    m_total,
                    strResLocal
                );
                return;
            }
            // Counts only the reports that weren't dropped, and logs every tenth of them.
            if (++m_idx % 10 == 0)
                DebugHelp.LogDebug(
                    "progress:{0}  m_progress:{1}/{2} ResLocal:{3}   delta:{4} lDownloadingCout:{5} ",
                    progress,
                    m_progress,
                    m_total,
                    strResLocal,
                    delta,
                    lDownloadingCount
                );
            // OnFrame reads both numbers without the lock; the interlocked write and read keep a
            // 64-bit value whole on 32-bit systems as well.
            Interlocked.Exchange(ref m_progress, progress);
            Interlocked.Exchange(ref m_total, total);
        }
    }

    public void ResDownloadFinish(long lTotoalUpdateCount)
    {
        // Both the check and OnFrame can call this; only the first call has an effect. The flag is
        // set before anything else, so a call made from within the steps below returns at once.
        if (hasEnded)
            return;
        hasEnded = true;
        DebugHelp.WriteLogLoginStep(
            "UpdateManager ResDownloadFinish begin.lTotoalUpdateCount:{0}.",
            lTotoalUpdateCount
        );
        HideUpdatePanelAndRemoveListener();
        var hasChanges = lTotoalUpdateCount > 0;
        // Renewed before the core and the listeners hear of the end, so that they go on with the
        // new files and not with the old manifest.
        if (hasChanges)
        {
            ContentFolder.Shipped.Renew();
            AssetCache.Instance.RenewManifest();
        }
        // Without changes the core gets false, whatever the setting says.
        OrbekCore.Instance.OnUpdateFinished(
            hasChanges && GameSettingEx.Instance.bExitGameOnDownloadFinish
        );
        Finished?.Invoke(false);
        DebugHelp.WriteLogLoginStep("UpdateManager ResDownloadFinish end.");
    }

    protected override void OnCreated()
    {
        // Set as soon as the manager exists; a script that wants the threaded check has to swap
        // the two before CheckAllRes is called.
        m_checkAllResRoutine = new CheckAllRes_Routine();
        if (GameSettingCommon.Instance.bEnableUpdateOnStart)
            ShowUpdatePanelAndRegisterListener();
    }

    protected override void OnStarted()
    {
        PerfGuard.Instance.GuardChainAdd("updateManager Start");
        DebugHelp.LogApp(
            "bEnableUpdateOnStart:{0}",
            GameSettingCommon.Instance.bEnableUpdateOnStart
        );
    }

    protected override void OnFrame()
    {
        // Not before everybody has started: some wait for the end.
        if (!hasEnded && !IsWanted)
            ResDownloadFinish(0);
        update_panel?.Show(
            Interlocked.Read(ref m_progress),
            Interlocked.Read(ref m_total),
            m_bDownloading
        );
    }

    protected override void OnDestroyed()
    {
        DebugHelp.LogApp("update manager ondestroy.");
        m_checkAllResRoutine = null;
        // The threads have to be told to stop at their next step; for the routine check only the
        // reference is dropped.
        m_checkAllResMutilThread?.OnDestroy();
        m_checkAllResMutilThread = null;
    }
}
