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

    public void OnDirectRepair() => DirectRepair();

    /// <summary>Ends the running repairs now.</summary>
    public void DirectRepair()
    {
        ShipCare.FinishAll(Ships, Send, Send);

        void Send() =>
            new ShipRepairAllRequest
            {
                OnSuccess = _ => SetRepairButtonState(),
            }.DriectRepairFleetNew(nowFleetIndex + 1);
    }

    /// <summary>Takes the ship that is being moved out of the fleet.</summary>
    public void OnUninstallBtnClick()
    {
        if (Formation is FleetShipMoveControl formation)
            FleetPlan.Remove(formation.CurrentMoveShipId, done: formation.EndMove);
    }

    public void OnBtnAttackClick()
    {
        if (CurrentCost > MaxCost)
        {
            UITipUtil.ShowEx(Language.MAX_TONNAGE);
            return;
        }
        if (!Ships.Any())
        {
            UITipUtil.ShowEx(Language.EMPTY_WARSHIP);
            return;
        }
        if (Ships.Any(ship => ship.RepairEndTime != 0))
        {
            UITipUtil.ShowEx(Language.SHIP_REPAIR_WARING);
            return;
        }
        SetButtonEnable(false);
        if (OnSelectFleetClick == null)
            return;
        if (!IsAttack())
        {
            SetButtonEnable(true);
            return;
        }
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

    /// <summary>Whether all ships can fight; the player hears what the first one lacks.</summary>
    public bool IsAttack()
    {
        foreach (var ship in Ships)
        {
            var reason =
                ship.IsDamage() ? Language.EMPTY_WARSHIP_BLOOD
                : ship.IsNotWeapon() ? Language.EMPTY_WARSHIP_EQUIP
                : 0;
            if (reason == 0)
                continue;
            UITipUtil.ShowEx(reason);
            return false;
        }
        return true;
    }
}
