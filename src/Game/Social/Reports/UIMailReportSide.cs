using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Base of the two sides of an opened report.</summary>
public abstract class UIMailReportSide : Component
{
    public Label? powerFight;
    public Label? fleetNumber;

    /// <summary>The model of a row, with "ShipName", its "ShipIcon", and "ShipHpLoss".</summary>
    public SceneObject? ShipCellPanel;

    public virtual void Init(string name, RoleInfo? player)
    {
        powerFight!.Text =
            $"{Text(Language.MAIL_WARREPORT_UI03)} {(player?.powerfight ?? 0).ToCurrencyFormat()}";
        fleetNumber!.Text = "";
    }

    /// <summary>Says how many ships took part.</summary>
    public void ShowNumber(int text, int number) => fleetNumber!.Text = $"{Text(text)}: {number}";

    public void SetShipStateCell(EquipInfo ship) =>
        SetShipStateCell(
            ship.equip_name,
            ship.fightnumber,
            UIMailReportContentWindow.GetShipLoss(ship.lossnumber),
            ship.equip_id
        );

    /// <param name="kind">The class of ships, which gives it name and icon; with any other it has its own name.</param>
    public void SetShipStateCell(string name, int total, string loss, int kind)
    {
        var (text, icon) = kind switch
        {
            1 => (Language.SHARE_SHIP_AIRCEAFTCARRIER, "AircraftCarrier"),
            2 => (Language.SHARE_SHIP_BATTLESHIP, "Battleship"),
            3 => (Language.SHARE_SHIP_CRUISER, "Cruiser"),
            4 => (Language.SHARE_SHIP_CHASER, "Chaser"),
            _ => (0, ""),
        };
        AddRow(text == 0 ? name : Text(text), total, loss)
            .SetSprite(
                icon == ""
                    ? null
                    : AssetLoader.Instance.LoadSprite(
                        AssetFamilyName.UIUNION,
                        $"UnionPlayerInforShip{icon}"
                    )
            );
    }

    protected static string Text(int id) => Localization.Instance.GetString(id);

    /// <summary>How a loss is told; "" when there is none.</summary>
    protected virtual string LossText(string loss) => loss == "" ? "0" : loss;

    /// <summary>Adds a row, and gives the place for its icon.</summary>
    protected Image AddRow(string name, int total, string loss)
    {
        var row = ShipCellPanel!.Clone(ShipCellPanel.Parent);
        row.SetActive(true);
        row.Find("ShipName")!.Get<Label>()!.Text = $"{name} {total}";
        row.Find("ShipHpLoss")!.Get<Label>()!.Text = LossText(loss);
        return row.Find("ShipName/ShipIcon")!.Get<Image>()!;
    }
}

/// <summary>The attacker's side.</summary>
public sealed class UIMailReportContentAttackControl : UIMailReportSide
{
    public Label? attckTitle;

    public override void Init(string name, RoleInfo? player)
    {
        base.Init(name, player);
        attckTitle!.Text = name;
    }
}

/// <summary>The defender's side, with what defends his island.</summary>
public sealed class UIMailReportContentDenfendControl : UIMailReportSide
{
    public Label? defTitle;

    public override void Init(string name, RoleInfo? player)
    {
        base.Init(name, player);
        defTitle!.Text = name;
    }

    public void SetEquipCell(EquipInfo defence) =>
        SetEquipCell(
            defence.equip_name,
            defence.fightnumber,
            UIMailReportContentWindow.GetShipLoss(defence.lossnumber),
            defence.equip_id
        );

    /// <param name="rewardType">Guns and planes have a common name, all else its own.</param>
    public void SetEquipCell(string name, int total, string loss, int rewardType)
    {
        var shown = rewardType switch
        {
            RewardType.GUNS => Text(Language.MAIL_WARREPORT_UI12),
            RewardType.PLANE => Text(Language.MAIL_WARREPORT_UI1),
            _ => name,
        };
        AddRow(shown, total, loss).SetSprite(null);
    }

    protected override string LossText(string loss) =>
        $"{Text(Language.MAIL_WARREPORT_UI04)} {base.LossText(loss)}";
}
