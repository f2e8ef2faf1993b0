using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Gives the ship a share of what she still has, again at each interval. She asks herself when it is due.</summary>
public class AutoRepairBuff : CaptainBuffBase
{
    private int lastRepairTime = -99999;

    public bool IsCanRepair(CommandContext context) => IsDue(context, lastRepairTime);

    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (!IsFor(ship))
            return;
        Repair(ship);
        lastRepairTime = context.currentTime;
    }

    protected virtual void Repair(ShipBase ship) =>
        ship.ShowRepair((int)GetValue(ship.ShipData.Hp, Value, ValueType), 0);
}

/// <summary>Begins without a draw when little is left of the ship.</summary>
public sealed class LowHpAutoRepairBuff : AutoRepairBuff
{
    public override void Check(ShipBase shipBase, CommandContext context)
    {
        if (IsTriggerOnce && IsAlreadyTrigger)
            return;
        var data = shipBase.ShipData;
        if ((float)data.Hp / data.TotalHp <= GetValue(1, Value, ValueType))
            Begin(shipBase, context);
    }

    protected override void Repair(ShipBase ship) =>
        ship.ShowRepair((int)GetValue(ship.ShipData.Hp, Value2, ValueType2), 0);
}

/// <summary>One repair, and it is over.</summary>
public sealed class EmergencyRepairBuff : CaptainBuffBase
{
    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (!IsFor(ship))
            return;
        ship.ShowRepair((int)GetValue(ship.ShipData.Hp, Value, ValueType), 0);
        IsTrigger = false;
    }
}
