using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>An opened report: both sides with their fleets and losses, and what was taken.</summary>
public sealed class UIMailReportContentWindow : UIMailContentWindow
{
    public Label? Title;
    public Label? createTime;
    public Label? resultValue;
    public Image? attackBg;
    public Image? attackTypeImage;
    public UIMailReportContentAttackControl? attackControl;
    public UIMailReportContentDenfendControl? defControl;
    public UIMailPlunderContentControls? plunderControl;
    public Button? deleteBtn;
    public Button? playBattleReplay;

    private MailRecordItemData? data;

    /// <summary>The list's record of the report; it keeps the fleets, too.</summary>
    public MailRecordItemData? GetRecordData() => Mail.GetMailRecordByIndex(MailId);

    /// <summary>Shows what the server sent of the report, and beside it who fought with what.</summary>
    public void Init(JsonData info, JsonData reply)
    {
        data = new MailRecordItemData();
        data.Init(info);
        var battle = new protoB2C_FIGHT_REPORT_QUERY();
        battle.SetJO(reply);
        battle.unpackFrom();
        data.InitBattle(battle);
        Mail.ModifyRecordData(data.MailId, battle);
        InitData(data);
        InitReportData(data);
    }

    /// <summary>Shows which battle it was, and how it ended.</summary>
    public void InitData(MailRecordItemData record)
    {
        if (ConfigMailService.Instance.GetInfo(record.MailTypes) is { } row)
            Title!.Text = row.Sender;
        else
            DebugHelp.LogError("[Mail Data]not find mailData :{0}", record.MailTypes);
        resultValue!.Text = Localization.Instance.GetString(
            (record.IsAttack, record.IsVictory) switch
            {
                (true, true) => Language.MAIL_WARREPORT_ATTACK_WIN,
                (true, false) => Language.MAIL_WARREPORT_ATTACK_LOSE,
                (false, false) => Language.MAIL_WARREPORT_DEFEND_WIN,
                (false, true) => Language.MAIL_WARREPORT_DEFEND_LOSE,
            }
        );
        attackBg.SetSprite(
            AssetFamilyName.UIMAIL,
            record.IsAttack ? "MailBattleReportAttackBg" : "MailBattleReportDefendBg"
        );
        attackTypeImage.SetSprite(
            AssetFamilyName.UIUNION,
            record.IsAttack ? "UnionWarReportType01" : "UnionWarReportType02"
        );
        createTime!.Text = UIMailManage.GetTimeStyle(record.CreateTime);
    }

    /// <summary>
    /// Shows both sides. Who was attacked also learns how many ships it were; of a port, his fleet is summed up, and
    /// its batteries and planes follow.
    /// </summary>
    public void InitReportData(MailRecordItemData record)
    {
        attackControl!.Init(record.AtkName, record.attckerinfo);
        defControl!.Init(record.DefName, record.defenderinfo);
        foreach (var ship in record.listAtkShip)
            attackControl.SetShipStateCell(ship);
        plunderControl!.ClearPlunderSourceInfo();
        foreach (var taken in record.plundersource)
            plunderControl.SetPlunderSourceInfo(taken.rewardtype, taken.plundersourcenumber);
        var attackShipNum = record.listAtkShip.Sum(ship => ship.fightnumber);
        var defShipNum = record.listDefShip.Sum(ship => ship.fightnumber);
        if (record.MailTypes == MailConfigType.PvpDefend)
        {
            attackControl.ShowNumber(Language.MAIL_WARREPORT_UI01, attackShipNum);
            defControl.SetEquipCell(
                Localization.Instance.GetString(Language.BUILD_INFOR_ABILITY_UNION_DEFEND),
                defShipNum,
                GetShipLoss(record.listDefShip.Sum(ship => ship.lossnumber)),
                0
            );
            foreach (var defence in record.IlandEquip)
                defControl.SetEquipCell(defence);
        }
        if (record.MailTypes == MailConfigType.ResIslandDefend)
        {
            foreach (var ship in record.listDefShip)
                defControl.SetShipStateCell(ship);
            attackControl.ShowNumber(Language.MAIL_WARREPORT_UI06, attackShipNum);
            defControl.ShowNumber(Language.MAIL_WARREPORT_UI01, defShipNum);
        }
        playBattleReplay!.Object.SetActive(!record.IsAttack);
        playBattleReplay.SetIdle(!UIReportResultCtrl.HasReplay(record));
    }

    /// <summary>A number of lost ships in red; nothing when there is none.</summary>
    public static string GetShipLoss(int loss) =>
        loss < 1 ? "" : $"<color=#FF0000FF >{loss}</color>";

    protected override void OnStarted()
    {
        base.OnStarted();
        deleteBtn.onClickAddListener(DeleteMail);
        playBattleReplay.onClickAddListener(() => UIReportResultCtrl.Play(data!));
        if (GetRecordData() != null)
            Asking(Init).GetReportContent(MailId);
    }
}
