using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using TesselNet;

namespace Saltmere.Core.Net;

/// <summary>
/// The client's side of the game connection: where the server is, who logs in, the session, the pings that tell a
/// lost connection, and whether it is made again by itself.
/// </summary>
public sealed class GameClient
{
    private const int BufferSize = 1048576;

    private readonly HashSet<int> m_dictLuaOpCodeRouteToLuaScript = [];
    private readonly HashSet<int> m_dictHotLuaOpCodeRouteToLuaScript = [];
    private readonly HashSet<int> m_dictOpCodeToDumpBin = [];
    private readonly protoC2S_CLIENT_PING_EX pkgC2S_CLIENT_PING_EX = new();
    private readonly protoC2S_CLIENT_PING pkgC2S_CLIENT_PING = new();
    private bool m_bEnableAutoReconnect;
    private bool m_bPingEchoExpiredMsgBoxShowing;
    private float fNextPing;

    public static GameClient Instance { get; } = new();

    public Session? session;
    public readonly HeroInfo heroInfo = new();
    public string gameserver_name = "";
    public string login_account = "";
    public string? gameserver_ip;
    public int gameserver_port;
    public string? account_server_url;
    public ICallback? m_cb;

    /// <summary>When the echo of the last ping is overdue, in whole seconds; 0 when none is awaited.</summary>
    public int iPingEchoExpired;
    public int m_server_sub_version_id;

    /// <summary>Runs with the server's time when the character base arrives; the login then asks to enter.</summary>
    public Action<int>? sendConnectorEntryRequest;

    /// <summary>Takes received replies and pushes.</summary>
    public Action<Message>? New_ProcessMessage;

    /// <summary>For scripts that raise pushes and replies of their own.</summary>
    public Action<string, JsonData?>? InvokeOnEvent;
    public Action<uint, StatusCode, JsonData?>? InvokeCallBack;

    /// <summary>Begins a new connection with a new session.</summary>
    public bool InitGameClient(ICallback cb)
    {
        session?.Close();
        session = new Session();
        m_bPingEchoExpiredMsgBoxShowing = false;
        fNextPing = 0;
        m_cb = cb;
        DebugHelp.LogApp(
            "InitGameClient gameserver_ip:{0} gameserver_port:{1}",
            gameserver_ip,
            gameserver_port
        );
        return session.Connect(
            gameserver_ip ?? "",
            gameserver_port,
            BufferSize,
            BufferSize,
            BufferSize,
            BufferSize,
            cb
        );
    }

    /// <summary>Says who connects, right after each connect.</summary>
    public bool SendReqRegister(bool bEx)
    {
        // An echo awaited on the connection before never comes on this one.
        iPingEchoExpired = 0;
        DebugHelp.LogApp("SendReqRegister bEx:{0}", bEx);
        var message = new protoC2S_CLIENT_REGISTER
        {
            aid = heroInfo.current_aid,
            pid = heroInfo.current_player_id,
            key = heroInfo.signed_key,
        };
        DebugHelp.LogApp("SendReqRegister aid:{0} pid:{1}", message.aid, message.pid);
        var opcode = bEx ? opCodesCpp.C2S_CLIENT_REGISTER_EX : opCodesCpp.C2S_CLIENT_REGISTER;
        session?.SendPkgOpCode((int)opcode, message);
        return true;
    }

    /// <summary>Called every physics step; sends a ping when one is due and notes a missing echo.</summary>
    public void Ping(float tNow)
    {
        if (
            m_bPingEchoExpiredMsgBoxShowing
            || session is not { Connected: true }
            || tNow < fNextPing
        )
            return;
        if (session.Link?.IsKicked() != false)
            return;
        var interval = GameSettingEx.Instance.PING_INTERVAL_SECONDS;
        fNextPing = tNow + interval;
        if (IsPingEchoExpired(tNow))
        {
            DebugHelp.LogError("----Ping Echo Expired.");
            if (IsEnableAutoReconnect())
            {
                session.AutoReconnect();
                return;
            }
            m_bPingEchoExpiredMsgBoxShowing = true;
            session.OnPingEchoExpired();
            OrbekCore.Instance.AppInstance?.OnPingEchoExpired();
            return;
        }
        DebugHelp.LogApp("XXXXXXXXXXX_NewPing");
        if (m_server_sub_version_id < 1)
        {
            session.SendPkgOpCode((int)opCodesCpp.C2S_CLIENT_PING, pkgC2S_CLIENT_PING);
            return;
        }
        session.SendPkgOpCode((int)opCodesCpp.C2S_CLIENT_PING_EX, pkgC2S_CLIENT_PING_EX);
        iPingEchoExpired = (int)(interval + tNow);
    }

    public bool IsPingEchoExpired(float tNow)
    {
        if (session is not { Connected: true })
            return false;
        if (Device.Reachability == Reachability.NotReachable)
        {
            DebugHelp.LogError("network NotReachable.");
            return true;
        }
        return iPingEchoExpired > 0 && tNow >= iPingEchoExpired;
    }

    public void OnPingEcho() => iPingEchoExpired = 0;

    public bool IsEnableAutoReconnect() =>
        GameSettingCommon.Instance.bEnableAutoReConnect && m_bEnableAutoReconnect;

    public void EnableAutoReconnect(bool bEnable, string tag)
    {
        m_bEnableAutoReconnect = bEnable;
        DebugHelp.LogApp("set autoReconnect:{0} tag:{1}.", bEnable, tag);
    }

    public int GetServerSubVersionId() => m_server_sub_version_id;

    public void SetServerSubVersionId(
        int sub_version_id,
        int GameClientAutoReconnectTimeoutSeconds
    ) => m_server_sub_version_id = sub_version_id;

    public void RegisterLuaOpCodeHandleByLua(int iLuaOpCode) =>
        m_dictLuaOpCodeRouteToLuaScript.Add(iLuaOpCode);

    public bool IsLuaOpCodeToRoute(int iLuaOpCode) =>
        m_dictLuaOpCodeRouteToLuaScript.Contains(iLuaOpCode);

    public void RegisterHotLuaOpCodeHandleByLua(int iLuaOpCode) =>
        m_dictHotLuaOpCodeRouteToLuaScript.Add(iLuaOpCode);

    public bool IsHotLuaOpCodeToRoute(int iLuaOpCode) =>
        m_dictHotLuaOpCodeRouteToLuaScript.Contains(iLuaOpCode);

    public void AddOpCodeToDumpBin(int opCode) => m_dictOpCodeToDumpBin.Add(opCode);

    public bool IsOpCodeToDumpBin(int opCode) => m_dictOpCodeToDumpBin.Contains(opCode);

    public void ProcessLoop(float tNow) => session?.ProcessLoop(tNow);

    /// <summary>Hangs up; there is nobody left who would want to hear of it.</summary>
    public void OnAppExit() => session?.Link?.Close();

    /// <summary>Keeps who and where; but no connection comes back by itself without a player.</summary>
    public void OnPlayerLogout()
    {
        EnableAutoReconnect(false, "logout");
        session?.Link?.Close();
        m_bPingEchoExpiredMsgBoxShowing = false;
    }
}
