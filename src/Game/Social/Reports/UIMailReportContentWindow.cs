using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>An opened report: both sides with their fleets and losses, and what was taken.</summary>
public sealed class UIMailReportContentWindow : UIMailContentWindow
{
    public Label? resultValue;
    public Image? attackBg;
    public UIMailReportSide? attackControl;
    public UIMailReportSide? defControl;
    public UIMailPlunderContentControls? plunderControl;
    public Button? playBattleReplay;

    private MailRecordItemData? report;

    protected override void GetContent(MailRequest request) => request.GetReportContent(MailId);

    protected override void OnStarted()
    {
        base.OnStarted();
        playBattleReplay.onClickAddListener(() => UIReportResultCtrl.Play(report!));
    }

    public override void Init(JsonData info, JsonData reply)
    {
        report = new MailRecordItemData();
        report.Init(info);
        var battle = new protoB2C_FIGHT_REPORT_QUERY();
        battle.SetJO(reply);
        battle.unpackFrom();
        report.InitBattle(battle);
        Mail.ModifyRecordData(report.MailId, battle);

        title!.Text = ConfigMailService.Instance.GetInfo(report.MailTypes)?.Sender ?? "";
        createTime!.Text = UIMailManage.GetTimeStyle(report.CreateTime);
        resultValue!.Text = Localization.Instance.GetString(
            (report.IsAttack, report.IsVictory) switch
            {
                (true, true) => Language.MAIL_WARREPORT_ATTACK_WIN,
                (true, false) => Language.MAIL_WARREPORT_ATTACK_LOSE,
                (false, false) => Language.MAIL_WARREPORT_DEFEND_WIN,
                (false, true) => Language.MAIL_WARREPORT_DEFEND_LOSE,
            }
        );
        attackBg.SetSprite(
            AssetFamilyName.UIMAIL,
            report.IsAttack ? "MailBattleReportAttackBg" : "MailBattleReportDefendBg"
        );
        attackControl!.Init(report.AtkName, report.attckerinfo, report.listAtkShip, []);
        defControl!.Init(
            report.DefName,
            report.defenderinfo,
            report.listDefShip,
            report.IlandEquip
        );
        plunderControl!.Show(report.plundersource, "", Color.White);
        playBattleReplay!.Object.SetActive(UIReportResultCtrl.HasReplay(report));
    }
}

/// <summary>A side of an opened report.</summary>
public sealed class UIMailReportSide : Component
{
    public Label? TitleLabel;
    public Label? PowerFight;
    public Label? FleetNumber;

    /// <summary>The model of a row, with "ShipName" and "ShipHpLoss".</summary>
    public SceneObject? ShipCellPanel;

    /// <param name="defences">Guns and planes of the port.</param>
    public void Init(
        string name,
        RoleInfo? player,
        IReadOnlyList<EquipInfo> ships,
        IReadOnlyList<EquipInfo> defences
    )
    {
        TitleLabel!.Text = name;
        PowerFight!.Text = $"{Text(Language.MAIL_WARREPORT_UI03)} {player?.powerfight ?? 0}";
        FleetNumber!.Text =
            $"{Text(Language.MAIL_WARREPORT_UI01)}: {ships.Sum(ship => ship.fightnumber)}";
        foreach (var ship in ships)
            AddRow(NameOfShip(ship), ship);
        foreach (var defence in defences)
            AddRow(NameOfDefence(defence), defence);
    }

    private static string NameOfShip(EquipInfo ship) =>
        ship.equip_id switch
        {
            1 => Text(Language.SHARE_SHIP_AIRCEAFTCARRIER),
            2 => Text(Language.SHARE_SHIP_BATTLESHIP),
            3 => Text(Language.SHARE_SHIP_CRUISER),
            4 => Text(Language.SHARE_SHIP_CHASER),
            _ => ship.equip_name,
        };

    private static string NameOfDefence(EquipInfo defence) =>
        defence.equip_id switch
        {
            RewardType.GUNS => Text(Language.MAIL_WARREPORT_UI12),
            RewardType.PLANE => Text(Language.MAIL_WARREPORT_UI1),
            _ => defence.equip_name,
        };

    private static string Text(int id) => Localization.Instance.GetString(id);

    private void AddRow(string name, EquipInfo thing)
    {
        var row = ShipCellPanel!.Clone(ShipCellPanel.Parent);
        row.SetActive(true);
        row.Find("ShipName")!.Get<Label>()!.Text = $"{name} {thing.fightnumber}";
        var loss = thing.lossnumber > 0 ? $"<color=#FF6A55>{thing.lossnumber}</color>" : "0";
        row.Find("ShipHpLoss")!.Get<Label>()!.Text = $"{Text(Language.MAIL_WARREPORT_UI04)} {loss}";
    }
}
