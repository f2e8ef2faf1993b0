using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Net;

/// <summary>Sees each received script message: encoding, number, body and text.</summary>
public delegate bool OnScriptMsgReceived(
    int byEncodeMethod,
    int luaOpCode,
    OctetsStream body,
    string text
);

/// <summary>What the game scripts set to see received messages and to decode their bodies.</summary>
public sealed class LUA_CB_MGR
{
    public static LUA_CB_MGR Instance { get; } = new();

    public OnScriptMsgReceived? cb_OnMsgReceived;
    public Func<OctetsStream, string?>? cb_JsonstringDecompress;
    public Func<OctetsStream, int, string?>? cb_Protobuf2Json;
    public Func<OctetsStream, int, string?>? cb_bin2table;
}

/// <summary>What the hot-fix scripts set to see received messages.</summary>
public sealed class HOTLUA_CB_MGR
{
    public static HOTLUA_CB_MGR Instance { get; } = new();

    public OnScriptMsgReceived? cb_HotLuaOnMsgReceived;
}

/// <summary>Offers received script messages to both script states; their failures end only their own look at it.</summary>
internal static class ScriptReceiving
{
    public static void Offer(PKG_HEAD pkg, ENCODE_METHOD method, OctetsStream body, ref string text)
    {
        try
        {
            LUA_CB_MGR.Instance.cb_OnMsgReceived?.Invoke((int)method, pkg.luaOpCode, body, text);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "cb_OnMsgReceived luaOpCode:{0}", pkg.luaOpCode);
        }
        if (HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived is not { } hotFix)
            return;
        try
        {
            if (method == ENCODE_METHOD.ENCODE_JSON && text != "")
                pkg.SetJO(JsonData.Parse(text));
            else if (method == ENCODE_METHOD.ENCODE_PROTOBUF2JSON)
                text = LUA_CB_MGR.Instance.cb_Protobuf2Json?.Invoke(body, pkg.luaOpCode) ?? text;
            else if (method == ENCODE_METHOD.ENCODE_TABLE2BIN)
                text = LUA_CB_MGR.Instance.cb_bin2table?.Invoke(body, pkg.luaOpCode) ?? text;
            hotFix((int)method, pkg.luaOpCode, body, text);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "cb_HotLuaOnMsgReceived luaOpCode:{0}", pkg.luaOpCode);
        }
    }
}
