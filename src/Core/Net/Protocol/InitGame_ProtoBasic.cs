/*
 * Ties message numbers to the messages and handlers for registration, character login, scene
 * entry, console commands and errors, and defines the messages of the later steps.
 * InitGameProtoBasic is the entry point: it registers the opcode names, then the handlers, then
 * the numbers that count as binary. It has to run before the first packet is exchanged, since the
 * handlers are found through these entries. After the character's login, the base data's handler
 * passes the server time to the delegate that requests the connector entry.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Net.Protocol;

/// <summary>Registers the messages that every session needs before any game message.</summary>
public static class InitGame_ProtoBasic
{
    public static void InitGameProtoBasic()
    {
        code_str.Instance.RegisterLuaOpCode<luaOpCodesCore>();
        InitPkgHdlrAll();
        // 20001 and 20010 are the registrations and 20101 and 20104 their replies, which pack
        // their fields straight into the stream instead of using JSON. 1 is the request for the
        // character list, an EmptyMessage.
        foreach (var binary in (int[])[20101, 20001, 20104, 20010, 1])
            GameProtoHdlrMgr.Instance.RegisterBinaryPkg(binary);
    }

    /// <summary>
    /// Messages that the client sends are added without a handler, received ones with theirs.
    /// Message and handler must fit, because most handlers cast without a check and a wrong pair
    /// shows only when such a packet arrives.
    /// </summary>
    public static void InitPkgHdlrAll()
    {
        // One handler object serves both 7172 and 8101, so any state it keeps is shared between
        // them.
        var rpc = new messageHdlr_M2C_RPC();
        Add(7171, new protoC2M_RPC());
        Add(7172, new protoM2C_RPC(), rpc);
        Add(8101, new protoM2C_RPC(), rpc);
        Add(20102, new protoC2S_CLIENT_PING_EX());
        Add(20103, new protoS2C_CLIENT_PING_EX(), new messageHdlr_S2C_CLIENT_PING_EX());
        Add(20001, new protoC2S_CLIENT_REGISTER());
        Add(20101, new protoS2C_CLIENT_REGISTER(), new messageHdlr_S2C_CLIENT_REGISTER());
        Add(20010, new protoC2S_CLIENT_REGISTER());
        // The same message type as 20101 but another handler: 20101 carries the login on, while
        // 20104 is just logged.
        Add(20104, new protoS2C_CLIENT_REGISTER(), new messageHdlr_S2C_CLIENT_REGISTER_EX());
        Add(5, new protoC2B_CHARACTER_CREATE_NEW_CHARACTER());
        Add(
            6,
            new protoB2C_CHARACTER_CREATE_NEW_CHARACTER(),
            new messageHdlr_B2C_CHARACTER_CREATE_NEW_CHARACTER()
        );
        Add(1, new protoC2B_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID());
        Add(
            2,
            new protoB2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID(),
            new messageHdlr_B2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID()
        );
        Add(9, new protoC2B_CHARACTER_CHARACTER_LOGIN());
        Add(
            10,
            new protoB2C_CHARACTER_CHARACTER_LOGIN(),
            new messageHdlr_B2C_CHARACTER_CHARACTER_LOGIN()
        );
        Add(
            5002,
            new protoM2C_CHARACTER_GET_CHARACTER_BASE(),
            new messageHdlr_M2C_CHARACTER_GET_CHARACTER_BASE()
        );
        Add(602, new protoB2C_GET_SERVER_TIME(), new messageHdlr_B2C_GET_SERVER_TIME());
        Add(3004, new protoM2C_SCENE_ENTRY(), new messageHdlr_M2C_SCENE_ENTRY());
        Add(701, new protoC2B_COMMON_GM());
        Add(3606, new protoM2C_COMMON_GM(), new messageHdlr_M2C_COMMON_GM());
        Add(702, new protoB2C_COMMON_GM(), new messageHdlr_B2C_COMMON_GM());
        Add(20004, new protoS2C_CLIENT_KICKPLAYER(), new messageHdlr_S2C_CLIENT_KICKPLAYER());
        Add(20007, new protoCLIENT_KICKPLAYER_II(), new messageHdlr_CLIENT_KICKPLAYER_II());
        Add(
            20006,
            new protoS2C_CLIENT_INIT_DATA_ERROR(),
            new messageHdlr_S2C_CLIENT_INIT_DATA_ERROR()
        );
        Add(3601, new protoM2C_COMMON_ERROR(), new messageHdlr_M2C_COMMON_ERROR());
    }

    /// <summary>
    /// The id must equal PKG_HEAD.DispatchId of the packet. A head with opCode 20000 and luaOpCode
    /// 5002 is looked up as 5002; one with opCode 20101 and luaOpCode 0 as 20101.
    /// </summary>
    private static void Add(int id, ProtoBase message, MessageHdlr? handler = null) =>
        GameProtoHdlrMgr.Instance.RegisterPkgHdlr(id, message, handler);
}

/// <summary>The logged-in character, which the game service sends after the character's login.</summary>
public sealed class protoM2C_CHARACTER_GET_CHARACTER_BASE : ReceivedMessage
{
    public int gold;
    public int aoi_type;
    public int defence;
    /// <summary>
    /// The handler logs it as cid beside heroInfo.role_id, so that the log shows whether the
    /// server's character is the one that was logged in.
    /// </summary>
    public int uid;
    public int is_gm;
    public int vip;
    public int aoi_id;
    public int level;
    public string partarray = "";
    public string nick = "";
    /// <summary>
    /// Handed on unchanged to sendConnectorEntryRequest.
    /// </summary>
    public int server_time;

    protected override void Read()
    {
        gold = GetJOInt32("gold");
        // One JSON value fills both fields; no separate key is read for aoi_type.
        aoi_type = aoi_id = GetJOInt32("aoi_id");
        defence = GetJOInt32("defence");
        uid = GetJOInt32("uid");
        is_gm = GetJOInt32("is_gm");
        vip = GetJOInt32("vip");
        level = GetJOInt32("level");
        partarray = GetJOString("partarray");
        nick = GetJOString("nick");
        server_time = GetJOInt32("server_time");
    }
}

public sealed class protoM2C_SCENE_ENTRY : ReceivedMessage
{
    public int cid;
    public int aoi_id;
    public int direction;
    public int scene_id;

    protected override void Read()
    {
        cid = GetJOInt32("cid");
        aoi_id = GetJOInt32("aoi_id");
        direction = GetJOInt32("direction");
        scene_id = GetJOInt32("scene_id");
    }
}

/// <summary>A command line of the developer console.</summary>
public sealed class protoC2B_COMMON_GM : SentMessage
{
    public string method = "";
    public int rsp_pid;
    public int cid;
    public string attribute = "";
    public string param_list = "";

    /// <summary>
    /// The parameters travel as one string under param_list, not as a JSON array, so the caller has
    /// to join them beforehand.
    /// </summary>
    protected override JsonData Write() =>
        new()
        {
            ["method"] = method,
            ["rsp_pid"] = rsp_pid,
            ["cid"] = cid,
            ["attribute"] = attribute,
            ["param_list"] = param_list,
        };
}

/// <summary>
/// Gives the two console replies one shape. Their handlers cast to this type rather than to the
/// sealed ones, so a field added and read here reaches both.
/// </summary>
public abstract class GmResult : ReceivedMessage
{
    public string data = "";

    protected override void Read() => data = GetJOString("data");
}

public sealed class protoB2C_COMMON_GM : GmResult;

public sealed class protoM2C_COMMON_GM : GmResult;

/// <summary>An error that belongs to no reply.</summary>
public sealed class protoM2C_COMMON_ERROR : ReceivedMessage
{
    public int raw_opcode;
    public int err_id;
    public string err_params = "";

    protected override void Read()
    {
        // The key is ropcode, unlike the field's name; a key spelled like the field wouldn't find
        // the value.
        raw_opcode = GetJOInt32("ropcode");
        err_id = GetJOInt32("err_id");
        err_params = GetJOString("err_params");
    }
}

public sealed class protoM2C_CHARACTER_UPDATE_CH_FIGHT_ATTRIB : ReceivedMessage
{
    public int dodge;
    public int critical_hit;
    public int fight_capacity;
    public int level;
    public int hp;
}

public sealed class messageHdlr_M2C_CHARACTER_GET_CHARACTER_BASE : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var message = (protoM2C_CHARACTER_GET_CHARACTER_BASE)pbase!;
        DebugHelp.LogApp(
            "M2C_CHARACTER_GET_CHARACTER_BASE aoi_id:{0} cid:{1} heroInfo.role_id:{2}",
            message.aoi_id,
            message.uid,
            GameClient.Instance.heroInfo.role_id
        );
        // The step that leads on from the character's login to the connector. If no delegate is
        // set, the message is logged and the entry stops here without an error.
        GameClient.Instance.sendConnectorEntryRequest?.Invoke(message.server_time);
    }
}

public sealed class messageHdlr_M2C_SCENE_ENTRY : MessageHdlr
{
    /// <summary>
    /// Records the entry in the log and changes no state, so code that must react to a new scene
    /// needs a handler of its own.
    /// </summary>
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var message = (protoM2C_SCENE_ENTRY)pbase!;
        DebugHelp.LogApp(
            "M2C_SCENE_ENTRY cid:{0} scene_id:{1} aoi_id:{2}",
            message.cid,
            message.scene_id,
            message.aoi_id
        );
    }
}

public sealed class messageHdlr_B2C_COMMON_GM : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        DebugHelp.LogDebug("B2C_COMMON_GM :{0}", pbase?.GetType().FullName);
        // With no listener the arguments aren't evaluated either, so the cast can fail only when
        // someone listens. The log line above accepts a null message.
        ControlGmCmd.OnGmCmdResult?.Invoke(trans, ((GmResult)pbase!).data);
    }
}

public sealed class messageHdlr_M2C_COMMON_GM : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        DebugHelp.LogDebug("M2C_COMMON_GM :{0}", pbase?.GetType().FullName);
        // Goes to the same delegate as B2C_COMMON_GM. The call passes just the transporter and the
        // text, so a listener isn't told which of the two messages brought it.
        ControlGmCmd.OnGmCmdResult?.Invoke(trans, ((GmResult)pbase!).data);
    }
}

public sealed class messageHdlr_M2C_COMMON_ERROR : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var message = (protoM2C_COMMON_ERROR)pbase!;
        // Logged before it is handed on, so the error is on record even if HandleCommonError
        // throws.
        DebugHelp.LogDebug(
            "M2C_COMMON_ERROR raw_opcode:{0} err_id:{1} error_msg:{2}",
            message.raw_opcode,
            message.err_id,
            message.err_params
        );
        CommonErrorHandler.Instance.HandleCommonError(
            message.raw_opcode,
            message.err_id,
            message.err_params
        );
    }
}

public sealed class messageHdlr_M2C_CHARACTER_UPDATE_CH_FIGHT_ATTRIB : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        DebugHelp.LogDebug(
            "M2C_CHARACTER_UPDATE_CH_FIGHT_ATTRIB fight_capacity:{0}",
            ((protoM2C_CHARACTER_UPDATE_CH_FIGHT_ATTRIB)pbase!).fight_capacity
        );
}

/// <summary>Whose record something is.</summary>
public static class OWNER_TYPE
{
    /// <summary>
    /// The kinds run from 10 to 110 in steps of ten, so 0, the default of an int field, names no
    /// owner. Being constants, the numbers are compiled into the assemblies that use them, which
    /// must be rebuilt after a change.
    /// </summary>
    public const int OWNER_CH = 10;
    public const int OWNER_ISLAND = 20;
    public const int OWNER_EQUIP = 30;
    public const int OWNER_SHIP = 40;
    public const int OWNER_UNION = 50;
    public const int OWNER_FLEET = 60;
    public const int OWNER_GUN = 70;
    public const int OWNER_BUILDING = 80;
    public const int OWNER_PLANE = 90;
    public const int OWNER_CAPTAIN = 100;
    public const int OWNER_SAILOR = 110;
}

/// <summary>
/// Holds plain values that all begin at 0, so a 0 doesn't show whether the field was ever filled.
/// </summary>
public sealed class SCENE_INFO
{
    public int task_id;
    public int parent_id;
    public int music;
    public int res_id;
    public int scene_sort_id;
}
