using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>A guild in a list of guilds.</summary>
public sealed class GuildInfoData
{
    public int guildid;
    public string name = "";
    public bool isCheck;
    public int badge;
    public string code = "";
    public int language;
    public int currentMember;
    public int maxMember;
    public int power;
    public int cupLimit;

    public void Init(JsonData? jo)
    {
        guildid = JsonUtil.GetInt32(jo, "union_id", 0);
        name = JsonUtil.GetString(jo, "name", "")!;
        isCheck = JsonUtil.GetBool(jo, "is_check", false);
        badge = JsonUtil.GetInt32(jo, "badge", 0);
        code = JsonUtil.GetString(jo, "code_name", "")!;
        language = JsonUtil.GetInt32(jo, "language", 1);
        currentMember = JsonUtil.GetInt32(jo, "current_member_num", 0);
        maxMember = JsonUtil.GetInt32(jo, "max_member_num", 0);
        power = JsonUtil.GetInt32(jo, "fight_power", 0);
        cupLimit = JsonUtil.GetInt32(jo, "prize_limit", 0);
    }
}

/// <summary>What a guild tells of itself beside the list of its members.</summary>
public struct GuildDetailInfoData
{
    public int ID;
    public string Name;
    public int MaxMember;
    public int CurrnetMember;
    public int LanguageID;
    public int GuildIcon;
    public int Power;
    public int CupLimit;
    public bool IsCheck;
    public string Slogan;

    public void Init(JsonData? jo)
    {
        ID = JsonUtil.GetInt32(jo, "union_id", 0);
        Name = JsonUtil.GetString(jo, "name", "")!;
        MaxMember = JsonUtil.GetInt32(jo, "max_member_num", 0);
        CurrnetMember = JsonUtil.GetInt32(jo, "current_member_num", 0);
        LanguageID = JsonUtil.GetInt32(jo, "language", 0);
        GuildIcon = JsonUtil.GetInt32(jo, "badge", 0);
        Power = JsonUtil.GetInt32(jo, "fight_power", 0);
        CupLimit = JsonUtil.GetInt32(jo, "prize_limit", 0);
        IsCheck = JsonUtil.GetBool(jo, "is_check", false);
        Slogan = JsonUtil.GetString(jo, "slogan", "")!;
    }
}

/// <summary>A member, as others see him.</summary>
public sealed class GuildMemberInfoData
{
    public int position;
    public string name = "";
    public int cup;
    public int power;
    public int head;

    public void Init(JsonData? jo)
    {
        position = JsonUtil.GetInt32(jo, "union_professional_title", 0);
        name = JsonUtil.GetString(jo, "nick", "")!;
        cup = JsonUtil.GetInt32(jo, "prize", 0);
        power = JsonUtil.GetInt32(jo, "fight_power", 0);
        head = JsonUtil.GetInt32(jo, "head", 0);
    }
}

/// <summary>Somebody who asks to join.</summary>
public sealed class GuildApplyItemData(JsonData? jo)
{
    public int UserId = JsonUtil.GetInt32(jo, "uid", 0);
    public string UserName = JsonUtil.GetString(jo, "name", "")!;
    public int Level = JsonUtil.GetInt32(jo, "lv", 0);
    public int CreateTime = JsonUtil.GetInt32(jo, "create_time", 0);
    public int Power = JsonUtil.GetInt32(jo, "fight_power", 0);
}

/// <summary>How often the player has hastened the guild's works with one resource today; it sets the price.</summary>
public sealed class GuildAccelerateData
{
    public int ResType { get; private set; }

    public int Times { get; private set; }

    public void Init(JsonData? jo)
    {
        ResType = JsonUtil.GetInt32(jo, "res_type", 0);
        Times = JsonUtil.GetInt32(jo, "times", 0);
    }

    public void UpdateTimes(int times) => Times = times;
}

/// <summary>A building of the guild at its place.</summary>
public sealed class GuildBuildingItemData
{
    public int BuildId { get; private set; }

    public int UpEndTime { get; private set; }

    public int iGuildBuildType { get; private set; }

    public int OriginGuildBuildType { get; private set; }

    public int Level { get; private set; }

    public int Storage { get; private set; }

    public int GainTime { get; private set; }

    public void Init(JsonData? jo)
    {
        BuildId = JsonUtil.GetInt32(jo, "build_id", 0);
        UpEndTime = JsonUtil.GetInt32(jo, "up_end_time", 0);
        iGuildBuildType = JsonUtil.GetInt32(jo, "type", 0);
        OriginGuildBuildType = JsonUtil.GetInt32(jo, "origin_type", 0);
        Level = JsonUtil.GetInt32(jo, "lv", 0);
        Storage = JsonUtil.GetInt32(jo, "storage", 0);
        GainTime = JsonUtil.GetInt32(jo, "gain_time", 0);
    }
}

/// <summary>The level of a guild's building, and when the work on it ends; 0 without any.</summary>
public sealed class GuildBuildItemData
{
    public int GuildBuildType { get; private set; }

    public int Lv { get; private set; }

    public int UpEndTime { get; private set; }

    public void Init(JsonData? jo, int iGuildBuildType)
    {
        GuildBuildType = iGuildBuildType;
        Lv = JsonUtil.GetInt32(jo, "lv", Lv);
        UpEndTime = JsonUtil.GetInt32(jo, "up_end_time", UpEndTime);
    }
}

/// <summary>What the holders of a title may do, and their share of what the guild earns.</summary>
public sealed class GuildPriviledgeItemData
{
    public int ResourcePercent { get; private set; }

    public List<int> PermissionList { get; } = [];

    public void Init(JsonData? jo)
    {
        ResourcePercent = JsonUtil.GetInt32(jo, "res_percent", 0);
        PermissionList.Clear();
        PermissionList.AddRange(
            JsonUtil.GetValues(jo, "permission_list").Select(each => each.ToInt32())
        );
    }
}

/// <summary>A skill of the guild, for scripts.</summary>
public sealed class GuildSkillItemData
{
    public int SkillId { get; private set; }

    public int SkillLv { get; private set; }

    public int UpEndTime { get; private set; }

    public void Init(JsonData? jsonObj)
    {
        SkillId = JsonUtil.GetInt32(jsonObj, "skill_id", SkillId);
        SkillLv = JsonUtil.GetInt32(jsonObj, "lv", SkillLv);
        UpEndTime = JsonUtil.GetInt32(jsonObj, "up_end_time", UpEndTime);
    }
}
