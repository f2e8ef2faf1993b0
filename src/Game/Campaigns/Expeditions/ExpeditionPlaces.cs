using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Campaigns;

/// <summary>A place of an expedition's fleet with the picture of its ship, for scripts.</summary>
public sealed class UIExpeditionMainItem : UIShipFleetItem
{
    /// <summary>Of a resource island that the fleet defends; scripts say which.</summary>
    public int islandId;

    public int GetIsLand() => islandId;

    /// <summary>Scripts also name what the ship says herself.</summary>
    public void SetShipID(int id, int shipType, int captainType) => SetShipID(id);

    public override void LoadData(ShipItemData data)
    {
        base.LoadData(data);
        if (data.ShipConfig is not { } row)
            return;
        SetShipQuality(row.Quality);
        SetShipKind(row.Kind);
        ShowCaptain(GetCaptainType(), true);
    }

    public void SetShipQuality(int quality) => Quality = quality;

    public void SetShipKind(int kindType)
    {
        if (cellData?.ShipConfig is { } row)
            ShipTypeControl?.Init(kindType, row.Quality, row.Level);
    }

    /// <param name="isShow">Changes nothing.</param>
    public void ShowCaptain(int captainType, bool isShow) =>
        CaptainQuality = ConfigCaptainService.Instance.GetCaptainInfo(captainType)?.Quality ?? 0;

    /// <summary>Marks a ship that can't fight.</summary>
    public void ShowTip()
    {
        if (cellData != null)
            base.ShowState(cellData);
    }

    protected override void ShowState(ShipItemData data) => ShowTip();
}

/// <summary>The same on the water, below a ship that the script has made.</summary>
public sealed class UIExpeditionMainMoveItem : ShipPlace
{
    private int position;

    public static ShipDataInfoManager ShipManger => ShipDataInfoManager.Instance;

    public int GetPosition() => position;

    public void SetPosition(int value) => position = value;

    public int GetShipType() => Ship?.ShipConfig?.Kind ?? 0;

    /// <param name="BeyondClass">Leaves the floor as it is.</param>
    public void SetShipInifo(
        int shipId,
        int shipKindId,
        int captainTypeId,
        SceneObject? shipTransform,
        bool BeyondClass
    )
    {
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { } ship)
            Show(ship, shipTransform, BeyondClass);
        else
            DebugHelp.LogError("invalid shipId:{0}", shipId);
    }

    /// <summary>Takes over what another place shows.</summary>
    public void DataChange(UIExpeditionMainMoveItem data)
    {
        position = data.position;
        TakeOver(data);
    }

    /// <summary>Marks a ship that can't fight.</summary>
    /// <param name="isUse">Changes nothing.</param>
    public void ShowTip(Image? imgUse, bool isDamage, bool isNotWeapon, bool isUse) =>
        UIShipFleetUIInfo.ShowTip(imgUse, isDamage, isNotWeapon);

    public void SetShipHp(UIShipFleetUIInfo plate, float value) => plate.SetShipHp(value);

    protected override void Describe(UIShipFleetUIInfo plate, ShipItemData ship)
    {
        base.Describe(plate, ship);
        ShowTip(plate.Imguse, ship.IsDamage(), ship.IsNotWeapon(), ShipManger.IsShipUse(ship));
        SetShipHp(plate, ShipManger.GetShipHpLoss(ship.ShipId) / 100f);
    }
}
