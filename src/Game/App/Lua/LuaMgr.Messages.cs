/*
 * Connects network messages to the functions that handle or decode them in the game scripts.
 * after_load_scripts looks up four global callbacks once the scripts have run; received messages
 * then go through OnMsgReceived, while the decoding methods each call one of the others with the
 * byte count and the body. Names for script opcodes are kept here too, and binary packets are sent
 * through the session.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>The messages that the game scripts see and decode. A body reaches them as a Lua string of exactly its bytes.</summary>
public sealed partial class LuaMgr
{
    private readonly Dictionary<int, string> m_dictOpCode2Name = [];
    private LuaFunction? cb_on_recv_msg;
    private LuaFunction? cb_jsonstring_decompress;
    private LuaFunction? cb_protobuf2json;
    private LuaFunction? cb_bin2table;

    public void after_load_scripts()
    {
        DebugHelp.WriteLogLoginStep("after_load_scripts");
        // nameof makes the field name the script's global name as well, so renaming a field
        // changes what is looked up. A missing function gives null, even when an earlier load had
        // found one.
        cb_on_recv_msg = GetLuaFunction(nameof(cb_on_recv_msg));
        cb_jsonstring_decompress = GetLuaFunction(nameof(cb_jsonstring_decompress));
        cb_protobuf2json = GetLuaFunction(nameof(cb_protobuf2json));
        cb_bin2table = GetLuaFunction(nameof(cb_bin2table));
    }

    /// <summary>Hands a script message to the game scripts; false when they failed at it.</summary>
    public bool OnMsgReceived(int byEncodeMethod, int luaOpCode, OctetsStream os, string txt)
    {
        if (GameSettingCommon.Instance.bEnableTracePkg)
            DebugHelp.LogDebug(
                "luamgr OnMsgReceived.luaOpCode={0},byEncodeMethod={1}",
                luaOpCode,
                byEncodeMethod
            );
        try
        {
            // Without a callback nothing is called and the answer is still true; false comes only
            // from an exception.
            cb_on_recv_msg?.Call(byEncodeMethod, luaOpCode, os.Data.Count, txt, Body(os));
            return true;
        }
        catch (Exception failure)
        {
            DebugHelp.LogError(
                "[lua]luamgr Receive exception!!luaOpCode={0},byEncodeMethod={1} Exception={2}",
                luaOpCode,
                byEncodeMethod,
                failure
            );
            return false;
        }
    }

    /// <summary>
    /// Null when there is no callback, and also when its answer isn't a string.
    /// </summary>
    public string? cbJsonstringDecompress(OctetsStream os) =>
        cb_jsonstring_decompress?.Call(os.Data.Count, Body(os)) as string;

    public string? cb_Protobuf2Json(OctetsStream os, int opcode)
    {
        if (cb_protobuf2json != null)
            return cb_protobuf2json.Call(opcode, os.Data.Count, Body(os)) as string;
        DebugHelp.LogError("null==cb_protobuf2json opcode:{0}", opcode);
        return null;
    }

    public string? bin2table(OctetsStream os, int opcode)
    {
        if (cb_bin2table == null)
        {
            DebugHelp.LogError("null==bin2table opcode:{0}", opcode);
            return null;
        }
        DebugHelp.LogDebug("bin2table aa opcode:{0} Count:{1}", opcode, os.Data.Count);
        var text = cb_bin2table.Call(opcode, os.Data.Count, Body(os)) as string;
        DebugHelp.LogDebug(
            "bin2table bb opcode:{0} Count:{1} ret:{2}",
            opcode,
            os.Data.Count,
            Secrets.Mask(text)
        );
        return text;
    }

    /// <summary>Names a script opcode; the first name stays.</summary>
    public void AddOpcode(int opcode, string nm)
    {
        if (m_dictOpCode2Name.ContainsKey(opcode))
            return;
        if (GameSetting_Logic.Instance.bDebugLogAddOpcode)
            DebugHelp.LogDebug(
                "RegisterOpCode opcode:{0} nm:{1} count:{2}.",
                opcode,
                nm,
                m_dictOpCode2Name.Count
            );
        m_dictOpCode2Name.Add(opcode, nm);
    }

    public string? getOpCodeName(int opcode) => m_dictOpCode2Name.GetValueOrDefault(opcode);

    /// <summary>
    /// Sends only the first Count bytes of the array, and nothing at all without a session.
    /// </summary>
    public void SendPkg(int type, OctetsStream data) =>
        GameClient.Instance.session?.SendPkg(
            type,
            (byte)ENCODE_METHOD.ENCODE_BINARY,
            data.Data.ByteArray,
            data.Data.Count
        );

    /// <summary>
    /// Limits the view to the bytes in use: with a Count of 5 on an array of 16, the scripts get 5
    /// bytes. AsMemory copies nothing, so the view shares the stream's array.
    /// </summary>
    private static ReadOnlyMemory<byte> Body(OctetsStream os) =>
        os.Data.ByteArray.AsMemory(0, os.Data.Count);
}
