using Saltmere.Core.Fights;
using Saltmere.Core.Logging;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Fire or water: it takes hit points when it begins and at each interval while it lasts.</summary>
public abstract class WearingDeBuff : DeBuffBase
{
    public int LastRepairTime = -99999;

    /// <summary>The next loss is due.</summary>
    public bool IsBuckle(CommandContext context) =>
        !IsEnd && context.currentTime - LastRepairTime >= TimeInterval;

    public void HandleDebuff(ShipBase ship, CommandContext context)
    {
        LastRepairTime = context.currentTime;
        // A share of no known kind would mean all of the ship's hit points at once.
        if (ValueType is not (1 or 2))
        {
            DebugHelp.LogError("fixed buff {0} has no value", deBuffType);
            return;
        }
        var damage =
            (int)GetValue(0, Value2, ValueType2)
            + (int)GetValue(ship.ShipData.TotalHp, Value, ValueType);
        ship.ShowMissType(MissType.Hit, damage, 0, null, WeaponType.Unknown, context);
    }

    public override void StartTrigger(ShipBase ship, CommandContext context)
    {
        Begin(ship);
        HandleDebuff(ship, context);
    }

    protected abstract void Begin(ShipBase ship);
}

public sealed class DeBuffCatchFire : WearingDeBuff
{
    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.OutFire();

    protected override void Begin(ShipBase ship) => ship.CatchFire();
}

public sealed class DeBuffLeakingWater : WearingDeBuff
{
    public override void EndTrigger(ShipBase ship, CommandContext context) =>
        ship.StopLeakingWater();

    protected override void Begin(ShipBase ship) => ship.LeakingWater();
}
