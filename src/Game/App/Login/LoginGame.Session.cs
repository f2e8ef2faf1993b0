using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>Logins that run out, logouts, and the new login after each.</summary>
public sealed partial class LoginGame
{
    private bool sessionExpires;
    private UIMessageBoxWindow? expiry;

    public bool GetSessionExpires() => sessionExpires;

    public void onSessionExpired(OrbekSession expiredSession)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_onSessionExpired);
        sessionExpires = true;
        try
        {
            CheckSessionExpires();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "[Error] CheckSessionExpires");
        }
    }

    /// <summary>Tells the player, and ends the game; at the login he chooses another way in.</summary>
    public void CheckSessionExpires()
    {
        DebugHelp.LogApp("CheckSessionExpires 1 ");
        if (!GetSessionExpires())
            return;
        var isAtLogin =
            App.Instance!.GetCurrentSceneName()
            is "InitScene"
                or GameScenes.First
                or GameScenes.Login;
        if (isAtLogin)
            UIManager.Instance.ShowWindow(AssetFamilyName.UILOGIN, "UISessionExpiresWindown");
        var texts = Localization.Instance;
        expiry = UIMessageUtil.ShowSingleButtonBox(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            texts.GetString(Language.SESSION_EXPIRES_DES),
            _ =>
            {
                DebugHelp.LogApp("CheckSessionExpires 3 ");
                if (!isAtLogin)
                    App.Instance!.ForceAppQuit("SessionExpires");
            }
        );
        expiry?.AskAgain = CheckSessionExpires;
        if (!isAtLogin)
            expiry?.SetBtnConfirmTitle(texts.GetString(Language.QUIT_GAME));
    }

    /// <summary>An account was verified: nothing has run out any more, and the question mustn't follow into the port.</summary>
    private void ForgetExpiry()
    {
        sessionExpires = false;
        if (!expiry.IsGone())
            expiry.Drop();
        expiry = null;
    }

    /// <param name="activelogout">Whether the player asked for it; otherwise he is told first.</param>
    public void LogoutGame(bool activelogout)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LogoutGame);
        TesselManager.Instance.cbGameClientSocket.Handle_OnPlayerLogout(
            "LogoutGame",
            null,
            false,
            activelogout
        );
    }

    /// <summary>The player is out: the next login begins, so that the login window finds a fresh account.</summary>
    public void ProcessOnPlayerLogout()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnPlayerLogout);
        if (!GameClientConfig.Instance.IsEnableLoginNoSDK())
            Restart();
        BuildPositionUtil.ResetMapSize();
    }

    public void Restart()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_Restart);
        attempt++;
        hasShowAppConfigServer = sessionExpires = sdkInitSucceful = false;
        OrbekAdvertisementSDK.shareInstance().setupGameID();
        OnOrbekSDKInit();
    }

    /// <summary>For scripts that know the time when a logout had to be allowed; each begins a new login now.</summary>
    public void SetEnterLogoutEnable() =>
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_SetEnterLogoutEnable);

    private void LogoutAfterMaintenance()
    {
        GameClient.Instance.EnableAutoReconnect(false, "maintain");
        LogoutGame(true);
    }
}
