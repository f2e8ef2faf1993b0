/*
 * Brings the program up in stages that build on one another. Begin hooks the world's events, lends
 * the game's services to the core, runs AppInit and adds the facade; Start does the work of the
 * first frame. When the files are up to date, OnUpdateFinished loads the constants and queues
 * tables to be read ahead. AfterLuaScriptsLoaded then asks the scripts about notch and quality and
 * passes scene events on to them from there.
 */
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Lua;
using Saltmere.Game.Net;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>How the program comes up, from the first scene to the login.</summary>
public sealed partial class App
{
    /// <summary>These tables are read ahead, in this order, while the login is still under way.</summary>
    private static readonly string[] FirstTables =
    [
        "Audio",
        "InitShip",
        "InitBuild",
        "InitIsland",
        "Island",
        "Ship",
        "Equip",
        "Gun",
        "SailorLevel",
    ];

    /// <summary>
    /// Queued behind FirstTables, so a table that is needed sooner belongs in the other list.
    /// </summary>
    private static readonly string[] NextTables =
    [
        "Mail",
        "Build",
        "BuildLevel",
        "RoleLevel",
        "Guide",
        "Achievement",
        "ActiveTask",
        "Talk",
    ];

    /// <summary>
    /// Set once the scene events are subscribed to. A reload of the scripts comes the same way
    /// again, and a second subscription would report each scene twice.
    /// </summary>
    private bool hearsScenes;

    /// <summary>Brings up the core and the services of the game; the facade goes on from there.</summary>
    public void AppInit()
    {
        PerfGuard.Instance.GuardChainAdd("App AppInit");
        AssetProfile.Instance.InitAssetProfile();
        DebugHelp.LogApp("--App.Init() .");
        DebugHelp.LogApp("bEnableLoginNoSDK:{0}", GameClientConfig.Instance.IsEnableLoginNoSDK());
        OrbekCore.Instance.OnAppInit(this);
        ScriptLogicBase.Instance.OnAppInit(this, AssetLoader.Instance);
        code_strX.OnAppInit();
        // Added only if the object has none, so that there is a single guide.
        _ = Object.Get<GuideCenter>() ?? Object.Add<GuideCenter>();
        Custom_GMCmd.Register_AllCustomGMCmd();
        // Read only for its effect: the singleton exists from here on.
        _ = GoodsDataManager.Instance;
        // Comes before the localization, which is given the loader to read its texts with.
        AssetLoader.Instance.Initialize();
        Localization.Instance.InitLocalization(AssetLoader.Instance);
    }

    /// <summary>The files are up to date: what was read from older ones is read again.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        DebugHelp.WriteLogLoginStep(
            "app OnUpdateFinished begin.bUpdateChangedFound:{0}.",
            bUpdateChangedFound
        );
        // This only puts the question; the start goes on below without waiting for an answer.
        if (bUpdateChangedFound)
            AskForRestart();
        ConstLoader.ConstInit();
        // The qualifier is needed: inside this namespace a bare HotFix would mean the namespace
        // Saltmere.HotFix.
        Object.Add<Lua.HotFix>();
        JsonFileProfile.Instance.AddPreload(FirstTables);
        JsonFileProfile.Instance.AddPreload(NextTables);
        DebugHelp.WriteLogLoginStep("app OnUpdateFinished end.");
    }

    /// <summary>The first scene may end before the player has answered.</summary>
    private void AskForRestart()
    {
        var box = UIMessageUtil.ShowMsgBoxEx(
            "",
            Text(LanguageCommon.INFO_RESTART_ON_UPDATE_CHANGED)
        );
        // Without a box there is nothing to hang the answer on, and the start goes on without the
        // question.
        if (box == null)
            return;
        // Confirming only ends the program; the player has to start it again.
        box.OnConfirmCallBack = _ => ForceAppQuit("OnUpdateFinished");
        box.AskAgain = AskForRestart;
    }

    /// <summary>The hot fixes are in force, at the start or after a reload.</summary>
    public void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll)
    {
        DebugHelp.WriteLogLoginStep("AfterLuaScriptsLoaded");
        DebugHelp.LogApp("AfterLuaScriptsLoaded bReload:{0}", bReload);
        // These steps belong to the start alone. A reload of the scripts leaves notch, quality and
        // SDK as they are.
        if (!bReload)
        {
            HotLua_FunctionList.Instance.App_UpdateFinished.Tell();
            AskForNotch();
            AskForQuality();
            WholeScreen.Apply();
            LoginGame.Instance.InitOrbekSDK();
        }
        AlternativeModel.Instance.InitAlternativeModel();
        if (hearsScenes)
            return;
        hearsScenes = true;
        var scenes = Object.World.Scenes;
        scenes.SceneLoaded += OnSceneLoaded;
        scenes.SceneUnloaded += OnSceneUnloaded;
        scenes.ActiveChanged += OnActiveSceneChanged;
    }

    /// <summary>True once an installation: whether its quality is still to be chosen by what the device can do.</summary>
    public bool ShouldAutoSetQuality()
    {
        // The file itself is the memory: as long as it exists the answer is false. It lies with
        // the cached resources, so whoever empties that folder has the quality chosen anew.
        var mark = GameClientBase.Instance.GetFolderCachedResource() + "_ShouldAutoSetQuality.txt";
        if (File.Exists(mark))
        {
            DebugHelp.LogApp("AutoSetQuality already done!!");
            return false;
        }
        DebugHelp.LogApp("AutoSetQuality wanted !!");
        // Written before the quality is really set, so asking uses up the only true answer. Call
        // this only where the answer is acted on at once.
        FileUtilEx.StoreText(
            mark,
            "AutoSetQuality Done:" + DateTime.Now.ToString(CultureInfo.InvariantCulture)
        );
        return true;
    }

    /// <summary>Fades the game's name in on the first screen.</summary>
    public void InitGameLogoIcon()
    {
        // The logo is mere decoration: if the window, the image or the sprite is missing, the
        // start goes on without it.
        var logo = Object.World.Find("UILoading/UIWindow")?.Find("LOGO")?.Get<Image>();
        if (
            logo == null
            || AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_ENATLAS, "LOGO")
                is not { } sprite
        )
            return;
        // The sprite is in place before the object is switched on, so that no empty image shows.
        logo.Sprite = sprite;
        logo.Object.SetActive(true);
        Tween.Fade(logo.Object, 1, 1);
    }

    private void Begin()
    {
        // Hooked before anything else, so that a failure in any later step of the start is still
        // logged.
        AppDomain.CurrentDomain.UnhandledException += UnhandledExceptionEventHandler;
        Object.World.Paused += OnApplicationPause;
        Object.World.Quitting += OnApplicationQuit;
        Log.Info("[LOGINOUT] App awake");
        SetPlatform();
        // Must come before AppInit, which starts the core and the script logic: by then they need
        // to know the application, the asset loader and the audio.
        LendServices();
        Log.Info("[LOGINOUT]  xlogger OnAppInit");
        // Up to here lines go straight to Log; those through DebugHelp begin only once this logger
        // is up.
        XLogger.Instance.OnAppInit();
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_AWAKE);
        DebugHelp.WriteLogLoginStep("app Awake begin.");
        PerfGuard.Instance.GuardChainAdd("--App.Awake()");
        DebugHelp.LogApp("App_1");
        DebugHelp.LogApp("App_2");
        LogBuild();
        AppInit();
        DebugHelp.WriteLogLoginStep("app Awake end.");
        // Added after AppInit, so the facade finds the services running when it takes over.
        appFacade = Object.Add<AppFacade>();
        Object.Add<ShowFps>();
        // Scripts have their functions called later through it.
        Core.Util.Util.Init(Object);
        // Before a login there is no player to reconnect; OnPlayerLoginSucess switches it on.
        GameClient.Instance.EnableAutoReconnect(false, "app awake");
    }

    /// <summary>The game's first frame; before it nothing can arrive from the server.</summary>
    private void Start()
    {
        DebugHelp.WriteLogLoginStep("app Start begin.");
        DebugHelp.WriteLogLoginStep("systemLanguage={0}.", Localization.Instance.GetLanguageType());
        DebugHelp.LogApp("bHideAllUI:{0}", ProfileSetting.Instance.bHideAllUI);
        DebugHelp.LogApp("bDiableShopGift:{0}", ProfileSetting.Instance.bDiableShopGift);
        DeleteOldRecords();
        PerfGuard.Instance.GuardChainAdd("--App.Start()");
        DebugHelp.LogApp("--App.Start() .");
        AudioManager.Instance.PlayAudioClipStateBgChordaFadeIn("BGM", "BGM", "Init", 0, 0);
        PressureTestConfig.Instance.OnAppInit();
        DebugHelp.WriteLogLoginStep("app Start end.");
        DebugHelp.LogApp("cpu:{0}", Device.Describe("processorType"));
        DebugHelp.LogApp("gpu:{0}", Device.Describe("graphicsDeviceName"));
        ScriptLogicBase.Instance.OnAppStart(this, AssetLoader.Instance);
        ErrorCodeHdlr.Instance.OnAppStart();
        InitGameLogoIcon();
        DebugHelp.LogApp("app init done.");
    }

    private static void DeleteOldRecords()
    {
        try
        {
            // Tidying up must not stop the start. A file in use or without access is logged and
            // left; any other exception still goes up.
            FightRecordManager.Instance.CheckFile();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogException(failure, "the records of old fights");
        }
    }

    private static void ListenToServer()
    {
        PushManager.Instance.Init();
        InitGame_Proto.InitGameProto();
    }

    /// <summary>The desktop plays the phones' client.</summary>
    private static void SetPlatform()
    {
        // The only flag set to true, so code that branches on these flags takes the Android way
        // although it runs on a desktop.
        QUILLON_MACRO.QUILLON_ANDROID = true;
        QUILLON_MACRO.QUILLON_EDITOR = false;
        QUILLON_MACRO.QUILLON_EDITOR_WIN = false;
        QUILLON_MACRO.QUILLON_EDITOR_OSX = false;
        QUILLON_MACRO.QUILLON_IPHONE = false;
        QUILLON_MACRO.QUILLON_IOS = false;
        QUILLON_MACRO.QUILLON_STANDALONE_WIN = false;
        QUILLON_MACRO.QUILLON_STANDALONE_OSX = false;
        QUILLON_MACRO.QUILLON_STANDALONE = false;
    }

    /// <summary>Makes the game's services known to the core and to the widgets.</summary>
    private void LendServices()
    {
        ComponentTypes.Add(typeof(App).Assembly);
        var core = OrbekCore.Instance;
        core.SetApp(this);
        core.SetAppInstance(this);
        BaseRequest.SetPFN_ShowRpcCodeTip(CBShowRpcCodeTip.CB_ShowRpcCodeTip);
        // Lets texts be found by name, as ShowTipExWithMsgName needs it, in both classes of ids.
        LanguageUtil.AddLanguageClassType(typeof(Language));
        LanguageUtil.AddLanguageClassType(typeof(LanguageCommon));
        AssetFamilyConst.SetAssetFamilyName_UICOMMON(AssetFamilyName.UICOMMON);
        ScriptLogicBase.Instance.SetAssetLoader(AssetLoader.Instance);
        ScriptLogicBase.Instance.SetScaleTween(ItweeCommonUtil.Instance.DoScale);
        core.SetIAssetLoader(AssetLoader.Instance);
        // Initialised before the core gets hold of it.
        OSUtil.Instance.OnInitOSUtil();
        core.SetOSUtilInstance(OSUtil.Instance);
        core.SetIAudioManager(AudioManager.Instance);
        SoundMgr.Instance.SetPlaySound(AudioManager.Instance.PlayAudioClipByEventChorda);
        SoundMgr.Instance.SetPlaySoundEffect(SoundManager.PlaySoundEffect);
        // The widgets pass the sound first, while PlaySound takes it second. PlaySound is read
        // anew at each call, so a player set later counts as well, and with none set nothing is
        // heard.
        Selectable.PlaySound = (sound, at) => SoundMgr.Instance.PlaySound?.Invoke(at, sound);
    }

    private static void LogBuild()
    {
        DebugHelp.LogApp(
            "Gen_HotLuaConfig_DT:{0}.",
            File.GetLastWriteTime(typeof(App).Assembly.Location)
        );
        DebugHelp.LogApp(
            "Orbek.Core  build_dt:{0} svn:{1}.",
            DLL_BUILD_INFO.build_dt,
            DLL_BUILD_INFO.build_svn_version
        );
        DebugHelp.LogApp(
            "Saltmere.Scripts  build_dt:{0} svn:{1}.",
            Saltmere_Scripts.DLL_BUILD_INFO.build_dt,
            Saltmere_Scripts.DLL_BUILD_INFO.build_svn_version
        );
        DebugHelp.LogApp("bEnableOrbekPush:{0}.", ProfileSetting.Instance.bEnableOrbekPush);
        DebugHelp.LogApp("bSimulateAndroid:{0}.", ProfileSettingCore.bSimulateAndroid);
    }

    private void AskForNotch()
    {
        var isNotch = HotLua_FunctionList.Instance.App_IsNotch;
        DebugHelp.LogApp("AfterLuaScriptsLoaded App_IsNotch:{0}", isNotch);
        // Scripts needn't supply this function; without it the notch setting is left alone.
        if (isNotch == null)
            return;
        DebugHelp.LogApp("App_IsNotch 1");
        var answer = isNotch.Tell();
        DebugHelp.LogApp("App_IsNotch 2:{0}", answer);
        // Compared as text, because a script may answer with a number or a string: 1, a double 1.0
        // and "1" all mean yes. No answer, like any other, means no notch.
        SetNotch(answer?.ToString() == "1");
    }

    private void AskForQuality()
    {
        // Leaving here, before ShouldAutoSetQuality is asked, saves the one automatic choice for a
        // start at which the scripts can answer.
        if (HotLua_FunctionList.Instance.App_IsLowQualityDevice is not { } isLow)
            return;
        // The script is asked whether the device is weak, so "0" gives high quality and anything
        // else, no answer included, gives low. That happens once; later starts pass the stored
        // choice through SetQuality again, because the shadows have to be switched at every start.
        SetQuality(ShouldAutoSetQuality() ? isLow.Tell()?.ToString() == "0" : IsHighQuality());
    }

    /// <summary>The process ends with it, so what isn't on the disk by then is lost.</summary>
    internal static void UnhandledExceptionEventHandler(
        object sender,
        UnhandledExceptionEventArgs failure
    )
    {
        // This line names only the exception's type; the exception itself follows in the next
        // call.
        DebugHelp.LogError(
            "UnhandledException : e:{0} exceptionObj:{1}.",
            failure,
            failure.ExceptionObject.GetType().Name
        );
        DebugHelp.LogException(failure.ExceptionObject as Exception, "UnhandledException");
        XLogger.Instance.FlushLog();
    }
}
