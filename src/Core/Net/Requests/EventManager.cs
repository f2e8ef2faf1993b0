using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace TesselNet;

/// <summary>Knows who waits for which reply and who listens to which push; gives up on replies that come too late.</summary>
public class EventManager : IDisposable
{
    public const int TimeoutInterval = 1000;

    private const long SEQ_BASE = 1000000;
    private static long s_reqId;
    private static long s_reqIdBase;

    private readonly Lock mapLock = new();
    private readonly Dictionary<long, PackageCallBack> callBackMap = [];
    private readonly Dictionary<string, List<Action<JsonData?>>> eventMap = [];
    private Timer? timer;

    public EventManager()
    {
        DebugHelp.LogApp("EventManager:: EventManager().");
        StartTimeOut();
    }

    private static bool IsTracing => GameSettingCommon.Instance.bTraceRpcCallback;

    /// <summary>The last six digits tell when the process made its first request, those above count its requests.</summary>
    public static long AddAndGetReqId()
    {
        if (s_reqIdBase == 0)
        {
            var now = DateTime.Now;
            s_reqIdBase = now.Hour * 10000 + now.Minute * 100 + now.Second;
        }
        s_reqId++;
        return s_reqIdBase + s_reqId * SEQ_BASE;
    }

    /// <summary>Whether a request has neither been answered nor given up.</summary>
    internal bool IsAwaited(long id)
    {
        lock (mapLock)
            return callBackMap.ContainsKey(id);
    }

    public void AddCallBack(long id, Action<StatusCode, JsonData?> callback)
    {
        if (IsTracing)
            DebugHelp.LogDebug("AddCallBack id idSeq:{0}", id);
        DebugHelp.DebugAssert(callback != null, "AddCallBack callback is null.");
        DebugHelp.DebugAssert(id > 0, "AddCallBack id:{0}", id);
        lock (mapLock)
        {
            DebugHelp.DebugAssert(
                !callBackMap.ContainsKey(id),
                "AddCallBack duplicated id:{0}",
                id
            );
            callBackMap.Add(id, new PackageCallBack(callback!, Clock.RealNow));
        }
    }

    public void InvokeCallBack(long id, StatusCode status, JsonData? body)
    {
        if (IsTracing)
            DebugHelp.LogDebug("InvokeCallBack idSeq:{0} statuscode:{1}", id, status);
        PackageCallBack? pending;
        lock (mapLock)
            callBackMap.Remove(id, out pending);
        if (pending == null)
        {
            DebugHelp.LogApp(
                "[ERROR] key not found.InvokeCallBack idSeq:{0} code:{1} data:{2}",
                id,
                status,
                Secrets.Mask(body)
            );
            return;
        }
        if (IsTracing)
            DebugHelp.LogDebug("RemoveCallBack idSeq:{0}", id);
        try
        {
            pending.CallBack(status, body);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "exception encounter calling cb .code:{0} reqId:{1} ",
                status,
                id
            );
        }
    }

    /// <summary>Adds a listener to a push name, unless it listens already.</summary>
    public void AddOnEvent(string name, Action<JsonData?> handler)
    {
        if (!eventMap.TryGetValue(name, out var handlers))
            eventMap[name] = handlers = [];
        if (!handlers.Contains(handler))
            handlers.Add(handler);
    }

    public void InvokeOnEvent(string name, JsonData? body)
    {
        if (!eventMap.TryGetValue(name, out var handlers))
            return;
        DebugHelp.LogDebug("-----*********-InvokeOnEvent route:{0}", name);
        foreach (var handler in handlers.ToArray())
        {
            try
            {
                handler(body);
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(
                    failure,
                    "exception InvokeOnEvent calling cb .route:{0}. ",
                    name
                );
            }
        }
    }

    public void OnAppExit()
    {
        lock (mapLock)
            callBackMap.Clear();
    }

    public virtual void Dispose()
    {
        DebugHelp.LogApp("EventManager:: Dispose.");
        OnAppExit();
        eventMap.Clear();
        GC.SuppressFinalize(this);
    }

    public void StartTimeOut() =>
        timer ??= new Timer(_ => ProcessTimeOut(), null, TimeoutInterval, TimeoutInterval);

    /// <summary>Hands requests that have waited too long to the main thread, which fails them.</summary>
    public void ProcessTimeOut()
    {
        if (GameClient.Instance.session?.Link?.IsKicked() == true)
            return;
        var limit = GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS;
        var now = Clock.RealNow;
        var late = new List<(long Id, double Seconds)>();
        lock (mapLock)
            foreach (var (id, pending) in callBackMap)
                if (now - pending.SendTime is var seconds && seconds > limit)
                    late.Add((id, seconds));
        foreach (var (id, seconds) in late)
        {
            DebugHelp.LogApp(
                "wait for repsonse timeout.idSeq:{0} dblSeconds:{1}>{2} fDelta:{3}.",
                id,
                seconds,
                limit,
                (float)seconds
            );
            World.Current.Post(() => InvokeCallBack(id, StatusCode.TIMEOUT, null));
        }
    }

    /// <summary>A request that waits for its reply; the time is the game's seconds, which no clock change moves.</summary>
    private sealed record PackageCallBack(Action<StatusCode, JsonData?> CallBack, double SendTime);
}
