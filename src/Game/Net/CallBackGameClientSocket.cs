using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Net;

/// <summary>
/// Hears what becomes of one connection, and is the one way out of the game: a lost connection, a kick and the
/// player's own logout all end here.
/// </summary>
public sealed class CallBackGameClientSocket : ICallback
{
    private const string Kicked = "BE_KICK";
    private const string Refused = "LoginRefused";

    private bool m_bLogining;
    private bool s_bLoginOK;
    private bool isKickShown;

    internal Action? OnConnectFailed { get; set; }

    public void OnConnected(Link link) => OnConnectFailed = null;

    public void OnAbort(Link link)
    {
        // The server hangs up behind a kick; the player is still reading why.
        if (isKickShown)
            DebugHelp.LogApp("OnAbort neglect: a kick is shown.");
        else
            Handle_OnPlayerLogout("networkAbort", null, false, false);
        ReportConnectFailed();
    }

    public void OnNotConnectYet(Link link) => DebugHelp.LogError("OnNotConnectYet 2. ");

    public void OnPrepareLogin()
    {
        m_bLogining = true;
        DebugHelp.LogApp("OnPrepareLogin m_bLogining:{0}", m_bLogining);
    }

    public void OnLoginFailed()
    {
        m_bLogining = false;
        DebugHelp.LogApp("OnLoginFailed m_bLogining:{0}", m_bLogining);
    }

    public void OnLoginOK()
    {
        m_bLogining = false;
        s_bLoginOK = true;
        DebugHelp.WriteLogLoginStep("OnLoginOK m_bLogining:{0}", m_bLogining);
    }

    /// <summary>Tells the player a text and logs out when it is read; 0 is the text of a lost connection.</summary>
    public void ClientForceLogout(int idErrMsg)
    {
        DebugHelp.LogApp("ClientForceLogout idErrMsg:{0}", idErrMsg);
        Handle_OnPlayerLogout_internal("", false, idErrMsg);
    }

    /// <summary>The server wants the player out; the title says why.</summary>
    public void AllLogoutType(string content, int title_id) =>
        Handle_OnPlayerLogout(
            Kicked,
            title_id switch
            {
                29003 => Text(Language.ACCOUNTER_SEALED_IDS),
                29002 => Text(Language.Other_Device_Login_ids1),
                _ => content is "" or Kicked ? Text(Language.KICK_BY_GM) : content,
            },
            false,
            false
        );

    public void Handle_OnPlayerLogout(
        string reason,
        string? content,
        bool bKicked,
        bool activeLogout
    )
    {
        DebugHelp.LogError(
            "Handle_OnPlayerLogout begin .reason:{0} bKicked:{1} s_bLoginOK:{2} ",
            reason,
            bKicked,
            s_bLoginOK
        );
        EventEmitter.Instance.Emit(UIEventType.ONPLAYER_LOGOOUT, reason);
        if (!bKicked && GameClient.Instance.session?.Link?.IsKicked() == true)
        {
            DebugHelp.LogApp("Handle_OnPlayerLogout neglect:IsKicked.");
            return;
        }
        if (!s_bLoginOK || activeLogout)
        {
            // Untold, a login that the server ends would begin again at once, for ever.
            if (!activeLogout && content != null)
                UILoginWindow.TellNext(content);
            Handle_OnPlayerLogout_internal(reason, true, 0);
            return;
        }
        s_bLoginOK = false;
        isKickShown = reason == Kicked;
        // Who is on the way out must not come back behind the box.
        GameClient.Instance.EnableAutoReconnect(false, reason);
        Tell(
            content ?? Text(Language.NETWORK_DISCONNECTED),
            () => Handle_OnPlayerLogout_internal(reason, true, 0)
        );
    }

    internal void ReportConnectFailed()
    {
        var report = OnConnectFailed;
        OnConnectFailed = null;
        report?.Invoke();
    }

    /// <summary>The server answered but doesn't let the player in, at the first login or when coming back.</summary>
    internal void OnLoginRefused(string what)
    {
        DebugHelp.LogError("OnLoginRefused {0}", what);
        OnLoginFailed();
        // Ends the wait for the login's next step, which would close the box.
        EventEmitter.Instance.Emit(UIEventType.ONPLAYER_LOGOOUT, Refused);
        Handle_OnPlayerLogout_internal(
            Refused,
            false,
            Language.LoginGameInstanceOnSessionExpiredMes
        );
    }

    private void Handle_OnPlayerLogout_internal(string reason, bool bReloginAuto, int idErrMsg)
    {
        s_bLoginOK = false;
        GlobalVars.Instance.SetLastLoginType();
        GlobalVars.Instance.SetLoginType(0);
        DebugHelp.LogApp(
            "Handle_OnPlayerLogout_internal:{0} bReloginAuto:{1}",
            reason,
            bReloginAuto
        );
        Try(TesselClient.Instance.Dispose, "Handle_OnPlayerLogout OnPlayerLogout Pclient");
        if (bReloginAuto)
            reloginOnLogout();
        else
            Tell(Text(idErrMsg == 0 ? Language.NETWORK_DISCONNECTED : idErrMsg), reloginOnLogout);
        DebugHelp.LogApp("Handle_OnPlayerLogout end .");
    }

    private void reloginOnLogout()
    {
        DebugHelp.LogApp("reloginOnLogout m_bLogining:{0}", m_bLogining);
        isKickShown = false;
        if (!m_bLogining)
            Try(
                () => OrbekCore.Instance.GetAppInstance().OnPlayerLogout(0),
                "Handle_OnPlayerLogout ProcessOnPlayerLogout App"
            );
        Try(
            LoginGame.Instance.ProcessOnPlayerLogout,
            "Handle_OnPlayerLogout ProcessOnPlayerLogout LoginGame"
        );
    }

    private static void Tell(string content, Action onRead) =>
        OrbekCore
            .Instance.GetAppInstance()
            .ShowSingleButtonBox(
                Text(Language.IDS_MSG_WARN),
                content,
                _ => onRead(),
                Alignment.Center
            );

    private static void Try(Action step, string context)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, context);
        }
    }

    private static string Text(int id) => Localization.Instance.GetString(id);
}
