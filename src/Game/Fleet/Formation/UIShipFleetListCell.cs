using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in the strip below the fleet. A tap opens what can be done with her.</summary>
public sealed class UIShipFleetListCell : ShipTile
{
    public Button? btnShipInfo;
    public Button? btnHideInfor;
    public Button? btnGoBattle;
    public Button? btnEquip;
    public Button? btnRepair;
    public Button? btnFastRepair;
    public SceneObject? buttonPanel;

    /// <summary>Whether something keeps her from the fleet that is shown.</summary>
    public bool IsUse
    {
        get
        {
            if (cellData == null || FleetPlan.Has(ShipId))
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

    protected override string RepairTime => "repair_time/TimeValue";

    protected override bool ShowsPaint => true;

    /// <summary>Whether she can join the fleet; the player hears why not.</summary>
    public bool CanGo()
    {
        var reason =
            IsUse ? Language.FORMATION_SHIP_USED
            : IsRepair ? Language.FORMATION_SHIP_REPAIRED
            : 0;
        if (reason != 0)
            UITipUtil.ShowEx(reason);
        return reason == 0;
    }

    public void OnClickGoButton()
    {
        if (CanGo() && FleetPlan.Put(ShipId, FleetPlan.FreePlace))
            HideInfoPanel();
    }

    public void OnClickbtnShipInfo()
    {
        var isShown = buttonPanel!.IsActive;
        foreach (var cell in Object.World.FindAll<UIShipFleetListCell>())
            cell.HideInfoPanel();
        buttonPanel.SetActive(!isShown);
    }

    public void HideInfoPanel() => buttonPanel?.SetActive(false);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnShipInfo.onClickAddListener(OnClickbtnShipInfo);
        btnHideInfor.onClickAddListener(HideInfoPanel);
        btnGoBattle.onClickAddListener(OnClickGoButton);
        btnRepair.onClickAddListener(() => ShipCare.Repair(ShipId));
        btnFastRepair.onClickAddListener(() => ShipCare.Finish(ShipId));
        btnEquip.onClickAddListener(() => ShipCare.FitOutOfFleet(ShipId));
    }

    protected override string DescribeName(ShipItemData data) =>
        data.Name == ""
            ? NameOf(data)
            : $"{data.ShipConfig?.ShipName} <color=#2BECC1FF>[{data.Name}]</color>";

    protected override string HpColor(float share) =>
        share >= 1 ? "1D81CFFF"
        : share > 0.5f ? "D9A441"
        : "7A252F";

    protected override void ShowState(ShipItemData data) =>
        Mark(
            "ImgUse",
            IsUse ? "CommandSelet"
                : data.IsNotWeapon() ? "FormationState01"
                : data.IsDamage() ? "FormationState02"
                : null
        );

    protected override void ShowRepairState(bool isRepair)
    {
        Show("repair_time", isRepair);
        btnRepair!.Object.SetActive(!isRepair);
        btnRepair.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        btnFastRepair!.Object.SetActive(isRepair);
    }
}
