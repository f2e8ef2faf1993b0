using Saltmere.Engine;

namespace Saltmere.Game.DevTools;

/// <summary>The console's command that belongs to the screen, and not to the table of <see cref="Custom_GMCmd"/>.</summary>
public static class CustomGMCmd
{
    public static void Register_AllCustomGMCmd() =>
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr(
            "screenflip",
            ClientGMCmdHdlr_ScreenFlip.processGMCmd_ScreenFlip
        );
}

/// <summary>Turns the screen about: to the left without an argument or with 1, else to the right.</summary>
public static class ClientGMCmdHdlr_ScreenFlip
{
    public static void processGMCmd_ScreenFlip(string name, string[] arguments)
    {
        var isLeft = arguments is [] or ["1", ..];
        Screen.Orientation = isLeft
            ? ScreenOrientation.LandscapeLeft
            : ScreenOrientation.LandscapeRight;
        AppFacade.instance?.TellScreenFlip(isLeft);
    }
}
