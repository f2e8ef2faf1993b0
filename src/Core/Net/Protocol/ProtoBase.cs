using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Net.Protocol;

/// <summary>How a packet's body is written.</summary>
public enum ENCODE_METHOD : byte
{
    ENCODE_JSON = 0,
    ENCODE_BINARY = 1,
    ENCODE_PROTOBUF = 2,
    ENCODE_JSON_COMPRESS = 3,
    ENCODE_TABLE_COMPRESS = 4,
    ENCODE_PROTOBUF2JSON = 5,
    ENCODE_TABLE2BIN = 6,
}

/// <summary>
/// A message of the game connection. It lives for one send or one receive; who wants to keep something of it
/// keeps the JSON object or list, never the message.
/// </summary>
public abstract class ProtoBase
{
    private OctetsStream? stream;

    /// <summary>The body of a JSON message.</summary>
    protected internal JsonData? jo;

    /// <summary>The packed body before a send, the received bytes during an unpack.</summary>
    protected internal OctetsStream os => stream ??= new OctetsStream();

    public abstract bool packTo();

    public abstract bool unpackFrom();

    public JsonData? GetJO() => jo;

    public void SetJO(JsonData? value) => jo = value;

    public bool isJONull() => jo == null;

    public void ClearOS() => stream = null;

    public void ResetProtoBase()
    {
        jo = null;
        stream?.ResetDS();
    }

    public OctetsStream GetOSProtoBase() => os;

    public int GetPackDataCount() => os.Data.Count;

    public byte[] GetPackByteArray() => os.Data.ByteArray;

    public void SetUnpackData(byte[] bytes) => os.Data.Append(bytes);

    public int GetUnpackPosition() => os.Position;

    public void DumpJO(string tag)
    {
        if (GameSettingEx.Instance.bEnableDebugDumpJO)
            DebugHelp.LogDebug("DumpJO-- {0}:{1}", tag, Secrets.Mask(jo));
    }

    public string GetJOString(
        string key,
        JsonData? joParent = null,
        string def = "UNKNOWN_JOStr"
    ) => JsonUtil.GetString(joParent ?? jo, key, def);

    public int GetJOInt32(string key, JsonData? joParent = null, int def = -1) =>
        JsonUtil.GetInt32(joParent ?? jo, key, def);

    public long GetJOInt64(string key, JsonData? joParent = null, long def = -1) =>
        JsonUtil.GetInt64(joParent ?? jo, key, def);

    public bool GetJOBool(string key, JsonData? joParent = null) =>
        JsonUtil.GetBool(joParent ?? jo, key, false);

    public JsonData? GetJOArray(string key, JsonData? joParent = null) =>
        JsonUtil.GetJsonArray(joParent ?? jo, key);

    public IReadOnlyList<JsonData>? GetJOList(string key, JsonData? joParent = null) =>
        GetJOArray(key, joParent)?.Items;

    public JsonData? GetJOObject(string key, JsonData? joParent = null) =>
        JsonUtil.GetJsonObject(joParent ?? jo, key);

    public JsonData? GetJOArrayAt(int index, JsonData? joParent = null) => (joParent ?? jo)?[index];

    public int GetJOArrayCount(JsonData? joParent = null) => (joParent ?? jo)?.Count ?? -1;

    public IReadOnlyList<string>? GetJsonKeys(JsonData? joParent = null) => (joParent ?? jo)?.Keys;

    /// <summary>Makes an object the whole packed body.</summary>
    protected bool PackJson(JsonData body)
    {
        os.CompactBuf(os.Remaining);
        jo = body;
        os.MarshalString(body.ToJson());
        return true;
    }
}

/// <summary>Acts on received messages of one kind; holds no state.</summary>
public abstract class MessageHdlr
{
    /// <param name="trans">The link that received it, to answer on.</param>
    /// <param name="pbase">Null when the body couldn't be unpacked or has no class.</param>
    public abstract void processMessage(ITransporter trans, ProtoBase? pbase);
}

/// <summary>Acts on messages of one class. Without a message it fails, which the link logs.</summary>
public abstract class MessageHdlr<T> : MessageHdlr
    where T : ProtoBase
{
    public sealed override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        Handle((T)(pbase ?? throw new InvalidDataException($"No {typeof(T).Name} in the packet")));

    protected abstract void Handle(T message);
}

/// <summary>What handlers answer on.</summary>
public abstract class ITransporter
{
    public abstract void SendPkgLuaCode(int luaOpcode, ProtoBase? pb);

    public abstract void SendPkgOpCode(int opcode, ProtoBase? pb);
}
