using System.Collections;
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// Covers the game while it waits for something. Whoever waits does so under a tag; the first one who stops waiting
/// takes the cover away for all, a moment later.
/// </summary>
public sealed class UIWaitLoading : Component
{
    private const string Window = "uiwaitingwindow";

    private static readonly Dictionary<string, UIWaitLoading> setWaitQueue = [];

    /// <summary>Degrees a second; negative turns clockwise.</summary>
    public float speed = -500;

    private SceneObject? rotationRectTransform;
    private Action? closeAction;
    private bool bChekcAppIsFocus;
    private float checkAppFocusTime = 1;

    public static bool IsShown => UIManager.Instance.CheckWindowDic(Window);

    /// <summary>Covers the game; false when the tag waits already, or when there is nothing to cover it with.</summary>
    public static bool ShowWaitWindow(string tag, Action? closeAction = null)
    {
        DebugHelp.LogApp(" ShowWaitWindow :{0}.", tag);
        if (setWaitQueue.TryGetValue(tag, out var waiting) && !waiting.IsGone())
            return false;
        var shown = UIManager.Instance.ShowWindow(
            AssetFamilyName.UIWAITINGLOADING,
            "UIWaitingWindow"
        );
        if (shown?.Get<UIWaitLoading>() is not { } overlay)
            return false;
        overlay.SetActionClose(closeAction);
        setWaitQueue[tag] = overlay;
        return true;
    }

    public static void CancelWaitWindow(string tag)
    {
        DebugHelp.LogApp(" cancel  wait window :{0}.", tag);
        if (setWaitQueue.Remove(tag, out var overlay) && !overlay.IsGone())
            overlay.Close();
    }

    public static void ProcessOnPlayerLogout()
    {
        foreach (var overlay in setWaitQueue.Values)
            if (!overlay.IsGone())
                overlay.Close();
        setWaitQueue.Clear();
    }

    /// <summary>Has the overlay go after a moment, once the game is in the foreground.</summary>
    public void Close()
    {
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(Steps());
        closeAction = null;

        IEnumerator Steps()
        {
            yield return Wait.Seconds(checkAppFocusTime);
            SetBCheckAppFocusState(true);
        }
    }

    public void SetActionClose(Action? action) => closeAction = action;

    public void SetBCheckAppFocusState(bool isFocus) => bChekcAppIsFocus = isFocus;

    public void SetCheckAppFocusTime(float time) => checkAppFocusTime = time;

    protected override void OnCreated() =>
        rotationRectTransform = Object.Find("Windown/dym/RotationUI");

    protected override void OnFrame()
    {
        if (!rotationRectTransform.IsGone())
            rotationRectTransform.LocalEuler += new Vector3(0, 0, Clock.Delta * speed);
        if (!bChekcAppIsFocus || App.Instance?.GetAppFocusState() == true)
            return;
        bChekcAppIsFocus = false;
        var action = closeAction;
        UIManager.Instance.HideWindow(Window);
        action?.Invoke();
    }
}
