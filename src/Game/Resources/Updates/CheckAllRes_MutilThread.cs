using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>The resource check on a thread of its own, but for the prompt and the end.</summary>
public sealed class CheckAllRes_MutilThread : CheckAllRes_Base
{
    private readonly World world = World.Current;
    private Thread? m_threadCheckAllRes;
    private Thread? m_threadCheckAllRes_Step2;
    private volatile bool isDropped;

    /// <summary>Does nothing when a check has begun already.</summary>
    public void CheckAllRes(IUpdateProgress updateManager)
    {
        Owner = updateManager;
        m_threadCheckAllRes ??= Worker.Start("Check resources", CheckAllRes_Internal);
    }

    public override void ContinueUpdate()
    {
        DebugHelp.WriteLogLoginStep("ContinueUpdate --.");
        m_threadCheckAllRes_Step2 = Worker.Start("Update resources", co_CheckAllRes_Action);
    }

    /// <summary>Lets the threads end at their next step.</summary>
    public void OnDestroy()
    {
        isDropped = true;
        m_threadCheckAllRes = m_threadCheckAllRes_Step2 = null;
    }

    private void CheckAllRes_Internal()
    {
        DebugHelp.WriteLogLoginStep("update begin.download begin--.");
        PlanServerFiles();
        PlanShippedFiles();
        if (isDropped || !CountDownloads())
            return;
        LogCounts();
        if (HasDownloads)
            world.Post(PromptUpdateSize);
        else
            co_CheckAllRes_Action();
    }

    private void co_CheckAllRes_Action()
    {
        if (isDropped)
            return;
        DebugHelp.WriteLogLoginStep("co_CheckAllRes_Action --.");
        StartTransfers("lTotoalUpdateCount <= 0 download finished 2.");
    }
}
