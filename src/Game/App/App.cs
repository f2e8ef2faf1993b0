using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>
/// The application. It lives from the first scene to the end, runs what must outlive windows, and is what the core
/// calls the game through.
/// </summary>
public sealed partial class App : Component, IApp
{
    /// <summary>Whether it leads to the login. Off, it only serves whoever looks at a window alone.</summary>
    public bool StartsGame = true;

    private bool isBackGround;

    public static App? Instance { get; private set; }

    public AppFacade? appFacade { get; private set; }

    /// <summary>True while the player is elsewhere.</summary>
    public bool GetAppFocusState() => isBackGround;

    public SceneObject GetTransform() => Object;

    public string GetCurrentSceneName() => Object.World.Scenes.Active.Name;

    public Routine AppStartRoutine(IEnumerator routine) => StartRoutine(routine);

    public void StartRoutineEx(string name, IEnumerator routine)
    {
        DebugHelp.LogApp("[APP StartRoutineEx] Name:{0}", name);
        StartRoutine(routine);
    }

    public void ForceAppQuit(string tag)
    {
        // A full disk must not keep the player in the game.
        Guarded.Run(XLogger.Instance.FlushLog, "The log before a quit");
        DebugHelp.LogApp("{0}.app Quit.", tag);
        Object.World.Quit();
    }

    /// <summary>Quits after a second.</summary>
    public void AppQuit(string tag)
    {
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(1);
            OrbekCore.Instance.GetAppInstance().ForceAppQuit(tag);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        Object.KeepAcrossScenes();
        Object.World.FocusChanged += OnApplicationFocus;
        if (StartsGame)
        {
            Begin();
            return;
        }
        SetPlatform();
        LendServices();
        AssetProfile.Instance.InitAssetProfile();
        AssetLoader.Instance.Initialize();
        Localization.Instance.InitLocalization(AssetLoader.Instance);
    }

    protected override void OnStarted()
    {
        ListenToServer();
        if (StartsGame)
            Start();
    }

    protected override void OnFrame()
    {
        var tNow = (float)Clock.Real;
        ProcessLoop(tNow);
        if (StartsGame)
            TellTime(tNow);
    }

    protected override void OnDestroyed()
    {
        HotLua_FunctionList.Instance.App_OnDestroy.Tell();
        var world = Object.World;
        world.FocusChanged -= OnApplicationFocus;
        world.Paused -= OnApplicationPause;
        world.Quitting -= OnApplicationQuit;
        AppDomain.CurrentDomain.UnhandledException -= UnhandledExceptionEventHandler;
        if (Instance == this)
            Instance = null;
    }
}
