using Saltmere.Core.Json;
using Saltmere.Core.Net;

namespace Saltmere.Game.Social;

/// <summary>An entry of a list of mails that scripts have fetched; it stands in no store.</summary>
public class MailListJsonDataBase
{
    public int MailId;
    public int MailTypes;
    public int CreateTime;
    public int RemoveTime;
    public bool IsRead;
    public string Title = "";
    public string Content = "";

    public virtual void InitData(JsonData entry)
    {
        MailId = JsonUtil.GetInt32(entry, "mail_id", 0);
        MailTypes = JsonUtil.GetInt32(entry, "mail_type", 0);
        CreateTime = JsonUtil.GetInt32(entry, "create_time", 0);
        RemoveTime = JsonUtil.GetInt32(entry, "remove_time", 0);
        IsRead = JsonUtil.GetBool(entry, "is_read", false);
        Title = JsonUtil.GetString(entry, "title", "")!;
        Content = JsonUtil.GetString(entry, "content", "")!;
    }

    /// <summary>The entries of a list; null when it is missing.</summary>
    public static JsonData[]? InitJsonArray(JsonData? container) =>
        container is { IsNull: false } ? [.. JsonUtil.GetValues(container)] : null;
}

public sealed class MailPrivateListJsonData : MailListJsonDataBase
{
    public long SendId;
    public int SendLv;
    public string SendName = "";

    public override void InitData(JsonData entry)
    {
        base.InitData(entry);
        var sender = entry["param_list"];
        SendId = JsonUtil.GetInt64(sender, "sender_uid", 0);
        SendLv = JsonUtil.GetInt32(sender, "lv", 0);
        SendName = JsonUtil.GetString(sender, "name", "")!;
    }
}

public sealed class MailSystemListJsonData : MailListJsonDataBase
{
    public string Spend = "";
    public string ItemName = "";
    public string GuildNamae = "";
    public string RankChange = "";
    public string ChairmanChange = "";
    public string KictOuter = "";

    public override void InitData(JsonData entry)
    {
        base.InitData(entry);
        GuildNamae = JsonUtil.GetString(entry, "guildnamae", "")!;
        RankChange = JsonUtil.GetString(entry, "rankchange", "")!;
        ChairmanChange = JsonUtil.GetString(entry, "chairmanchange", "")!;
        KictOuter = JsonUtil.GetString(entry, "kictouter", "")!;
    }
}

/// <summary>Scripts fill its lists.</summary>
public sealed class MailRewardListJsonData : MailListJsonDataBase
{
    public JsonData[]? ListNumAward;
    public JsonData[]? ListFleetAward;
    public JsonData[]? ListEquipAward;
    public JsonData[]? ListCaptainAward;
    public JsonData[]? LsitSoildAward;
}

public class MailReportListJsonData : MailListJsonDataBase
{
    public int iReportAtkOrDefType;
    public long atkId;
    public long defId;
    public bool IsVictory;
    public int RecordId;
    public int AtkRankId;
    public int AtkLv;
    public int AtkPower;
    public string AtkName = "";
    public int AtkUnionId;
    public string AtkUnionName = "";
    public int AtkUnionPosition;
    public int DefRankId;
    public int DefLv;
    public int DefPower;
    public string DefName = "";
    public int DefUnionId;
    public string DefUnionName = "";
    public int DefUnionPosition;
    public JsonData[]? listAtkShip;
    public JsonData[]? listDefShip;
    public int IslandType;

    public override void InitData(JsonData entry)
    {
        base.InitData(entry);
        var battle = entry["param_list"];
        atkId = JsonUtil.GetInt64(battle, "atk_uid", 0);
        defId = JsonUtil.GetInt64(battle, "def_uid", 0);
        IsVictory = JsonUtil.GetBool(battle, "victory", false);
        IslandType = JsonUtil.GetInt32(battle, "island_type", 0);
        RecordId = JsonUtil.GetInt32(battle, "record_id", 0);
        listAtkShip = InitJsonArray(battle?["atk_ship"]);
        listDefShip = InitJsonArray(battle?["def_ship"]);
        var role = battle?["atk_role"];
        (AtkRankId, AtkLv, AtkPower) = (Number("rankid"), Number("lv"), Number("fight_power"));
        (AtkName, AtkUnionName) = (Text("name"), Text("union_name"));
        (AtkUnionId, AtkUnionPosition) = (Number("union_id"), Number("position"));
        role = battle?["def_role"];
        (DefRankId, DefLv, DefPower) = (Number("rankid"), Number("lv"), Number("fight_power"));
        (DefName, DefUnionName) = (Text("name"), Text("union_name"));
        (DefUnionId, DefUnionPosition) = (Number("union_id"), Number("position"));
        iReportAtkOrDefType =
            atkId == GameClient.Instance.heroInfo.GetGcid()
                ? REPORT_ATK_OR_DEF_TYPE.ATTACK
                : REPORT_ATK_OR_DEF_TYPE.DEFENSE;

        int Number(string name) => JsonUtil.GetInt32(role, name, 0);

        string Text(string name) => JsonUtil.GetString(role, name, "")!;
    }
}

/// <summary>An entry of any kind.</summary>
public sealed class MailListJsonObjData : MailReportListJsonData
{
    public string ItemName = "";
    public string Spend = "";
    public int SendId;
    public int SendLv;
    public string SendName = "";

    public override void InitData(JsonData entry)
    {
        base.InitData(entry);
        var sender = entry["param_list"];
        SendId = (int)JsonUtil.GetInt64(sender, "sender_uid", 0);
        SendLv = JsonUtil.GetInt32(sender, "lv", 0);
        SendName = JsonUtil.GetString(sender, "name", "")!;
    }
}
