using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>
/// The application. It lives from the first scene to the end, runs what must outlive windows, and is what the core
/// calls the game through.
/// </summary>
public sealed partial class App : Component, IApp
{
    private bool isBackGround;

    public static App? Instance { get; private set; }

    /// <summary>True while the player is elsewhere.</summary>
    public bool GetAppFocusState() => isBackGround;

    public SceneObject GetTransform() => Object;

    public Routine AppStartRoutine(IEnumerator routine) => StartRoutine(routine);

    public void StartRoutineEx(string name, IEnumerator routine)
    {
        DebugHelp.LogApp("[APP StartRoutineEx] Name:{0}", name);
        StartRoutine(routine);
    }

    /// <summary>Lends the game's services to the core and to the widgets.</summary>
    public void AppInit()
    {
        ComponentTypes.Add(typeof(App).Assembly);
        AssetProfile.Instance.InitAssetProfile();
        ScriptLogicBase.Instance.SetAssetLoader(AssetLoader.Instance);
        ScriptLogicBase.Instance.SetScaleTween(ItweeCommonUtil.Instance.DoScale);
        AssetFamilyConst.SetAssetFamilyName_UICOMMON(AssetFamilyName.UICOMMON);
        AssetLoader.Instance.Initialize();
        Localization.Instance.InitLocalization(AssetLoader.Instance);
    }

    public void ProcessLoop(float tNow)
    {
        AssetCache.Instance.ProcessLoop(tNow);
        UIManager.Instance.ProcessLoop();
    }

    public void ForceAppQuit(string tag)
    {
        XLogger.Instance.FlushLog();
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
            ForceAppQuit(tag);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        // To the servers and the content, the desktop is the phone client.
        QUILLON_MACRO.QUILLON_ANDROID = true;
        Object.KeepAcrossScenes();
        Object.World.FocusChanged += OnApplicationFocus;
        var core = OrbekCore.Instance;
        core.SetApp(this);
        core.SetAppInstance(this);
        core.SetIAssetLoader(AssetLoader.Instance);
        core.SetIAudioManager(AudioManager.Instance);
        SoundMgr.Instance.SetPlaySound(AudioManager.Instance.PlayAudioClipByEventChorda);
        SoundMgr.Instance.SetPlaySoundEffect(SoundManager.PlaySoundEffect);
        BaseRequest.SetPFN_ShowRpcCodeTip(CBShowRpcCodeTip.CB_ShowRpcCodeTip);
        AppInit();
    }

    protected override void OnStarted()
    {
        PushManager.Instance.Init();
        InitGame_Proto.InitGameProto();
    }

    protected override void OnFrame() => ProcessLoop((float)Clock.Real);

    protected override void OnDestroyed()
    {
        Object.World.FocusChanged -= OnApplicationFocus;
        if (Instance == this)
            Instance = null;
    }

    private void OnApplicationFocus(bool isFocused)
    {
        isBackGround = !isFocused;
        DebugHelp.WriteLogLoginStep(isFocused ? "app get focus." : "app lost focus.");
    }
}
