using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game;

/// <summary>Holds the framework's managers, each a component of its own object.</summary>
public sealed class AppFacade : Component
{
    private readonly Dictionary<Type, BaseManager> managerDic = [];

    public static AppFacade? instance { get; private set; }

    /// <summary>Where the scripts' panels hang.</summary>
    public SceneObject? canvas { get; private set; }

    public MsgManager msgManager { get; private set; } = null!;

    public UpdateManager updateManager { get; private set; } = null!;

    public ResManager? resManager { get; private set; }

    public PoolManager? poolManager { get; private set; }

    public SpriteManager? spriteManager { get; private set; }

    /// <summary>The resource check has ended: completes the managers, once, and tells everybody.</summary>
    public void OnUpdateFinished(bool bUpdateChangedFound)
    {
        DebugHelp.WriteLogLoginStep("appfacade OnUpdateFinished .");
        if (spriteManager == null)
        {
            resManager = AddManager<ResManager>();
            poolManager = AddManager<PoolManager>();
            spriteManager = AddManager<SpriteManager>();
        }
        resManager!.On_Res_DownLoad_Finish();
        msgManager.DispatchMsg(Msg.Res_DownLoad_Finish);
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
        canvas = Object.World.Find("Canvas_new");
        msgManager = AddManager<MsgManager>();
        updateManager = AddManager<UpdateManager>();
        updateManager.Finished += OnUpdateFinished;
    }

    protected override void OnStarted() => updateManager.CheckAllRes();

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
