/*
 * Spreads one ship over labels, icons and value panels. Show takes the fixed facts from the
 * configured row and the current ones from the ship or from ShipDataInfoManager, and hands each to
 * a write-only property that puts it straight on the screen. Nothing is kept here, so a changed
 * ship appears only after another Show.
 */
using Saltmere.Core.Data;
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

    /// <summary>
    /// Each of these panels may be left unset; SetAttr then skips its value. The labels and the
    /// captain's image above have no such guard.
    /// </summary>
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

    [Derived]
    public string ShipName
    {
        set => shipName!.Text = value;
    }

    [Derived]
    public string ShipIcon
    {
        set => imgShipIcon.SetSprite(AssetFamilyName.ATLAS_SHIP, value);
    }

    [Derived]
    public int ShipQuality
    {
        set => imgQuality.SetSprite(UIQualityIconManage.Instance.GetListQualityIcon(value));
    }

    /// <summary>None without a captain.</summary>
    [Derived]
    public string? CaptianIcon
    {
        set
        {
            // The image is hidden without a captain, so that a reused berth doesn't keep the face
            // of the one before.
            imgCaptainIcon!.Object.SetActive(value != null);
            if (value != null)
                imgCaptainIcon.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, value);
        }
    }

    [Derived]
    public string ShipHpPercent
    {
        set => shipHpPercent!.Text = $"HP : {value}";
    }

    [Derived]
    public int HpValue
    {
        set => SetAttr(hpPanel, value);
    }

    [Derived]
    public int DefValue
    {
        set => SetAttr(defPanel, value);
    }

    [Derived]
    public int SeaAttackValue
    {
        set => SetAttr(seaAttackPanel, value);
    }

    [Derived]
    public int AirAttackValue
    {
        set => SetAttr(airAttackPanel, value);
    }

    [Derived]
    public int TorpedAttackValue
    {
        set => SetAttr(torpedoAttackPanel, value);
    }

    [Derived]
    public int RadarValue
    {
        set => SetAttr(radarPanel, value);
    }

    [Derived]
    public int SpeedValue
    {
        set => SetAttr(speedPanel, value);
    }

    [Derived]
    public int PowerValue
    {
        set => SetAttr(powerPanel, value);
    }

    /// <summary>
    /// Text and not a number, as it holds both the load and the most she can carry.
    /// </summary>
    [Derived]
    public string LoadValue
    {
        set => SetAttr(loadPanel, value);
    }

    [Derived]
    public string AttrAndDesValue
    {
        set => SetAttr(arreAddDesPanel, value);
    }

    /// <summary>
    /// Expects the row to be that of this ship; the caller has checked that there is one.
    /// </summary>
    internal void Show(ShipItemData ship, ConfigItemShip row)
    {
        var (values, id) = (ShipDataInfoManager.Instance, ship.ShipId);
        ShipName = row.ShipName;
        ShipIcon = row.Icon;
        ShipQuality = row.Quality;
        // Goes from the ship's captain to his type, then to the configured row and its icon. A
        // missing row ends in null, which hides the image.
        CaptianIcon = ConfigCaptainService
            .Instance.GetCaptainInfo(DataPool.Instance.captainDataMgr.GetCaptainType(ship.Captain))
            ?.HeadIcon;
        ShipHpPercent = values.GetShipHpLossString(id);
        AttrAndDesValue = row.ShipDes;
        // Hit points come straight from the ship's record, while the values below are worked out
        // by id.
        HpValue = ship.Hp;
        DefValue = values.GetShipDef(id);
        SeaAttackValue = values.GetOnlySeaAttack(id);
        AirAttackValue = values.GetAirAttack(id);
        TorpedAttackValue = values.GetTorpedoPower(id);
        RadarValue = values.GetRadar(id);
        SpeedValue = values.GetSpeed(id);
        PowerValue = values.GetShipPower(id);
        // A load of 120 with a row weight of 300 reads "120/300 /T".
        LoadValue = $"{values.GetNowShipLoad(id)}/{row.Weight} /T";
    }

    /// <summary>
    /// Does nothing if the panel, its part "Value" or the label on it is missing. Taking an object
    /// lets numbers and ready-made texts share the one way.
    /// </summary>
    private static void SetAttr(SceneObject? panel, object value) =>
        panel?.Find("Value")?.Get<Label>()?.Text = $"{value}";
}
