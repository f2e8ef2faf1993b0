using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in a military port, or one that could lie there.</summary>
public abstract class PortTile : ShipTile
{
    public Button? button;

    [Derived]
    public Action<int>? Tapped { get; set; }

    protected override string RepairTime => "repair_time/TimeValue";

    /// <summary>0 shows an empty place.</summary>
    public void ShowShip(int shipId)
    {
        IsShow = shipId != 0;
        button!.IsInteractable = shipId != 0;
        Init(shipId);
    }

    public override void LoadData(ShipItemData data)
    {
        base.LoadData(data);
        Write("ShipName", NameOf(data));
        Write("Cost/Value", ShortNumber.Short(ShipDataInfoManager.Instance.GetNowShipLoad(data)));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        button.onClickAddListener(() => Tapped?.Invoke(ShipId));
    }

    protected override string HpColor(float share) => share > 0.5f ? "1D81CFFF" : "7A252F";

    protected override void ShowState(ShipItemData data) =>
        Mark(
            "ImgUse",
            data.IsDamage() ? "FormationState02"
                : data.IsNotWeapon() ? "FormationState01"
                : data.IsUse(ShipUseType.PORT_USE) ? "CommandSelet"
                : null
        );

    protected override void ShowRepairState(bool isRepair) => Show("repair_time", isRepair);
}

/// <summary>A berth of the port.</summary>
public sealed class UIMilitaryPortGroupCell : PortTile;

/// <summary>A ship of the player's in the list below.</summary>
public sealed class UIMilitaryPortListCell : PortTile;
