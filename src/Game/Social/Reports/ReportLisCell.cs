using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A battle in the list of reports: against whom and for what on the left, how it ended on the right.</summary>
public sealed class ReportLisCell : TableViewCell
{
    public UIMailReportListPlayerInfoCtrl? player_Info_Ctrl;
    public UIReportResultCtrl? report_Result_Ctrl;
    public Button? btnClick;

    [Derived]
    public int MailId { get; set; }

    /// <summary>Comes with the mail's id.</summary>
    [Derived]
    public Action<int>? OnClickEvent { get; set; }

    [Derived]
    public bool IsRead
    {
        set
        {
            if (value)
                PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnReadMial);
        }
    }

    public void Init(MailRecordItemData record)
    {
        player_Info_Ctrl!.PlayInfoInit(record);
        report_Result_Ctrl!.ResultInitInfo(record);
    }

    protected override void OnStarted() =>
        btnClick.onClickAddListener(() => OnClickEvent?.Invoke(MailId));
}
