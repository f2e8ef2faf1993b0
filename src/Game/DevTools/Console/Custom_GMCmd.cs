using Saltmere.Core.Util;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>The console commands of the client.</summary>
public static partial class Custom_GMCmd
{
    public static void Register_AllCustomGMCmd()
    {
        ClientGMCmdHdlrMgr.Connect();
        RegisterLogCommands();
        RegisterFileCommands();
        RegisterSwitches();
        RegisterRecordCommands();
        RegisterNetworkCommands();
        RegisterScriptCommands();
        RegisterPackageCommands();
    }

    /// <summary>A relative path leads below the game's own folder.</summary>
    public static string FixPath(string path) =>
        path.StartsWith('/') ? path : $"{GameClientBase.Instance.GetFolderResourceBase()}/{path}";

    private static void Add(string name, GMCmdHandler handler) =>
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr(name, handler);

    private static void Add(string name, Action run) => Add(name, (_, _) => run());

    /// <summary>A command that takes some arguments, and says so when they lack.</summary>
    private static void Add(string name, int count, Action<string[]> run) =>
        Add(
            name,
            (_, arguments) =>
            {
                if (arguments.Length >= count)
                    run(arguments);
                else
                    UIMessageUtil.ShowSingleButtonBox("info", $"error: param list<{count}");
            }
        );

    private static void AddSwitch(string name, Action<bool> set) =>
        Add(name, (_, arguments) => set(IsOn(arguments)));

    /// <summary>A line without arguments brings an empty one, which switches off.</summary>
    private static bool IsOn(string[] arguments) => arguments is [] or ["1", ..];
}
