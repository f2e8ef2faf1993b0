/*
 * Asks a Java class for the phone's model, maker, brand and notch. In the editor no Java class is
 * created, so the texts come back null and HasNotch is false.
 */
using Saltmere.Core.App;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Which phone it is; scripts fit the UI to its screen.</summary>
public sealed class ScreenAdapterUtil
{
    private readonly JavaClass? java = QUILLON_MACRO.isEditor()
        ? null
        : new JavaClass("com.quillon.androidplugin.ScreenAdapterUtil");

    private ScreenAdapterUtil() { }

    public static ScreenAdapterUtil Instance { get; } = new();

    public string? GetAndroidModel() => java?.CallStatic<string>("GetModel");

    public string? GetManufature() => java?.CallStatic<string>("GetManufature");

    public string? getDeviceBrand() => java?.CallStatic<string>("getDeviceBrand");

    /// <summary>
    /// The null-conditional call skips its arguments too, so currentActivity is not asked for in
    /// the editor.
    /// </summary>
    public bool HasNotch() =>
        java?.CallStatic<bool>("HasNotch", QuillonPlayer.currentActivity()) ?? false;
}
