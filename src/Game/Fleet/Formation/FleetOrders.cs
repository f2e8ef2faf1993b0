using Saltmere.Core.Text;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>What can be done with a whole fleet of the player's, whichever screen shows it: repairs and the attack.</summary>
public static class FleetOrders
{
    public static IEnumerable<ShipItemData> Ships =>
        FleetPlan
            .OwnShips.Select(berth =>
                DataPool.Instance.shipDataMgr.GetShipItemData(berth.FleetShipId)
            )
            .OfType<ShipItemData>();

    private static UIShipFleetManager Screen => UIShipFleetManager.Instance;

    public static void Repair() =>
        ShipCare.RepairAll(
            Ships,
            () =>
                new ShipRepairAllRequest
                {
                    OnSuccess = _ => GuideDataManager.Instance.repairShipAction?.Invoke(),
                }.RepairFleetAll(Screen.NowFleetIndex + 1)
        );

    /// <summary>Ends the running repairs now.</summary>
    public static void FinishRepairs(Action? done)
    {
        ShipCare.FinishAll(Ships, Send, Send);

        void Send() =>
            new ShipRepairAllRequest { OnSuccess = _ => done?.Invoke() }.DriectRepairFleetNew(
                Screen.NowFleetIndex + 1
            );
    }

    /// <summary>Has the fleet attack when it can and the player pays the oil.</summary>
    /// <param name="go">Gets the number of the fleet, from 1.</param>
    /// <param name="canAsk">Off while an attack is on its way.</param>
    public static void Attack(long oil, Action<int>? go, Action<bool> canAsk)
    {
        if (WhyStays() is { } why)
        {
            UITipUtil.Show(why);
            return;
        }
        canAsk(false);
        if (go == null)
            return;
        if (!IsAttack())
        {
            canAsk(true);
            return;
        }
        // Raids pay for their oil when they land.
        if (Screen.NowShipFleetType == ShipFleetType.PvpAttack)
            go(Screen.NowFleetIndex + 1);
        else
            ResourceConversionManager.Instance.ShowResourceConversion(
                0,
                0,
                oil,
                0,
                _ =>
                {
                    UIShipFleetManager.ShowSourceTip(-oil, Core.Data.RewardType.OIL);
                    go(Screen.NowFleetIndex + 1);
                },
                _ => canAsk(true)
            );
    }

    /// <summary>Whether all ships can fight; the player hears what the first one lacks.</summary>
    /// <param name="sunk">The texts for a ship that can't sail and for one without weapons.</param>
    public static bool IsAttack(
        int sunk = Language.EMPTY_WARSHIP_BLOOD,
        int unarmed = Language.EMPTY_WARSHIP_EQUIP
    )
    {
        var why = WhyUnfit(sunk, unarmed);
        if (why != null)
            UITipUtil.Show(why);
        return why == null;
    }

    /// <summary>Whether nothing keeps the fleet from an attack.</summary>
    public static bool CanAttack() => (WhyStays() ?? WhyUnfit()) == null;

    /// <summary>What keeps the fleet as a whole in port; null when it may go.</summary>
    private static string? WhyStays() =>
        FleetPlan.Load > FleetPlan.Limit
            ? FleetPlan.DescribeOverload(FleetPlan.Load - FleetPlan.Limit)
        : !Ships.Any() ? Localization.Instance.GetString(Language.EMPTY_WARSHIP)
        : Ships.Any(ship => ship.RepairEndTime != 0)
            ? Localization.Instance.GetString(Language.SHIP_REPAIR_WARING)
        : null;

    /// <summary>What the first ship lacks that can't fight; null when all can.</summary>
    private static string? WhyUnfit(
        int sunk = Language.EMPTY_WARSHIP_BLOOD,
        int unarmed = Language.EMPTY_WARSHIP_EQUIP
    )
    {
        foreach (var ship in Ships)
        {
            var reason =
                ship.IsDamage() ? sunk
                : ship.IsNotWeapon() ? unarmed
                : ship.Elsewhere;
            if (reason != 0)
                return Localization.Instance.GetStringFormat(reason, ship.FullName);
        }
        return null;
    }
}
