using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>
/// The mail screen's list of the kind that its tabs have chosen. An opened mail, or the form to write one, lies over it;
/// the way back leads from there to the list, and from the list out of the screen.
/// </summary>
public sealed class UIMailTabControl : UIWarehouseTableControlBase
{
    private const float MailHeight = 92;
    private const float ReportHeight = 122;

    public TableView? DataListPanel;

    /// <summary>The models of the rows.</summary>
    public UIMailListCell? cellObj;
    public ReportLisCell? reportCellObj;

    /// <summary>Shown in place of an empty list.</summary>
    public SceneObject? noMail;

    /// <summary>Holds what lies over the list.</summary>
    public SceneObject? contentPanel;

    /// <summary>All of the list, which goes while something lies over it.</summary>
    public SceneObject? listPanel;

    public Button? btnWarte;
    public Button? oneKeyReadBtn;
    public Button? oneKeyReceiveBtn;
    public Button? oneKeyDeleteAllBtn;
    public UIMailTopControl? topControl;

    private IReadOnlyList<MailItemData> mails = [];

    /// <summary>The <see cref="MailType"/> in view.</summary>
    [Derived]
    public int type { get; private set; } = MailType.PVP_REPORT;

    private static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    /// <summary>Back to the list.</summary>
    public void Init()
    {
        foreach (var shown in contentPanel!.Children.ToArray())
            shown.Destroy();
        listPanel!.SetActive(true);
        Refresh();
    }

    public override void TypeChange(int mailType)
    {
        type = mailType;
        Init();
        if (type == MailType.PVP_REPORT && Mail.MailReportNum > 0)
            OnBtnReadEvent();
        DataListPanel!.scrollY = 0;
    }

    public void OnMail() => Refresh();

    /// <summary>Opens a mail over the list.</summary>
    public void Open(int mailId)
    {
        var opened = Show<UIMailContentWindow>(
            type switch
            {
                MailType.PRIVATE => "UIMailPrivateContentWindow",
                MailType.PVP_REPORT => "UIMailReportContentWindow",
                MailType.SYSTEM_REWARD => "UIMailRewardContentWindow",
                _ => "UIMailSystemContentWindow",
            }
        );
        opened?.Control = this;
        opened?.MailId = mailId;
    }

    /// <summary>Opens the form for a letter.</summary>
    /// <param name="recipient">0 leaves the player to name him.</param>
    public void Write(long recipient = 0)
    {
        var form = Show<UIMailSendWindow>("UIMailSendWindow");
        form?.PickId = recipient;
        form?.OnPopEvent = Init;
    }

    /// <summary>Deletes one mail, and shows the list without it.</summary>
    public void Delete(int mailId) =>
        new MailRequest { OnSuccess = _ => Init() }.Delete([mailId], isOneKeyDel: false);

    /// <summary>Puts something over the list, in place of what lay there.</summary>
    public T? Show<T>(string template)
        where T : Component
    {
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIL, template) is not { } made)
            return null;
        foreach (var shown in contentPanel!.Children.ToArray())
            shown.Destroy();
        made.SetParent(contentPanel, keepWorld: false);
        listPanel!.SetActive(false);
        return made.Get<T>();
    }

    /// <summary>Marks all mail in view as read; letters of players can't be, they are opened one by one.</summary>
    public void OnBtnReadEvent()
    {
        var code = type switch
        {
            MailType.SYSTEM => 1,
            MailType.SYSTEM_REWARD => 2,
            MailType.PVP_REPORT => 3,
            _ => 0,
        };
        if (code != 0 && Ids() is { Count: > 0 } all)
            new MailRequest().SetOneKeyReadMail(code, all);
    }

    public void OnBtnAllClick()
    {
        if (Ids() is { Count: > 0 } all)
            new MailRequest().Delete(all, isOneKeyDel: true);
    }

    public void OneKeyReciveBtnEvent()
    {
        if (Mail.ListMailRewardData.All(mail => mail.IsRecive == 1))
            return;
        GoodsDataManager.Instance.iDisPlayRewardType = 1;
        new MailRequest().GetOneKeyRecive();
    }

    public override int GetNumberOfRowsForTableView(TableView tableView) => mails.Count;

    public override float GetHeightForRowInTableView(TableView tableView, int row) =>
        type == MailType.PVP_REPORT ? ReportHeight : MailHeight;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        if (mails[row] is MailRecordItemData report)
        {
            var told = tableView.CellLike(reportCellObj!);
            told.Show(report, Open);
            return told;
        }
        var cell = tableView.CellLike(cellObj!);
        cell.Show(mails[row], Open);
        return cell;
    }

    protected override void OnStarted()
    {
        DataListPanel!.dataSource = this;
        btnWarte.onClickAddListener(() => Write());
        oneKeyReadBtn.onClickAddListener(OnBtnReadEvent);
        oneKeyReceiveBtn.onClickAddListener(OneKeyReciveBtnEvent);
        oneKeyDeleteAllBtn.onClickAddListener(OnBtnAllClick);
        topControl!.OnPopEvent = Back;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
        Refresh();
    }

    private void Back()
    {
        if (contentPanel!.ChildCount > 0)
            Init();
        else
            UIManager.Instance.PopWindow();
    }

    private List<int> Ids() => [.. mails.Select(mail => mail.MailId)];

    private void Refresh()
    {
        mails = Mail.Of(type);
        DataListPanel!.ReloadData();
        var isEmpty = mails.Count == 0;
        noMail!.SetActive(isEmpty);
        oneKeyDeleteAllBtn!.Object.SetActive(!isEmpty && type != MailType.PVP_REPORT);
        oneKeyReadBtn!.Object.SetActive(!isEmpty && type == MailType.SYSTEM);
        oneKeyReceiveBtn!.Object.SetActive(!isEmpty && type == MailType.SYSTEM_REWARD);
    }
}

/// <summary>The kinds of mail, each with the number of what is unread.</summary>
public sealed class UIMailTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (MailType.PVP_REPORT, Language.MAIL_TAB_WARREPORT),
            (MailType.SYSTEM, Language.MAIL_TAB_SYSTEM),
            (MailType.SYSTEM_REWARD, Language.MAIL_TAB_REWARD),
            (MailType.PRIVATE, Language.MAIL_TAB_PRIVATE),
        ];

    public void OnMail()
    {
        foreach (var box in listData)
        {
            var unread = DataPool.Instance.mailDataMgr.UnreadOf(box.TagIndex);
            box.Object.Find("TipUI")?.SetActive(unread > 0);
            box.Object.Find("TipUI/Text")?.Get<Label>()?.SetValue(unread);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
        OnMail();
    }

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
}

/// <summary>The mail screen's top bar.</summary>
public sealed class UIMailTopControl : UITopPanelTempBase;

/// <summary>A mail in the list.</summary>
public sealed class UIMailListCell : TableViewCell
{
    public SceneObject? NewMail;
    public SceneObject? readMail;

    /// <summary>There is something in it that the player hasn't taken out.</summary>
    public SceneObject? Encloseure;

    public Label? senderValue;
    public Label? senderTime;
    public Label? titleValue;
    public Label? contentValue;
    public Button? btnClick;

    private Action<int>? open;
    private int mailId;

    public void Show(MailItemData mail, Action<int> open)
    {
        (mailId, this.open) = (mail.MailId, open);
        NewMail!.SetActive(!mail.IsRead);
        readMail!.SetActive(mail.IsRead);
        Encloseure!.SetActive(mail is MailRewardItemData { IsRecive: 0 });
        senderValue!.Text = mail.SenderName;
        senderTime!.Text = UIMailManage.GetTimeStyle(mail.CreateTime);
        titleValue!.Text = mail.MailTitle;
        contentValue!.Text = mail.MailContent.ReplaceLineEndings(" ");
    }

    protected override void OnStarted() => btnClick.onClickAddListener(() => open?.Invoke(mailId));
}
