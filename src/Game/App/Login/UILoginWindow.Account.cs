using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Game.Sdk;

namespace Saltmere.Game;

/// <summary>The road on which the maker's kit logs the account in.</summary>
public sealed partial class UILoginWindow
{
    /// <summary>The account server has accepted the account and named the game server.</summary>
    public void OrbekSDKInitFinish(VerificationSuccefulData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OrbekSDKInitFinish);
        DebugHelp.LogApp("OrbekSDKInitFinish orbek_id:{0}", data.orbek_id);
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
        var login = LoginGame.Instance;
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
            OnLoginButtonByIOSAndAndroid();
    }

    /// <summary>Nothing stands in the way: on to the game.</summary>
    public void OnLoginButtonByIOSAndAndroid()
    {
        DebugHelp.WriteLogLoginStep("OnLoginButtonByIOSAndAndroid");
        if (LoginGame.Instance.IsShowLoginPop())
            LoginGame.Instance.ShowLoginNotice();
        ShowProgress();
        if (IsDirect)
            BeginInitSDK();
        else
            StartRoutine(LoadConfigAndRequestByIOSAndAndroid());
    }

    private IEnumerator LoadConfigAndRequestByIOSAndAndroid()
    {
        DebugHelp.WriteLogLoginStep("LoadConfigAndRequestByIOSAndAndroid .");
        PerfGuard.Instance.GuardChainAdd("LoadConfigAndRequestByIOSAndAndroid");
        yield return HideButtonsAndLoad();
        Entry();
    }
}
