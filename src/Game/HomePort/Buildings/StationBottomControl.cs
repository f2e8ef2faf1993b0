using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the lower half of a station's window: the store, and a panel of kinds that unfolds over it.</summary>
public abstract class StationBottomControl : Component
{
    private const float UnfoldSeconds = 0.25f;

    private bool isIdle = true;

    public bool isTypePanelShow { get; private set; }

    public abstract Rect TypePanelRect { get; }

    [Derived]
    public float TypePanelHight
    {
        set => TypePanelRect.Height = value;
    }

    /// <summary>The unfolded panel's height.</summary>
    protected abstract float FullHeight { get; }

    /// <summary>Unfolds the panel of kinds or folds it up; while it moves, it doesn't listen.</summary>
    public void OnBtnTypeClick()
    {
        if (!isIdle)
            return;
        isIdle = false;
        isTypePanelShow = !isTypePanelShow;
        Tween
            .Value(
                Object,
                isTypePanelShow ? 0 : FullHeight,
                isTypePanelShow ? FullHeight : 0,
                UnfoldSeconds,
                AnimationUpdata
            )
            .Ends(AnimationEnd);
    }

    public void AnimationUpdata(float value) => TypePanelHight = value;

    public void AnimationEnd() => isIdle = true;

    protected override void OnCreated() => TypePanelHight = 0;
}
