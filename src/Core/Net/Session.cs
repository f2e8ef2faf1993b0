using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Net;

/// <summary>Hears on the main thread what becomes of the connection.</summary>
public interface ICallback
{
    void OnConnected(Link link);

    /// <summary>It failed or was lost, and won't be tried again by itself.</summary>
    void OnAbort(Link link);

    void OnNotConnectYet(Link link);
}

/// <summary>
/// The client's handle on the game connection: makes the link, runs what other threads post to it once a frame, and
/// connects again when that is allowed.
/// </summary>
public sealed class Session
{
    /// <summary>Milliseconds from the start of one automatic reconnection to the next.</summary>
    private const int _reconnectIntervalMax = 60000;
    private const int _reconnectDelayMin = 1000;
    private const int _reconnectDelayMax = 8000;
    private const int _reconnectStepDelay = 4000;

    private readonly Lock _lock = new();
    private readonly List<Action> actions = [];
    private readonly List<Action> tempActions = [];
    private Link? _link;
    private ICallback? _callback;
    private Link.Builder? builder;
    private long _lastReconnectTime;
    private long _nextReconnectTime;
    private int _reconnectDelay;

    public Link? Link => _link;

    public bool Connected => _link?.Connected ?? false;

    /// <summary>What the player ordered last of each kind that goes one after the other, such as payments.</summary>
    internal Dictionary<string, Turn> Turns { get; } = [];

    /// <summary>What the player wants to take, by the request that asks for it.</summary>
    internal List<(long Request, string Claim)> Claims { get; } = [];

    private static bool IsTracing => GameSettingCommon.Instance.bEnableTracePkg;

    /// <summary>Unaffected by changes of the wall clock.</summary>
    private static long Now => Environment.TickCount64;

    public bool Connect(
        string host,
        int port,
        int recvBufferSize,
        int sendBufferSize,
        int inputBufferSize,
        int outputBufferSize,
        ICallback linkCallback
    )
    {
        _link?.Close();
        _callback = linkCallback;
        builder = new Link.Builder
        {
            session = this,
            host = host,
            port = port,
            recvBufferSize = recvBufferSize,
            sendBufferSize = sendBufferSize,
            inputBufferSize = inputBufferSize,
            outputBufferSize = outputBufferSize,
        };
        return _Connect(builder);
    }

    public bool _Connect(Link.Builder with)
    {
        _lastReconnectTime = Now;
        _link?.Close();
        _link = new Link(with);
        return _link.Connect(false);
    }

    public void ProcessLoop(float tNow) => ProcessMsg(tNow);

    public void ProcessMsg(float tNow)
    {
        _link?.ProcessMessageAll(tNow);
        lock (_lock)
        {
            actions.AddRange(tempActions);
            tempActions.Clear();
        }
        foreach (var action in actions)
        {
            try
            {
                action();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "session");
            }
        }
        actions.Clear();
        if (
            GameClient.Instance.IsEnableAutoReconnect()
            && _link?.IsErrorOrClosed() == true
            && Now >= _nextReconnectTime
        )
            AutoReconnect();
    }

    public void AutoReconnect()
    {
        DebugHelp.LogApp("begin AutoReconnect  ");
        World.Current.Post(() =>
            OrbekCore.Instance.AppInstance?.ShowWaitWindow("networkConnected")
        );
        _lastReconnectTime = Now;
        _nextReconnectTime = Now + _reconnectIntervalMax;
        _link?.Connect(false);
    }

    /// <summary>Sets the next reconnection by a growing delay, for scripts.</summary>
    public void CheckReconnect()
    {
        if (!GameClient.Instance.IsEnableAutoReconnect())
            return;
        _reconnectDelay =
            Now - _lastReconnectTime > _reconnectIntervalMax
                ? _reconnectDelayMin
                : Math.Max(
                    Math.Min(_reconnectDelay + _reconnectStepDelay, _reconnectDelayMax),
                    _reconnectDelayMin
                );
        _nextReconnectTime = Now + _reconnectDelay;
    }

    public void AddAction(Action action)
    {
        lock (_lock)
            tempActions.Add(action);
    }

    public void OnConnected()
    {
        var link = _link;
        AddAction(() =>
        {
            DebugHelp.LogApp("OnConnected");
            OrbekCore.Instance.AppInstance?.CancelWaitWindow("networkConnected");
            OrbekCore.Instance.AppInstance?.CancelWaitWindow("networkAbort");
            if (link != null)
                _callback?.OnConnected(link);
        });
    }

    public void OnAbort(string reason)
    {
        var reconnects = GameClient.Instance.IsEnableAutoReconnect();
        DebugHelp.LogError(
            "OnAbort.{0}:{1} reason:{2} _autoReconnect:{3}",
            builder?.host,
            builder?.port,
            reason,
            reconnects
        );
        if (_link is not { } link)
            return;
        // In the same queue as what takes the cover away, so that it can't come behind it.
        AddAction(() => OrbekCore.Instance.AppInstance?.ShowWaitWindow("networkAbort"));
        if (reconnects)
            return;
        AddAction(() =>
        {
            // Nothing comes any more; the cover would lie over the box that tells so.
            OrbekCore.Instance.AppInstance?.CancelWaitWindow("networkAbort");
            // The server's last words may have come since this frame looked for them.
            link.ProcessMessageAll(0);
            link.Close();
            _callback?.OnAbort(link);
        });
    }

    public void OnNotConnectYet()
    {
        if (_link is { } link)
            _callback?.OnNotConnectYet(link);
    }

    public void OnDisconnect() => OnAbort("OnDisconnect");

    public void Close()
    {
        if (_link != null && _link.Close())
            OnDisconnect();
    }

    public void OnPingEchoExpired() => _link?.OnPingEchoExpired();

    public void ResetLastReconnectTime() => _lastReconnectTime = 0;

    public void SendPkgNotify(string route, JsonData? msg)
    {
        if (IsTracing)
            DebugHelp.LogDebug("[Protocol]---SendPkgNotify.route={0},msg={1}", route, Content(msg));
        Linked.SendPkgJson(route, 0, msg);
    }

    public void SendPkgRpc(long reqId, string route, JsonData? msg)
    {
        if (IsTracing)
            DebugHelp.LogDebug(
                "[Protocol]---SendPkgRpc.route={0},reqId:{1},msg={2}",
                route,
                reqId,
                Content(msg)
            );
        Linked.SendPkgJson(route, reqId, msg);
    }

    public void SendPkgRpcJsonString(long reqId, string route, string json_string)
    {
        if (IsTracing)
            DebugHelp.LogDebug(
                "[Protocol]---SendPkgRpcJsonString.route={0},reqId:{1},json_string={2}",
                route,
                reqId,
                GameSettingCommon.Instance.bEnableTracePkgContent ? Secrets.Mask(json_string) : ""
            );
        Linked.SendPkgRpcJsonString(route, reqId, json_string);
    }

    public void SendPkgOpCode(int opcode, ProtoBase? pb)
    {
        if (IsTracing)
            DebugHelp.LogDebug(
                "[Protocol]---SendPkgOpCode.opcode={0},nm={1}",
                (opCodesCpp)opcode,
                code_str.Instance.opcode2str(opcode)
            );
        Linked.SendPkgOpCode(opcode, pb);
    }

    public void SendPkgLuaCode(int luaOpcode, ProtoBase? pb)
    {
        if (IsTracing)
            DebugHelp.LogDebug(
                "[Protocol]---SendPkgLuaCode.luaOpcode={0},nm={1}",
                luaOpcode,
                code_str.Instance.luaOpcode2str(luaOpcode)
            );
        Linked.SendPkgLuaCode(luaOpcode, pb);
    }

    public void SendPkg(int type, byte encodeMethod, byte[]? body, int bodyLen)
    {
        if (IsTracing)
            DebugHelp.LogDebug(
                "[Protocol]---SendPkgX(byte[])-->type:{0},nm={1}",
                type,
                code_str.Instance.luaOpcode2str(type)
            );
        Linked.SendPkg(type, encodeMethod, body, bodyLen, 0);
    }

    private Link Linked =>
        _link ?? throw new InvalidOperationException("The session has never connected");

    private static string Content(JsonData? msg) =>
        GameSettingCommon.Instance.bEnableTracePkgContent ? Secrets.Mask(msg) : "";
}
