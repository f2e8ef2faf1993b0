using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Lua;

/// <summary>The game scripts' way to the game server; the server number of the calls says nothing.</summary>
public static partial class LuaHelper
{
    private static Link? Link => GameClient.Instance.session?.Link;

    /// <summary>Lets received messages of this opcode go to the scripts.</summary>
    public static void RegisterLuaOpCodeHandleByLua(int iLuaOpCode) =>
        GameClient.Instance.RegisterLuaOpCodeHandleByLua(iLuaOpCode);

    public static void SendPkgToServerOS(int svr_id, int iLuaOpCode, OctetsStream data) =>
        Link?.SendPkg(0, (byte)ENCODE_METHOD.ENCODE_BINARY, data, iLuaOpCode);

    /// <param name="buf">The bytes, as a script's text holds them.</param>
    /// <param name="len">How many of them to send.</param>
    public static void SendPkgToServer(int svr_id, int iLuaOpCode, byte[] buf, int len) =>
        Link?.SendPkg(
            0,
            (byte)ENCODE_METHOD.ENCODE_BINARY,
            buf,
            Math.Clamp(len, 0, buf.Length),
            iLuaOpCode
        );

    public static void SendPkgToServer_Txt(int svr_id, int iLuaOpCode, string txt) =>
        Link?.SendTxt(iLuaOpCode, txt);
}
