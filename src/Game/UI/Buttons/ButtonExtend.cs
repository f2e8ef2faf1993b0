using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// The way in which windows listen to their buttons: clicks are paced across all buttons, a sound comes first, then the
/// action. Of several listeners on one button only the first runs.
/// </summary>
public static class ButtonExtend
{
    private const float Pressed = 0.95f;

    private static float s_tlastClickButton;

    public static Button? onClickAddListener(this Button? btn, Action? action, int audioType = 0)
    {
        if (btn == null)
        {
            DebugHelp.LogError("onClickAddListener failed.button is null.");
            return null;
        }
        var fLastClickButton = 0f;
        btn.Clicked.Add(() =>
        {
            if (!btn.CheckClickInterval(ref fLastClickButton))
                return;
            PlaySound(audioType, btn.Object);
            action?.Invoke();
        });
        return btn;
    }

    /// <summary>The same for an action that can be switched off; the sound stays.</summary>
    public static Button? onClickAddListenerQuillonAction(
        this Button btn,
        Action? action,
        bool isinspecter,
        int audioType = 0
    ) => btn.onClickAddListener(isinspecter ? action : null, audioType);

    /// <summary>The same with a button that shrinks under the finger.</summary>
    public static Button? onClickDynamicEffect(this Button btn, Action? action, int audioType = 0)
    {
        var rest = btn.Object.LocalScale;
        btn.PressDepth = 0;
        btn.Object.GetTriggerOnDown(at =>
            ScriptLogicBase.Instance.ScaleTween(
                at,
                0.07f,
                rest.X * Pressed,
                rest.X * Pressed,
                rest.X * Pressed
            )
        );
        btn.Object.GetTriggerOnUp(at =>
            ScriptLogicBase.Instance.ScaleTween(at, 0.1f, rest.X, rest.Y, rest.Z)
        );
        return btn.onClickAddListener(action, audioType);
    }

    public static bool CheckClickInterval(this Button btn, ref float fLastClickButton) =>
        ClickPacing.IsDue(
            btn,
            ref fLastClickButton,
            ref s_tlastClickButton,
            ("button", "btn:{0} clicked ,parent:{1}.")
        );

    /// <summary>Plays a click sound by its kind, see <see cref="AudioType"/>.</summary>
    public static void PlaySound(int audioType, SceneObject trans)
    {
        if (AudioType.EventOf(audioType) is { } name)
            SoundMgr.Instance.PlaySoundEffect?.Invoke(trans, Vector3.Zero, name, 1, 1, false);
    }

    /// <summary>Forgets when a button was clicked last.</summary>
    internal static void Reset() => s_tlastClickButton = 0;

    /// <summary>Has a golden button turn grey while it would find nothing to do. A click on it still tells why.</summary>
    public static void SetIdle(this Button? golden, bool isIdle)
    {
        if (golden == null)
            return;
        golden.IsIdle = isIdle;
        golden
            .Object.Get<Image>()
            .SetSprite(AssetFamilyName.UICOMMON, isIdle ? "Button-grey" : "Button-gold");
    }
}
