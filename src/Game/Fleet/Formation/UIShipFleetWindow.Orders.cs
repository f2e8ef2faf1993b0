using Saltmere.Core.Text;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <content>Repairs, the way out of the fleet, and the attack.</content>
public sealed partial class UIShipFleetWindow
{
    public void SetRepairButtonState()
    {
        var areAllRepaired = ShipCare.AreAllUnderRepair(Ships);
        RepairBtn?.Object.SetActive(!areAllRepaired);
        RepairBtn?.IsInteractable = Ships.Any(ship => !ship.GetFullHp());
        DirectRepairBtn?.Object.SetActive(areAllRepaired);
    }

    public void OnRepairClick() =>
        ShipCare.RepairAll(
            Ships,
            () =>
                new ShipRepairAllRequest
                {
                    OnSuccess = _ => GuideDataManager.Instance.repairShipAction?.Invoke(),
                }.RepairFleetAll(nowFleetIndex + 1)
        );

    public void OnDirectRepair() => ShipCare.FinishAll(Ships, Finish, Finish);

    private void Finish() =>
        new ShipRepairAllRequest { OnSuccess = _ => SetRepairButtonState() }.DriectRepairFleetNew(
            nowFleetIndex + 1
        );

    /// <summary>Takes the ship that is being moved out of the fleet.</summary>
    public void OnUninstallBtnClick()
    {
        if (Formation is FleetShipMoveControl formation)
            FleetPlan.Remove(formation.CurrentMoveShipId, done: formation.EndMove);
    }

    public void OnBtnAttackClick()
    {
        if (WhyNot() is { } reason)
        {
            UITipUtil.ShowEx(reason);
            return;
        }
        SetButtonEnable(false);
        if (OnSelectFleetClick == null)
            return;
        // Raids cost no oil.
        if (NowShipFleetType == ShipFleetType.PvpAttack)
            OnSelectFleetClick(nowFleetIndex + 1);
        else
            ResourceConversionManager.Instance.ShowResourceConversion(
                0,
                0,
                CostOil,
                0,
                _ =>
                {
                    UIShipFleetManager.ShowSourceTip(-CostOil, Core.Data.RewardType.OIL);
                    OnSelectFleetClick(nowFleetIndex + 1);
                },
                _ => SetButtonEnable(true)
            );
    }

    /// <summary>The text that says why this fleet can't attack.</summary>
    private int? WhyNot()
    {
        var ships = Ships.ToList();
        if (CurrentCost > MaxCost)
            return Language.MAX_TONNAGE;
        if (ships.Count == 0)
            return Language.EMPTY_WARSHIP;
        if (ships.Exists(ship => ship.RepairEndTime != 0))
            return Language.SHIP_REPAIR_WARING;
        foreach (var ship in ships)
            if (ship.IsDamage())
                return Language.EMPTY_WARSHIP_BLOOD;
            else if (ship.IsNotWeapon())
                return Language.EMPTY_WARSHIP_EQUIP;
        return null;
    }
}
