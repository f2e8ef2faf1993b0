using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A battle in the list of reports: against whom, how it ended, and what was taken.</summary>
public sealed class ReportLisCell : TableViewCell
{
    public Color win_Color = Color.White;
    public Color lose_Color = Color.White;

    public Image? Image_PlayerIcon;
    public Image? Image_AttackIcon;
    public Label? player_Name;
    public Label? player_Lv;
    public Label? player_PrizeNum;
    public Label? reciver_Time;
    public UIMailPlunderContentControls? plunderControl;
    public UIReportResultCtrl? report_Result_Ctrl;
    public Button? btnClick;

    private Action<int>? open;
    private int mailId;

    public void Show(MailRecordItemData report, Action<int> open)
    {
        (mailId, this.open) = (report.MailId, open);
        var (head, name, level, prize) = report.IsAttack
            ? (report.defHead, report.DefName, report.Def_level, report.Def_Prize)
            : (report.atkHead, report.AtkName, report.Atk_level, report.Atk_Prize);
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(head) is { } portrait)
            Image_PlayerIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, portrait.Icon);
        Image_AttackIcon.SetSprite(AssetFamilyName.UIMAIL, IconOf(report));
        player_Name!.Text = name;
        player_Lv!.Text = $"Lv.{level}";
        player_PrizeNum!.SetValue(prize);
        var age = (int)TimeSync.Instance.GetServerTime() - report.CreateTime;
        reciver_Time!.Text = Localization.Instance.GetStringFormat(
            Language.BEFORAWARDTIME,
            Timestamp.GetTimeStringBySecond(age)
        );
        plunderControl!.Show(
            report.plundersource,
            report.IsAttack ? "+" : "-",
            report.IsAttack ? win_Color : lose_Color
        );
        report_Result_Ctrl!.ResultInitInfo(report);
    }

    protected override void OnStarted() => btnClick.onClickAddListener(() => open?.Invoke(mailId));

    private static string IconOf(MailRecordItemData report) =>
        (report.IsAttack, report.IsVictory) switch
        {
            (true, true) => "AttackWin",
            (true, false) => "AttackFail",
            (false, true) => "BeAttackFail",
            (false, false) => "BeAttackWin",
        };
}
