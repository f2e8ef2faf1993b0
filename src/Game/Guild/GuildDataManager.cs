using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The player's guild and his own standing in it. What the server doesn't name stays as it was.</summary>
public sealed class GuildDataManager()
    : DataManager(ProtocolFeature.OnGuild, scripts => scripts.CB_OnGuildChange)
{
    /// <summary>What the holders of each title may do, the president's first.</summary>
    private readonly Dictionary<int, GuildPriviledgeItemData> priviledgeList = [];

    public string Code { get; private set; } = "";

    public string Name { get; private set; } = "";

    public string Description { get; private set; } = "";

    public string Slogan { get; private set; } = "";

    public string Notification { get; private set; } = "";

    public int NotificationTime { get; private set; }

    /// <summary>Whether somebody decides on those who want to join.</summary>
    public bool IsCheck { get; private set; }

    public int CupLimit { get; private set; }

    public int Cup { get; private set; }

    public int Position { get; private set; }

    public int AttackNumber { get; private set; }

    public int VictoryNumber { get; private set; }

    public int BuildAcclerateNumber { get; private set; }

    public int BuildAcclerateLimitTime { get; private set; }

    public int SkillAcclerateNumber { get; private set; }

    public int SkillAcclerateLimitTime { get; private set; }

    public int Icon { get; private set; }

    public int RequireLevel { get; private set; }

    public int MaxMemberNumberLimit { get; private set; }

    public int CurrentMemberNumber { get; private set; }

    public int Level { get; private set; }

    public string PresidentName { get; private set; } = "";

    public int Language { get; private set; }

    public int Power { get; private set; }

    public int ShipNum { get; private set; }

    public int Gold { get; private set; }

    public int Oil { get; private set; }

    public int Steel { get; private set; }

    public int Aluminum { get; private set; }

    /// <summary>The player's own coins of the guild.</summary>
    public int UnionCoin { get; private set; }

    /// <summary>What the player has done for the guild.</summary>
    public int ContributionValue { get; private set; }

    /// <summary>The list of members is out of date.</summary>
    public bool NeedUpdate { get; set; }

    /// <summary>The kind of the newest entry in the guild's log; 0 once it was seen.</summary>
    public int NewLogType { get; set; }

    /// <summary>Whether the server has told of the guild since the login.</summary>
    public bool IsGetInfo { get; private set; }

    /// <summary>The buildings by their types.</summary>
    public Dictionary<int, GuildBuildItemData> DicBuilds { get; } = [];

    /// <summary>The same buildings for scripts, in the order in which the server has told of them.</summary>
    public List<GuildBuildItemData> BuildList { get; } = [];

    // What only scripts fill and read.
    public JsonData? ProfitPercent { get; set; }

    public JsonData? AttackPercent { get; set; }

    public List<GuildLogItemData> GuildLogItemDataList { get; } = [];

    public int AttackStrongholdId { get; set; }

    public void InitBaseInfo(JsonData? jo)
    {
        IsGetInfo = true;
        ReadCommon(jo);
        IsCheck = JsonUtil.GetBool(jo, "is_check", IsCheck);
        CupLimit = JsonUtil.GetInt32(jo, "prize_limit", CupLimit);
        Cup = JsonUtil.GetInt32(jo, "prize", Cup);
        Slogan = JsonUtil.GetString(jo, "slogan", Slogan)!;
        var notice = JsonUtil.GetJsonObject(jo, "notification");
        Notification = JsonUtil.GetString(notice, "content", Notification)!;
        NotificationTime = JsonUtil.GetInt32(notice, "time", NotificationTime);
        UnionCoin = JsonUtil.GetInt32(jo, "union_coin", UnionCoin);
        InitPriviledge(jo);
    }

    public void CallCB_GuildDataAnalysis() => base.Tell();

    protected override void Tell() => CallCB_GuildDataAnalysis();

    /// <summary>What only scripts ask for: the guild's stores, and the rights of its titles.</summary>
    public void InitGroup(JsonData? jo)
    {
        ReadCommon(jo);
        Description = JsonUtil.GetString(jo, "des", Description)!;
        PresidentName = JsonUtil.GetString(jo, "president_name", PresidentName)!;
        RequireLevel = JsonUtil.GetInt32(jo, "join_need_lv", RequireLevel);
        Level = JsonUtil.GetInt32(jo, "lv", Level);
        ShipNum = JsonUtil.GetInt32(jo, "ship_num", ShipNum);
        Gold = JsonUtil.GetInt32(jo, "gold", Gold);
        Oil = JsonUtil.GetInt32(jo, "oil", Oil);
        Steel = JsonUtil.GetInt32(jo, "steel", Steel);
        Aluminum = JsonUtil.GetInt32(jo, "aluminum", Aluminum);
        InitPriviledge(jo);
    }

    public void InitPriviledge(JsonData? jo)
    {
        if (JsonUtil.GetObjAsHash(jo, "permission") == null)
            return;
        priviledgeList.Clear();
        foreach (var sent in JsonUtil.GetValues(jo, "permission"))
        {
            var rights = new GuildPriviledgeItemData();
            rights.Init(sent);
            priviledgeList.Add(priviledgeList.Count + 1, rights);
        }
    }

    public bool HasPriviledge(int iGuildPriviledgeType) =>
        GetPriviledge(Position)?.PermissionList.Contains(iGuildPriviledgeType) == true;

    public GuildPriviledgeItemData? GetPriviledge(int position) =>
        priviledgeList.GetValueOrDefault(position);

    /// <summary>Takes over the buildings that came.</summary>
    public void UpdateBuild(JsonData? jo)
    {
        var list = jo?["build_list"];
        var entries = list is { IsArray: true }
            ? list.Items.Select((sent, at) => (Type: at + 1, Sent: sent))
            : (list?.Members ?? []).Select(each => (Type: ToType(each.Key), Sent: each.Value));
        foreach (var (type, sent) in entries)
        {
            if (type == 0)
                continue;
            if (!DicBuilds.TryGetValue(type, out var building))
            {
                DicBuilds.Add(type, building = new GuildBuildItemData());
                BuildList.Add(building);
            }
            building.Init(sent, type);
        }

        static int ToType(string key) =>
            int.TryParse(key, CultureInfo.InvariantCulture, out var type) ? type : 0;
    }

    /// <summary>Buildings are known by their type.</summary>
    public GuildBuildItemData? GetBuildItemById(int buildId) =>
        DicBuilds.GetValueOrDefault(buildId);

    public GuildBuildItemData? GetGuildBuildByType(int iGuildBuildType) =>
        DicBuilds.GetValueOrDefault(iGuildBuildType);

    public int GetGuildMainFortLevel() => GetGuildBuildByType(GuildBuildType.MAIN_FORT)?.Lv ?? 0;

    public void getNewLog(int logType) => NewLogType = logType;

    protected override void Read(JsonData jo)
    {
        Position = JsonUtil.GetInt32(jo, "position", Position);
        AttackNumber = JsonUtil.GetInt32(jo, "attack_num", AttackNumber);
        VictoryNumber = JsonUtil.GetInt32(jo, "victory_num", VictoryNumber);
        BuildAcclerateNumber = JsonUtil.GetInt32(jo, "build_accelerate_num", BuildAcclerateNumber);
        BuildAcclerateLimitTime = JsonUtil.GetInt32(
            jo,
            "build_accelerate_limit_time",
            BuildAcclerateLimitTime
        );
        SkillAcclerateNumber = JsonUtil.GetInt32(jo, "skill_accelerate_num", SkillAcclerateNumber);
        SkillAcclerateLimitTime = JsonUtil.GetInt32(
            jo,
            "skill_accelerate_limit_time",
            SkillAcclerateLimitTime
        );
        UnionCoin = JsonUtil.GetInt32(jo, "union_coin", UnionCoin);
        ContributionValue = JsonUtil.GetInt32(jo, "contribution", ContributionValue);
    }

    private void ReadCommon(JsonData? jo)
    {
        Code = JsonUtil.GetString(jo, "code_name", Code)!;
        Name = JsonUtil.GetString(jo, "name", Name)!;
        Icon = JsonUtil.GetInt32(jo, "badge", Icon);
        MaxMemberNumberLimit = JsonUtil.GetInt32(jo, "max_member_num", MaxMemberNumberLimit);
        CurrentMemberNumber = JsonUtil.GetInt32(jo, "current_member_num", CurrentMemberNumber);
        Language = JsonUtil.GetInt32(jo, "language", Language);
        Power = JsonUtil.GetInt32(jo, "fight_power", Power);
    }
}
