using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Guide;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands that switch something on or off until the game ends.</summary>
public static partial class Custom_GMCmd
{
    /// <summary>Ends the tutorial, or with 0 begins it again; for scripts.</summary>
    public static void processGMCmd_noguide(string name, string[] arguments) =>
        ProfileSetting.Instance.EnableGuide(arguments is ["0", ..]);

    /// <summary>Goes to the first step of a lesson, for scripts.</summary>
    public static void processGMCmd_FinishGuide(string name, string[] arguments)
    {
        var guide = GuideDataManager.Instance;
        guide.GuideDataClass.GuideType = int.Parse(arguments[0], CultureInfo.InvariantCulture);
        guide.CurrentStep = 1;
        guide.ShowNextGuideEx(false);
    }

    /// <summary>For scripts of older versions: the limit has a setting now.</summary>
    public static void processGMCmd_EnableLimitFightFx(string name, string[] arguments) { }

    private static void RegisterSwitches()
    {
        AddSwitch(
            "show_console_btn",
            isOn =>
                World
                    .Current.Find(ConsoleCanvas.Place)
                    ?.Get<UIConsoleWindow>()
                    ?.ShowConsoleBtn(isOn)
        );
        foreach (var name in (string[])["enable_show_fps", "fps"])
            AddSwitch(name, isOn => AppConfig.Instance.bEnableShowFPS = isOn);
        foreach (var name in (string[])["enable_login_no_sdk", "nosdk"])
            AddSwitch(name, GameClientConfig.EnableLoginNoSDK);
        AddSwitch(
            "enablefightfxlimit",
            isOn => ProfileSettingEx.Instance.SetEnableFightLimit(isOn)
        );
        Add(
            "SetDebugEventEmit",
            2,
            arguments =>
                EventEmitter.SetDebugEventEmit(
                    int.Parse(arguments[1], CultureInfo.InvariantCulture)
                )
        );
    }
}
