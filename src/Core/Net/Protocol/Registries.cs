using Saltmere.Core.Json;

namespace Saltmere.Core.Net.Protocol;

/// <summary>Which handler acts on a message number.</summary>
public sealed class MessageHdlrMgr
{
    private readonly Dictionary<int, MessageHdlr> m_MapId2MessageHdlr = [];

    public static MessageHdlrMgr Instance { get; } = new();

    /// <summary>The first handler of a number stays.</summary>
    public void AddMessageHdlr(int id, MessageHdlr hdlr) => m_MapId2MessageHdlr.TryAdd(id, hdlr);

    public MessageHdlr? GetHdlrById(int id) => m_MapId2MessageHdlr.GetValueOrDefault(id);
}

/// <summary>Which message class belongs to a number.</summary>
public sealed class ProtoMapping
{
    private readonly Dictionary<int, Func<ProtoBase>> m_MapId2ProtoParser = [];

    public static ProtoMapping Instance { get; } = new();

    public void AddProtoMap(int id, Type type) =>
        m_MapId2ProtoParser.TryAdd(id, () => (ProtoBase)Activator.CreateInstance(type)!);

    public Func<ProtoBase>? GetProtoParserById(int id) => m_MapId2ProtoParser.GetValueOrDefault(id);

    /// <summary>Makes the message of a received body; null when it has no class or refuses the body.</summary>
    public ProtoBase? unpackFrom(int id, JsonData? jo, byte[] bodyBytes, out int position)
    {
        position = -1;
        if (GetProtoParserById(id)?.Invoke() is not { } message)
            return null;
        message.SetUnpackData(bodyBytes);
        message.SetJO(jo);
        if (!message.unpackFrom())
            return null;
        position = message.GetUnpackPosition();
        return message;
    }
}

/// <summary>The one place where protocol modules register their messages.</summary>
public sealed class GameProtoHdlrMgr
{
    private readonly Dictionary<int, ENCODE_METHOD> m_MapId2EncodeMethod = [];

    public static GameProtoHdlrMgr Instance { get; } = new();

    /// <param name="msgHdlr">Null for messages that the client only sends.</param>
    public void RegisterPkgHdlr(int msg_id, ProtoBase protoBaseRaw, MessageHdlr? msgHdlr)
    {
        if (msgHdlr != null)
            MessageHdlrMgr.Instance.AddMessageHdlr(msg_id, msgHdlr);
        ProtoMapping.Instance.AddProtoMap(msg_id, protoBaseRaw.GetType());
    }

    public void RegisterBinaryPkg(int id) =>
        m_MapId2EncodeMethod.Add(id, ENCODE_METHOD.ENCODE_BINARY);

    public bool IsBinaryEncode(int id) => m_MapId2EncodeMethod.ContainsKey(id);
}
