using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>One text that floats up. The clips of its template show and hide it; the last one's events end it.</summary>
public sealed class UITipWindow : Component
{
    private const float Stay = 0.75f;

    public SceneObject? tipBgObj;
    public bool IsBgShow = true;
    public string TipText = "";

    [Derived]
    public Action? OnHidEndEvent { get; set; }

    public void PlayHide() => Object.Get<Animation>()!.Play(IsBgShow ? "UITipHid" : "UITipNoBgHid");

    /// <summary>The text has faded.</summary>
    public void OnHidEnd() => OnHidEndEvent?.Invoke();

    public void OnDestroySelf() => Object.Destroy();

    protected override void OnStarted()
    {
        if (
            !DebugHelp.IsNotNull(tipBgObj, true, false)
            || !DebugHelp.IsNotNull(Object.Get<Animation>(), true, false)
        )
            return;
        if (!IsBgShow && tipBgObj!.Get<Image>() is { } image)
            image.Color = Color.Clear;
        var label = tipBgObj!.Find("Text")!.Get<Label>()!;
        label.Text = TipText;
        // The template has the greatest width; a short text needs less.
        var back = tipBgObj.Rect!;
        var margin = back.Width - label.Rect.Width;
        back.Width = MathF.Min(back.Width, label.PreferredWidth + 2 * margin);
        Object.Get<Animation>()!.Play("UITipShow");
        CallLater(nameof(PlayHide), Stay);
    }
}
