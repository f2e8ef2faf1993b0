using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Social;

/// <summary>Base of the mail screen's lists, one for each kind of mail.</summary>
public abstract class UIMailListBase : Component, ITableViewDataSource, INeedsRect
{
    public TableView? tableValue;

    /// <summary>The model of the rows.</summary>
    public TableViewCell? cellObj;

    private SceneObject? noMail;

    /// <summary>The mails that the rows show.</summary>
    protected IReadOnlyList<MailItemData> mails { get; private set; } = [];

    protected static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    protected UIMailTabControl? Control => Object.GetInParents<UIMailTabControl>();

    /// <summary>The kind's mails, in the order in which they are shown.</summary>
    protected abstract IReadOnlyList<MailItemData> Mails { get; }

    public void OnMail() => TableViewCellValueChange();

    /// <summary>Shows all that has changed; the view keeps its place.</summary>
    public void TableViewCellValueChange()
    {
        CurrenctMailDataChange();
        UIMailAllInfoDisplay();
    }

    public void CurrenctMailDataChange()
    {
        InitCellNum();
        tableValue!.ReloadData();
    }

    /// <summary>Shows what the player can do with the list, or that it is empty.</summary>
    public void UIMailAllInfoDisplay()
    {
        if (mails.Count == 0)
        {
            LoadNoMailSceneObject();
            Control?.ShowOrders(false, false, false);
            return;
        }
        noMail?.Destroy();
        noMail = null;
        ShowOrders();
    }

    public void LoadNoMailSceneObject()
    {
        noMail ??= AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIL, "NoMail");
        noMail?.SetParent(Object.Parent!.Parent!.Find("NoMail"), keepWorld: false);
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => mails.Count;

    public virtual float GetHeightForRowInTableView(TableView tableView, int row) => 110;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(cellObj!);
        InitCellData(cell, row);
        return cell;
    }

    /// <summary>Takes over which mails there are.</summary>
    public void InitCellNum() => mails = Mails;

    /// <summary>Fills the cell of a row.</summary>
    public virtual void InitCellData(TableViewCell cell, int row)
    {
        var (shown, mail) = ((UIMailListCell)cell, mails[row]);
        shown.MailId = mail.MailId;
        shown.OnClickEvent = UIMailManage.Instance.OnMailCellEvent;
        shown.IsRead = mail.IsRead;
        shown.IsRecive = mail is MailRewardItemData { IsRecive: 0 };
        shown.MailTitle = mail.MailTitle;
        shown.MailContent = mail.MailContent.ReplaceLineEndings(" ");
        shown.SenderValue = mail.SenderName;
        shown.SenderTime = UIMailManage.GetTimeStyle(mail.CreateTime);
    }

    /// <summary>Says what can be done with all mails of the list at once.</summary>
    protected abstract void ShowOrders();

    /// <summary>The server has sent what is new before its reply.</summary>
    protected void ShowReply(RequestData reply) => TableViewCellValueChange();

    protected override void OnStarted()
    {
        InitCellNum();
        tableValue!.dataSource = this;
        UIMailAllInfoDisplay();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
    }

    protected override void OnDestroyed()
    {
        noMail?.Destroy();
    }
}

/// <summary>Letters of other players. They are read one by one.</summary>
public sealed class UIMailPrivateWindow : UIMailListBase
{
    protected override IReadOnlyList<MailItemData> Mails => Mail.ListMailPrivateData;

    public void RefreshPrivateData() =>
        new MailRequest { Owner = this, OnSuccess = ShowReply }.GetPrivateList();

    protected override void ShowOrders() => Control?.ShowOrders(delete: true, false, false);

    protected override void OnStarted()
    {
        RefreshPrivateData();
        base.OnStarted();
    }
}

/// <summary>What the server had to say.</summary>
public sealed class UIMailSystemWindow : UIMailListBase
{
    protected override IReadOnlyList<MailItemData> Mails => Mail.ListMailSystemData;

    public void RefreshSystemData() =>
        new MailRequest { Owner = this, OnSuccess = ShowReply }.GetSystemList();

    protected override void ShowOrders() => Control?.ShowOrders(delete: true, false, read: true);

    protected override void OnStarted()
    {
        RefreshSystemData();
        base.OnStarted();
    }
}

/// <summary>Mails with something in them.</summary>
public sealed class UIMailRewardWindow : UIMailListBase
{
    protected override IReadOnlyList<MailItemData> Mails => Mail.ListMailRewardData;

    public void RefreshAwardData() =>
        new MailRequest { Owner = this, OnSuccess = ShowReply }.GetRewardList();

    protected override void ShowOrders() => Control?.ShowOrders(delete: true, receive: true, false);

    protected override void OnStarted()
    {
        RefreshAwardData();
        base.OnStarted();
    }
}
