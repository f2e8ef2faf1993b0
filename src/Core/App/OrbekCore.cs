using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>
/// The heart of the core: it knows the application and its services, the main thread and whether a player is
/// logged in, and takes the core's part of every frame.
/// </summary>
public sealed partial class OrbekCore
{
    private static OrbekCore? s_OrbekCore;
    private static Thread? mainThread;
    private static string? m_ProcessIdx;

    private bool m_bExiting;
    private bool m_bLoginSuccess;

    private OrbekCore() { }

    /// <summary>The core object; the first use makes it and takes the caller's thread for the main one.</summary>
    public static OrbekCore Instance
    {
        get
        {
            if (s_OrbekCore == null)
            {
                s_OrbekCore = new OrbekCore();
                s_OrbekCore.Begin();
            }
            return s_OrbekCore;
        }
    }

    public static bool IsCurrentMainThread() => Thread.CurrentThread == mainThread;

    /// <summary>From now on the caller's thread is the main one.</summary>
    internal static void NoteMainThread() => mainThread = Thread.CurrentThread;

    /// <summary>Tells several processes on one machine apart; "1" unless the command line names another.</summary>
    public static string GetProcessIdx()
    {
        if (m_ProcessIdx == null)
        {
            var given = CUtil.GetCmdLineParam("pidx");
            m_ProcessIdx = given == "" ? "1" : given;
        }
        return m_ProcessIdx;
    }

    public static void forceGC() => GC.Collect();

    public static long getCSTotalMemory() => GC.GetTotalMemory(false);

    public void OnAppInit(Component app)
    {
        m_bExiting = false;
        DebugHelp.LogApp("GameSettingType:{0}", DebugFlag.Instance.GetProfileType());
        DebugHelp.LogApp("persistentDataPath:{0}", Device.PersistentPath);
    }

    public void OnAppInit01() { }

    public void OnAppInit02() { }

    public void OnAppInit03() { }

    public void OnAppStart()
    {
        DebugHelp.LogApp("Orbek_Core OnAppStart systemLanguage:{0}.", Device.SystemLanguage);
        var assets = GameSettingAssetProfile.Instance;
        DebugHelp.LogApp("[AppInfo] bDownloadResource:{0}", assets.bDownloadResource);
        DebugHelp.LogApp("[AppInfo] bLoadABFromAssetDatabase:{0}", assets.bLoadABFromAssetDatabase);
        var server = GameSettingCommon.Instance.res_download_server_base;
        DebugHelp.LogApp("[AppInfo] res_download_server_base:{0}", server);
        if (server == "")
            DebugHelp.LogError(
                "res_download_server_base can't be empty.maybe failed to load Assets/Resources/GameSetting.txt.app. app is to quit now!"
            );
    }

    public void OnAppExit() => m_bExiting = true;

    public bool IsExiting() => m_bExiting;

    public void SetExiting(bool bExiting) => m_bExiting = bExiting;

    /// <summary>Ends the resource check: the settings are read again, now with the files that it brought.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        ForceReloadGameSettingIniAll(true);
        GetAppInstance().OnUpdateFinished(bUpdateChangedFound);
    }

    public void ForceReloadGameSettingIniAll(bool bCallOnUpdateFinished) =>
        GameSettingMgr.Instance.ForceReloadGameSettingIniAll(bCallOnUpdateFinished);

    public void OnPlayerLoginSuccess() => m_bLoginSuccess = true;

    public bool IsLogined() => m_bLoginSuccess;

    public void ResetLoginStatus() => m_bLoginSuccess = false;

    public void OnPlayerLogout()
    {
        m_bLoginSuccess = false;
        PkgIntervalControl.Instance.OnPlayerLogout();
    }

    /// <summary>Runs an action after seconds of game time; with no delay to speak of it runs before this returns.</summary>
    public void DelayExecute(Action act, float seconds)
    {
        GetAppInstance().AppStartRoutine(Steps());

        IEnumerator Steps()
        {
            if (seconds > 0.001f)
                yield return Wait.Seconds(seconds);
            act();
            yield return null;
        }
    }

    public void AppStartRoutine(IEnumerator routine) => AppStartRoutineEx("", routine);

    /// <summary>Starts a routine on the application's component; any thread may ask.</summary>
    public void AppStartRoutineEx(string name, IEnumerator routine)
    {
        if (IsCurrentMainThread())
            m_app!.StartRoutine(routine);
        else
            World.Current.Post(() => m_app!.StartRoutine(routine));
    }

    /// <summary>Runs an action when there is a network, else tells the player.</summary>
    public void NetworkCheck(Action actOnOK, bool bContinueCheckIfFail)
    {
        var status = Device.Reachability;
        DebugHelp.LogApp("internet status:{0}", status);
        if (status != Reachability.NotReachable)
        {
            actOnOK();
            return;
        }
        GetAppInstance()
            .ShowSingleButtonBox(
                LanguageUtil.GetStringByName("IDS_MSG_WARN"),
                LanguageUtil.GetStringByName("NETWORK_DISCONNECTED"),
                _ =>
                {
                    if (bContinueCheckIfFail)
                        NetworkCheck(actOnOK, true);
                },
                Alignment.Center
            );
    }

    private void Begin()
    {
        CUtil.DumpAppInfo();
        DumpProcessInfo("OrbekCore");
        Log.Info("OrbekCore()");
        GameClientBase.Instance.GetTargetDeviceType();
        NoteMainThread();
        Log.Info($"mainThreaId:{Environment.CurrentManagedThreadId} ");
    }
}
