using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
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

    /// <summary>The screen was turned about.</summary>
    public void TellScreenFlip(bool bLandscapeLeft) => OnScreenFlip?.Invoke(bLandscapeLeft);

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

    /// <summary>Places an element of the right edge: on a screen turned to the right it moves in.</summary>
    public static void OnScreenFlip_Right(
        Component comp,
        bool bLandscapeLeft,
        float fSettingDelta,
        ref Vector2 pos_origin
    )
    {
        var rect = comp.Object.Rect!;
        DebugHelp.LogDebug(
            "RightAdaper name:{0} bLandscapeLeft:{1} anchoredPosition:{2} pos_origin:{3} fSettingDelta:{4}",
            comp.Object.Name,
            bLandscapeLeft,
            rect.AnchoredPosition,
            pos_origin,
            fSettingDelta
        );
        if (!bLandscapeLeft)
            rect.AnchoredPosition -= new Vector2(fSettingDelta, 0);
        else if (pos_origin == Vector2.Zero)
            pos_origin = rect.AnchoredPosition;
        else
            rect.AnchoredPosition = pos_origin;
    }

    /// <summary>Places an element of the left edge: on a screen turned to the left it moves in.</summary>
    public static void OnScreenFlip_Left(
        Component comp,
        bool bLandscapeLeft,
        float fSettingDelta,
        ref Vector2 pos_origin
    )
    {
        var rect = comp.Object.Rect!;
        DebugHelp.LogDebug(
            "LeftAdapter name:{0} bLandscapeLeft:{1} anchoredPosition:{2} pos_origin:{3} fSettingDelta：{4}",
            comp.Object.Name,
            bLandscapeLeft,
            rect.AnchoredPosition,
            pos_origin,
            fSettingDelta
        );
        if (pos_origin == Vector2.Zero)
            pos_origin = rect.AnchoredPosition;
        rect.AnchoredPosition = pos_origin + new Vector2(bLandscapeLeft ? fSettingDelta : 0, 0);
    }

    /// <summary>Places an element of the lower edge: it stays clear of it however the screen is turned.</summary>
    public static void OnScreenFlip_Bottom(
        Component comp,
        float fSettingDelta,
        ref Vector2 pos_origin
    )
    {
        var rect = comp.Object.Rect!;
        DebugHelp.LogDebug(
            "BottomAdapter name:{0} anchoredPosition:{1} pos_origin:{2} fSettingDelta:{3}",
            comp.Object.Name,
            rect.AnchoredPosition,
            pos_origin,
            fSettingDelta
        );
        if (pos_origin == Vector2.Zero)
            pos_origin = rect.AnchoredPosition;
        rect.AnchoredPosition = pos_origin + new Vector2(0, fSettingDelta);
    }

    private void PrepareScreen()
    {
        var safe = Device.Describe("safeArea");
        bNotch = !QUILLON_MACRO.isWin() && safe is Vector4 { X: > 1 } or Vector4 { Y: > 1 };
        var build = AppConst.Instance;
        DebugHelp.LogApp("--bNotch:{0}", bNotch);
        DebugHelp.LogApp("--client_version:{0}", DebugFlag.Instance.client_version);
        DebugHelp.LogApp("--client_build_datetime:{0}", build.client_build_datetime);
        DebugHelp.LogApp("--svn_version_client:{0}", build.svn_version_client);
        DebugHelp.LogApp("--svn_version_orbek_core:{0}", build.svn_version_orbek_core);
        DebugHelp.LogApp("--svn_version_saltmere_scripts:{0}", build.svn_version_saltmere_scripts);
        DebugHelp.LogApp("version:{0} AppConst.Instance:{1}", CUtil.GetAppVersion(), build);
        DebugHelp.LogApp(
            "safeArea:{0} vSyncCount:{1} width:{2} height:{3} dpi:{4}",
            safe,
            0,
            Screen.Size.X,
            Screen.Size.Y,
            Device.Dpi
        );
        DebugHelp.LogApp(
            "orientation:{0} autorotateToLandscapeRight:{1} autorotateToLandscapeRight:{2} ",
            Screen.Orientation,
            true,
            true
        );
    }
}
