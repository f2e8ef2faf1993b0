using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.UI;

/// <summary>Base of the bars with a panel that a button unfolds over the rest, and folds up again.</summary>
public abstract class UnfoldingPanel : Component
{
    private const float UnfoldSeconds = 0.25f;

    /// <summary>Has the parts "TypeIcon" and "TypeName" where it shows what is chosen.</summary>
    public Button? btnType;

    /// <summary>What unfolds; it clips what is on it.</summary>
    public Rect? TypePanelRect;

    /// <summary>Lies around the open panel, and folds it at a tap.</summary>
    public Button? outside;

    private bool isIdle = true;

    public bool isTypePanelShow { get; private set; }

    [Derived]
    public float TypePanelHight
    {
        set => TypePanelRect!.Height = value;
    }

    /// <summary>The unfolded panel's height.</summary>
    protected abstract float FullHeight { get; }

    /// <summary>A click while the panel moves changes nothing.</summary>
    public void OnBtnTypeClick()
    {
        if (!isIdle)
            return;
        isIdle = false;
        var (from, to) = isTypePanelShow ? (FullHeight, 0f) : (0f, FullHeight);
        isTypePanelShow = !isTypePanelShow;
        outside?.Object.SetActive(isTypePanelShow);
        Tween.Value(Object, from, to, UnfoldSeconds, AnimationUpdata).Ends(AnimationEnd);
    }

    /// <returns>Whether it was open.</returns>
    public bool Fold()
    {
        if (!isTypePanelShow)
            return false;
        OnBtnTypeClick();
        return true;
    }

    public void AnimationUpdata(float height) => TypePanelHight = height;

    public virtual void AnimationEnd() => isIdle = true;

    protected override void OnStarted()
    {
        TypePanelHight = 0;
        btnType.onClickAddListener(OnBtnTypeClick);
        outside?.Clicked.Add(() =>
        {
            ButtonExtend.PlaySound(AudioType.UI_general, outside.Object);
            Fold();
        });
    }
}
