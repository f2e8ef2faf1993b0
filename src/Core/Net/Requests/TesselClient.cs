using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Engine;

namespace TesselNet;

/// <summary>Carries the requests, notifies and pushes of all features over the one game connection.</summary>
public class TesselClient : IDisposable
{
    private static TesselClient? instance;
    private readonly JsonData joEmpty = new();
    private float last_requestTime;
    private bool disposed;

    private TesselClient()
    {
        eventManager = new EventManager();
        var game = GameClient.Instance;
        game.InvokeOnEvent += InvokeOnEvent;
        game.InvokeCallBack += InvokeCallBack;
        game.New_ProcessMessage = ProcessMessage;
    }

    public static TesselClient Instance => instance ??= new TesselClient();

    /// <summary>Off while a window stands alone, without a game: nobody answers then, and that is no error.</summary>
    public static bool HasServers { get; set; } = true;

    /// <summary>Answers while there is no game server, or doesn't; tests see by it what a window asks for.</summary>
    internal static Func<string, string, JsonData?>? StandIn { get; set; }

    public EventManager eventManager { get; }

    public event Action<NetWorkState>? NetWorkStateChangedEvent;

    /// <summary>Sends a request; later, on the main thread, exactly one of the two runs.</summary>
    /// <returns>The request's number; 0 when it couldn't be sent.</returns>
    public long Request(string route, JsonData? msg, Action<RequestData> onSuccess, Action onError)
    {
        last_requestTime = (float)Clock.Real;
        long id = 0;
        RequestEx(
            out id,
            route,
            msg,
            (status, body) => OnReply(route, id, status, body, onSuccess, onError)
        );
        return id;
    }

    public void RequestByJsonString(
        string route,
        string json,
        Action<RequestData> onSuccess,
        Action onError
    )
    {
        last_requestTime = (float)Clock.Real;
        long id = 0;
        RequestByJsonStringEx(
            out id,
            route,
            json,
            (status, body) => OnReply(route, id, status, body, onSuccess, onError)
        );
    }

    public void Request(string route, Action<StatusCode, JsonData?> callback) =>
        RequestEx(out _, route, joEmpty, callback);

    public void RequestEx(
        out long reqId,
        string route,
        JsonData? msg,
        Action<StatusCode, JsonData?> callback
    )
    {
        if (Begin(out reqId, route, () => msg?.ToJson() ?? "", callback) is { } session)
            session.SendPkgRpc(reqId, route, msg);
    }

    public void RequestByJsonStringEx(
        out long reqId,
        string route,
        string json,
        Action<StatusCode, JsonData?> callback
    )
    {
        if (Begin(out reqId, route, () => json, callback) is { } session)
            session.SendPkgRpcJsonString(reqId, route, json);
    }

    /// <summary>Sends what needs no reply.</summary>
    public void Notify(string route, JsonData? msg)
    {
        DebugHelp.DebugAssert(msg != null, "notify msg is null.");
        var session =
            GameClient.Instance.session
            ?? throw new InvalidOperationException($"Notify {route}: no session");
        session.SendPkgNotify(route, msg);
    }

    public void On(string name, Action<JsonData?> handler) =>
        eventManager.AddOnEvent(name, handler);

    /// <summary>Takes every received reply and push.</summary>
    public void ProcessMessage(Message message)
    {
        if (message.type == MessageType.MSG_PUSH)
        {
            DebugHelp.LogDebug(
                "MSG_PUSH route:{0} data:{1}",
                message.route,
                Secrets.Mask(message.data)
            );
            InvokeOnEvent(message.route, message.data);
        }
        else if (message.type == MessageType.MSG_RESPONSE)
        {
            DebugHelp.LogDebug("MSG_RESPONSE idSeq:{0} route:{1}", message.idSeq, message.route);
            eventManager.InvokeCallBack(message.idSeq, StatusCode.SUCCESS, message.data);
        }
    }

    public void InvokeOnEvent(string name, JsonData? body) =>
        eventManager.InvokeOnEvent(name, body);

    public void InvokeCallBack(uint id, StatusCode status, JsonData? body) =>
        eventManager.InvokeCallBack(id, status, body);

    /// <summary>Seconds since the last request, 0 when there was none.</summary>
    public float GetLastRequestTimeEplased() =>
        last_requestTime == 0 ? 0 : (float)Clock.Real - last_requestTime;

    public void OnAppExit() => eventManager.OnAppExit();

    public void Kick()
    {
        Dispose();
        NetWorkChanged(NetWorkState.KICK);
    }

    public void Disconnect()
    {
        Dispose();
        NetWorkChanged(NetWorkState.DISCONNECTED);
    }

    public void NetWorkChanged(NetWorkState state) => NetWorkStateChangedEvent?.Invoke(state);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Only notes that a login has ended: the same client serves the next one.</summary>
    protected virtual void Dispose(bool disposing)
    {
        if (disposed)
            return;
        DebugHelp.LogApp("TesselClient dispose.");
        disposed = true;
    }

    private Session? Begin(
        out long reqId,
        string route,
        Func<string> getBody,
        Action<StatusCode, JsonData?> callback
    )
    {
        reqId = 0;
        if (GameClient.Instance.session is not { } session)
        {
            if (StandIn?.Invoke(route, getBody()) is { } reply)
            {
                World.Current.PostLater(() => callback(StatusCode.SUCCESS, reply));
                return null;
            }
            if (HasServers)
                DebugHelp.LogError("RequestEx error null session.route:{0}", route);
            // In the next frame, as a lost reply would: callers still set themselves up when they send.
            World.Current.PostLater(() => callback(StatusCode.TIMEOUT, null));
            return null;
        }
        reqId = EventManager.AddAndGetReqId();
        DebugHelp.LogApp("RequestEx reqId:{0} route:{1}", reqId, route);
        eventManager.AddCallBack(reqId, callback);
        return session;
    }

    private static void OnReply(
        string route,
        long id,
        StatusCode status,
        JsonData? body,
        Action<RequestData> onSuccess,
        Action onError
    )
    {
        DebugHelp.LogDebug(
            "{0}  ---> Request response ok. statusCode={1} idSeq:{2}",
            route,
            status,
            id
        );
        if (status != StatusCode.SUCCESS)
        {
            if (HasServers)
                DebugHelp.LogError(
                    " route={0} ---> Request response error!statusCode={1} idSeq:{2}",
                    route,
                    status,
                    id
                );
            onError();
            return;
        }
        if (body == null)
            return;
        var data = new RequestData(
            JsonUtil.GetInt32(body, "code", 0),
            JsonUtil.GetString(body, "msg", ""),
            JsonUtil.GetJsonObject(body, "result")
        );
        onSuccess(data);
    }
}
