using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Buffs;

public sealed class MainGunImmediatelyAttackBuff : CaptainBuffBase
{
    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            ship.MainGunImmediatelyAttack(context);
    }
}

public sealed class SecondaryGunImmediatelyAttackBuff : CaptainBuffBase
{
    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            ship.SecondaryGunImmediatelyAttack(context);
    }
}

public sealed class TorpedoImmediatelyAttackBuff : CaptainBuffBase
{
    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            ship.TorpedoImmediatelyAttack(context);
    }
}

/// <summary>A salvo of torpedoes more from every tube, at the nearest enemy.</summary>
public sealed class TorpedoAttackBuff : CaptainBuffBase
{
    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (ship.TorpedoList.Count == 0 || GetRecentlyShip(ship, context) is not { } target)
            return;
        foreach (var tubes in ship.TorpedoList)
        {
            var isSector = context.random.Range(0, 100) < 50;
            for (var i = 0; i < tubes.ArtilleryData.ShootNum; i++)
                Fire(ship, tubes, target, i, isSector, context);
        }
    }

    private void Fire(
        ShipBase ship,
        GunBase tubes,
        ShipBase target,
        int index,
        bool isSector,
        CommandContext context
    )
    {
        var data = tubes.ArtilleryData;
        var (from, aim) = (ship.Position, target.GetStandardPointWithoutBox(context));
        Launcher.Launch(
            ship,
            new Torpedo(
                ship,
                isSector
                    ? TorpedoSpread.Fan(from, target.Position, aim, index, data.ShootNum)
                    : TorpedoSpread.Row(from, aim, index),
                (int)GetValue(data.Atk, Value, ValueType),
                data.Speed,
                data.AttackRange * TorpedoCommand.Reach,
                !ship.IsEnemy,
                context,
                isSkill: true
            )
            {
                ConfigID = ship.ConfigID,
                AttackIndex = index,
                FixBuffList = tubes.FixBuffList,
            }
        );
    }
}

/// <summary>All main guns together cover the sea around the nearest enemy with shells.</summary>
public sealed class MainGunCoverAttackBuff : CaptainBuffBase
{
    private const int SpeedSpread = 50;

    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        var guns = ship.GunList.FindAll(gun => gun.IsMainGun);
        if (
            !IsFor(ship)
            || GetRecentlyShip(ship, context) is not { } target
            || guns.Sum(gun => gun.ArtilleryData.Atk) is not (not 0 and var power)
        )
            return;
        // One volley shares these data, so all its shells end at the speed that was drawn last.
        var data = new ArtilleryData
        {
            Atk = (int)GetValue(power, Value, ValueType),
            Hits = guns.Average(gun => gun.ArtilleryData.Hits),
            CriticalStrike = (int)guns.Average(gun => gun.ArtilleryData.CriticalStrike),
        };
        var speed = (int)guns.Average(gun => gun.ArtilleryData.Speed);
        var place = target.Position;
        FightEffects.Play(context, "fx_gongji_fanwei", place, Quaternion.Identity, 3);
        for (int i = 0, count = (int)GetValue(0, Value2, ValueType2); i < count; i++)
        {
            data.Speed = context.random.Range(speed - SpeedSpread, speed + SpeedSpread);
            var x = context.random.Range(-Radius, Radius);
            var aim = place + new Vector3(x, 0, context.random.Range(-Radius, Radius));
            Launcher.Launch(
                ship,
                new Missile(ship, ship.Position, aim, !ship.IsEnemy, data, context, i, -1)
            );
        }
    }
}
