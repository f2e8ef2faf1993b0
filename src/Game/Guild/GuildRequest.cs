using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>Asks the server for all that a guild can do: its members, settings and buildings.</summary>
public sealed partial class GuildRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.GUILD_INFO, empty_JO);

    public void Create(
        string name,
        int icon,
        string codeName,
        int cupLimit,
        int check,
        int language
    ) =>
        Request(
            ProtocolRoute.GUILD_CREATE,
            new JsonData
            {
                ["name"] = name,
                ["badge"] = icon,
                ["code"] = codeName,
                ["prize_limit"] = cupLimit,
                ["is_check"] = check,
                ["language"] = language,
            }
        );

    public void CheckGuildName(string guildName) =>
        Request(ProtocolRoute.GUILD_CHECK_GUILDNAME, new JsonData { ["union_name"] = guildName });

    public void CheckGuildCode(string codeName) =>
        Request(ProtocolRoute.GUILD_CHECK_GUILDCODE, new JsonData { ["code_name"] = codeName });

    public void GetOwnDetailInfo() => Request(ProtocolRoute.GUILD_GET_OWN_DETAIL_INFO, empty_JO);

    public void GetDetailInfo(int guild_id) =>
        Claim(ProtocolRoute.GUILD_GET_DETAIL_INFO, new JsonData { ["union_id"] = guild_id });

    public void GetMemberList(int guildId)
    {
        var guild = new JsonData { ["union_id"] = guildId };
        // An owner needs an answer of his own; without one it opens a window.
        if (Owner != null)
            Request(ProtocolRoute.GUILD_MEMBERLIST_GET, guild);
        else
            Claim(ProtocolRoute.GUILD_MEMBERLIST_GET, guild);
    }

    public void GetMemberInfo(long memberId) =>
        Claim(ProtocolRoute.GUILD_GET_MEMBER_DETAIL_INFO, new JsonData { ["cid"] = memberId });

    public void GetRankList() => Request(ProtocolRoute.GUILD_RANK_LIST, empty_JO);

    public void QueryGuild(string name) =>
        Request(ProtocolRoute.GUILD_QUERY, new JsonData { ["name"] = name });

    public void QueryJoinGuildList(int page) =>
        Request(ProtocolRoute.GUILD_JOINLIST, new JsonData { ["page"] = page });

    public void Quit() => Request(ProtocolRoute.GUILD_QUIT, empty_JO);

    public void Dismiss() => Request(ProtocolRoute.GUILD_DISMISS, empty_JO);

    public void Transfer(long userID) =>
        Request(ProtocolRoute.GUILD_TRANSFER, new JsonData { ["set_uid"] = userID });

    public void ApplyJoin(int guild_id) =>
        Request(ProtocolRoute.GUILD_APPLY_JOIN, new JsonData { ["union_id"] = guild_id });

    public void RevokeJoin(int guild_id) =>
        Request(ProtocolRoute.GUILD_REVOKE_JOIN, new JsonData { ["union_id"] = guild_id });

    public void GetApplyUnionList() => Request(ProtocolRoute.GUILD_APPLY_UNION_LIST, empty_JO);

    public void GetApplyList(int guild_id) =>
        Request(ProtocolRoute.GUILD_APPLY_LIST, new JsonData { ["union_id"] = guild_id });

    public void AcceptEntry(long uid) =>
        Request(ProtocolRoute.GUILD_ENTRY_ACCEPT, new JsonData { ["apply_cid"] = uid });

    public void Refuse(long uid) =>
        Request(ProtocolRoute.GUILD_REFUSE, new JsonData { ["apply_cid"] = uid });

    public void PassAll() => Request(ProtocolRoute.GUILD_ENTRY_ACCEPT_ALL, empty_JO);

    public void RefuseAll() => Request(ProtocolRoute.GUILD_REFUSE_ALL, empty_JO);

    public void SetPosition(long uid, int position) =>
        Request(
            ProtocolRoute.GUILD_SET_POSITION,
            new JsonData { ["set_uid"] = uid, ["position"] = position }
        );

    public void UpTitle(long cid) =>
        Request(ProtocolRoute.GUILD_UP_PROFESSIONAL_TITLE, new JsonData { ["cid"] = cid });

    public void DownTitle(long cid) =>
        Request(ProtocolRoute.GUILD_DOWN_PROFESSIONAL_TITLE, new JsonData { ["cid"] = cid });

    public void KickMember(long uid) =>
        Request(ProtocolRoute.GUILD_KICK_MEMBER, new JsonData { ["kick_cid"] = uid });

    public void Retire() => Request(ProtocolRoute.GUILD_RETIRE, empty_JO);

    public void SetPrivilege(JsonData positions, JsonData percentage) =>
        Request(
            ProtocolRoute.GUILD_PRIVILEGE_SETTING,
            new JsonData { ["attack_limit"] = positions, ["profit_percent"] = percentage }
        );

    public void PermissionList(int position, JsonData list) =>
        Request(
            ProtocolRoute.GUILD_PERMISSION_LIST,
            new JsonData { ["position"] = position, ["permission_list"] = list }
        );

    public void ResourcePercent(JsonData list) =>
        Request(ProtocolRoute.GUILD_RES_PERCENT, new JsonData { ["res_percent_list"] = list });

    public void SetGuildBadge(int badge) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["badge"] = badge });

    public void SetGuildSlogan(string slogan) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["slogan"] = slogan });

    public void SetGuildNotification(string notification) =>
        Request(
            ProtocolRoute.GUILD_SET_BASIC_INFO,
            new JsonData { ["notification"] = notification }
        );

    public void SetBulletin(string des) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["des"] = des });

    public void SetLanguage(int language) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["language"] = language });

    public void SetCupLimit(int id) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["prize_limit"] = id });

    public void SetIsCheck(int id) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["is_check"] = id });

    public void SetCode(string codeName) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["code_name"] = codeName });

    public void SetName(string name) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["name"] = name });

    public void SetJoinLevel(int level) =>
        Request(ProtocolRoute.GUILD_SET_BASIC_INFO, new JsonData { ["join_need_lv"] = level });

    public void GetBuildListInfo() => Request(ProtocolRoute.GUILD_GET_BUILD_LIST_INFO, empty_JO);

    public void MainLocationInfo() => Request(ProtocolRoute.GUILD_MAIN_LOCATION_INFO, empty_JO);

    public void CreateBuilding(int buildType) =>
        Request(ProtocolRoute.GUILD_BUILD, new JsonData { ["build_type"] = buildType });

    public void BuildingUpgrade(int buildId) =>
        Request(ProtocolRoute.GUILD_UPGRADE, new JsonData { ["build_id"] = buildId });

    public void BuildingTimeRefresh(int buildId) =>
        Request(ProtocolRoute.GUILD_BUILDING_TIME_REFRESH, new JsonData { ["build_id"] = buildId });

    public void BuildingAccelerate(int buildId) =>
        Pay(ProtocolRoute.GUILD_BUILDING_ACCELERATE, new JsonData { ["build_id"] = buildId });

    public void UpgradeAccelerater(int buildID, int type, int times) =>
        Pay(
            ProtocolRoute.GUILD_BUILDING_ACCELERATE,
            new JsonData
            {
                ["build_id"] = buildID,
                ["res_type"] = type,
                ["times"] = times,
            }
        );

    public void GetUpgradeAccelerateList(int id) =>
        Request(
            ProtocolRoute.GUILD_BUILD_UPGRADE_ACCELERATE_LIST,
            new JsonData { ["build_id"] = id }
        );

    public void ClearBuildCDTime() => Request(ProtocolRoute.GUILD_CLEAR_CD_TIME, empty_JO);

    public void Donate(int gold, int oil, int steel, int aluminum) =>
        Request(
            ProtocolRoute.GUILD_RES_DONATE,
            new JsonData
            {
                ["gold"] = gold,
                ["oil"] = oil,
                ["steel"] = steel,
                ["aluminum"] = aluminum,
            }
        );

    public void GetGoldFromBuild(int buildid) =>
        Request(ProtocolRoute.GUILD_GET_GOLD_FROM_BUILD, new JsonData { ["build_id"] = buildid });

    public void GetOilFromBuild(int buildid) =>
        Request(ProtocolRoute.GUILD_GET_OIL_FROM_BUILD, new JsonData { ["build_id"] = buildid });

    public void GetSteelFromBuild(int buildid) =>
        Request(ProtocolRoute.GUILD_GET_STEEL_FROM_BUILD, new JsonData { ["build_id"] = buildid });

    public void GetAluminumFromBuild(int buildid) =>
        Request(
            ProtocolRoute.GUILD_GET_ALUMINUM_FROM_BUILD,
            new JsonData { ["build_id"] = buildid }
        );

    public void AirportHandlerSetFormation(int formation_type) =>
        Request(
            ProtocolRoute.UNION_BUILDING_AIRPORT_SET_FORMATION,
            new JsonData { ["formation_type"] = formation_type }
        );

    public void GunPlatformHandlerSetAtkType(int build_id, int attack_type) =>
        Request(
            ProtocolRoute.UNION_BUILDING_GUM_PLATFORM_SET_ATK_TYPE,
            new JsonData { ["build_id"] = build_id, ["attack_type"] = attack_type }
        );

    public void PortHandlerSetFleet(int fleet_type) =>
        Request(
            ProtocolRoute.UNION_BUILDING_PORT_SET_FLEET,
            new JsonData { ["fleet_type"] = fleet_type }
        );

    public void SkillInfo() => Request(ProtocolRoute.GUILD_SKILL_INFO, empty_JO);

    public void SkillResearch(int skillId) =>
        Request(ProtocolRoute.GUILD_SKILL_RESEARCH, new JsonData { ["skill_id"] = skillId });

    public void SkillUpgrade(int skillId) =>
        Request(ProtocolRoute.GUILD_SKILL_UPGRADE, new JsonData { ["skill_id"] = skillId });

    public void SkillRefresh(int skillId) =>
        Request(ProtocolRoute.GUILD_SKILL_REFRESH, new JsonData { ["skill_id"] = skillId });

    public void SkillAccelerate(int skillId) =>
        Request(ProtocolRoute.GUILD_SKILL_ACCELERATE, new JsonData { ["skill_id"] = skillId });

    public void ClearSkillCDTime() => Request(ProtocolRoute.GUILD_SKILL_CLEAR_CD_TIME, empty_JO);
}
