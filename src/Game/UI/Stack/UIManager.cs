using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// Owns the windows of a scene: one stack of them, of which the last is on top, and a few that are shown beside it.
/// Each scene has a manager of its own.
/// </summary>
public sealed partial class UIManager : SingletonMono<UIManager>
{
    private const float FleetFieldOfView = 11.8f;

    public Camera? MainCamera;
    public Camera? UICamera;

    /// <summary>A free slot for the scripts.</summary>
    public Action? UIOnlyExistenMainAction;

    /// <summary>Hears the asset name of every window that opens.</summary>
    public Action<string>? UIShowChangeEvent;

    private readonly UIShowQuiteGameMessage uIShowQuiteGameMessage = new();
    private Canvas? m_Canvas;

    public Canvas? GetCurrentCanvas() => m_Canvas;

    /// <summary>Finds the scene's cameras and canvas, and hangs the news line on it.</summary>
    public override void OnAwake()
    {
        MainCamera = Camera.Main;
        LogicGlobalVars.Instance.SetPFN_PopWindow(PopWindow);
        var isUpdate = World.Current.Scenes.Active.Name == GameScenes.First;
        m_Canvas = World.Current.Find(isUpdate ? "CanvasParent" : "Canvas")?.Get<Canvas>();
        UICamera = World.Current.Find("UICamera")?.Get<Camera>();
        if (isUpdate || m_Canvas == null)
            return;
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, "RunLight") is { } holder)
        {
            holder.SetParent(m_Canvas.Object, keepWorld: false);
            RunLight = holder.Child(0);
        }
        EventEmitter.Instance.AddEventListener(
            UIEventType.ACTIVITY_NOTICE,
            this,
            nameof(OnRunLight)
        );
    }

    /// <summary>The manager's part of a frame.</summary>
    public void ProcessLoop()
    {
        var scenes = SceneManagerEx.Instance;
        var isPressed = Object.World.Input.WasPressed(Key.Back);
        // Nobody sees what lies behind the cover, or knows what comes.
        var isCovered = scenes.IsLoading || UIWaitLoading.IsShown;
        if (isPressed && isCovered)
            scenes.IsBackDue = true;
        else if (isPressed || scenes.IsBackDue && !isCovered)
        {
            scenes.IsBackDue = false;
            uIShowQuiteGameMessage.SetAndroidPopAction(this, mayQuit: isPressed);
        }
    }

    /// <summary>Fits the canvas around an object to screens that are narrower than what the UI is made for.</summary>
    public void SetScalarMatch(SceneObject trans, bool isShipFeetScene)
    {
        if (trans.Parent?.Get<Canvas>() is not { } scaler || scaler.FitToScreen())
            return;
        if (isShipFeetScene && World.Current.FindWithTag("MainCamera")?.Get<Camera>() is { } camera)
            camera.FieldOfView = FleetFieldOfView;
    }

    /// <summary>A hint to the recruits, below its parent.</summary>
    public ContentAdaptation? LoadTipUIObject(SceneObject parent)
    {
        var tip = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            "UICommandRecruteTip"
        );
        if (tip == null)
            return null;
        tip.SetParent(parent);
        tip.LocalPosition = new Vector3(0, -(parent.Rect!.Height * 0.5f + 10), 0);
        tip.LocalScale = Vector3.One;
        tip.LocalEuler = Vector3.Zero;
        return tip.Get<ContentAdaptation>();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var shown in m_WindowDic.Values)
            Destroy(shown);
        m_WindowDic.Clear();
        foreach (var window in m_StackWindow)
            Destroy(window.Object);

        static void Destroy(SceneObject window)
        {
            if (!window.IsGone())
                window.DestroyNow();
        }
    }

    private static void SetOn(Camera? camera, bool isOn)
    {
        if (!camera.IsGone())
            camera.Enabled = isOn;
    }
}

/// <summary>How a canvas fits the screen's shape.</summary>
internal static class CanvasFit
{
    /// <summary>Keeps all of the reference in view, also when the window takes another shape; answers whether the screen is as wide as it.</summary>
    public static bool FitToScreen(this Canvas canvas)
    {
        var screen = canvas.Object.World.Drawing.ScreenSize;
        canvas.Match = null;
        canvas.Arrange();
        return canvas.Reference.X / canvas.Reference.Y <= screen.X / screen.Y;
    }
}
