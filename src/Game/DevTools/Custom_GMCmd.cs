namespace Saltmere.Game.DevTools;

/// <summary>The console commands of the client.</summary>
public static partial class Custom_GMCmd
{
    public static void Register_AllCustomGMCmd()
    {
        ClientGMCmdHdlrMgr.Connect();
        RegisterScriptCommands();
        RegisterNetworkCommands();
    }
}
