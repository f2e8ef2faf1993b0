using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Reports of battles. They count as read once the player has seen the list.</summary>
public sealed class UIMailReportWindow : UIMailListBase
{
    protected override IReadOnlyList<MailItemData> Mails => Mail.ListMailRecordData;

    public override float GetHeightForRowInTableView(TableView tableView, int row) => 130;

    public override void InitCellData(TableViewCell cell, int row)
    {
        var shown = (ReportLisCell)cell;
        shown.MailId = mails[row].MailId;
        shown.OnClickEvent = UIMailManage.Instance.OnMailCellEvent;
        shown.IsRead = mails[row].IsRead;
        shown.Init((MailRecordItemData)mails[row]);
    }

    /// <summary>A report is deleted where it is opened.</summary>
    protected override void ShowOrders() => Control?.ShowOrders(false, false, false);
}
