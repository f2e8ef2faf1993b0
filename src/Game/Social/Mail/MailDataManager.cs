using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Social;

/// <summary>The player's mail. It changes only when the server says so.</summary>
public sealed class MailDataManager()
    : DataManager(ProtocolFeature.OnMail, scripts => scripts.CB_OnMailChange)
{
    public MailList<MailSystemItemData> System { get; } = new("system_mail_list");

    public MailList<MailPrivateItemData> Private { get; } = new("private_mail_list");

    public MailList<MailRewardItemData> Reward { get; } = new("reward_mail_list");

    public MailList<MailRecordItemData> Record { get; } = new("report_mail_list");

    /// <summary>Unread letters of the server, reports, rewards and letters of other players.</summary>
    public int MailSystemNum => System.UnreadCount;

    public int MailReportNum => Record.UnreadCount;

    public int MailRewardNum => Reward.UnreadCount;

    public int MailPrivateNum => Private.UnreadCount;

    /// <summary>The mails that a tab shows: unread ones first, but reports by their time.</summary>
    public IReadOnlyList<MailItemData> Of(int mailType) =>
        mailType switch
        {
            MailType.SYSTEM => System.UnreadFirst,
            MailType.PRIVATE => Private.UnreadFirst,
            MailType.SYSTEM_REWARD => Reward.UnreadFirst,
            MailType.PVP_REPORT => [.. Record.All.OrderByDescending(mail => mail.CreateTime)],
            _ => [],
        };

    public int UnreadOf(int mailType) => Of(mailType).Count(mail => !mail.IsRead);

    /// <summary>Keeps who fought in a battle with its report; false when there is no such report.</summary>
    public bool ModifyRecordData(int mailid, protoB2C_FIGHT_REPORT_QUERY battle)
    {
        if (Record.Find(mailid) is not { } report)
            return false;
        report.InitBattle(battle);
        return true;
    }

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        System.Merge(jo);
        Private.Merge(jo);
        Reward.Merge(jo);
        Record.Merge(jo);
    }
}

/// <summary>The mails of one kind, in the order in which they came.</summary>
/// <param name="name">The member that brings them.</param>
public sealed class MailList<T>(string name)
    where T : MailItemData, new()
{
    private readonly OrderedDictionary<int, T> mails = [];

    public IReadOnlyList<T> All => [.. mails.Values];

    public IReadOnlyList<T> UnreadFirst => [.. mails.Values.OrderBy(mail => mail.IsRead)];

    public int UnreadCount => mails.Values.Count(mail => !mail.IsRead);

    public T? Find(int mailId) => mails.GetValueOrDefault(mailId);

    /// <summary>Takes over what is new, has changed or is gone.</summary>
    internal void Merge(JsonData jo)
    {
        foreach (var entry in JsonUtil.GetValues(jo, name))
        {
            var id = JsonUtil.GetInt32(entry, "mail_id", 0);
            if (JsonUtil.GetBool(entry, "del", false))
                mails.Remove(id);
            else
            {
                if (!mails.TryGetValue(id, out var mail))
                    mails.Add(id, mail = new T());
                mail.Init(entry);
            }
        }
    }
}
