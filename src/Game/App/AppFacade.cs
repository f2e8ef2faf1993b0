/*
 * Brings the framework up in two stages, on an object that outlives scene changes. OnCreated makes
 * the message and update managers, and OnStarted begins the resource check. When the check raises
 * Finished, OnUpdateFinished adds the five managers that wait for it and tells them and the
 * message listeners. The Framework_Init_Done message then leads through Load_Init_Scene to the
 * login. The frame and physics callbacks drive the core, the script logic and the ping, whatever
 * stage has been reached.
 */
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>Holds the framework's managers, each a component of its own object.</summary>
[NoHotFix]
public sealed partial class AppFacade : Component
{
    /// <summary>
    /// Each part names a revision file: "json" is read from svn_version_json.txt and logged as
    /// --svn_version_json.
    /// </summary>
    private static readonly string[] RevisionParts =
    [
        "const",
        "json",
        "localization",
        "gamedata",
        "client_resource",
    ];

    /// <summary>
    /// Keyed by exact type, so adding one type twice would put the first component out of LogOut's
    /// reach.
    /// </summary>
    private readonly Dictionary<Type, BaseManager> managerDic = [];
    private MsgManager msgManager = null!;
    private UpdateManager updateManager = null!;
    /// <summary>
    /// This and the four below stay null until the resource check has ended once, hence their
    /// nullable getters.
    /// </summary>
    private TimerManager? timerManager;
    private ResManager? resManager;
    private PoolManager? poolManager;
    private SpriteManager? spriteManager;
    private LuaManager? luaManager;

    public static AppFacade? instance { get; private set; }

    /// <summary>Where the scripts' panels hang.</summary>
    public SceneObject? canvas { get; private set; }

    public MsgManager GetMsgManager() => msgManager;

    public UpdateManager GetUpdateManager() => updateManager;

    public TimerManager? GetTimerManager() => timerManager;

    public ResManager? GetResManager() => resManager;

    public PoolManager? GetPoolManager() => poolManager;

    public SpriteManager? GetSpriteManager() => spriteManager;

    public LuaManager? GetLuaManager() => luaManager;

    /// <summary>The resource check has ended: completes the managers, once, and tells everybody.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_UPDATE_END);
        DebugHelp.WriteLogLoginStep("appfacade OnUpdateFinished .");
        // The doubled braces leave a plain {0} in the text, which LogApp fills with the revision.
        foreach (var part in RevisionParts)
            DebugHelp.LogApp(
                $"--svn_version_{part}:{{0}}",
                CUtil.GetSvnVersion($"svn_version_{part}.txt", false)
            );
        // One field stands for all five, as they are only made together here. If the check ends
        // again they are kept, while the notices and the localization below run once more.
        if (spriteManager == null)
        {
            timerManager = AddManager<TimerManager>();
            resManager = AddManager<ResManager>();
            poolManager = AddManager<PoolManager>();
            spriteManager = AddManager<SpriteManager>();
            luaManager = AddManager<LuaManager>();
        }
        // The resource manager hears first, then the Lua manager, then the listeners, who can
        // count on both having been told.
        resManager!.On_Res_DownLoad_Finish();
        luaManager!.On_Res_DownLoad_Finish();
        msgManager.DispatchMsg(Msg.Res_DownLoad_Finish);
        Localization.Instance.LoadLocalization(true);
        OrbekCore.Instance.DumpProcessInfo("OnUpdateFinished");
    }

    /// <summary>The game scripts are up: the login can show.</summary>
    public void Load_Init_Scene()
    {
        DebugHelp.WriteLogLoginStep("appFacade Load_Init_Scene begin .");
        var begin = Clock.RealNow;
        OrbekCore.Instance.GetAppInstance().LoadSceneLogin();
        DebugHelp.LogApp("Load_Init_Scene timeUsed:{0} scene:InitScene", Clock.RealNow - begin);
        DebugHelp.WriteLogLoginStep("appFacade Load_Init_Scene end .");
    }

    public void OnPlayerLoginSuccess() => OrbekCore.Instance.OnPlayerLoginSuccess();

    /// <summary>
    /// Does not reach the managers in managerDic; LogOut does that.
    /// </summary>
    public void OnPlayerLogout()
    {
        OrbekCore.Instance.OnPlayerLogout();
        GameClient.Instance.OnPlayerLogout();
    }

    /// <summary>Lets every manager drop what belongs to the player.</summary>
    public void LogOut()
    {
        // Until the resource check has ended only two managers are here. An OnLogOut must not lead
        // to AddManager, since a new key added during the loop makes it throw.
        foreach (var manager in managerDic.Values)
            manager.OnLogOut();
    }

    protected override void OnCreated()
    {
        instance = this;
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_FACADE_AWAKE);
        DebugHelp.WriteLogLoginStep("AppFacade awake begin.");
        DebugHelp.LogApp("language:{0}", Device.SystemLanguage);
        // Requests and notifies all travel under these numbers.
        PkgIntervalControl.Instance.AddNoCDPkg((int)luaOpCodesCore.C2M_RPC);
        PkgIntervalControl.Instance.AddNoCDPkg((int)luaOpCodesCore.C2M_RPCX_BEGIN);
        DebugHelp.LogApp("--AppFacade.Awake 1.App_Name:{0}.", GameClientBase.Instance.AppName);
        PerfGuard.Instance.GuardChainAdd("appFacade awake");
        DebugHelp.LogApp("--AppFacade.Awake 2 ");
        DebugHelp.LogApp("--AppFacade.Awake()");
        DebugHelp.LogApp("svn_version_client:{0}", AppConst.Instance.svn_version_client);
        PrepareScreen();
        canvas = Object.World.Find("Canvas_new");
        // The managers are components of this object, so keeping it keeps them as well.
        Keep(Object, "DontDestroyOnLoad7:{0}. ");
        Keep(canvas, "DontDestroyOnLoad8:{0}. ");
        DebugHelp.WriteLogLoginStep("appfacade InitManagers .");
        msgManager = AddManager<MsgManager>();
        updateManager = AddManager<UpdateManager>();
        // Hooked up before OnStarted begins the check, whose end could otherwise go unheard.
        updateManager.Finished += OnUpdateFinished;
        CustomGMCmd.Register_AllCustomGMCmd();
        QUILLON_MACRO.DumpAllMacro();
        DebugHelp.WriteLogLoginStep("AppFacade awake end.");
    }

    protected override void OnStarted()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_FACADE_START);
        DebugHelp.WriteLogLoginStep("AppFacade Start begin.");
        PerfGuard.Instance.GuardChainAdd("appFacade Start");
        DebugHelp.LogApp(
            "--AppFacade.Start() ResDownloadAddress:{0}.",
            GameClientBase.Instance.GetResDownloadAddress()
        );
        // Must precede CheckAllRes, so that the message finds its receiver even if the check ends
        // at once.
        msgManager.Register(Msg.Framework_Init_Done, this, nameof(Load_Init_Scene));
        DebugHelp.LogApp("--AppFacade.Start() end.");
        DebugHelp.WriteLogLoginStep("AppFacade Start end.");
        updateManager.CheckAllRes();
    }

    protected override void OnFrame()
    {
        OrbekCore.Instance.ProcessLoop(Clock.Real);
        ScriptLogicBase.Instance.ProcessLoop((float)Clock.Real);
    }

    /// <summary>A paused game has no physics steps and so sends no pings.</summary>
    protected override void OnPhysicsStep() => GameClient.Instance.Ping((float)Clock.Now);

    protected override void OnDestroyed()
    {
        OrbekCore.Instance.OnAppExit();
        ScriptLogicBase.Instance.OnAppExit();
        LuaMgr.Instance.OnAppExit();
        // A newer facade may have taken the place already, and its entry must stay.
        if (instance == this)
            instance = null;
    }

    /// <summary>
    /// The line is a format whose {0} takes the object's name. A null target, such as a canvas that
    /// was not found, is passed over without a log.
    /// </summary>
    private static void Keep(SceneObject? target, string line)
    {
        if (target == null)
            return;
        target.KeepAcrossScenes();
        DebugHelp.LogDebug(line, target.Name);
    }

    private T AddManager<T>()
        where T : BaseManager, new()
    {
        var manager = Object.Add<T>();
        managerDic[typeof(T)] = manager;
        return manager;
    }
}
