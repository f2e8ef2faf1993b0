using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Keeps an element of the screen's left edge clear of a notch, however the device is turned.</summary>
public sealed class LeftAdapter : Component, INeedsRect
{
    /// <summary>How far it moves in.</summary>
    public float fSettingDeltaLeft;

    private Vector2 pos_origin;

    public void OnScreenFlip_Left(bool bLandscapeLeft) =>
        AppFacade.OnScreenFlip_Left(this, bLandscapeLeft, fSettingDeltaLeft, ref pos_origin);

    protected override void OnCreated() => pos_origin = Object.Rect!.AnchoredPosition;

    protected override void OnEnabled() => AppFacade.instance?.OnScreenFlip += OnScreenFlip_Left;

    protected override void OnDisabled() => AppFacade.instance?.OnScreenFlip -= OnScreenFlip_Left;

    protected override void OnStarted()
    {
        if (AppFacade.instance?.IsNotch() == true)
            OnScreenFlip_Left(Screen.Orientation == ScreenOrientation.LandscapeLeft);
    }
}

/// <summary>The same for the right edge.</summary>
public sealed class RightAdaper : Component, INeedsRect
{
    /// <summary>How far it moves in.</summary>
    public float fSettingDeltaLeft;

    private Vector2 pos_origin;

    public void OnScreenFlip_Right(bool bLandscapeLeft) =>
        AppFacade.OnScreenFlip_Right(this, bLandscapeLeft, fSettingDeltaLeft, ref pos_origin);

    protected override void OnCreated() => pos_origin = Object.Rect!.AnchoredPosition;

    protected override void OnEnabled() => AppFacade.instance?.OnScreenFlip += OnScreenFlip_Right;

    protected override void OnDisabled() => AppFacade.instance?.OnScreenFlip -= OnScreenFlip_Right;

    protected override void OnStarted()
    {
        if (AppFacade.instance?.IsNotch() == true)
            OnScreenFlip_Right(Screen.Orientation == ScreenOrientation.LandscapeLeft);
    }
}

/// <summary>Raises an element of the lower edge on a screen with a notch, once.</summary>
public sealed class BottomAdapter : Component, INeedsRect
{
    /// <summary>How far it moves up.</summary>
    public float Delta;

    private Vector2 pos_origin;

    public void OnScreenFlip_Bottom() => AppFacade.OnScreenFlip_Bottom(this, Delta, ref pos_origin);

    protected override void OnCreated() => pos_origin = Object.Rect!.AnchoredPosition;

    protected override void OnStarted()
    {
        if (AppFacade.instance?.IsNotch() == true)
            OnScreenFlip_Bottom();
    }
}
