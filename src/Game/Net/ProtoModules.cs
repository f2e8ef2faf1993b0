using Saltmere.Core.Net;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Net;

/// <summary>Registers the messages of the achievements.</summary>
public static class InitGame_Proto_Achievement
{
    public static void InitPkgHdlrAll()
    {
        InitGame_Proto.Add(7195, new protoC2M_ACHIEVEMENT_REWARD_GET());
        InitGame_Proto.Add(
            7196,
            new protoM2C_ACHIEVEMENT_REWARD_GET(),
            new messageHdlr_M2C_ACHIEVEMENT_REWARD_GET()
        );
        InitGame_Proto.Add(7191, new protoC2M_ACHIEVEMENT_FINISHED_QUERY());
        InitGame_Proto.Add(
            7192,
            new protoM2C_ACHIEVEMENT_FINISHED_QUERY(),
            new messageHdlr_M2C_ACHIEVEMENT_FINISHED_QUERY()
        );
        InitGame_Proto.Add(7193, new protoC2M_ACHIEVEMENT_DETAIL_QUERY());
        InitGame_Proto.Add(
            7194,
            new protoM2C_ACHIEVEMENT_DETAIL_QUERY(),
            new messageHdlr_M2C_ACHIEVEMENT_DETAIL_QUERY()
        );
        InitGame_Proto.Add(
            7185,
            new protoM2C_ACHIEVEMENT_CHANGED(),
            new messageHdlr_M2C_ACHIEVEMENT_CHANGED()
        );
        InitGame_Proto.Add(
            7186,
            new protoM2C_ACHIEVEMENT_FINISHED(),
            new messageHdlr_M2C_ACHIEVEMENT_FINISHED()
        );
        InitGame_Proto.Add(
            7187,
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
        SetPkgIntervalControlAll();
        InitGame_Proto.Add(3108, new protoM2C_FIGHT_DAMAGE(), new messageHdlr_M2C_FIGHT_DAMAGE());
        InitGame_Proto.Add(
            3109,
            new protoM2C_FIGHT_EMERGENCY_REPAIR(),
            new messageHdlr_M2C_FIGHT_EMERGENCY_REPAIR()
        );
        InitGame_Proto.Add(
            3110,
            new protoM2C_FIGHT_CALL_REINFORCEMENT(),
            new messageHdlr_M2C_FIGHT_CALL_REINFORCEMENT()
        );
        InitGame_Proto.Add(
            3113,
            new protoM2C_FIGHT_RECOVER_BLOOD(),
            new messageHdlr_M2C_FIGHT_RECOVERSHIP_BLOOD()
        );
        InitGame_Proto.Add(
            3114,
            new protoM2C_FIGHT_FIREBUFF_STATE(),
            new messageHdlr_M2C_FIGHT_DEBUFF_STATE()
        );
        InitGame_Proto.Add(3111, new protoM2C_FIGHT_FINISH(), new messageHdlr_M2C_FIGHT_FINISH());
        InitGame_Proto.Add(
            3115,
            new protoM2C_FIGHT_ATK_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_DATA()
        );
        InitGame_Proto.Add(
            3116,
            new protoM2C_FIGHT_DEF_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_DATA()
        );
        InitGame_Proto.Add(
            3124,
            new protoM2C_FIGHT_ISLAND_DATA(),
            new messageHdlr_M2C_FIGHT_ISLAND_DATA()
        );
        InitGame_Proto.Add(
            3117,
            new protoM2C_FIGHT_CARBON_STAGE_CHANGE(),
            new messageHdlr_M2C_FIGHT_CARBON_STAGE_CHANGE()
        );
        InitGame_Proto.Add(
            3118,
            new protoM2C_FIGHT_CARBON_EVENT_CHANGE(),
            new messageHdlr_M2C_FIGHT_CARBON_EVENT_CHANGE()
        );
        InitGame_Proto.Add(3119, new proto_C2M_BATTLE_CARBON_EVENT_TRIGGER());
        InitGame_Proto.Add(
            3120,
            new protoM2C_FIGHT_CARBON_ADD_BATTLE_DATA(),
            new messageHdlr_M2C_FIGHT_CARBON_ADD_BATTLE_DATA()
        );
        InitGame_Proto.Add(3121, new protoM2C_FIGHT_CARBON_CREATOR_STATE());
        InitGame_Proto.Add(3130, new protoC2M_FIGHT_DEATH());
        InitGame_Proto.Add(3131, new protoC2M_FIGHT_REFRESH_SHIP_HP());
        InitGame_Proto.Add(3132, new protoC2M_FIGHT_PVP_STAR_ADD());
        InitGame_Proto.Add(
            3126,
            new protoM2C_FIGHT_ATK_SHIP_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_SHIP_DATA()
        );
        InitGame_Proto.Add(
            3125,
            new protoM2C_FIGHT_DEF_SHIP_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_SHIP_DATA()
        );
        InitGame_Proto.Add(
            3128,
            new protoM2C_FIGHT_DEF_BUILD_DATA(),
            new messageHdlr_M2C_FIGHT_DEF_BUILD_DATA()
        );
        InitGame_Proto.Add(
            3127,
            new protoM2C_FIGHT_ATK_BUILD_DATA(),
            new messageHdlr_M2C_FIGHT_ATK_BUILD_DATA()
        );
    }

    /// <summary>A fight's messages never wait.</summary>
    public static void SetPkgIntervalControlAll()
    {
        for (var opcode = 3101; opcode <= 3150; opcode++)
            PkgIntervalControl.Instance.AddNoCDPkg(opcode);
    }
}

/// <summary>Registers the messages of the activities.</summary>
public static class InitGame_Proto_Activity
{
    public static void InitPkgHdlrAll()
    {
        InitGame_Proto.Add(
            7241,
            new proto_M2C_ACTIVITY_CHANGED(),
            new messageHdlr_M2C_ACTIVITY_CHANGED()
        );
        InitGame_Proto.Add(
            7242,
            new proto_M2C_ACTIVITY_FINISHED(),
            new messageHdlr_M2C_ACTIVITY_FINISHED()
        );
        InitGame_Proto.Add(7247, new proto_C2M_ACTIVITY_FINISHED_QUERY());
        InitGame_Proto.Add(
            7248,
            new proto_M2C_ACTIVITY_FINISHED_QUERY(),
            new messageHdlr_M2C_ACTIVITY_FINISHED_QUERY()
        );
        InitGame_Proto.Add(7249, new proto_C2M_ACTIVITY_DETAIL_QUERY());
        InitGame_Proto.Add(
            7250,
            new proto_M2C_ACTIVITY_DETAIL_QUERY(),
            new messageHdlr_M2C_ACTIVITY_DETAIL_QUERY()
        );
        InitGame_Proto.Add(7254, new proto_C2M_ACTIVITY_INFO_GET());
        InitGame_Proto.Add(
            7255,
            new proto_M2C_ACTIVITY_INFO_GET(),
            new messageHdlr_M2C_ACTIVITY_GET_INFO()
        );
        InitGame_Proto.Add(
            7260,
            new proto_M2C_ACTIVITY_RESET(),
            new messageHdlr_M2C_ACTIVITY_RESET()
        );
        InitGame_Proto.Add(7251, new proto_C2M_ACTIVITY_REWARD_GET());
        InitGame_Proto.Add(
            7252,
            new proto_M2C_ACTIVITY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_REWARD_GET()
        );
        InitGame_Proto.Add(7256, new proto_C2M_ACTIVITY_DAILY_REWARD_GET());
        InitGame_Proto.Add(
            7257,
            new proto_M2C_ACTIVITY_DAILY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_DAILY_REWARD_GET()
        );
        InitGame_Proto.Add(7258, new proto_C2M_ACTIVITY_WEEKLY_REWARD_GET());
        InitGame_Proto.Add(
            7259,
            new proto_M2C_ACTIVITY_WEEKLY_REWARD_GET(),
            new messageHdlr_M2C_ACTIVITY_WEEKLY_REWARD_GET()
        );
        InitGame_Proto.Add(
            7611,
            new proto_B2C_ACTIVITY_NOTICE_GET(),
            new messageHdlr_B2C_ACTIVITY_NOTICE()
        );
        InitGame_Proto.Add(7651, new proto_C2M_GET_ONLINE_GIFT_INFO());
        InitGame_Proto.Add(
            7652,
            new proto_M2C_GET_ONLINE_GIFT_INFO(),
            new messageHdlr_M2C_GET_ONLINE_GIFT_INFO()
        );
        InitGame_Proto.Add(7693, new proto_C2M_PAY_JOIN_ACTIVITY());
        InitGame_Proto.Add(7691, new proto_C2M_GET_ACTIVITY_MENU_STATE());
        InitGame_Proto.Add(
            7692,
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
        InitGame_Proto.Add(7272, new protoC2M_HELLDOG_GETSTATE());
        InitGame_Proto.Add(
            7273,
            new protM2C_HELLDOG_STATEGET(),
            new messageHdlr_M2C_HELLDOG_STATEGET()
        );
        InitGame_Proto.Add(
            7274,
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
        InitGame_Proto.Add(
            7331,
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
        InitGame_Proto.Add(
            7361,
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
        InitGame_Proto.Add(
            7423,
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
        InitGame_Proto.Add(
            7391,
            new proto_M2C_Guild_Request_NewGuildLogMsgType(),
            new messageHdlr_M2C_Guild_Request_NewGuildLogMsgType()
        );
        InitGame_Proto.Add(7392, new proto_M2C_GUILD_CHAT(), new messageHdlr_M2C_GUILD_CHAT());
    }
}

/// <summary>Registers the messages of the buildings.</summary>
public static class InitGame_Proto_Build
{
    public static void InitPkgHdlrAll()
    {
        InitGame_Proto.Add(7451, new proto_M2C_Build_Reload(), new messageHdlr_M2C_BUILD_RELOAD());
        InitGame_Proto.Add(
            7426,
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
        InitGame_Proto.Add(4438, new protoC2M_PVP_BATTLE_CANCEL());
        InitGame_Proto.Add(4440, new protoM2C_BE_KICK(), new messageHdlr_M2C_BE_KICK());
    }
}

/// <summary>Registers the messages of the arena.</summary>
public static class proto_init_arena
{
    public static void InitPkgHdlrAll()
    {
        InitGame_Proto.Add(
            7488,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_NEW_BATTLE_LOG()
        );
        InitGame_Proto.Add(
            7489,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_ARENA_SECTION_RANKING_CHANGE()
        );
        InitGame_Proto.Add(
            7490,
            new proto_M2C_NEW_BATTLE_LOG(),
            new messageHdlr_M2C_ARENA_SECTION_RANKING_REWARD()
        );
        InitGame_Proto.Add(
            7491,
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
        InitGame_Proto.Add(
            7427,
            new protoM2C_USER_PLANE_INFO_PLANE_LIST(),
            new messageHdlr_M2C_USER_PLANE_INFO_PLANE_LIST()
        );
        InitGame_Proto.Add(
            7428,
            new protoM2C_USER_GUN_INFO_GUN_LIST(),
            new messageHdlr_M2C_USER_GUN_INFO_GUN_LIST()
        );
        InitGame_Proto.Add(
            7429,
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
        InitGame_Proto.Add(
            7511,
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
        InitGame_Proto.Add(7694, new proto_C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET());
        InitGame_Proto.Add(
            7695,
            new proto_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET(),
            new messageHdlr_M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET()
        );
    }
}
