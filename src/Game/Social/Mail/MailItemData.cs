using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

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

    public bool IsRead { get; set; }

    public string MailTitle { get; protected set; } = "";

    public string MailContent { get; protected set; } = "";

    public string SenderName { get; protected set; } = "";

    /// <summary>Takes over what the server sent of it.</summary>
    public virtual void Init(JsonData entry)
    {
        MailId = JsonUtil.GetInt32(entry, "mail_id", MailId);
        CreateTime = JsonUtil.GetInt32(entry, "create_time", CreateTime);
        IsRead = JsonUtil.GetBool(entry, "read", IsRead);
    }

    /// <summary>Takes the texts of the mail's row, with its values in them, or those that came.</summary>
    protected void InitTexts(JsonData entry)
    {
        MailTypes = JsonUtil.GetInt32(entry, "mail_str_id", 0);
        var values = entry["param_list"];
        (MailTitle, MailContent, SenderName) = (Text("title"), Text("content"), "");
        if (MailTypes != 0)
        {
            if (ConfigMailService.Instance.GetInfo(MailTypes) is not { } row)
            {
                DebugHelp.LogError("ConfigData is Null this.MailTypes：{0}", MailTypes);
                return;
            }
            (MailTitle, MailContent, SenderName) = (row.Title, row.Content, row.Sender);
            MailTitle = Format(MailTitle, [JsonUtil.GetString(values?["def_info"], "nick", "")!]);
        }
        MailContent = Format(MailContent, InitParamList(values));

        string Text(string name) => JsonUtil.GetString(values, name, "")!;
    }

    /// <summary>A text that can't take its values stays as it is.</summary>
    private static string Format(string text, string[] values)
    {
        try
        {
            return values.Length == 0 ? text : string.Format(text, values);
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(failure, "mail init");
            return text;
        }
    }

    /// <summary>A single value is {0}; several count from {1}.</summary>
    private static string[] InitParamList(JsonData? container)
    {
        var values = (
            container?.IsArray == true
                ? container.Items
                : container?.Members.Select(member => member.Value) ?? []
        )
            .Select(value => value.Kind == JsonKind.Text ? value.ToString() : "")
            .ToArray();
        if (values.Length <= MostParameters)
            return values.Length < 2 ? values : [values[0], .. values];
        DebugHelp.LogError("mailParam_List is Out Index:{0}", values.Length);
        return [];
    }
}

/// <summary>What the server has to say.</summary>
public sealed class MailSystemItemData : MailItemData
{
    public override void Init(JsonData entry)
    {
        base.Init(entry);
        InitTexts(entry);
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
        CreateTime = JsonUtil.GetInt32(entry, "create_dt", CreateTime);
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

    public JsonData RewardList { get; private set; } = JsonData.NewArray();

    public override void Init(JsonData entry)
    {
        base.Init(entry);
        InitTexts(entry);
        IsRecive = JsonUtil.GetInt32(entry, "receive", 0);
        RewardList = entry["reward_list"] ?? JsonData.NewArray();
    }
}
