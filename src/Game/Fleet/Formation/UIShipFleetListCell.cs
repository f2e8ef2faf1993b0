using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in the strip below a fleet that is to fight.</summary>
public sealed class UIShipFleetListCell : ShipStripCell
{
    /// <summary>In place of the button to join while she is in the fleet.</summary>
    public Button? btnLeave;

    /// <summary>Whether a ship that is in use or being repaired is kept from the fleet.</summary>
    [Derived]
    public bool IsCanDragALlCell { get; set; } = true;

    public override bool IsUse
    {
        get
        {
            if (cellData == null || UIShipFleetListBase.IsShipUsing(ShipId))
                return cellData != null;
            return UIShipFleetManager.Instance.NowShipFleetType switch
            {
                ShipFleetType.ResIslandDefend => Is(ShipUseType.RES_ISLAND_USE)
                    || Is(ShipUseType.PORT_USE),
                ShipFleetType.UnionFleet => Is(ShipUseType.FLEET_USE)
                    || Is(ShipUseType.RES_ISLAND_USE)
                    || Is(ShipUseType.UNION_FLEET_USE)
                    || Is(ShipUseType.PORT_USE),
                _ => Is(ShipUseType.UNION_FLEET_USE),
            };

            bool Is(int use) => cellData.IsUse(use);
        }
    }

    public override void LoadData(ShipItemData data)
    {
        base.LoadData(data);
        Show("Kept", data.Expedition_BaseId != 0);
    }

    /// <summary>Whether she can join the fleet; the player hears why not.</summary>
    /// <param name="needsPlace">Off when she may take the place of another one.</param>
    public bool CanGo(bool needsPlace)
    {
        var isFull = needsPlace && CheckShipFull();
        if (!isFull && !(IsCanDragALlCell && (IsUse || IsRepair)))
            return true;
        ShowTip(isFull);
        return false;
    }

    public static bool CheckShipFull() => FleetPlan.FreePlace == 0;

    /// <summary>Tells what keeps her from the fleet.</summary>
    public void ShowTip(bool isFleetFull)
    {
        var reason =
            cellData?.IsDamage() == true ? Language.FORMATION_SHIP_DAMAGE
            : cellData?.IsNotWeapon() == true ? Language.FORMATION_SHIP_NOT_WEAPON
            : IsUse ? Language.FORMATION_SHIP_USED
            : IsRepair ? Language.FORMATION_SHIP_REPAIRED
            : isFleetFull ? Language.FLEETSHIP_FULL
            : 0;
        if (reason != 0)
            UITipUtil.ShowEx(reason);
    }

    public override void OnClickGoButton()
    {
        if (CanGo(needsPlace: true) && FleetPlan.Put(ShipId, FleetPlan.FreePlace))
            HideInfoPanel();
    }

    public void OnClickLeaveButton() =>
        FleetPlan.Remove(ShipId, done: this.WhileHere(HideInfoPanel));

    /// <summary>Also whether she may join or leave.</summary>
    public override void CheckPanelInfo()
    {
        base.CheckPanelInfo();
        var isInFleet = UIShipFleetListBase.IsShipUsing(ShipId);
        btnGoBattle!.Object.SetActive(!isInFleet);
        btnLeave!.Object.SetActive(isInFleet);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnLeave.onClickAddListener(OnClickLeaveButton);
    }
}
