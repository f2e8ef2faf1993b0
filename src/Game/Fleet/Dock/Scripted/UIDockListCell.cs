/*
 * Gives a dock card its sell, repair, finish and outfit buttons, and fills in what changes with
 * the ship's state. The click handlers are inherited and bound at start. Loading a ship runs
 * ShowState and later ShowRepairState; while a repair runs, the countdown calls OnRepairSecond to
 * keep the price current.
 */
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship's card with what can be done with her.</summary>
public sealed class UIDockListCell : DockTile
{
    public Button? BtnSell;
    public Button? BtnRepair;
    public Button? BtnFastRepair;
    public Button? BtnOpenAssemble;

    /// <summary>What the repair's end costs now, unless the player has time stored for that.</summary>
    public SceneObject? CostObj;
    public Label? FastCost;

    protected override string RepairTime => "BtnFastRepair/TimeValue";

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnSell.onClickAddListener(OnSellClick);
        BtnRepair.onClickAddListener(OnRepairClick);
        BtnFastRepair.onClickAddListener(OnFastRepairClick);
        BtnOpenAssemble.onClickAddListener(OnOpenAssembleClick);
    }

    protected override string HpColor(float share) => share < 1 ? "7A252F" : "189E97";

    protected override void ShowState(ShipItemData data)
    {
        BtnSell!.IsIdle = ShipCare.WhyKept(data) != 0;
        // The first match wins: a ship for which both IsDamage and IsNotWeapon hold shows
        // FormationState02. Null hides the mark.
        Mark(
            "ImgUse",
            data.IsDamage() ? "FormationState02"
                : data.IsNotWeapon() ? "FormationState01"
                : ShipDataInfoManager.Instance.IsShipUse(data) ? "CommandSelet"
                : null
        );
    }

    protected override void ShowRepairState(bool isRepair)
    {
        BtnRepair!.Object.SetActive(!isRepair);
        BtnRepair.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        BtnFastRepair!.Object.SetActive(isRepair);
        // ShowRepair starts the countdown after this call, so the price is drawn here first.
        if (isRepair)
            OnRepairSecond();
    }

    protected override void OnRepairSecond()
    {
        // Any stored time hides the price, even if it covers just part of what is left.
        var isPaid = DataPool.Instance.roleDataMgr.MilitaryAccelerateTime == 0;
        CostObj!.SetActive(isPaid);
        if (isPaid)
            FastCost!.SetValue((int)BusyBuilder.PriceUntil(cellData!.RepairEndTime));
    }
}
