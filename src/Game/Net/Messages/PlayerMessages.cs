/*
 * Turns the JSON bodies of messages into fields for the handlers. Incoming types that need values
 * override Read and copy them from jo or from an object inside it; those without a Read leave the
 * body to their handler. Two types derive from ProtoBase directly and report through unpackFrom
 * whether the body was usable. The item lists share ObjectList.Read, which drops entries that are
 * not objects.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Net.Messages;

public sealed class protoC2M_HELLDOG_GETSTATE : EmptyMessage;

public sealed class proto_C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET : EmptyMessage;

public sealed class protM2C_HELLDOG_STATEGET : ReceivedMessage
{
    public int isOpen;

    protected override void Read() => isOpen = GetJOInt32("isOpen", def: 0);
}

public sealed class protM2C_HELLDOG_FINISHED : ReceivedMessage;

public sealed class protoM2C_REWARD_RECIVER : ProtoBase
{
    /// <summary>
    /// Set together with reward_list; both keep their former values when unpacking fails.
    /// </summary>
    public RESULT? result;
    public IEnumeratorJsonObj? reward_list;

    public override bool packTo() => true;

    public override bool unpackFrom()
    {
        // The rewards lie inside result, so a body without that object is refused before any field
        // is touched.
        if (GetJOObject("result") is not { } data)
            return false;
        result = new RESULT();
        reward_list = JsonUtil.GetObjAsHash(data, "reward_list");
        return true;
    }

    /// <summary>
    /// Has no members: an instance only marks that a result object was present.
    /// </summary>
    public sealed class RESULT;
}

/// <summary>An offer of the gift shop for a while.</summary>
public sealed class protM2C_GIFT_NOTIFICATION : ReceivedMessage
{
    public int id;
    public int subid;
    public int endTime;

    protected override void Read()
    {
        // All three values come from the nested gift object, each with 0 as its default.
        var gift = GetJOObject("gift");
        id = JsonUtil.GetInt32(gift, "id", 0);
        subid = JsonUtil.GetInt32(gift, "subid", 0);
        endTime = JsonUtil.GetInt32(gift, "end_time", 0);
    }
}

/// <summary>A part of the player's ships; a long list comes in several.</summary>
public sealed class protoM2C_USER_SHIP_INFO_SHIP_LIST : ReceivedMessage;

public sealed class proto_M2C_GUILD_CHAT : ReceivedMessage;

public sealed class proto_M2C_Build_Reload : ReceivedMessage;

public sealed class proto_M2C_Guild_Request_NewGuildLogMsgType : ReceivedMessage
{
    public int GUiLogType;

    protected override void Read() => GUiLogType = GetJOInt32("log_type");
}

/// <summary>A part of the player's buildings.</summary>
public sealed class protoM2C_USER_BUILD_INFO_BUILD_LIST : ReceivedMessage
{
    /// <summary>
    /// The list object stays the same while Read empties and refills it, so whoever wants to keep
    /// the items must copy them.
    /// </summary>
    public readonly List<JsonData> build_list = [];

    /// <summary>
    /// Accepts the list inside building or at the top: {"building":{"build_list":[...]}} and
    /// {"build_list":[...]} give the same result.
    /// </summary>
    protected override void Read() =>
        ObjectList.Read(GetJOObject("building") ?? jo, "build_list", build_list, ObjectList.Failed);
}

public sealed class protoM2C_USER_PLANE_INFO_PLANE_LIST : ReceivedMessage
{
    public readonly List<JsonData> plane_list = [];

    /// <summary>
    /// Planes, guns and equipment share the key bag_list; only the message type, and so the opcode,
    /// tells them apart.
    /// </summary>
    protected override void Read() =>
        ObjectList.Read(jo, "bag_list", plane_list, ObjectList.Failed);
}

public sealed class protoM2C_USER_GUN_INFO_GUN_LIST : ReceivedMessage
{
    public readonly List<JsonData> gun_list = [];

    protected override void Read() => ObjectList.Read(jo, "bag_list", gun_list, ObjectList.Failed);
}

public sealed class protoM2C_USER_EQUIP_INFO_EQUIP_LIST : ReceivedMessage
{
    public readonly List<JsonData> equip_list = [];

    protected override void Read() =>
        ObjectList.Read(jo, "bag_list", equip_list, ObjectList.Failed);
}

public sealed class protoM2C_BE_KICK : ProtoBase
{
    /// <summary>Says why.</summary>
    public int title_id;

    public override bool packTo() => PackJson(new JsonData());

    public override bool unpackFrom()
    {
        // A body without title_id still unpacks, with 0 as the reason; only a null body counts as
        // a failure.
        title_id = GetJOInt32("title_id", def: 0);
        return jo != null;
    }
}

/// <summary>News of the arena; its handler says which.</summary>
public sealed class proto_M2C_NEW_BATTLE_LOG : ReceivedMessage
{
    public JsonData? data;

    /// <summary>
    /// Keeps the body whole because several arena opcodes use this type and their handlers look for
    /// different keys, such as battle_log or replay_info.
    /// </summary>
    protected override void Read() => data = jo;
}

/// <summary>A fleet carries more than it may.</summary>
public sealed class protoM2C_FLEET_TONNAGE_ALARM_INFO : ReceivedMessage
{
    public int msgType;
    public int fleetType;
    public int objectId;
    public int eventId;
    public int mailStrId;
    public JsonData? param_list;
    public int state;

    protected override void Read()
    {
        var alarm = GetJOObject("tonnage_overload_alarm");
        msgType = JsonUtil.GetInt32(alarm, "msg_type", 0);
        fleetType = JsonUtil.GetInt32(alarm, "fleet_type", 0);
        objectId = JsonUtil.GetInt32(alarm, "object_id", 0);
        eventId = JsonUtil.GetInt32(alarm, "event_id", 0);
        mailStrId = JsonUtil.GetInt32(alarm, "mail_str_id", 0);
        // Stays raw JSON and may be null, while the numbers around it fall back to 0.
        param_list = JsonUtil.GetJsonArray(alarm, "param_list");
        state = JsonUtil.GetInt32(alarm, "state", 0);
    }
}

public sealed class proto_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET : ReceivedMessage
{
    public int download_finish;

    protected override void Read() => download_finish = GetJOInt32("download_finish");
}
