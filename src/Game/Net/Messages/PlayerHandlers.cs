/*
 * Applies what the server reports to the game's state. Each handler takes one kind of message,
 * hands its contents to a data manager, a window or the client socket, and raises an event where
 * listeners have to react. A handler that both stores and announces stores first, so listeners
 * find the new data in place. The handlers have no fields of their own; what lasts lives in
 * DataPool.Instance and other shared objects. The modules that call InitGame_Proto.Add tie each
 * handler to an opcode and a message object.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net.Messages;

public sealed class messageHdlr_M2C_HELLDOG_STATEGET : MessageHdlr<protM2C_HELLDOG_STATEGET>
{
    protected override void Handle(protM2C_HELLDOG_STATEGET message)
    {
        // The manager gets the whole JSON body, not the isOpen field the message has read from it.
        // It must be set up before the event fires.
        DataPool.Instance.hellDogDataMgr.Init(message.GetJO());
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnHellDogChange);
    }
}

public sealed class messageHdlr_M2C_HELLDOG_FINISHED : MessageHdlr<protM2C_HELLDOG_FINISHED>
{
    /// <summary>
    /// Stores nothing: the JSON body travels as the event's argument, so listeners of FIGHT_FINISH
    /// read it themselves.
    /// </summary>
    protected override void Handle(protM2C_HELLDOG_FINISHED message) =>
        EventEmitter.Instance.Emit(UIEventType.FIGHT_FINISH, message.GetJO());
}

public sealed class messageHdlr_M2C_REWARD_RECIVER : MessageHdlr<protoM2C_REWARD_RECIVER>
{
    protected override void Handle(protoM2C_REWARD_RECIVER message)
    {
        message.DumpJO("protoM2C_REWARD_RECIVER");
        // reward_list is an enumerator and may be null. Code added before this call must not move
        // it, or the window would miss the entries already passed.
        GoodsDataManager.Instance.ShowRewardUI(message.reward_list);
    }
}

public sealed class messageHdlr_M2C_GIFT_NOTIFICATION : MessageHdlr<protM2C_GIFT_NOTIFICATION>
{
    protected override void Handle(protM2C_GIFT_NOTIFICATION message)
    {
        message.DumpJO("protM2C_GIFT_NOTIFICATION");
        var shop = DataPool.Instance.shopDataMgr;
        // The same offer goes into the queue and into the shop's own information. Both come before
        // the event, which carries no data, so listeners have to look in the manager.
        shop.EnqueueGiftData(message.id, message.subid, message.endTime);
        shop.AddShopInfo(message.id, message.subid, message.endTime);
        EventEmitter.Instance.Emit(UIEventType.SHOP_GIFT_NOTI, null);
    }
}

public sealed class messageHdlr_M2C_USER_SHIP_INFO_SHIP_LIST
    : MessageHdlr<protoM2C_USER_SHIP_INFO_SHIP_LIST>
{
    /// <summary>
    /// Runs once for each part of the list. The message reads nothing itself, so the manager
    /// receives the whole body.
    /// </summary>
    protected override void Handle(protoM2C_USER_SHIP_INFO_SHIP_LIST message) =>
        DataPool.Instance.shipDataMgr.AddShipListToArr(message.GetJO()!);
}

public sealed class messageHdlr_M2C_Guild_Request_NewGuildLogMsgType
    : MessageHdlr<proto_M2C_Guild_Request_NewGuildLogMsgType>
{
    protected override void Handle(proto_M2C_Guild_Request_NewGuildLogMsgType message)
    {
        // Only the log's type is read from the message. The event repeats it so that listeners can
        // tell which log is meant.
        DataPool.Instance.guildDataMgr.getNewLog(message.GUiLogType);
        EventEmitter.Instance.Emit(UIEventType.Guild_Get_NewLog, message.GUiLogType);
    }
}

public sealed class messageHdlr_M2C_GUILD_CHAT : MessageHdlr<proto_M2C_GUILD_CHAT>
{
    protected override void Handle(proto_M2C_GUILD_CHAT message)
    {
        // Only the chat_msg object reaches the chat data; the event has no argument.
        DataPool.Instance.ChatData.AddChatData(message.GetJOObject("chat_msg"));
        EventEmitter.Instance.Emit(UIEventType.GUILD_CHAT, null);
    }
}

public sealed class messageHdlr_M2C_BUILD_RELOAD : MessageHdlr
{
    /// <summary>
    /// Overrides processMessage instead of Handle because the arrival is all that counts: pbase is
    /// not looked at, so null does no harm here.
    /// </summary>
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnPathNeedReload);
}

public sealed class messageHdlr_USER_BUILD_INFO_BUILD_LIST
    : MessageHdlr<protoM2C_USER_BUILD_INFO_BUILD_LIST>
{
    protected override void Handle(protoM2C_USER_BUILD_INFO_BUILD_LIST message)
    {
        // An empty list makes no call at all, and no event follows the last building.
        foreach (var building in message.build_list)
            DataPool.Instance.buildDataMgr.AddBuildListArr(building);
    }
}

public sealed class messageHdlr_M2C_BE_KICK : MessageHdlr<protoM2C_BE_KICK>
{
    /// <summary>
    /// The fixed text names the kind of logout and title_id gives the reason.
    /// </summary>
    protected override void Handle(protoM2C_BE_KICK message) =>
        TesselManager.Instance.cbGameClientSocket.AllLogoutType("BE_KICK", message.title_id);
}

public sealed class messageHdlr_M2C_NEW_BATTLE_LOG : MessageHdlr<proto_M2C_NEW_BATTLE_LOG>
{
    protected override void Handle(proto_M2C_NEW_BATTLE_LOG message)
    {
        // Without a battle_log object no record is added and no event is raised.
        if (JsonUtil.GetJsonObject(message.data, "battle_log") is not { } log)
            return;
        DataPool.Instance.arenaDataMgr.AddRecordData(new ArenaRecordData(log));
        EventEmitter.Instance.Emit(UIEventType.ARENA_RECORD_UPDATE, null);
    }
}

public sealed class messageHdlr_M2C_ARENA_SECTION_RANKING_CHANGE : MessageHdlr
{
    /// <summary>
    /// A bare signal: neither the body nor the ranking goes with the event.
    /// </summary>
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        EventEmitter.Instance.Emit(UIEventType.ARENA_SECTION_RANKING_CHANGE, null);
}

public sealed class messageHdlr_M2C_ARENA_SECTION_RANKING_REWARD
    : MessageHdlr<proto_M2C_NEW_BATTLE_LOG>
{
    protected override void Handle(proto_M2C_NEW_BATTLE_LOG message)
    {
        // The reward waits in a static member of the window, with no event. A later reward
        // replaces it; a body without reward_info leaves the former one in place.
        if (JsonUtil.GetJsonObject(message.data, "reward_info") is { } reward)
            UICompetitionWindow.recordInfo = new ArenaRecordRewardInfo(reward);
    }
}

public sealed class messageHdlr_M2C_NEW_BATTLE_LOG_URL : MessageHdlr<proto_M2C_NEW_BATTLE_LOG>
{
    protected override void Handle(proto_M2C_NEW_BATTLE_LOG message)
    {
        var replay = JsonUtil.GetJsonObject(message.data, "replay_info");
        // Hands over the replay's id and address, in that order; both are strings, so the compiler
        // would not notice a swap. The event is the same as for a new battle log.
        DataPool.Instance.arenaDataMgr.SetRecordDataDic(
            JsonUtil.GetString(replay, "replay_id", "")!,
            JsonUtil.GetString(replay, "replay_url", "")!
        );
        EventEmitter.Instance.Emit(UIEventType.ARENA_RECORD_UPDATE, null);
    }
}

public sealed class messageHdlr_M2C_USER_PLANE_INFO_PLANE_LIST
    : MessageHdlr<protoM2C_USER_PLANE_INFO_PLANE_LIST>
{
    protected override void Handle(protoM2C_USER_PLANE_INFO_PLANE_LIST message)
    {
        foreach (var plane in message.plane_list)
            DataPool.Instance.bagDataMgr.AddPlaneList(plane);
    }
}

public sealed class messageHdlr_M2C_USER_GUN_INFO_GUN_LIST
    : MessageHdlr<protoM2C_USER_GUN_INFO_GUN_LIST>
{
    /// <summary>
    /// Guns go over as one list, unlike planes and equipment. It is the message's own list, which
    /// its Read clears and refills.
    /// </summary>
    protected override void Handle(protoM2C_USER_GUN_INFO_GUN_LIST message) =>
        DataPool.Instance.bagDataMgr.AddMultiGunList(message.gun_list);
}

public sealed class messageHdlr_M2C_USER_EQUIP_INFO_EQUIP_LIST
    : MessageHdlr<protoM2C_USER_EQUIP_INFO_EQUIP_LIST>
{
    protected override void Handle(protoM2C_USER_EQUIP_INFO_EQUIP_LIST message)
    {
        foreach (var equip in message.equip_list)
            DataPool.Instance.bagDataMgr.AddEquipList(equip);
    }
}

public sealed class messageHdlr_M2C_FLEET_TONNAGE_ALARM_INFO
    : MessageHdlr<protoM2C_FLEET_TONNAGE_ALARM_INFO>
{
    protected override void Handle(protoM2C_FLEET_TONNAGE_ALARM_INFO message)
    {
        message.DumpJO("******************messageHdlr_FLEET_TONNAGE_ALARM_INFO");
        // The first five arguments are all int, so their order has to be checked by eye against
        // GetFleetTogInfo.
        PlayerMainSceneParams.Instance.GetFleetTogInfo(
            message.msgType,
            message.fleetType,
            message.objectId,
            message.eventId,
            message.mailStrId,
            message.param_list
        );
    }
}

public sealed class messageHdlr_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET
    : MessageHdlr<proto_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET>
{
    protected override void Handle(proto_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET message)
    {
        DataPool.Instance.roleDataMgr.UpadteDowload(message.download_finish);
        // Carries the whole body, so listeners can read more than the download_finish value stored
        // above.
        EventEmitter.Instance.Emit(UIEventType.DOWNLOAD_SUCCESS, message.GetJO());
    }
}
