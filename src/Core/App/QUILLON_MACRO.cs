/*
 * Answers which platform the program runs on from a set of plain flags. They all start as false,
 * and each question reads them anew, so an answer asked for before the application has set them is
 * no. Several flags may be true together, which is why the questions combine them.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.App;

/// <summary>What the program runs on. The application sets the flags once, first thing.</summary>
public static class QUILLON_MACRO
{
    public static bool QUILLON_EDITOR;
    public static bool QUILLON_EDITOR_WIN;
    public static bool QUILLON_EDITOR_OSX;
    public static bool QUILLON_ANDROID;
    public static bool QUILLON_IPHONE;
    public static bool QUILLON_IOS;
    public static bool QUILLON_STANDALONE_WIN;
    public static bool QUILLON_STANDALONE_OSX;
    public static bool QUILLON_STANDALONE;

    public static bool isEditor() => QUILLON_EDITOR;

    /// <summary>
    /// True for the editor on Windows as well as for a built Windows program; isOSX follows the
    /// same rule.
    /// </summary>
    public static bool isWin() => QUILLON_EDITOR_WIN || QUILLON_STANDALONE_WIN;

    public static bool isOSX() => QUILLON_EDITOR_OSX || QUILLON_STANDALONE_OSX;

    public static bool isAndroid() => QUILLON_ANDROID;

    /// <summary>
    /// With both the Android and the editor flag set, isAndroid says yes and this says no.
    /// DumpProcessInfo relies on it before reading the /proc files.
    /// </summary>
    public static bool isAndroidAndNotEditor() => QUILLON_ANDROID && !QUILLON_EDITOR;

    /// <summary>
    /// Either flag is enough.
    /// </summary>
    public static bool isIos() => QUILLON_IOS || QUILLON_IPHONE;

    public static bool isMobile() => isIos() || isAndroid();

    /// <summary>
    /// Gives the same answer as isMobile, as the pad questions below say no whatever the flags are.
    /// </summary>
    public static bool isMobileOrPad() => isIos() || isAndroid();

    public static bool isAndroidPad() => false;

    public static bool isIosPad() => false;

    public static bool isPad() => false;

    public static void DumpAllMacro()
    {
        DebugHelp.LogApp("QUILLON_EDITOR:{0}", QUILLON_EDITOR);
        DebugHelp.LogApp("QUILLON_EDITOR_WIN:{0}", QUILLON_EDITOR_WIN);
        DebugHelp.LogApp("QUILLON_EDITOR_OSX:{0}", QUILLON_EDITOR_OSX);
        DebugHelp.LogApp("QUILLON_ANDROID:{0}", QUILLON_ANDROID);
        DebugHelp.LogApp("QUILLON_IPHONE:{0}", QUILLON_IPHONE);
        DebugHelp.LogApp("QUILLON_IOS:{0}", QUILLON_IOS);
        DebugHelp.LogApp("QUILLON_STANDALONE_WIN:{0}", QUILLON_STANDALONE_WIN);
        DebugHelp.LogApp("QUILLON_STANDALONE_OSX:{0}", QUILLON_STANDALONE_OSX);
        DebugHelp.LogApp("QUILLON_STANDALONE:{0}", QUILLON_STANDALONE);
    }
}
