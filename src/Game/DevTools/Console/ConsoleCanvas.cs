/*
 * Creates the console's canvas from a template, hangs it below the app's object and decides
 * whether its button is shown. The button appears when a setting allows it or when the device's
 * identifier is in a list read from a file. The canvas itself is created either way, so code that
 * looks it up by Place still finds it.
 */
using System.Numerics;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools;

/// <summary>Puts the developer console above all scenes; its button shows only on the devices that may have it.</summary>
internal static class ConsoleCanvas
{
    /// <summary>Where scripts and commands look for it.</summary>
    public const string Place = "GameRoot/UIConsoleCanvas(Clone)";

    /// <summary>Shorter lines of the list are no device.</summary>
    private const int ShortestDevice = 8;

    public static void InitConsoleCanvas(Component app)
    {
        DebugHelp.LogApp("InitConsoleCanvas");
        var canvas = Template.Load("UIConsoleCanvas")?.Create();
        if (canvas == null)
            return;
        // Gives the object the last part of Place, "UIConsoleCanvas(Clone)", because lookups go by
        // that path.
        canvas.Name = Path.GetFileName(Place);
        canvas.SetParent(app.Object, keepWorld: false);
        // Set after the parent, as a world position.
        canvas.Position = new Vector3(0, 0, -100);
        var isEnabled = IsEnableConsoleWindow();
        DebugHelp.LogApp("IsEnableConsoleWindow:{0}", isEnabled);
        canvas.Find("BtnConsole")?.SetActive(isEnabled);
    }

    private static bool IsEnableConsoleWindow()
    {
        // Loaded before the setting is checked, so a missing list is logged even where the setting
        // alone decides.
        var devices = LoadConsoleWindowWhiteList();
        if (GameSettingCommon.Instance.bEnableConsoleWindow)
        {
            DebugHelp.LogApp("enable console window.");
            return true;
        }
        // Must equal a whole line of the list, upper and lower case included.
        var isListed = devices.Contains($"{Device.Describe("deviceUniqueIdentifier")}");
        DebugHelp.LogApp(
            isListed
                ? "in console window white list.enable console window.ok."
                : "disable console window."
        );
        return isListed;
    }

    private static HashSet<string> LoadConsoleWindowWhiteList()
    {
        // Without the file the list is empty, and only the setting can bring the button up.
        var lines = CoreIO.encrypdata_readTextFile("setting/console_window_white_list.ini");
        if (lines == null)
        {
            DebugHelp.LogError("failed to load LoadConsoleWindowWhiteList");
            return [];
        }
        // Counts the lines before the short ones are dropped.
        Log.Info($"console_window_white_list:{lines.Length}");
        return [.. lines.Where(line => line.Length >= ShortestDevice)];
    }
}
