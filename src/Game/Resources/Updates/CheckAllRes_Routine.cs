/*
 * Runs the resource check as two coroutines, so that planning and counting are spread over frames.
 * The first plans the server's files, then the shipped ones, then counts; ContinueUpdate starts
 * the second, which starts the transfers. The transfers run on after that coroutine is over, and
 * the base class posts the end to the owner.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Resources;

/// <summary>The resource check in steps of a frame each on the main thread.</summary>
public sealed class CheckAllRes_Routine : CheckAllRes_Base
{
    public void CheckAllRes(IUpdateProgress updateManager)
    {
        // Set before any step runs, as StartTransfers reports to the owner.
        Owner = updateManager;
        Start(co_CheckAllres_Prepare());
    }

    public override void ContinueUpdate()
    {
        DebugHelp.WriteLogLoginStep("ContinueUpdate --.");
        Start(co_CheckAllRes_Action());
    }

    private static void Start(IEnumerator steps) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(steps);

    private IEnumerator co_CheckAllres_Prepare()
    {
        DebugHelp.WriteLogLoginStep("update begin.co_CheckAllres 0--.");
        PlanServerFiles();
        DebugHelp.WriteLogLoginStep("co_CheckAllres 1--.");
        yield return null;
        PlanShippedFiles();
        DebugHelp.WriteLogLoginStep("co_CheckAllres 2--.");
        yield return null;
        CountDownloads();
        DebugHelp.WriteLogLoginStep("co_CheckAllres 3--.");
        yield return null;
        LogCounts();
        // With nothing to download the second coroutine still has to run: StartTransfers is what
        // then posts the end, with 0 updated files.
        if (HasDownloads)
            PromptUpdateSize();
        else
            ContinueUpdate();
        yield return null;
    }

    private IEnumerator co_CheckAllRes_Action()
    {
        DebugHelp.WriteLogLoginStep(
            "co_CheckAllRes_Action --lTotoalUpdateCount:{0}.",
            TotalUpdates
        );
        DebugHelp.WriteLogLoginStep(
            "co_CheckAllres UPDATE_COUNT_PER_PROGRESS:{0}.",
            GameSettingUpdate.Instance.UPDATE_COUNT_PER_PROGRESS
        );
        StartTransfers("lTotoalUpdateCount <= 0 download finished 1.");
        DebugHelp.WriteLogLoginStep("co_CheckAllres 100--.");
        yield return null;
    }
}
