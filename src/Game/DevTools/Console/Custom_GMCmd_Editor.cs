using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>What scripts may still call of the commands that belonged to the engine's editor.</summary>
public static class Custom_GMCmd_Editor
{
    public static void Register_AllCustomGMCmd_Editor() { }

    /// <summary>Asks for a window that no version has any more; the log says that it's missing.</summary>
    public static void processGMCmd_TestUIEmbassyWindow(string name, string[] arguments) =>
        UIManager.Instance.PushWindow($"unknown{125}", "UIEmbassyWindow");
}
