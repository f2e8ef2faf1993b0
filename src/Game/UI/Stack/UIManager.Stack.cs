/*
 * Runs the stack of windows, where the last in the list is on top. A push loads the window, hides
 * the old top if asked, then shows and enters the new one; a pop ends the top, then shows and
 * resumes the one below. PushWindow and PopWindowEx also keep the current name and the main camera
 * in step with the top, and tell listeners through the event emitter. PopWindowEx holds the rules
 * on which windows may close, and the other single pops lead to it.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>The stack.</summary>
public sealed partial class UIManager
{
    private readonly List<UIWindow> m_StackWindow = [];
    /// <summary>
    /// Set through SetCurrent, by PushWindow and by PopWindowEx when a window remains; IsCurrentUI
    /// reads it.
    /// </summary>
    private string current_UI_Name = "";

    /// <summary>
    /// Opens a window on top. One that can't be loaded changes nothing and gives null.
    /// </summary>
    /// <param name="hidePre">Whether the window below goes out of sight.</param>
    /// <param name="familyName">Scripts open windows by this instead of the asset family.</param>
    public SceneObject? PushWindow(
        string assetFamily,
        string assetName,
        bool hidePre = true,
        LuaTable? cls_tbl = null,
        string? familyName = null
    )
    {
        // Loading comes before any change to the stack, so after a failure the old top is still in
        // sight.
        var made =
            familyName == null
                ? AssetLoader.Instance.LoadSceneObject(assetFamily, assetName)
                : AssetLoader.Instance.LoadSceneObjectByName(familyName, assetName);
        if (made == null)
            return null;
        HideTop(hidePre);
        // The new window isn't on the list yet, so this asks whether it is about to cover uimain
        // in the main scene.
        if (
            m_StackWindow.Count > 0
            && GetTopWndName() == "uimain"
            && World.Current.Scenes.Active.Name.ToLowerInvariant() == "mainscene"
        )
            GuideDataManager.Instance.guideDataUnforceCtrl.PushUIAction();
        var window = WindowOf(made, assetFamily, assetName, familyName);
        // A prefab may bring its own touch blocker; a second one isn't added.
        if (window.IsCollide() && made.Get<UIImageCollide>() == null)
            made.Add<UIImageCollide>();
        if (window.IsHideMainCamera())
            SetOn(MainCamera, false);
        made.SetParent(m_Canvas?.Object, keepWorld: false);
        UIShowChangeEvent?.Invoke(assetName);
        window.SetCallByLua(cls_tbl);
        // Has to come before SetCurrent, which reads the asset name that Enter notes.
        Enter(window, assetFamily, assetName, familyName);
        m_StackWindow.Add(window);
        SetCurrent(window);
        // Sent after the window is on the list, so a listener that asks for the top gets the new
        // one.
        EventEmitter.Instance.Emit(UIEventType.UIPUSH_EVENT, current_UI_Name);
        Internal_PushEvent();
        return made;
    }

    /// <summary>Opens a window from the templates that are built into the program, see <see cref="UIDefine"/>.</summary>
    public SceneObject? PushWindowWithBlueprint(string path, bool hidePre)
    {
        if (Template.Load(path)?.Create() is not { } made)
            return null;
        HideTop(hidePre);
        // No asset is noted here, as the window comes from a template and not from a bundle. With
        // an empty bundle name, UIWindow.OnExit unloads nothing.
        var window = made.GetOrAdd<UIWindow>();
        if (window.IsCollide())
            made.Add<UIImageCollide>();
        made.SetParent(m_Canvas?.Object, keepWorld: false);
        m_StackWindow.Add(window);
        window.Show();
        window.OnEnter();
        return made;
    }

    /// <summary>Opens the window that is named like its family.</summary>
    public SceneObject? PushWindowSimple(string assetFamily, bool hidePre) =>
        PushWindow(assetFamily, assetFamily, hidePre);

    /// <summary>Opens a window for the scripts.</summary>
    public UIWindow? PushWindowByName(
        string familyName,
        string assetName,
        bool hidePre,
        LuaTable? cls_tbl
    ) => PushWindow("", assetName, hidePre, cls_tbl, familyName)?.Get<UIWindow>();

    /// <summary>Closes the top window; that it has a caller makes no difference.</summary>
    public void PopWindow(Component? comp = null)
    {
        DebugHelp.LogApp("PopWindow comp");
        // PopWindowEx makes no use of the family, name and component it gets. False means that the
        // back key isn't the cause, so GetUIContainBackFunction isn't heeded.
        PopWindowEx(0, "", false, comp);
    }

    public void PopWindowIfTop(string assetFamily, string assetName)
    {
        if (assetName != "UINewShopGiftWindow")
        {
            DebugHelp.LogError("[Current Push Stack IsError]");
            foreach (var window in m_StackWindow)
                DebugHelp.LogApp(window.asset_name);
        }
        // IsTopWindow needs at least two windows, so the lowest one isn't closed this way.
        if (IsTopWindow(assetName))
            PopWindowByAndroidEscape(false);
    }

    /// <summary>Closes a window unless it has gone already, or another one lies over it.</summary>
    public void PopWindowIfTop(SceneObject? window)
    {
        // Compares the object and not the name, so another window of the same name on top stays
        // open.
        if (window != null && GetTopWindowSceneObject() == window)
            PopWindow();
    }

    public void PopWindowByAndroidEscape(bool AndroidEscapeCall)
    {
        DebugHelp.LogApp("PopWindow AndroidEscapeCall");
        PopWindowEx(0, "", AndroidEscapeCall, null);
    }

    /// <summary>
    /// Closes the top window and brings back the one below. The main window of a scene that keeps
    /// it on the stack stays, and so does a window without a back function when the back key calls;
    /// that one asks whether to quit.
    /// </summary>
    public void PopWindowEx(
        int assetFamily,
        string assetName,
        bool AndroidEscapeCall,
        Component? comp
    )
    {
        if (m_StackWindow.Count == 0)
        {
            DebugHelp.LogApp("window stack is empty");
            return;
        }
        DebugHelp.LogApp(
            "window stack is empty CurrentWindowCount:{0} AndroidEscapeCall : {1}",
            m_StackWindow.Count,
            AndroidEscapeCall
        );
        // True when one window is left and the scene's own window is on the stack: with two
        // windows the upper one closes, and the next call changes nothing.
        if (uIShowQuiteGameMessage.Internal_AndroidEscapeCall(m_StackWindow.Count))
            return;
        var window = m_StackWindow[^1];
        DebugHelp.LogApp(
            "popwindownName:{0} popWindow.GetUIContainBackFunction :{1}",
            window.Object.Name,
            window.GetUIContainBackFunction()
        );
        if (AndroidEscapeCall && !window.GetUIContainBackFunction())
        {
            uIShowQuiteGameMessage.ShowQuitGameMessage(this);
            return;
        }
        Remove(window);
        // On first, then off again below if the new top hides the scene. With an empty stack the
        // camera thus stays on.
        SetOn(MainCamera, true);
        if (m_StackWindow.Count == 0)
            return;
        var top = m_StackWindow[^1];
        // Shown whatever its HideState is; for a window that was never hidden this just puts it at
        // its place again.
        top.Show();
        top.OnResume();
        SetCurrent(top);
        if (top.IsHideMainCamera())
            SetOn(MainCamera, false);
        EventEmitter.Instance.Emit(UIEventType.UIPOP_EVENT, current_UI_Name);
        Internal_PopEvent();
    }

    /// <summary>Whether the window is on top of others; a single one never is.</summary>
    public bool IsTopWindow(string assetName) =>
        m_StackWindow.Count > 1
        && m_StackWindow[^1].asset_name.Equals(assetName, StringComparison.OrdinalIgnoreCase);

    public void PopAllWindow()
    {
        // Works on a copy of the cleared list, so an OnExit that calls the manager finds an empty
        // stack and can't disturb the loop.
        var windows = m_StackWindow.ToArray();
        m_StackWindow.Clear();
        foreach (var window in windows)
            if (!window.IsGone())
                window.OnExit();
    }

    /// <summary>Closes all windows above the lowest.</summary>
    public void PopToTopWindow()
    {
        if (m_StackWindow.Count <= 1)
            return;
        // Goes from the top down and shows none of the windows between. For [a, b, c] it ends c,
        // then b, and only a is shown and resumed; no UIPOP_EVENT is sent.
        while (m_StackWindow.Count > 1)
            Remove(m_StackWindow[^1]);
        SetOn(MainCamera, true);
        m_StackWindow[0].Show();
        m_StackWindow[0].OnResume();
    }

    /// <summary>The lowest window of this asset name on the stack.</summary>
    public SceneObject? CheckUIIsActive(string uiname)
    {
        var name = uiname.ToLowerInvariant();
        if (name != uiname)
            DebugHelp.LogApp("[Error]CheckUIIsActive uiname must be lower case:{0}", uiname);
        // Asset names are kept in lower case, so the search uses the lowered name; a caller with
        // capitals gets a log entry and still an answer.
        return m_StackWindow.Find(window => window.asset_name == name)?.Object;
    }

    /// <summary>
    /// The family is looked up as an asset name, which fits windows named like their family, as
    /// PushWindowSimple opens them.
    /// </summary>
    public SceneObject? CheckUIIsActiveByAF(string assetFamily) => CheckUIIsActive(assetFamily);

    public bool IsCurrentUI(string uiname)
    {
        var name = uiname.ToLowerInvariant();
        if (name != uiname)
            DebugHelp.LogError("IsCurrentUI uiname must be lower case:{0}", uiname);
        return current_UI_Name == name;
    }

    /// <summary>Empty when no window is open.</summary>
    public string GetTopWndName()
    {
        var name = m_StackWindow.LastOrDefault()?.asset_name ?? "";
        DebugHelp.LogApp("peekWindow.Name:{0}", name);
        return name;
    }

    /// <summary>
    /// Null when the stack is empty; unlike GetTopWndName it logs nothing.
    /// </summary>
    public SceneObject? GetTopWindowSceneObject() => m_StackWindow.LastOrDefault()?.Object;

    /// <summary>Whether its scene opens it by itself.</summary>
    public bool IsSceneWindow(UIWindow window) =>
        SceneBase.PresentWindow == SceneWindow.OnStack && m_StackWindow.FirstOrDefault() == window;

    /// <summary>Whether a window of an asset family is open.</summary>
    public bool HasWindowOf(string assetFamily) =>
        m_StackWindow.Exists(window => window.asset_family == assetFamily);

    public int CurrentWindowCount() => m_StackWindow.Count;

    /// <summary>For hot-fix scripts to patch.</summary>
    public void Internal_PushEvent() { }

    /// <summary>For hot-fix scripts to patch.</summary>
    public void Internal_PopEvent() { }

    /// <summary>
    /// Gives the prefab's own window component, or adds a plain UIWindow. An own one has no asset
    /// noted yet; Enter does that for both.
    /// </summary>
    private static UIWindow WindowOf(
        SceneObject made,
        string assetFamily,
        string assetName,
        string? familyName
    )
    {
        if (made.Get<UIWindow>() is { } own)
            return own;
        var window = made.Add<UIWindow>();
        window.SetUIWndAsset(assetFamily, assetName, familyName);
        return window;
    }

    /// <summary>
    /// The asset is noted before OnEnter, so that a window's own OnEnter can read its names.
    /// </summary>
    private static void Enter(
        UIWindow window,
        string assetFamily,
        string assetName,
        string? familyName
    )
    {
        window.Show();
        window.SetUIWndAsset(assetFamily, assetName, familyName);
        window.OnEnter();
    }

    private void HideTop(bool hidePre)
    {
        if (m_StackWindow.Count == 0)
            return;
        var top = m_StackWindow[^1];
        // Noted also when the window stays in sight, so the value tells about the latest push over
        // it.
        top.HideState = hidePre;
        if (hidePre)
            top.Hide();
    }

    private void Remove(UIWindow window)
    {
        // Off the list before its exit, so code that OnExit runs sees the stack without it.
        m_StackWindow.Remove(window);
        window.OnExit();
    }

    private void SetCurrent(UIWindow window)
    {
        current_UI_Name = window.asset_name;
        DebugHelp.LogDebug("current_UI_Name changed:{0}", current_UI_Name);
    }
}
