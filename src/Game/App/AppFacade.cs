using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>Holds the framework's managers, each a component of its own object.</summary>
[NoHotFix]
public sealed partial class AppFacade : Component
{
    private static readonly string[] RevisionParts =
    [
        "const",
        "json",
        "localization",
        "gamedata",
        "client_resource",
    ];

    private readonly Dictionary<Type, BaseManager> managerDic = [];

    public static AppFacade? instance { get; private set; }

    /// <summary>Where the scripts' panels hang.</summary>
    public SceneObject? canvas { get; private set; }

    public MsgManager msgManager { get; private set; } = null!;

    public UpdateManager updateManager { get; private set; } = null!;

    public TimerManager? timerManager { get; private set; }

    public ResManager? resManager { get; private set; }

    public PoolManager? poolManager { get; private set; }

    public SpriteManager? spriteManager { get; private set; }

    public LuaManager? luaManager { get; private set; }

    /// <summary>The resource check has ended: completes the managers, once, and tells everybody.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_UPDATE_END);
        DebugHelp.WriteLogLoginStep("appfacade OnUpdateFinished .");
        foreach (var part in RevisionParts)
            DebugHelp.LogApp(
                $"--svn_version_{part}:{{0}}",
                CUtil.GetSvnVersion($"svn_version_{part}.txt", false)
            );
        if (spriteManager == null)
        {
            timerManager = AddManager<TimerManager>();
            resManager = AddManager<ResManager>();
            poolManager = AddManager<PoolManager>();
            spriteManager = AddManager<SpriteManager>();
            luaManager = AddManager<LuaManager>();
        }
        resManager!.On_Res_DownLoad_Finish();
        luaManager!.On_Res_DownLoad_Finish();
        msgManager.DispatchMsg(Msg.Res_DownLoad_Finish);
    }

    public void OnPlayerLogout()
    {
        OrbekCore.Instance.OnPlayerLogout();
        GameClient.Instance.OnPlayerLogout();
    }

    /// <summary>Lets every manager drop what belongs to the player.</summary>
    public void LogOut()
    {
        foreach (var manager in managerDic.Values)
            manager.OnLogOut();
    }

    protected override void OnCreated()
    {
        instance = this;
        // Requests and notifies all travel under these numbers.
        PkgIntervalControl.Instance.AddNoCDPkg((int)luaOpCodesCore.C2M_RPC);
        PkgIntervalControl.Instance.AddNoCDPkg((int)luaOpCodesCore.C2M_RPCX_BEGIN);
        canvas = Object.World.Find("Canvas_new");
        msgManager = AddManager<MsgManager>();
        updateManager = AddManager<UpdateManager>();
        updateManager.Finished += OnUpdateFinished;
    }

    protected override void OnStarted() => updateManager.CheckAllRes();

    protected override void OnFrame() => OrbekCore.Instance.ProcessLoop(Clock.Real);

    /// <summary>A paused game has no physics steps and so sends no pings.</summary>
    protected override void OnPhysicsStep() => GameClient.Instance.Ping((float)Clock.Now);

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
    }

    private T AddManager<T>()
        where T : BaseManager, new()
    {
        var manager = Object.Add<T>();
        managerDic[typeof(T)] = manager;
        return manager;
    }
}
