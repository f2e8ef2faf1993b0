using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game;

/// <summary>From a verified account to the home port.</summary>
public sealed partial class UILoginWindow
{
    /// <summary>Seconds that each part of the player's data may take.</summary>
    private const float EntryLimit = 30;

    private BaseTimer? m_timerEntryExpired;
    private float m_SliderValue;

    private static CallBackGameClientSocket Socket => TesselManager.Instance.cbGameClientSocket;

    /// <summary>Connects to the game server.</summary>
    public void Entry()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ENTRY);
        DebugHelp.LogApp("Entry");
        PerfGuard.Instance.GuardChainAdd("Login Entry");
        FixGameServerIPAndPort();
        StartEntryTimer();
        TesselManager.Destroy();
        TesselManager.Instance.Connect(
            (code, _) =>
            {
                DebugHelp.LogApp("[TesselManager.Instance.Connect:]:Error{0}", code);
                if (code == ErrorCode.OK)
                    return;
                ShowErrorMsg("connect server fail");
                reasonToTell ??= Localization.Instance.GetString(Language.NETWORK_DISCONNECTED);
            }
        );
    }

    /// <summary>The server has sent the character: asks to enter with the account server's proof.</summary>
    public void SendConnectorEntryRequest(int time)
    {
        if (Client.IsEnableAutoReconnect())
        {
            DebugHelp.LogApp("SendConnectorEntryRequest neglect when autoreconnect is on");
            return;
        }
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_CONNECT_ENTRY_REQUEST);
        DebugHelp.LogApp("SendConnectorEntryRequest {0}", time);
        Socket.OnPrepareLogin();
        PerfGuard.Instance.GuardChainAdd("SendConnectorEntryRequest");
        TimeSync.Instance.SyncServerTime(time);
        new ConnectorEntryRequest
        {
            Owner = this,
            OnFail = ConnenctEntryQuestFail,
            OnError = ConnentcEntryQuestError,
            OnSuccess = OnEntry,
        }.Entry(
            Client.heroInfo.signed_key,
            GlobalVars.Instance.GetGameID(),
            GlobalVars.Instance.GetOrbekID()
        );
    }

    public void ConnenctEntryQuestFail()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_CONNECT_ENTRY_ERROR);
        DebugHelp.LogError("******************ConnenctEntryQuestError");
        BreakOff("EntryFailed", Text(Language.LOGIN_TIMEOUT));
    }

    public void ConnentcEntryQuestError(RequestData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_CONNECT_ENTRY_ERROR);
        DebugHelp.LogError(
            "******************ConnenctEntryQuestError {0}",
            Secrets.Mask(data.JsonObject)
        );
        BreakOff("EntryRefused", Describe(data));
    }

    /// <summary>The player is in: fetches what belongs to him.</summary>
    public void OnEntry(RequestData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ON_ENTRY);
        DebugHelp.WriteLogLoginStep("OnEntry ");
        PerfGuard.Instance.GuardChainAdd("Login OnEntry");
        StartEntryTimer();
        new LoginData
        {
            OnLoginDesEvent = ShowStatusMsg,
            OnLoginDataSuccessDes = OnLoginDataSuccessDes,
            onSuccess = OnLoginDataSuccess,
            onError = OnLoginDataError,
            onCurrentLoadIndexChanged = onCurrentLoadIndexChanged,
        }.ProcessLoginRequest();
        StartRoutine(ReadTables());
    }

    /// <summary>While the player's data come in, reads what port and map look up in their first frames.</summary>
    private static IEnumerator ReadTables()
    {
        var tables = ConfigManager.GetInstance();
        foreach (
            var read in (Func<object>[])
                [
                    tables.RoleLevel,
                    tables.Build,
                    tables.BuildLevel,
                    tables.Achievement,
                    tables.Carbon,
                    tables.CarbonUi,
                    tables.ResIsland,
                    tables.RESIslandConfigData,
                    tables.DEIslandConfigDdata,
                ]
        )
        {
            yield return null;
            read();
        }
    }

    public void onCurrentLoadIndexChanged(int currentIndex, float total)
    {
        DebugHelp.LogDebugHint(
            "CurrenLoadingIndex:{0},totalL:{1},value:{2}",
            currentIndex,
            total,
            currentIndex / total
        );
        m_SliderValue = currentIndex / total;
        // On a slow line all parts together may take longer.
        m_timerEntryExpired?.ResetTimer();
    }

    public void OnLoginDataSuccessDes(string dataStr) { }

    public void OnLoginDataSuccess()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ON_LOGIN_DATA_SUCCESS);
        m_timerEntryExpired = null;
        DebugHelp.WriteLogLoginStep("OnLoginDataSuccess ");
        PerfGuard.Instance.GuardChainAdd("LoginWindow OnLoginDataSuccess ");
        PlayerLocalData.SetBool("bNoticeShown", false);
        OnGuildDataSuccess();
        PressureTest.OnPlayerLogin();
        Socket.OnLoginOK();
        App.Instance!.OnPlayerLoginSucess();
    }

    public void OnGuildDataSuccess()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_GUILD_DATA_SUCCESS);
        DebugHelp.WriteLogLoginStep("OnGuildDataSuccess ");
        PerfGuard.Instance.GuardChainAdd("LoginWindow OnGuildDataSuccess ");
        AgreementController.Instance.RefreshAgrementData();
        if (PrologueStateMgr.Instance.ResetPrologueIfNeeded())
            Object.World.Post(() => StartRoutine(LoadAssetBundlesAndScene()));
    }

    public void OnLoginDataError(RequestData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ON_LOGIN_DATA_ERROR);
        DebugHelp.WriteLogLoginStep("OnLoginDataError ");
        BreakOff("LoginDataError", Describe(data));
    }

    public void OnGuildDataError(RequestData data)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_GUILD_DATA_ERROR);
        ShowErrorMsg(
            $"guild data error account server error:data :{Secrets.Mask(data.JsonObject)}"
        );
        BreakOff("GuildDataError", Describe(data));
    }

    /// <summary>Another way to the home port, for scripts.</summary>
    public void New_OnLoginOK(string dataStr)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_NEW_LOGIN_OK);
        DebugHelp.WriteLogLoginStep("New_OnLoginOK dataStr:{0}", Secrets.Mask(dataStr));
        PerfGuard.Instance.GuardChainAdd("LoginWindow New_OnLoginOK ");
        PushEventNotifyCenter.Instance.RemoveAllListener();
        Object.World.Post(() => StartRoutine(LoadAssetBundlesAndScene()));
    }

    /// <summary>The login ends here, whoever says so: the next one begins afresh.</summary>
    public void OnLoginBrokenOff(string reason)
    {
        DebugHelp.LogApp("login broken off:{0}", reason);
        m_timerEntryExpired = null;
        // With a login under way the application would stay where it is.
        Socket.OnLoginFailed();
        if (reason == "networkAbort")
            reasonToTell ??= Text(Language.NETWORK_DISCONNECTED);
    }

    /// <summary>Leaves the login with a word for the player, which the next login window says.</summary>
    private static void BreakOff(string tag, string reason)
    {
        reasonToTell = reason;
        Socket.Handle_OnPlayerLogout(tag, null, false, true);
    }

    private static string Text(int id) => Localization.Instance.GetString(id);

    private static string Describe(RequestData data) =>
        Localization.Instance.GetStringFormat(
            Language.LOGIN_FAILED,
            CBShowRpcCodeTip.Find(data.Code) ?? $"{data.Code}"
        );

    private void StartEntryTimer() => m_timerEntryExpired = new BaseTimer(EntryLimit);

    private void WatchEntry()
    {
        if (m_timerEntryExpired?.ToNext(true) != true)
            return;
        m_timerEntryExpired = null;
        DebugHelp.LogError("login time out ,force close socket.");
        BreakOff("EntryExpired", Text(Language.LOGIN_TIMEOUT));
    }

    private IEnumerator LoadAssetBundlesAndScene()
    {
        AssetLoader.Instance.SceneChangeBeginFlag(AssetFamilyName.SCENE_MAIN, GameScenes.Home);
        DebugHelp.WriteLogLoginStep("LoadAssetBundlesAndScene ");
        PerfGuard.Instance.GuardChainAdd("LoginWindow LoadAssetBundlesAndScene ");
        yield return AssetLoader.Instance.LoadAssetBundleAsync(AssetFamilyName.SCENE_MAIN);
        m_SliderValue = 1;
        yield return Wait.Seconds(0.2f);
        if (Object.World.Scenes.CanLoad(GameScenes.Home))
            AssetLoader.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, GameScenes.Home);
        else
            BreakOff("HomeSceneMissing", Text(Language.SCENE_LOAD_FAILED));
    }
}
