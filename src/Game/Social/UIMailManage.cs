using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>What the parts of the mail screen share, and what scripts collect of mails.</summary>
public sealed class UIMailManage
{
    private const int MostDeleted = 100;
    private const int TooMany = 697;

    public static UIMailManage Instance { get; } = new();

    /// <summary>The opened report hears that fleets and losses have come.</summary>
    public Action? OnReportContentDataRefresh;

    /// <summary>Mails that scripts have handed over, to be shown in lists of their own.</summary>
    public List<MailListJsonDataBase> ListMailData { get; } = [];

    /// <summary>Mails that scripts have chosen, to be deleted together.</summary>
    public List<int> ListMailDelete { get; } = [];

    public void InitMailReport(JsonData? jsonArray) => Fill<MailReportListJsonData>(jsonArray);

    public void InitMailAward(JsonData? jsonArray) => Fill<MailRewardListJsonData>(jsonArray);

    public void InitMailSystem(JsonData? jsonArray) => Fill<MailSystemListJsonData>(jsonArray);

    public void InitMailPrivate(JsonData? jsonArray) => Fill<MailPrivateListJsonData>(jsonArray);

    public void RemoveReportMail(int mailId)
    {
        if (ListMailData.Find(mail => mail.MailId == mailId) is { } gone)
            ListMailData.Remove(gone);
    }

    public void AddDeleteId(int mailId)
    {
        if (ListMailDelete.Count > MostDeleted)
            UITipUtil.ShowEx(TooMany);
        else if (!ListMailDelete.Contains(mailId))
            ListMailDelete.Add(mailId);
    }

    public void RemoveMailId(int mailId) => ListMailDelete.Remove(mailId);

    public bool IsInDeleList(int mailid) => ListMailDelete.Contains(mailid);

    public void SelectAllMail() =>
        ListMailDelete.AddRange(ListMailData.Select(mail => mail.MailId));

    public void RemoveAllMail() => ListMailData.ForEach(mail => ListMailDelete.Remove(mail.MailId));

    public void ClearDeleteList() => ListMailDelete.Clear();

    /// <summary>When a mail was sent, by the player's own clock.</summary>
    public static string GetTimeStyle(int time) =>
        ConfigMailService
            .Instance.ConverIntDataTime(time)
            .ToString("yy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    private void Fill<T>(JsonData? jsonArray)
        where T : MailListJsonDataBase, new()
    {
        if (jsonArray == null)
            return;
        ListMailData.Clear();
        foreach (var entry in jsonArray.Items)
        {
            ListMailData.Add(new T());
            ListMailData[^1].InitData(entry);
        }
    }
}
