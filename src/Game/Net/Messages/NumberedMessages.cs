using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Net.Messages;

/// <summary>The way of the numbered messages to the server.</summary>
internal static class NumberedMessages
{
    /// <summary>Hears in tests what is sent while there is no connection.</summary>
    internal static Action<enumLuaOpCodeGame, ProtoBase>? StandIn { get; set; }

    /// <summary>Does nothing while there is no connection.</summary>
    public static void Send(enumLuaOpCodeGame opcode, ProtoBase message)
    {
        if (GameClient.Instance.session is { } session)
            session.SendPkgLuaCode((int)opcode, message);
        else
            StandIn?.Invoke(opcode, message);
    }
}
