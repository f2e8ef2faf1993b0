using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.Island;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>The ways out: an account login that has run out, and the next login after a logout.</summary>
public sealed partial class LoginGame
{
    /// <summary>From the kit's or the account server's word until the next login begins.</summary>
    private bool sessionExpires;

    private static bool IsAtLogin =>
        App.Instance?.GetCurrentSceneName() is "LoginScene" or "Update_Scene" or "InitScene";

    public bool GetSessionExpires() => sessionExpires;

    public void onSessionExpired(OrbekSession expiredSession)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_onSessionExpired);
        OnExpired();
    }

    /// <summary>Lets the player log in again or quit.</summary>
    public void CheckSessionExpires()
    {
        DebugHelp.LogApp("CheckSessionExpires 1 ");
        if (!GetSessionExpires())
            return;
        if (IsAtLogin)
            UIManager.Instance.ShowWindow(AssetFamilyName.UILOGIN, "UISessionExpiresWindown");
        var box = UIMessageUtil.ShowMsgBoxEx(
            Text(Language.STORE_BUFF_CHECK_TITLE),
            Text(Language.SESSION_EXPIRES_DES)
        );
        if (box == null)
            return;
        box.SetBtnConfirmTitle(Text(Language.LOGIN_AGAIN));
        box.SetBtnCancelTitle(Text(Language.QUIT_GAME));
        box.OnConfirmCallBack = box.OnCloseCallBack = _ =>
        {
            // At the login screen the window below the box offers the ways to log in.
            if (!IsAtLogin)
                LogoutGame(true);
        };
        box.OnCancelCallBack = _ =>
        {
            DebugHelp.LogApp("CheckSessionExpires 3 ");
            App.Instance!.ForceAppQuit("SessionExpires");
        };
    }

    /// <param name="activelogout">The player wants it, so nobody asks him.</param>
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

    /// <summary>The application has dropped the player: the next login begins.</summary>
    public void ProcessOnPlayerLogout()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnPlayerLogout);
        BuildPositionUtil.ResetMapSize();
        if (!GameClientConfig.Instance.IsEnableLoginNoSDK())
            Restart();
    }

    public void Restart()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_Restart);
        sessionExpires = sdkInitSucceful = false;
        logins++;
        OrbekAdvertisementSDK.shareInstance().setupGameID();
        OnOrbekSDKInit();
    }

    private void OnExpired()
    {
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
}
