using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;

namespace Saltmere.Game;

/// <summary>Base of the component that every scene of the game has: it ties the scene into all the rest.</summary>
public abstract class SceneBase : Component
{
    private const string StaysApart = "setting/dont_auto_reconnect_scene_list.ini";

    private readonly HashSet<string> setDontAutoReconnectSceneList = [];
    private bool m_bGCCalled = true;

    /// <summary>That of the present scene; the first one, which only loads, has none.</summary>
    public static SceneWindow PresentWindow =>
        World.Current.FindFirst<SceneBase>()?.OwnWindow ?? SceneWindow.None;

    public abstract SceneWindow OwnWindow { get; }

    /// <summary>Goes on with the tutorial; when none is forced on the player, the scene's notices may show.</summary>
    public virtual void NextGuid()
    {
        var guide = GuideDataManager.Instance;
        guide.ShowNextGuideEx(false);
        if (guide.GuideDataClass.GuideType is 0 or >= GuideTypeNew.ForceGuideENdID)
            NoticeWindow();
    }

    public virtual void NoticeWindow() { }

    public virtual void OnTriggerguidance() { }

    protected override void OnCreated()
    {
        var control = GuideDataManager.Instance.guideDataEventCtrl;
        control.LimitForceGesture();
        control.LimitForceUI();
    }

    /// <summary>Frames that the scene needs to set itself up; the loading screen stays over them.</summary>
    protected virtual int FramesToStand => 0;

    protected override void OnEnabled() => StartRoutine(ShowItself());

    private System.Collections.IEnumerator ShowItself()
    {
        for (var frame = 0; frame < FramesToStand; frame++)
            yield return null;
        EventEmitter.Instance.Emit(GuideEventType.kTouchOnTransitionExit, null);
    }

    protected override void OnStarted()
    {
        m_bGCCalled = true;
        OnTriggerguidance();
        ReadScenesApart();
        var name = Object.World.Scenes.Active.Name;
        DebugHelp.LogApp("scene start scene_name:{0} ", name);
        HotLua_FunctionList.Instance.App_OnSceneStart.Tell(name);
    }

    protected override void OnFrame()
    {
        if (!m_bGCCalled)
            return;
        m_bGCCalled = false;
        AssetCache.GarbageCollect();
    }

    protected override void OnDestroyed() =>
        HotLua_FunctionList.Instance.App_OnSceneDestroy.Tell(Object.World.Scenes.Active.Name);

    private void ReadScenesApart()
    {
        if (setDontAutoReconnectSceneList.Count > 0)
            return;
        var list = new ProfileIni();
        list.LoadProfileIniFromEncryptedFile(StaysApart);
        foreach (var scene in list.GetGameSettingDict().Values)
            if (!setDontAutoReconnectSceneList.Add(scene))
                DebugHelp.LogError("InitAutoReconnect scene duplicated:{0}", scene);
    }
}

/// <summary>Where a scene has the window that stays as long as the scene does. All others can be closed.</summary>
public enum SceneWindow
{
    /// <summary>Nowhere; or what opens there has to be answered, and the back key leaves it alone.</summary>
    None,

    /// <summary>The scene opens it when it starts: it is the lowest on the stack.</summary>
    OnStack,

    /// <summary>In the scene's own canvas, below all that is on the stack.</summary>
    InScene,
}
