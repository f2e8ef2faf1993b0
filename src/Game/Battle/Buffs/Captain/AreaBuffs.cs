using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Acts on what is around the ship, when it begins and at each interval.</summary>
public abstract class AreaBuff : CaptainBuffBase
{
    public sealed override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        AddEffect(ship, context);
        Act(ship, context);
    }

    public override void Run(CommandContext context)
    {
        base.Run(context);
        if (IsDue(context, LastTriggerTime))
            Act(OwnwrShip, context);
    }

    public override void HandleBuffFinish(ShipBase ship, CommandContext context) =>
        DeleteEffect(ship, context);

    protected abstract void ActOn(ShipBase ship, CommandContext context);

    private void Act(ShipBase ship, CommandContext context)
    {
        if (!IsFor(ship))
            return;
        LastTriggerTime = context.currentTime;
        ActOn(ship, context);
    }
}

/// <summary>All guns that aren't main guns fire at all planes around.</summary>
public sealed class AirDefenseMatrixBuff : AreaBuff
{
    protected override void ActOn(ShipBase ship, CommandContext context)
    {
        var power = 0;
        foreach (var gun in ship.GunList)
            if (!gun.IsMainGun)
                power += gun.ArtilleryData.Atk;
        if (power == 0)
            return;
        var damage = (int)GetValue(power, Value, ValueType);
        foreach (var squadron in context.dataSources.GetSquadrons(!ship.IsEnemy))
        {
            if (Course.Flat(squadron.Position, ship.Position) > Radius)
                continue;
            squadron.ShowDamage(damage, 0);
            if (GunFireBullet.IsSeen(context))
                Launcher.Launch(
                    ship,
                    new GunFireBullet(
                        ship,
                        squadron.Position,
                        ship.Position,
                        4000,
                        context,
                        isCaptainBuff: true
                    )
                );
        }
    }
}

/// <summary>Ships of the side evade better as long as they are near.</summary>
public sealed class IncreaseAgilityWithinRangeBuff : AreaBuff
{
    private readonly Dictionary<ShipBase, float> inRangeShips = [];

    public override void HandleBuffFinish(ShipBase ship, CommandContext context)
    {
        base.HandleBuffFinish(ship, context);
        foreach (var (each, amount) in inRangeShips)
            each.ShipData.Agility -= amount;
        inRangeShips.Clear();
    }

    protected override void ActOn(ShipBase ship, CommandContext context)
    {
        foreach (var each in context.dataSources.GetShips(ship.IsEnemy))
        {
            var isNear = each == ship || ship.GetDistance(each) <= Radius;
            if (isNear && !inRangeShips.ContainsKey(each))
            {
                var amount = GetValue(each.ShipData.Agility, Value, ValueType);
                each.ShipData.Agility += amount;
                inRangeShips[each] = amount;
            }
            else if (!isNear && inRangeShips.Remove(each, out var given))
                each.ShipData.Agility -= given;
        }
    }
}
