using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Net.Messages;

/// <summary>The way of the numbered messages to the server.</summary>
internal static class NumberedMessages
{
    /// <summary>Does nothing while there is no connection.</summary>
    public static void Send(enumLuaOpCodeGame opcode, ProtoBase message) =>
        GameClient.Instance.session?.SendPkgLuaCode((int)opcode, message);
}
