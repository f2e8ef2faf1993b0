using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>Tells the screen's edges that its long sides have changed places.</summary>
public delegate void CB_OnScreenFlip(bool bLandscapeLeft);

/// <summary>The way the screen lies.</summary>
public sealed partial class AppFacade
{
    private bool bNotch;
    private ScreenOrientation? m_doPrev;

    public event CB_OnScreenFlip? OnScreenFlip;

    /// <summary>Whether the UI keeps clear of the screen's edges.</summary>
    public bool IsNotch() => bNotch;

    public void SetNotch(bool bNotchNew)
    {
        DebugHelp.LogApp("SetNotch:{0}", bNotchNew);
        bNotch = bNotchNew;
        CheckDeviceOrientation();
    }

    /// <summary>Has the edges moved when the screen was turned since the last look.</summary>
    public static void CheckDeviceOrientation()
    {
        var now = Screen.Orientation;
        if (instance is not { bNotch: true } facade || facade.m_doPrev == now)
            return;
        DebugHelp.LogDebug(
            "CheckDeviceOrientation m_doPrev{0}!=Screen.orientation:{1} safeArea:{2}",
            facade.m_doPrev,
            now,
            Device.Describe("safeArea")
        );
        facade.m_doPrev = now;
        facade.OnScreenFlip?.Invoke(now == ScreenOrientation.LandscapeLeft);
    }
}
