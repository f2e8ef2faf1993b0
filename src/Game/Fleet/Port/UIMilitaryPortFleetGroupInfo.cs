using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship with all her values. It fills those panels that its template has, each with a part "Value".</summary>
public sealed class UIMilitaryPortFleetGroupInfo : Component
{
    public Label? shipName;
    public Label? shipHpPercent;
    public Image? imgQuality;
    public Image? imgShipIcon;
    public Image? imgCaptainIcon;

    public SceneObject? hpPanel;
    public SceneObject? defPanel;
    public SceneObject? seaAttackPanel;
    public SceneObject? airAttackPanel;
    public SceneObject? torpedoAttackPanel;
    public SceneObject? radarPanel;
    public SceneObject? speedPanel;
    public SceneObject? loadPanel;
    public SceneObject? powerPanel;
    public SceneObject? arreAddDesPanel;

    [Derived]
    public bool IsShow
    {
        set => Object.SetActive(value);
    }

    internal void Show(ShipItemData ship, ConfigItemShip row)
    {
        var (values, id) = (ShipDataInfoManager.Instance, ship.ShipId);
        shipName!.Text = row.ShipName;
        imgShipIcon.SetSprite(AssetFamilyName.ATLAS_SHIP, row.Icon);
        imgQuality.SetSprite(UIQualityIconManage.Instance.GetListQualityIcon(row.Quality));
        var captain = ConfigCaptainService.Instance.GetCaptainInfo(
            DataPool.Instance.captainDataMgr.GetCaptainType(ship.Captain)
        );
        imgCaptainIcon!.Object.SetActive(captain != null);
        if (captain != null)
            imgCaptainIcon.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, captain.HeadIcon);
        shipHpPercent!.Text = $"HP : {values.GetShipHpLossString(id)}";
        SetAttr(arreAddDesPanel, row.ShipDes);
        SetAttr(hpPanel, ship.Hp);
        SetAttr(defPanel, values.GetShipDef(id));
        SetAttr(seaAttackPanel, values.GetOnlySeaAttack(id));
        SetAttr(airAttackPanel, values.GetAirAttack(id));
        SetAttr(torpedoAttackPanel, values.GetTorpedoPower(id));
        SetAttr(radarPanel, values.GetRadar(id));
        SetAttr(speedPanel, values.GetSpeed(id));
        SetAttr(powerPanel, values.GetShipPower(id));
        SetAttr(loadPanel, $"{values.GetNowShipLoad(id)}/{row.Weight} /T");
    }

    private static void SetAttr(SceneObject? panel, object value) =>
        panel
            ?.Find("Value")
            ?.Get<Label>()
            ?.Text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
}
