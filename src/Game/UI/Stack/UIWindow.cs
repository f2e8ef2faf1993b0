using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>
/// Base of the windows. The window manager enters, hides, shows and resumes one, and ends it with its exit; scripts
/// can bind a class table to it.
/// </summary>
public class UIWindow : Component, INeedsRect
{
    /// <summary>Where a window waits while others cover it: out of sight, but alive.</summary>
    public static Vector2 anchoredHidePosition = new(0, 1200);

    /// <summary>Objects that the window's script gets under names of their own.</summary>
    public Injection[] injections = [];

    protected bool m_bDontDestroySelf;

    private LuaTable? _module;
    private LuaTable? _obj;
    private LuaFunction? _awake;
    private LuaFunction? _start;
    private LuaFunction? _destory;
    private string uiBundleName = "";

    /// <summary>Whether the window was hidden by the one that came over it last.</summary>
    [Derived]
    public bool HideState { get; set; }

    /// <summary>In lower case.</summary>
    public string asset_name { get; private set; } = "";

    public string asset_family { get; private set; } = "";

    public string? family_name { get; private set; }

    /// <summary>Objects for the window's script, each under its own name; the form that templates use.</summary>
    public SceneObject[] Injected
    {
        get => [.. injections.Where(part => part.value != null).Select(part => part.value!)];
        set =>
            injections = [
                .. value.Select(part => new Injection { name = part.Name, value = part }),
            ];
    }

    /// <summary>Notes what the window was loaded from, so that its exit can release it.</summary>
    public void SetUIWndAsset(string assetFamily, string assetName, string? familyName)
    {
        asset_family = assetFamily;
        asset_name = assetName.ToLowerInvariant();
        family_name = familyName;
        // Scripts open windows by a family name alone; that is then where the bundle lies.
        uiBundleName = $"{(assetFamily != "" ? assetFamily : familyName)}/{asset_name}";
    }

    public string GetUIWndAssetName() => asset_name;

    public string GetBundleName() => uiBundleName;

    public string? GetUIWndAssetFamilyName() => family_name;

    public void SetCallByLua(LuaTable? cls_tbl)
    {
        if (cls_tbl != null)
            OnAwakeInit(cls_tbl);
    }

    /// <summary>Gives the window a table of its own with the class's entries, its injections and its object.</summary>
    public void OnAwakeInit(LuaTable cls_tbl)
    {
        _module = cls_tbl;
        _obj = HotLuaLoader.Instance.HotLuaNewTable();
        if (_obj == null)
            return;
        _awake = cls_tbl["OnAwake"] as LuaFunction;
        _start = cls_tbl["OnStart"] as LuaFunction;
        _destory = cls_tbl["OnDestroy"] as LuaFunction;
        foreach (var (key, value) in _module.Entries())
            _obj[key] = value;
        foreach (var injection in injections)
            _obj[injection.name] = injection.value;
        _obj["sceneObject"] = Object;
    }

    /// <summary>Runs when the window has come to the top for the first time.</summary>
    public virtual void OnEnter()
    {
        ShowCanvasGroup();
        EventEmitter.Instance.Emit(GuideEventType.kWindowLoadCompleted, GetType().Name);
    }

    /// <summary>Ends the window: it gives its bundle back and destroys itself.</summary>
    public virtual void OnExit()
    {
        if (uiBundleName != "")
            AssetLoader.Instance.UnloadAssetBundle(uiBundleName);
        DestroySelf();
    }

    /// <summary>Takes what was carried over a change of scenes.</summary>
    public virtual void OnChangeSceneData(object data) { }

    /// <summary>Runs when the window is on top again.</summary>
    public virtual void OnResume() => ShowCanvasGroup();

    /// <summary>Whether the window keeps touches from what lies behind it.</summary>
    public virtual bool IsCollide() => true;

    /// <summary>Whether nothing of the scene shows behind the window, so that it needn't be drawn.</summary>
    public virtual bool IsHideMainCamera() => false;

    /// <summary>Whether the back key closes the window; otherwise it asks whether to quit the game.</summary>
    public virtual bool GetUIContainBackFunction() => true;

    /// <summary>Has the back key end what was begun within the window; false when there is nothing to end.</summary>
    public virtual bool StepBack() => false;

    public virtual void Show()
    {
        ShowCanvasGroup();
        Object.Rect!.AnchoredPosition = Vector2.Zero;
    }

    public virtual void Hide()
    {
        HideCanvasGroup();
        Object.Rect!.AnchoredPosition = anchoredHidePosition;
    }

    /// <summary>For hot-fix scripts to patch.</summary>
    public void ShowCanvasGroup() { }

    public void HideCanvasGroup() =>
        DebugHelp.LogApp("HideCanvasGroup transformName :{0}", Object.Name);

    public void DestroySelf()
    {
        if (m_bDontDestroySelf)
            DebugHelp.LogError(
                "[uiWindown 时序出错XXXXXXXXXXXXXXXXXXXXXXXXXXXXXXXXX]m_bDontDestroySelf"
            );
        else
            Object.Destroy();
    }

    protected override void OnStarted() => _start?.Call(_obj, ObjectId);

    protected override void OnDestroyed()
    {
        if (!HotLuaLoader.Instance.IsLuaEnvValid())
            return;
        _destory?.Call(_obj, ObjectId);
        _obj = null;
    }
}
