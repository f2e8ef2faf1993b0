using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <content>Repairs, the way out of the fleet, and the attack.</content>
public sealed partial class UIShipFleetWindow
{
    public void SetRepairButtonState()
    {
        btnAttack.SetIdle(!FleetOrders.CanAttack());
        var areAllRepaired = ShipCare.AreAllUnderRepair(FleetOrders.Ships);
        RepairBtn?.Object.SetActive(!areAllRepaired);
        RepairBtn?.IsInteractable = FleetOrders.Ships.Any(ship => !ship.GetFullHp());
        DirectRepairBtn?.Object.SetActive(areAllRepaired);
    }

    public void OnRepairClick() => FleetOrders.Repair();

    public void OnDirectRepair() => DirectRepair();

    public void DirectRepair() => FleetOrders.FinishRepairs(this.WhileHere(SetRepairButtonState));

    /// <summary>Takes the ship that is being moved out of the fleet.</summary>
    public void OnUninstallBtnClick()
    {
        if (Formation is FleetShipMoveControl formation)
            FleetPlan.Remove(
                formation.CurrentMoveShipId,
                done: formation.WhileHere(formation.EndMove)
            );
    }

    public void OnBtnAttackClick() =>
        FleetOrders.Attack(CostOil, OnSelectFleetClick, SetButtonEnable);

    public bool IsAttack() => FleetOrders.IsAttack();
}
