using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Guild;
using Saltmere.Game.Items;

namespace Saltmere.Game.Social;

/// <summary>A mail that the player has.</summary>
public abstract class MailItemData
{
    private const int MostParameters = 12;

    public int MailId { get; protected set; }

    /// <summary>The row that it takes its texts from; 0 for one with texts of its own.</summary>
    public int MailTypes { get; protected set; }

    /// <summary>In server seconds.</summary>
    public int CreateTime { get; protected set; }

    /// <summary>For scripts.</summary>
    public string CreateTimeStr { get; set; } = "";

    /// <summary>When the server throws it away, in its seconds.</summary>
    public int RemoveTime { get; protected set; }

    public bool IsRead { get; set; }

    public string MailTitle { get; protected set; } = "";

    public string MailContent { get; protected set; } = "";

    public string SenderName { get; protected set; } = "";

    /// <summary>What its text names.</summary>
    public List<string> param_list { get; private set; } = [];

    /// <summary>Takes over what the server sent of it.</summary>
    public virtual void Init(JsonData entry) => InitCommon(entry);

    /// <summary>
    /// Puts the values that came into the text, which stays as it is when it can't take them. A single value is {0};
    /// several count from {1}.
    /// </summary>
    public void InitParamList(JsonData entry)
    {
        param_list = [];
        var container = entry["param_list"];
        foreach (var (at, value) in JsonUtil.GetValues(container).Index())
            if (value.IsNull)
                DebugHelp.LogError(
                    "MailSystem is Error itMoveNextKey:{0}",
                    container!.IsObject ? container.Keys[at] : at
                );
            else
                param_list.Add(value.Kind == JsonKind.Text ? value.ToString() : "");
        if (param_list.Count > MostParameters)
            DebugHelp.LogError("mailParam_List is Out Index:{0}", param_list.Count);
        else if (param_list.Count > 0)
            MailContent = Format(
                MailContent,
                param_list.Count == 1 ? [.. param_list] : [param_list[0], .. param_list]
            );
    }

    /// <summary>
    /// Takes over a whole entry, of which nothing from before stays, with the texts of the mail's row or those that
    /// came.
    /// </summary>
    /// <param name="failure">What the log says when there is no such row.</param>
    protected void InitWhole(JsonData entry, string failure)
    {
        (MailId, CreateTime, RemoveTime, IsRead) = (0, 0, 0, false);
        MailTypes = JsonUtil.GetInt32(entry, "mail_str_id", 0);
        InitCommon(entry);
        var values = entry["param_list"];
        if (MailTypes == 0)
            (MailTitle, MailContent, SenderName) = (
                JsonUtil.GetString(values, "title", "")!,
                JsonUtil.GetString(values, "content", "")!,
                ""
            );
        else if (ConfigMailService.Instance.GetInfo(MailTypes) is { } row)
            (MailTitle, MailContent, SenderName) = (row.Title, row.Content, row.Sender);
        else
        {
            DebugHelp.LogError(failure, MailTypes);
            return;
        }
        InitParamList(entry);
    }

    protected static string Format(string text, params string[] values)
    {
        try
        {
            return string.Format(text, values);
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(failure, "mail init");
            return text;
        }
    }

    private void InitCommon(JsonData entry)
    {
        MailId = JsonUtil.GetInt32(entry, "mail_id", MailId);
        CreateTime = JsonUtil.GetInt32(entry, "create_time", CreateTime);
        RemoveTime = JsonUtil.GetInt32(entry, "remove_time", RemoveTime);
        IsRead = JsonUtil.GetBool(entry, "read", IsRead);
    }
}

/// <summary>What the server has to say.</summary>
public sealed class MailSystemItemData : MailItemData
{
    /// <summary>Whether the player hears of it as soon as he is home, and not only when he looks for mail.</summary>
    public bool IsUrgent =>
        MailTypes
            is MailConfigType.FileMended
                or MailConfigType.FileLost
                or MailConfigType.FileReturned
                or MailConfigType.GuildsLost
                or MailConfigType.GuildsReturned;

    /// <summary>These two are for scripts.</summary>
    public string Spend { get; set; } = "";

    public string ItemName { get; set; } = "";

    /// <summary>What notices of a guild name.</summary>
    public string GuildNamae { get; private set; } = "";

    public string RankChange { get; private set; } = "";

    public string ChairmanChange { get; private set; } = "";

    public string KictOuter { get; private set; } = "";

    /// <summary>The report of the guild's fight of which it tells; 0 for any other notice.</summary>
    public int GuildReport { get; private set; }

    public override void Init(JsonData entry)
    {
        GuildReport = JsonUtil.GetInt32(entry, "guild_report", 0);
        // The server doesn't know what the player's language calls it.
        if (JsonUtil.GetInt32(entry, "stronghold", 0) is > 0 and var place)
            entry["param_list"]!["p0"] = GuildWarMap.NameOf(place);
        InitWhole(entry, "ConfigData is Null this.MailTypes：{0}");
        GuildNamae = JsonUtil.GetString(entry, "guildnamae", "")!;
        RankChange = JsonUtil.GetString(entry, "rankchange", "")!;
        ChairmanChange = JsonUtil.GetString(entry, "chairmanchange", "")!;
        KictOuter = JsonUtil.GetString(entry, "kictouter", "")!;
    }
}

/// <summary>A letter of another player.</summary>
public sealed class MailPrivateItemData : MailItemData
{
    public int SendId { get; private set; }

    public int SendLv { get; private set; }

    public override void Init(JsonData entry)
    {
        base.Init(entry);
        MailTypes = JsonUtil.GetInt32(entry, "mail_type", MailTypes);
        CreateTime = JsonUtil.GetInt32(entry, "create_dt", CreateTime);
        RemoveTime = JsonUtil.GetInt32(entry, "create_time", RemoveTime);
        MailTitle = JsonUtil.GetString(entry, "title", MailTitle)!;
        MailContent = JsonUtil.GetString(entry, "content", MailContent)!;
        var sender = entry["sender_info"];
        SendId = JsonUtil.GetInt32(sender, "uid", 0);
        SendLv = JsonUtil.GetInt32(sender, "lv", 0);
        SenderName = JsonUtil.GetString(sender, "name", SenderName)!;
    }
}

/// <summary>A mail with something in it.</summary>
public sealed class MailRewardItemData : MailItemData
{
    /// <summary>1 once the player has taken it out.</summary>
    public int IsRecive { get; private set; }

    /// <summary>What is in it; experience isn't shown.</summary>
    public List<RewardCellData> ListRewardItem { get; } = [];

    /// <summary>For scripts, which fill it with <see cref="InitReward_res_list"/>.</summary>
    public List<RewardMathData> ListNumAward { get; } = [];

    public override void Init(JsonData entry)
    {
        InitWhole(entry, "ConfigItemMail Is Fail MailTypes:{0}");
        if (MailTypes != 0)
            MailTitle = Format(
                MailTitle,
                JsonUtil.GetString(entry["param_list"]?["def_info"], "nick", "")!
            );
        // The server names texts, since it doesn't know the player's language.
        if (MailTypes == MailConfigType.Earned)
            MailContent = Format(
                ConfigMailService.Instance.GetInfo(MailTypes)?.Content ?? "",
                string.Join(", ", param_list.Select(name => LanguageUtil.GetStringByName(name)))
            );
        IsRecive = JsonUtil.GetInt32(entry, "receive", 0);
        ListRewardItem.Clear();
        Initreward_item_list(ListRewardItem, entry["reward_list"]);
    }

    public static void Initreward_item_list(List<RewardCellData> list, JsonData? container)
    {
        foreach (var entry in JsonUtil.GetValues(container))
        {
            var reward = new RewardCellData();
            reward.Init(entry);
            if (reward.rewardBagType != RewardType.EXP)
                list.Add(reward);
        }
    }

    public static void InitReward_res_list(List<RewardMathData> list, JsonData? array) =>
        list.AddRange(JsonUtil.GetValues(array).Select(entry => new RewardMathData(entry)));
}
