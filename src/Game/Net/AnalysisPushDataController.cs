using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Net;

public enum AnalysisPushDataState
{
    None = 0,
    Anlysising = 1,
    Complete = 2,
}

/// <summary>Lets scripts work off pushed objects one a frame, and tells them when none is left.</summary>
public sealed class AnalysisPushDataController
{
    private readonly Queue<JsonData> dataQueue = new();
    private string analysisObjectName = "";
    private Action? analysisCompleteAction;
    private Action<JsonData>? initAction;
    private AnalysisPushDataState analysisPushDataState = AnalysisPushDataState.None;

    public AnalysisPushDataState GetAnalysisDataState() => analysisPushDataState;

    /// <summary>Adds an object; name and actions count from the first one until <see cref="ClearData"/>.</summary>
    public void InitAnalysisData(
        string analysisObjectName,
        JsonData AddData,
        Action<JsonData> initAction,
        Action completeCallback
    )
    {
        if (analysisPushDataState == AnalysisPushDataState.None)
        {
            this.analysisObjectName = analysisObjectName;
            this.initAction = initAction;
            analysisCompleteAction = completeCallback;
        }
        AddAnalysisData(AddData);
    }

    public void AddAnalysisData(JsonData AddData)
    {
        dataQueue.Enqueue(AddData);
        if (analysisPushDataState != AnalysisPushDataState.Anlysising)
            TakeNext();
    }

    public void ClearData()
    {
        initAction = null;
        analysisCompleteAction = null;
        analysisPushDataState = AnalysisPushDataState.None;
        analysisObjectName = "";
        dataQueue.Clear();
    }

    private void TakeNext()
    {
        if (dataQueue.TryDequeue(out var next))
        {
            analysisPushDataState = AnalysisPushDataState.Anlysising;
            OrbekCore.Instance.AppStartRoutine(Process(next));
            return;
        }
        // Set first: the callback may add the next objects.
        analysisPushDataState = AnalysisPushDataState.Complete;
        try
        {
            analysisCompleteAction?.Invoke();
            DebugHelp.LogApp("complete analysis objectName:{0}", analysisObjectName);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, analysisObjectName);
            DebugHelp.LogError("analysis fail objectName:{0}", analysisObjectName);
        }
    }

    private IEnumerator Process(JsonData data)
    {
        yield return null;
        try
        {
            initAction?.Invoke(data);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, analysisObjectName);
        }
        TakeNext();
    }
}
