/*
 * Takes the player from the finished login to the logout and answers requests of the core and the
 * scripts in between, such as quality, notch, scenes and UI callbacks. Kicks and an expired ping
 * go through Kick to the socket's handler with a reason and a text. ProcessOnPlayerLogout first
 * tells the scripts and the facade, then AfterPlayerLogout clears the player's data and loads the
 * login scene. The application's focus, pause and quit are handled here too.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Lua;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>The player's way in and out, and what the core asks for in between.</summary>
public sealed partial class App
{
    private const string Quality = "bHighQuality";

    public bool IsHighQuality() => PlayerLocalData.GetBool(Quality, false);

    /// <summary>
    /// Stores the choice, which AskForQuality reads at later starts, and applies it at once by
    /// switching the shadows.
    /// </summary>
    public void SetQuality(bool bHigh)
    {
        DebugHelp.LogApp("SetQuality bHigh:{0}.", bHigh);
        PlayerLocalData.SetBool(Quality, bHigh);
        Object.World.Drawing.HasShadows = bHigh;
    }

    public void SetNotch(bool bNotchNew)
    {
        DebugHelp.LogApp("SetNotch bNotchNew:{0} AppFacade:{1}", bNotchNew, AppFacade.instance);
        // Until Begin has added the facade there is nobody to tell, and the call is only logged.
        AppFacade.instance?.SetNotch(bNotchNew);
    }

    /// <summary>All of the player's data is in.</summary>
    public void OnPlayerLoginSucess()
    {
        SoundManager.Instance.ReadSwitches();
        HotLua_FunctionList.Instance.App_OnPlayerLogin.Tell();
        appFacade?.OnPlayerLoginSuccess();
        DataPool.Instance.OnPlayerLoginSucess();
        // Comes last, once the scripts, the facade and the data pool know of the login. Begin
        // switched it off for the time before.
        GameClient.Instance.EnableAutoReconnect(true, "playLoginSuccess");
    }

    public void OnPlayerLogout(int reason) => ProcessOnPlayerLogout(reason);

    /// <summary>Lets everything drop what belongs to the player and goes back to the login.</summary>
    public void ProcessOnPlayerLogout(int reason)
    {
        DebugHelp.WriteLogLoginStep("app OnPlayerLogout.");
        PressureTest.ProcessOnPlayerLogout();
        // The scripts and the facade hear of the logout while the player's data is still there;
        // AfterPlayerLogout takes it away.
        HotLua_FunctionList.Instance.App_OnPlayerLogout.Tell();
        appFacade?.OnPlayerLogout();
        UIWaitLoading.ProcessOnPlayerLogout();
        AfterPlayerLogout();
    }

    public void OnPlayerKickMultiLogin()
    {
        DebugHelp.LogApp("OnPlayerKickMultiLogin");
        // A login without the SDK has no session there that could be ended.
        if (!GameClientConfig.Instance.IsEnableLoginNoSDK())
            OrbekSession.invalidateCurrentSession();
        Kick("BE_KICK", Language.Other_Device_Login_ids1);
    }

    /// <summary>
    /// 0 means that no reason was given and shows the general text; any other number is itself the
    /// id of the text to show.
    /// </summary>
    public void OnPlayerKickByGM(int iReason) =>
        Kick("BE_KICK", iReason == 0 ? Language.KICK_BY_GM : iReason);

    public void OnPingEchoExpired()
    {
        DebugHelp.LogApp("OnPingEchoExpired");
        Kick("OnPingEchoExpired", Language.NET_ERROR_PING_ECHO_EXPIRED);
    }

    /// <summary>Runs an action once there is a network; until then the player is asked to look after it.</summary>
    public void NetworkCheck(Action actOnOK) => OrbekCore.Instance.NetworkCheck(actOnOK, true);

    /// <summary>For scripts of older versions, whose files came in archives of their own.</summary>
    public void UnzipFileToFolder(string zipFile, string folder) { }

    public void LoadScene(string iAssetFamily, bool displayerVersion)
    {
        DebugHelp.WriteLogLoginStep("LoadScene:{0}", iAssetFamily);
        SceneManagerEx.Instance.LoadScene(iAssetFamily, displayerVersion);
    }

    public void LoadSceneLogin()
    {
        DebugHelp.WriteLogLoginStep("LoadSceneLogin");
        DebugHelp.WriteLogLoginStep("LoadSceneLogin 2.");
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, false);
    }

    /// <summary>Delivers a UI event: to the object's script, else to a script's function, else to the object itself.</summary>
    public void CallComponentCB(
        Component comp,
        string cbName,
        object? data,
        object? user_data,
        object? luaFnc
    )
    {
        var at = comp.Object.Name;
        try
        {
            // A script on the object takes the event for itself: the return passes by the
            // functions and the Send at the end.
            if (comp.Object.Get<LuaSceneBehaviour>() is { } script)
            {
                DebugHelp.LogDebug("CallComponentCB cbName:{0} go:{1}.", cbName, at);
                script.CallLuaFunc(cbName, data, user_data);
                return;
            }
            DebugHelp.LogDebug(
                "CallComponentCB cbName:{0} go:{1} luaFncNull:{2}.",
                cbName,
                at,
                luaFnc == null
            );
            // luaFnc goes before user_data, and either counts only if it is a LuaFunction. When
            // neither is one, the function is looked up by the event's name.
            if ((luaFnc as LuaFunction ?? user_data as LuaFunction) is { } given)
                given.Call(comp, cbName, data, user_data);
            else
            {
                var named = HotLua_FunctionList.Instance.GetLuaFnc(cbName);
                DebugHelp.LogDebug("cbName:{0} cbIsNull={1}.", cbName, named == null);
                if (named != null)
                {
                    named.Call(comp, cbName, data, user_data);
                    return;
                }
            }
        }
        catch (Exception failure)
        {
            // A failing script ends in the log and can't break the widget that raised the event.
            // The method then goes on to Send, so the object still hears of it.
            DebugHelp.LogException(
                failure,
                "CallComponentCB exception: {0} component:{1} ",
                cbName,
                comp
            );
        }
        comp.Object.Send(cbName, data);
    }

    /// <summary>Leaves nothing of a player in memory.</summary>
    internal static void ForgetPlayer(string tag)
    {
        UITipUtil.Forget();
        UIVolatilityTipUtil.Forget();
        SingletonMonoMgr.Instance.OnPlayerLogout(tag);
        SingletonMgr.Instance.OnPlayerLogout(tag);
    }

    /// <summary>
    /// Takes the id of a text and resolves it here, so the handler gets words that are ready to
    /// show. It clears nothing itself.
    /// </summary>
    private static void Kick(string reason, int text) =>
        TesselManager.Instance.cbGameClientSocket.Handle_OnPlayerLogout(
            reason,
            Text(text),
            true,
            false
        );

    private static void AfterPlayerLogout()
    {
        DebugHelp.WriteLogLoginStep("AfterPlayerLogout begin.");
        // Cleared before the login scene is loaded, so that the scene doesn't start on the former
        // player's data.
        ForgetPlayer("AfterPlayerLogout");
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_LOGIN, true);
        DebugHelp.WriteLogLoginStep("AfterPlayerLogout end.");
    }

    private void OnApplicationFocus(bool isFocused)
    {
        // Follows the focus alone; a pause doesn't touch it.
        isBackGround = !isFocused;
        DebugHelp.WriteLogLoginStep(isFocused ? "app get focus." : "app lost focus.");
    }

    private void OnApplicationPause(bool pauseStatus)
    {
        ScriptLogicBase.Instance.OnApplicationPause(pauseStatus);
        DebugHelp.WriteLogLoginStep("OnApplicationPause pauseStatus：{0} ", pauseStatus);
    }

    private void OnApplicationQuit()
    {
        DebugHelp.WriteLogLoginStep("OnApplicationQuit begin.");
        LuaMgr.Instance.OnAppExit();
        DebugHelp.WriteLogLoginStep("OnApplicationQuit end.");
        DebugHelp.LogApp("app OnApplicationQuit");
        // Stays the last step, so that the scripts are closed and the lines above are logged
        // before the game is told to exit.
        QuillonPlayer.currentActivity().Call("exitGame");
    }
}
