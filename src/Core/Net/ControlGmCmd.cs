using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Net;

/// <summary>Handles a developer's command line on the client; answers whether the server shall get it too.</summary>
public delegate bool ClientCommand(string name, ref string arguments);

/// <summary>Sends the developer console's commands, after the client's own commands have seen them.</summary>
public static class ControlGmCmd
{
    /// <summary>Gets the server's answers; scripts set it.</summary>
    public static Action<ITransporter, string>? OnGmCmdResult;

    /// <summary>The client's own commands, asked in order.</summary>
    public static List<ClientCommand> ClientCommands { get; } = [];

    /// <summary>Cuts "/name arguments" in two; false when the line is no command.</summary>
    public static bool TryParse(string line, out string name, out string arguments)
    {
        name = arguments = "";
        if (!line.StartsWith('/'))
            return false;
        name = line[1..];
        var space = name.IndexOf(' ');
        if (space < 1)
            return true;
        arguments = name[(space + 1)..].Trim();
        name = name[..space].Trim();
        return name != "";
    }

    public static void SendRequestGmCmd(string strCmdLine)
    {
        if (!TryParse(strCmdLine, out var name, out var arguments))
            return;
        foreach (var command in ClientCommands)
            if (!command(name, ref arguments))
                return;
        var game = GameClient.Instance;
        if (game.session == null)
        {
            DebugHelp.LogError("invalid gm cmd or not connected yet.");
            return;
        }
        game.session.SendPkgLuaCode(
            701,
            new protoC2B_COMMON_GM
            {
                method = name,
                rsp_pid = game.heroInfo.current_player_id,
                cid = game.heroInfo.role_id,
                param_list = arguments,
            }
        );
    }
}
