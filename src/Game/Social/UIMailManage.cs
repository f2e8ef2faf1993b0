using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>
/// What the parts of the mail screen share: how they reach each other, and which mails are to be deleted. The screen
/// sets the actions when it opens, and takes them back when it goes.
/// </summary>
public sealed class UIMailManage : SingletonMono<UIMailManage>
{
    private const int MostDeleted = 100;
    private const int TooMany = 697;

    /// <summary>The <see cref="MailType"/> that the scripts' own mail window shows.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>Back to the list.</summary>
    [Derived]
    public Action? OnInitEvent { get; set; }

    /// <summary>The opened report hears that fleets and losses have come.</summary>
    [Derived]
    public Action? OnReportContentDataRefresh { get; set; }

    /// <summary>The list in view shows all that has changed.</summary>
    [Derived]
    public Action? OnMailCellChangeEvent { get; set; }

    /// <summary>The list in view reads its mails anew.</summary>
    [Derived]
    public Action? OnMailDataChangeEvent { get; set; }

    /// <summary>The screen's way back.</summary>
    [Derived]
    public Action? OnBtnPopEvent { get; set; }

    /// <summary>Opens the form for a letter.</summary>
    [Derived]
    public Action? OnBtnWarteEvent { get; set; }

    /// <summary>Opens a mail of the list in view.</summary>
    [Derived]
    public Action<int>? OnMailCellEvent { get; set; }

    [Derived]
    public Action? ClearDeleteListEvent { get; set; }

    /// <summary>Mails that scripts have handed over, to be shown in lists of their own.</summary>
    public List<MailListJsonDataBase> ListMailData { get; private set; } = [];

    /// <summary>The mails that the next order to delete names.</summary>
    public List<int> ListMailDelete { get; private set; } = [];

    /// <summary>The mail screen, when it is open.</summary>
    public UIMailTabControl? UIMainWindow => World.Current.FindFirst<UIMailTabControl>();

    public override void OnAwake() => (ListMailData, ListMailDelete) = ([], []);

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

    public void ClearDeleteList()
    {
        ClearDeleteListEvent?.Invoke();
        ListMailDelete.Clear();
    }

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
