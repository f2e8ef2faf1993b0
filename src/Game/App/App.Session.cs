using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>What the core tells the application.</summary>
public sealed partial class App
{
    private const string Quality = "bHighQuality";

    private float m_fAppUpdateInterval = 0.1f;

    public bool IsHighQuality() => PlayerLocalData.GetBool(Quality, false);

    public void SetQuality(bool bHigh)
    {
        DebugHelp.LogApp("SetQuality bHigh:{0}.", bHigh);
        PlayerLocalData.SetBool(Quality, bHigh);
    }

    public void SetNotch(bool bNotchNew)
    {
        DebugHelp.LogApp("SetNotch bNotchNew:{0} AppFacade:{1}", bNotchNew, AppFacade.instance);
        AppFacade.instance?.SetNotch(bNotchNew);
    }

    public void SetAppUpdateInterval(float fInterval) => m_fAppUpdateInterval = fInterval;

    /// <summary>The files are up to date: what was read from older ones is read again.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        ConstLoader.ConstInit();
        Localization.Instance.ReloadLocalization();
    }

    public void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll) =>
        AlternativeModel.Instance.InitAlternativeModel();

    public void OnPlayerKickMultiLogin()
    {
        DebugHelp.LogApp("OnPlayerKickMultiLogin");
        Kick("BE_KICK", Language.Other_Device_Login_ids1);
    }

    public void OnPlayerKickByGM(int iReason) => Kick("BE_KICK", iReason);

    public void OnPingEchoExpired()
    {
        DebugHelp.LogApp("OnPingEchoExpired");
        Kick("OnPingEchoExpired", Language.NET_ERROR_PING_ECHO_EXPIRED);
    }

    private static void Kick(string reason, int text) =>
        TesselManager.Instance.cbGameClientSocket.Handle_OnPlayerLogout(
            reason,
            Text(text),
            true,
            false
        );

    /// <summary>Lets everything drop what belongs to the player and goes back to the login.</summary>
    public void OnPlayerLogout(int reason)
    {
        DebugHelp.WriteLogLoginStep("app OnPlayerLogout.");
        AppFacade.instance?.OnPlayerLogout();
        UIWaitLoading.ProcessOnPlayerLogout();
        SingletonMonoMgr.Instance.OnPlayerLogout("AfterPlayerLogout");
        SingletonMgr.Instance.OnPlayerLogout("AfterPlayerLogout");
        LoadSceneLogin();
    }

    public void LoadScene(string iAssetFamily, bool displayerVersion)
    {
        DebugHelp.WriteLogLoginStep("LoadScene:{0}", iAssetFamily);
        AssetLoader.Instance.LoadAssetBundle(iAssetFamily);
        AssetLoader.Instance.LoadScene(iAssetFamily, iAssetFamily);
    }

    public void LoadSceneLogin() => LoadScene(AssetFamilyName.SCENE_LOGIN, false);

    /// <summary>Delivers a UI event: to the object's script, else to a script's function, else to the object itself.</summary>
    public void CallComponentCB(
        Component comp,
        string cbName,
        object? data,
        object? user_data,
        object? luaFnc
    )
    {
        try
        {
            if (comp.Object.Get<LuaSceneBehaviour>() is { } script)
            {
                script.CallLuaFunc(cbName, data, user_data);
                return;
            }
            if ((luaFnc as LuaFunction ?? user_data as LuaFunction) is { } given)
                given.Call(comp, cbName, data, user_data);
            else if (HotLua_FunctionList.Instance.GetLuaFnc(cbName) is { } named)
            {
                named.Call(comp, cbName, data, user_data);
                return;
            }
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "CallComponentCB exception: {0} component:{1} ",
                cbName,
                comp
            );
        }
        comp.Object.Send(cbName, data);
    }
}
