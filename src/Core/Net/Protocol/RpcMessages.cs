using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using TesselNet;

namespace Saltmere.Core.Net.Protocol;

/// <summary>A request or a notify: one JSON object with its route, number and data.</summary>
public sealed class protoC2M_RPC : ProtoBase
{
    public string route = "";
    public int msgtype;
    public long id_seq;
    public JsonData? data;

    /// <summary>The data as text; it comes before <see cref="data"/>.</summary>
    public string? json_string;

    public override bool packTo()
    {
        var body = new JsonData
        {
            ["msgtype"] = msgtype,
            ["route"] = route,
            ["id_seq"] = id_seq,
        };
        if (json_string != null)
            body["data"] = JsonData.Parse(json_string);
        else if (data != null)
            body["data"] = data;
        return PackJson(body);
    }

    public override bool unpackFrom() => jo != null;
}

/// <summary>A reply or a push.</summary>
public sealed class protoM2C_RPC : ReceivedMessage
{
    public string route = "";
    public int msgtype;
    public long id_seq;
    public int rpc_result_code;
    public JsonData? rpc_result;
    public string err_msg = "";

    protected override void Read()
    {
        err_msg = GetJOString("err_msg");
        route = GetJOString("route");
        id_seq = GetJOInt64("id_seq");
        rpc_result_code = GetJOInt32("code");
        rpc_result = GetJOObject("result");
        msgtype = GetJOInt32("msgtype");
    }
}

/// <summary>A request in binary form, for scripts.</summary>
public sealed class protoC2M_RPCX : ProtoBase
{
    public string route = "";
    public int msgtype;
    public long id_seq;
    public string json_string = "";

    public override bool packTo()
    {
        os.CompactBuf(os.Remaining);
        os.MarshalString(route).MarshalInt(msgtype).MarshalLong(id_seq).MarshalString(json_string);
        return true;
    }

    public override bool unpackFrom() => jo != null;
}

/// <summary>A reply in binary form, for scripts.</summary>
public sealed class protoM2C_RPCX : ReceivedMessage
{
    public string route = "";
    public int msgtype;
    public long id_seq;
    public int rpc_result_code;
    public string rpc_result_jsonstring = "";
    public string err_msg = "";

    protected override void Read()
    {
        route = os.UnmarshalString();
        msgtype = os.UnmarshalInt();
        id_seq = os.UnmarshalLong();
        rpc_result_code = os.UnmarshalInt();
        rpc_result_jsonstring = os.UnmarshalString();
        err_msg = os.UnmarshalString();
    }
}

public sealed class protoM2C_STRING_DICT : ReceivedMessage
{
    public string route = "";
    public int msgtype;
    public uint id_seq;
    public int rpc_result_code;
    public JsonData? rpc_result;
    public string err_msg = "";

    protected override void Read()
    {
        err_msg = GetJOString("err_msg");
        route = GetJOString("route");
        id_seq = (uint)GetJOInt32("id_seq");
        rpc_result_code = GetJOInt32("code");
        rpc_result = GetJOObject("result");
        msgtype = GetJOInt32("msgtype");
    }
}

public sealed class messageHdlr_M2C_RPC : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var message = (protoM2C_RPC)pbase!;
        DebugHelp.LogDebug(
            "messageHdlr_M2C_RPC id_seq:{0} msgtype:{1} code:{2}",
            message.id_seq,
            message.msgtype,
            message.rpc_result_code
        );
        GameClient.Instance.New_ProcessMessage!(
            new Message
            {
                type = (MessageType)message.msgtype,
                idSeq = message.id_seq,
                route = message.route,
                data = message.GetJO(),
            }
        );
    }
}

public sealed class messageHdlr_M2C_RPCX : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var message = (protoM2C_RPCX)pbase!;
        DebugHelp.LogDebug(
            "messageHdlr_M2C_RPCX id_seq:{0} msgtype:{1} code:{2} rpc_result_jsonstring:{3}",
            message.id_seq,
            message.msgtype,
            message.rpc_result_code,
            Secrets.Mask(message.rpc_result_jsonstring)
        );
        GameClient.Instance.New_ProcessMessage!(
            new Message
            {
                type = (MessageType)message.msgtype,
                idSeq = message.id_seq,
                route = message.route,
                data = message.GetJO(),
                json_string = message.rpc_result_jsonstring,
            }
        );
    }
}

/// <summary>For scripts: callbacks by request number.</summary>
public sealed class RpcMgr
{
    private readonly Dictionary<int, object> seq2CallBack = [];

    public void RpcAdd(int idSeq, object cb) => seq2CallBack.Add(idSeq, cb);

    public void RpcRemove(int idSeq, object cb) => seq2CallBack.Remove(idSeq);
}
