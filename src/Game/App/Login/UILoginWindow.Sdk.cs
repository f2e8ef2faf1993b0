/*
 * Carries an account that the kit has verified on to the game. OnFrame polls AutoLogin with
 * OrbekSDKInitFinish as its callback, which copies the account and game server into the client and
 * then either shows a maintenance or update notice or goes on. Going on loads the tables in a
 * routine and ends in Entry. No login request is sent on this path, because the verified data
 * already holds the player id and signed key.
 */
using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk;

namespace Saltmere.Game;

/// <summary>The way in with an account that the maker's kit has logged in.</summary>
public sealed partial class UILoginWindow
{
    /// <summary>An account is verified: goes on unless the service says otherwise.</summary>
    public void OrbekSDKInitFinish(VerificationSuccefulData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OrbekSDKInitFinish);
        DebugHelp.LogApp(
            "OrbekSDKInitFinish orbek_id:{0} {1} {2}",
            data.orbek_id,
            isBeginAutoLogin,
            m_bEnterUILogin
        );
        // BeginInitSDK sets this flag and OnDisabled clears it, so an answer that comes outside
        // that span leaves the client's data untouched.
        if (!m_bEnterUILogin)
        {
            DebugHelp.LogApp("UILogin not Init");
            return;
        }
        // Must come before the checks: the optional update's callback goes on without the data, so
        // the client has to hold it by then.
        Take(data);
        var login = LoginGame.Instance;
        // The order ranks the notices: maintenance hides both updates, and only the optional
        // update is given a way to go on.
        if (login.IsInMaintain())
        {
            DebugHelp.WriteLogLoginStep("ShowMaintain");
            login.ShowMaintain();
        }
        else if (login.IsNeedForceUpdate())
        {
            DebugHelp.WriteLogLoginStep("ShowForceUpdateWindow");
            login.ShowForceUpdateWindow();
        }
        else if (login.IsNeedSelectUpdate())
        {
            DebugHelp.WriteLogLoginStep("ShowSelectUpdateTip");
            login.ShowSelectUpdateTip(OnLoginButtonByIOSAndAndroid);
        }
        else
        {
            DebugHelp.WriteLogLoginStep("OnLoginButtonByIOSAndAndroid");
            OnLoginButtonByIOSAndAndroid();
        }
    }

    public void OnLoginButtonByIOSAndAndroid()
    {
        DebugHelp.LogApp("OnLoginButtonByIOSAndAndroid");
        if (LoginGame.Instance.IsShowLoginPop())
            LoginGame.Instance.ShowLoginNotice();
        ShowProgress();
        // Without the kit this leads back to the choice of server, and BeginInitSDK hides the
        // progress bar again.
        if (IsDirect)
            BeginInitSDK();
        else
            StartRoutine(LoadConfigAndRequestByIOSAndAndroid());
    }

    /// <summary>Opens the help page and sends the log along.</summary>
    public void OnSubTicketsClicked()
    {
        DebugHelp.LogApp("sub_tickets");
        // Also for those without an account: a first start that fails needs help most.
        App.Instance!.OpenBrowser(OrbekURLBundle.shareInstance().serviceURL(), true);
        Sub_Tickets.Send();
    }

    private void Take(VerificationSuccefulData data)
    {
        var hero = Client.heroInfo;
        hero.signed_key = data.signed_key;
        hero.current_player_id = data.pid;
        hero.current_server_idx = data.gameserver_idx;
        hero.current_aid = data.aid;
        Client.gameserver_ip = data.gameserver_ip;
        Client.gameserver_port = data.gameserver_port;
        Client.gameserver_name = data.gameserver_name;
        FixGameServerIPAndPort();
        DebugHelp.LogApp(
            "gameserver_idx={0} account_server_url:{1}",
            data.gameserver_idx,
            Client.account_server_url
        );
        DebugHelp.LogApp("server time:{0}", OrbekSDK.appConfig?.getServerTimestamp());
    }

    private IEnumerator LoadConfigAndRequestByIOSAndAndroid()
    {
        DebugHelp.WriteLogLoginStep("LoadConfigAndRequestByIOSAndAndroid .");
        PerfGuard.Instance.GuardChainAdd("LoadConfigAndRequestByIOSAndAndroid");
        // The tables come first; Entry runs once this step is through.
        yield return HideButtonsAndLoad();
        Entry();
    }
}
