/*
 * Ties opcodes to the message objects that carry their contents and, for incoming messages, to the
 * handlers that act on them. Each class covers one area of the game, and its InitPkgHdlrAll calls
 * InitGame_Proto.Add once per opcode: with two arguments for a message that is sent, with a
 * handler as the third for one that is received. The classes do not call one another, so each
 * InitPkgHdlrAll has to be called from outside. A handler built on MessageHdlr<T> needs a T
 * registered beside it, so message and handler must be changed together. Apart from the
 * registrations, only the fight module does more: it also exempts a range of opcodes from the
 * interval control.
 */
using Saltmere.Core.Net;
using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Game.Net;

/// <summary>Registers the messages of the achievements.</summary>
public static class InitGame_Proto_Achievement
{
    public static void InitPkgHdlrAll()
    {
        // A request needs no handler, since its answer comes under an opcode of its own,
        // registered next.
        InitGame_Proto.Add(C2M_ACHIEVEMENT_REWARD_GET, new protoC2M_ACHIEVEMENT_REWARD_GET());
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_REWARD_GET,
            new protoM2C_ACHIEVEMENT_REWARD_GET(),
            new messageHdlr_M2C_ACHIEVEMENT_REWARD_GET()
        );
        // The query for finished achievements and its answer; the news that one has just been
        // finished uses M2C_ACHIEVEMENT_FINISHED further down.
        InitGame_Proto.Add(
            C2M_ACHIEVEMENT_FINISHED_QUERY,
            new protoC2M_ACHIEVEMENT_FINISHED_QUERY()
        );
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_FINISHED_QUERY,
            new protoM2C_ACHIEVEMENT_FINISHED_QUERY(),
            new messageHdlr_M2C_ACHIEVEMENT_FINISHED_QUERY()
        );
        InitGame_Proto.Add(C2M_ACHIEVEMENT_DETAIL_QUERY, new protoC2M_ACHIEVEMENT_DETAIL_QUERY());
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_DETAIL_QUERY,
            new protoM2C_ACHIEVEMENT_DETAIL_QUERY(),
            new messageHdlr_M2C_ACHIEVEMENT_DETAIL_QUERY()
        );
        // From here on the opcodes have no request beside them: the module only listens for these
        // changes.
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_CHANGED,
            new protoM2C_ACHIEVEMENT_CHANGED(),
            new messageHdlr_M2C_ACHIEVEMENT_CHANGED()
        );
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_FINISHED,
            new protoM2C_ACHIEVEMENT_FINISHED(),
            new messageHdlr_M2C_ACHIEVEMENT_FINISHED()
        );
        // Several finished achievements have their own opcode, message and handler, so a change to
        // the handling of a single one does not reach them.
        InitGame_Proto.Add(
            M2C_ACHIEVEMENT_FINISHED_MULTI,
            new protoM2C_ACHIEVEMENT_FINISHED_MULTI(),
            new messageHdlr_M2C_ACHIEVEMENT_FINISHED_MULTI()
        );
    }
}

/// <summary>Registers the messages of the fights.</summary>
public static class InitGame_Proto_Fight
{
    public static void InitPkgHdlrAll()
    {
        // Works on opcode numbers alone, so it does not depend on the registrations that follow.
        SetPkgIntervalControlAll();
        InitGame_Proto.Add(
            M2C_FIGHT_DAMAGE,
            new protoM2C_FIGHT_DAMAGE(),
            new messageHdlr_M2C_FIGHT_DAMAGE()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_EMERGENCY_REPAIR,
            new protoM2C_FIGHT_EMERGENCY_REPAIR(),
            new messageHdlr_M2C_FIGHT_EMERGENCY_REPAIR()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_CALL_REINFORCEMENT,
            new protoM2C_FIGHT_CALL_REINFORCEMENT(),
            new messageHdlr_M2C_FIGHT_CALL_REINFORCEMENT()
        );
        // The opcode, the message and the handler each spell their name differently here, so a
        // text search for one will not find the others.
        InitGame_Proto.Add(
            M2C_FIGHT_RELEASE_CAPATAINBUFF,
            new protoM2C_FIGHT_RELEASE_CAPTAINBUFF(),
            new messaheHdlr_M2C_FIGHT_CAPTAINBUFF()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_RECOVERSHIP_BLOOD,
            new protoM2C_FIGHT_RECOVER_BLOOD(),
            new messageHdlr_M2C_FIGHT_RECOVERSHIP_BLOOD()
        );
        // The opcode and the handler speak of a debuff and the message type of a firebuff; this
        // registration is what joins them.
        InitGame_Proto.Add(
            M2C_BATTLE_DEBUFF_STATE,
            new protoM2C_FIGHT_FIREBUFF_STATE(),
            new messageHdlr_M2C_FIGHT_DEBUFF_STATE()
        );
        // The end of an ordinary carbon battle. The event island reports its end under
        // M2C_BATTLE_HELLDOG_FINISHED, in proto_init_helldog, with another message and handler.
        InitGame_Proto.Add(
            M2C_BATTLE_CARBON_FINISHED,
            new protoM2C_FIGHT_FINISH(),
            new messageHdlr_M2C_FIGHT_FINISH()
        );
        // ATK and DEF data come under separate opcodes with separate types. When one side gains a
        // field, check whether the other needs it too.
        InitGame_Proto.Add(
            M2C_BATTLE_ATK_DATA,
            new protoM2C_FIGHT_ATK_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_DATA()
        );
        InitGame_Proto.Add(
            M2C_BATTLE_DEF_DATA,
            new protoM2C_FIGHT_DEF_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_DATA()
        );
        InitGame_Proto.Add(
            M2C_BATTLE_ISLAND_DATA,
            new protoM2C_FIGHT_ISLAND_DATA(),
            new messageHdlr_M2C_FIGHT_ISLAND_DATA()
        );
        // Stage changes and event changes are told apart by opcode; the trigger registered after
        // them is the only one of the three that is sent.
        InitGame_Proto.Add(
            M2C_BATTLE_CARBON_STAGE_CHANGE,
            new protoM2C_FIGHT_CARBON_STAGE_CHANGE(),
            new messageHdlr_M2C_FIGHT_CARBON_STAGE_CHANGE()
        );
        InitGame_Proto.Add(
            M2C_BATTLE_CARBON_EVENT_CHANGE,
            new protoM2C_FIGHT_CARBON_EVENT_CHANGE(),
            new messageHdlr_M2C_FIGHT_CARBON_EVENT_CHANGE()
        );
        InitGame_Proto.Add(
            C2M_BATTLE_CARBON_EVENT_TRIGGER,
            new proto_C2M_BATTLE_CARBON_EVENT_TRIGGER()
        );
        InitGame_Proto.Add(
            M2C_BATTLE_CARBON_ADD_BATTLE_DATA,
            new protoM2C_FIGHT_CARBON_ADD_BATTLE_DATA(),
            new messageHdlr_M2C_FIGHT_CARBON_ADD_BATTLE_DATA()
        );
        // The message type has M2C in its name, but the opcode is C2M and there is no handler: it
        // is registered as one that is sent.
        InitGame_Proto.Add(
            C2M_BATTLE_CARBON_CREATOR_STATE,
            new protoM2C_FIGHT_CARBON_CREATOR_STATE()
        );
        // These three are only sent; no answer to them is registered in this module.
        InitGame_Proto.Add(C2M_FIGHT_DEATH, new protoC2M_FIGHT_DEATH());
        InitGame_Proto.Add(C2M_FIGHT_REFRESH_SHIP_HP, new protoC2M_FIGHT_REFRESH_SHIP_HP());
        InitGame_Proto.Add(C2M_FIGHT_PVP_STAR_ADD, new protoC2M_FIGHT_PVP_STAR_ADD());
        // Ships and buildings each have an ATK and a DEF message, which makes four registrations,
        // apart from the M2C_BATTLE_ATK_DATA and M2C_BATTLE_DEF_DATA above.
        InitGame_Proto.Add(
            M2C_FIGHT_ATK_SHIP_DATA,
            new protoM2C_FIGHT_ATK_SHIP_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_SHIP_DATA()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_DEF_SHIP_DATA,
            new protoM2C_FIGHT_DEF_SHIP_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_SHIP_DATA()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_DEF_BUILD_DATA,
            new protoM2C_FIGHT_DEF_BUILD_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_BUILD_DATA()
        );
        InitGame_Proto.Add(
            M2C_FIGHT_ATK_BUILD_DATA,
            new protoM2C_FIGHT_ATK_BUILD_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_BUILD_DATA()
        );
    }

    /// <summary>A fight's messages never wait.</summary>
    public static void SetPkgIntervalControlAll()
    {
        // Both ends count, so 50 opcodes are exempted, 3101 and 3150 among them. The bounds are
        // plain numbers, not taken from the enum: a fight opcode numbered 3151 would not be
        // covered until the upper bound is raised.
        for (var opcode = 3101; opcode <= 3150; opcode++)
            PkgIntervalControl.Instance.AddNoCDPkg(opcode);
    }
}

/// <summary>Registers the messages of the activities.</summary>
public static class InitGame_Proto_Activity
{
    public static void InitPkgHdlrAll()
    {
        // The opcodes say ACTIVE_TASK where the message and handler types say ACTIVITY, so look
        // for both when tracing one of these messages.
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_CHANGED,
            new proto_M2C_ACTIVITY_CHANGED(),
            new messageHdlr_M2C_ACTIVITY_CHANGED()
        );
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_FINISH,
            new proto_M2C_ACTIVITY_FINISHED(),
            new messageHdlr_M2C_ACTIVITY_FINISHED()
        );
        // Finished list, details and general information are three separate queries, each followed
        // by the registration of its answer.
        InitGame_Proto.Add(C2M_ACTIVE_TASK_FINISHED_QUERY, new proto_C2M_ACTIVITY_FINISHED_QUERY());
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_FINISHED_QUERY,
            new proto_M2C_ACTIVITY_FINISHED_QUERY(),
            new messageHdlr_M2C_ACTIVITY_FINISHED_QUERY()
        );
        InitGame_Proto.Add(C2M_ACTIVE_TASK_DETAIL_QUERY, new proto_C2M_ACTIVITY_DETAIL_QUERY());
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_DETAIL_QUERY,
            new proto_M2C_ACTIVITY_DETAIL_QUERY(),
            new messageHdlr_M2C_ACTIVITY_DETAIL_QUERY()
        );
        InitGame_Proto.Add(C2M_ACTIVE_TASK_INFO_GET, new proto_C2M_ACTIVITY_INFO_GET());
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_INFO_GET,
            new proto_M2C_ACTIVITY_INFO_GET(),
            new messageHdlr_M2C_ACTIVITY_GET_INFO()
        );
        // Has no request beside it; the module only listens for the reset.
        InitGame_Proto.Add(
            M2C_RESET_ACTIVITY_INFO,
            new proto_M2C_ACTIVITY_RESET(),
            new messageHdlr_M2C_ACTIVITY_RESET()
        );
        // Rewards are fetched in three ways, for a task, for the day and for the week, each with
        // its own pair of opcodes and types. A change common to all rewards has to be made in each
        // pair.
        InitGame_Proto.Add(C2M_ACTIVE_TASK_REWARD_GET, new proto_C2M_ACTIVITY_REWARD_GET());
        InitGame_Proto.Add(
            M2C_ACTIVE_TASK_REWARD_GET,
            new proto_M2C_ACTIVITY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_REWARD_GET()
        );
        InitGame_Proto.Add(
            C2M_DAILY_ACTIVITY_REWARD_GET,
            new proto_C2M_ACTIVITY_DAILY_REWARD_GET()
        );
        InitGame_Proto.Add(
            M2C_DAILY_ACTIVITY_REWARD_GET,
            new proto_M2C_ACTIVITY_DAILY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_DAILY_REWARD_GET()
        );
        // The opcode says WEEK and the types say WEEKLY.
        InitGame_Proto.Add(
            C2M_WEEK_ACTIVITY_REWARD_GET,
            new proto_C2M_ACTIVITY_WEEKLY_REWARD_GET()
        );
        InitGame_Proto.Add(
            M2C_WEEK_ACTIVITY_REWARD_GET,
            new proto_M2C_ACTIVITY_WEEKLY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_WEEKLY_REWARD_GET()
        );
        // The one opcode in these modules with the prefix B2C; it is registered like any other
        // incoming message.
        InitGame_Proto.Add(
            B2C_NEW_NOTICE,
            new proto_B2C_ACTIVITY_NOTICE_GET(),
            new messageHdlr_B2C_ACTIVITY_NOTICE()
        );
        InitGame_Proto.Add(C2M_GET_ONLINE_GIFT_INFO, new proto_C2M_GET_ONLINE_GIFT_INFO());
        InitGame_Proto.Add(
            M2C_GET_ONLINE_GIFT_INFO,
            new proto_M2C_GET_ONLINE_GIFT_INFO(),
            new messageHdlr_M2C_GET_ONLINE_GIFT_INFO()
        );
        // Only the request is registered here, with no answer beside it, unlike the menu state
        // that follows.
        InitGame_Proto.Add(C2M_PAY_JOIN_ACTIVITY, new proto_C2M_PAY_JOIN_ACTIVITY());
        InitGame_Proto.Add(C2M_GET_ACTIVITY_MENU_STATE, new proto_C2M_GET_ACTIVITY_MENU_STATE());
        InitGame_Proto.Add(
            M2C_GET_ACTIVITY_MENU_STATE,
            new proto_M2C_GET_ACTIVITY_MENU_STATE(),
            new messageHdlr_M2C_GET_ACTIVITY_MENU_STATE()
        );
    }
}

/// <summary>Registers the messages of the event island.</summary>
public static class proto_init_helldog
{
    public static void InitPkgHdlrAll()
    {
        // Asks for the event island's state. The answer below refreshes hellDogDataMgr and then
        // fires OnHellDogChange.
        InitGame_Proto.Add(C2M_HELL_DOG_STATE_GET, new protoC2M_HELLDOG_GETSTATE());
        InitGame_Proto.Add(
            M2C_HELL_DOG_STATE_GET,
            new protM2C_HELLDOG_STATEGET(),
            new messageHdlr_M2C_HELLDOG_STATEGET()
        );
        // Its handler passes the body on as the FIGHT_FINISH event and leaves hellDogDataMgr
        // alone.
        InitGame_Proto.Add(
            M2C_BATTLE_HELLDOG_FINISHED,
            new protM2C_HELLDOG_FINISHED(),
            new messageHdlr_M2C_HELLDOG_FINISHED()
        );
    }
}

/// <summary>Registers the messages of the rewards.</summary>
public static class proto_init_reward
{
    public static void InitPkgHdlrAll()
    {
        // This message refuses a body without a result object, as its unpackFrom then returns
        // false.
        InitGame_Proto.Add(
            M2C_REWARD_RECIVER,
            new protoM2C_REWARD_RECIVER(),
            new messageHdlr_M2C_REWARD_RECIVER()
        );
    }
}

/// <summary>Registers the messages of the shop.</summary>
public static class proto_init_shop
{
    public static void InitPkgHdlrAll()
    {
        // The opcode speaks of hot sales and the types of a gift notification; the offer ends up
        // in shopDataMgr.
        InitGame_Proto.Add(
            M2C_GIFT_SHOP_NOTIFY_HOTSALES,
            new protM2C_GIFT_NOTIFICATION(),
            new messageHdlr_M2C_GIFT_NOTIFICATION()
        );
    }
}

/// <summary>Registers the messages of the ships.</summary>
public static class proto_init_ship
{
    public static void InitPkgHdlrAll()
    {
        // One registration serves all the parts of a long list, since they arrive under the same
        // opcode.
        InitGame_Proto.Add(
            M2C_USER_SHIP_INFO_SHIP_LIST,
            new protoM2C_USER_SHIP_INFO_SHIP_LIST(),
            new messageHdlr_M2C_USER_SHIP_INFO_SHIP_LIST()
        );
    }
}

/// <summary>Registers the messages of the guild.</summary>
public static class proto_init_GuildLog
{
    public static void InitPkgHdlrAll()
    {
        // Brings only the type of the log, which the handler passes to guildDataMgr.
        InitGame_Proto.Add(
            M2C_GuildLog_ReceiveLog,
            new proto_M2C_Guild_Request_NewGuildLogMsgType(),
            new messageHdlr_M2C_Guild_Request_NewGuildLogMsgType()
        );
        // The opcode says UNION where the types say GUILD; both mean the chat that ends in
        // ChatData.
        InitGame_Proto.Add(
            M2C_UNION_CHAT_NEW_MSG,
            new proto_M2C_GUILD_CHAT(),
            new messageHdlr_M2C_GUILD_CHAT()
        );
    }
}

/// <summary>Registers the messages of the buildings.</summary>
public static class InitGame_Proto_Build
{
    public static void InitPkgHdlrAll()
    {
        // The message has no fields; its arrival alone makes the handler fire OnPathNeedReload.
        InitGame_Proto.Add(
            M2C_BUILD_RELOAD_ROAD,
            new proto_M2C_Build_Reload(),
            new messageHdlr_M2C_BUILD_RELOAD()
        );
        // The handler's name lacks the M2C that the opcode has, which matters when searching by
        // name.
        InitGame_Proto.Add(
            M2C_USER_BUILD_INFO_BUILD_LIST,
            new protoM2C_USER_BUILD_INFO_BUILD_LIST(),
            new messageHdlr_USER_BUILD_INFO_BUILD_LIST()
        );
    }
}

/// <summary>Registers the messages of the raids.</summary>
public static class InitGame_Proto_Pvp
{
    public static void InitPkgHdlrAll()
    {
        InitGame_Proto.Add(CM_MSG_PVP_ISLAND_FIGHT_CANCEL, new protoC2M_PVP_BATTLE_CANCEL());
        // Being kicked concerns the whole session, not just raids, yet it is registered here:
        // without this module's call the logout in messageHdlr_M2C_BE_KICK would not be tied to
        // its opcode.
        InitGame_Proto.Add(M2C_BE_KICK, new protoM2C_BE_KICK(), new messageHdlr_M2C_BE_KICK());
    }
}

/// <summary>Registers the messages of the arena.</summary>
public static class proto_init_arena
{
    public static void InitPkgHdlrAll()
    {
        // The four arena opcodes share one message type but get an object each, so the body held
        // for one is not replaced by that of another. The handler decides which key is read.
        InitGame_Proto.Add(
            M2C_ARENA_NEW_BATTLE_LOG,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_NEW_BATTLE_LOG()
        );
        // Its handler ignores the body, so the message type matters little here; the other three
        // handlers depend on its data field.
        InitGame_Proto.Add(
            M2C_ARENA_SECTION_RANKING_CHANGE,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_ARENA_SECTION_RANKING_CHANGE()
        );
        InitGame_Proto.Add(
            M2C_ARENA_SECTION_RANKING_REWARD,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_ARENA_SECTION_RANKING_REWARD()
        );
        // Brings the address of a replay, and its handler raises the same event as a new battle
        // log.
        InitGame_Proto.Add(
            M2C_ARENA_BATTLE_REPLAY_URL,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_NEW_BATTLE_LOG_URL()
        );
    }
}

/// <summary>Registers the messages of the bag.</summary>
public static class proto_bag_init
{
    public static void InitPkgHdlrAll()
    {
        // The three bag lists have the same layout, with the items under bag_list. Pairing an
        // opcode with the wrong type would therefore still read items, but file them as the wrong
        // kind.
        InitGame_Proto.Add(
            M2C_USER_PLANE_INFO_PLANE_LIST,
            new protoM2C_USER_PLANE_INFO_PLANE_LIST(),
            new messageHdlr_M2C_USER_PLANE_INFO_PLANE_LIST()
        );
        InitGame_Proto.Add(
            M2C_USER_GUN_INFO_GUN_LIST,
            new protoM2C_USER_GUN_INFO_GUN_LIST(),
            new messageHdlr_M2C_USER_GUN_INFO_GUN_LIST()
        );
        InitGame_Proto.Add(
            M2C_USER_EQUIP_INFO_EQUIP_LIST,
            new protoM2C_USER_EQUIP_INFO_EQUIP_LIST(),
            new messageHdlr_M2C_USER_EQUIP_INFO_EQUIP_LIST()
        );
    }
}

/// <summary>Registers the messages of the fleets' load.</summary>
public static class proto_init_FleetTogInfo
{
    public static void InitPkgHdlrAll()
    {
        // Incoming only: the handler spreads the alarm's values over the arguments of
        // GetFleetTogInfo.
        InitGame_Proto.Add(
            M2C_FLEET_TONNAGE_ALARM_INFO,
            new protoM2C_FLEET_TONNAGE_ALARM_INFO(),
            new messageHdlr_M2C_FLEET_TONNAGE_ALARM_INFO()
        );
    }
}

/// <summary>Registers the messages of the split package.</summary>
public static class proto_init_download
{
    public static void InitPkgHdlrAll()
    {
        // The request adds no fields of its own; the answer registered below brings
        // download_finish, which the handler stores before it raises DOWNLOAD_SUCCESS.
        InitGame_Proto.Add(
            C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET,
            new proto_C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET()
        );
        InitGame_Proto.Add(
            M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET,
            new proto_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET(),
            new messageHdlr_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET()
        );
    }
}
