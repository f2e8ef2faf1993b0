using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Planes of some kinds hit harder, by a share of what their row says.</summary>
public sealed class AddPlaneDamageBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        List<ShipBase> ships = IsIncludeFriendly
            ? context.dataSources.GetShips(ship.IsEnemy)
            : [ship];
        foreach (
            var plane in ships
                .Where(each => each.PlaneCommand != null)
                .SelectMany(each => each.PlaneCommand!.PlaneTable.Values)
        )
            if (TriggerParament.Contains(plane.iPlaneType))
                Give(
                    plane,
                    (int)GetValue(plane.configData?.Power ?? 0, Value, ValueType),
                    (data, amount) => data.Atk += (int)amount
                );
    }
}

public sealed class AddGunDamageBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context) =>
        RaiseDamage(ship.GunList);
}

public sealed class AddMainGunDamageBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            RaiseDamage(ship.GunList.Where(gun => gun.IsMainGun));
    }
}

public sealed class AddTorpedoDamageBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            RaiseDamage(ship.TorpedoList);
    }
}

/// <summary>All ships of the side evade better.</summary>
public sealed class AddAllShipAgilityBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        foreach (var each in context.dataSources.GetShips(ship.IsEnemy))
            RaiseAgility(each, GetValue((int)each.ShipData.Agility, Value, ValueType));
    }
}

public sealed class AddAgilityBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        if (IsFor(ship))
            RaiseAgility(ship, GetValue((int)ship.ShipData.Agility, Value, ValueType));
    }
}

/// <summary>All guns load faster.</summary>
public sealed class ReduceArtilleryGapBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        foreach (var gun in ship.GunList)
            Give(
                gun.ArtilleryData,
                -GetValue(gun.ArtilleryData.AttackInterval, Value, ValueType),
                (data, amount) => data.AttackInterval += amount
            );
    }
}

/// <summary>Armour and torpedo protection; a value of no known type changes neither.</summary>
public sealed class AddArmorAndTorpedoArmorBuff : RaiseBuff
{
    protected override void Raise(ShipBase ship, CommandContext context)
    {
        if (!IsFor(ship) || ValueType is not (1 or 2))
            return;
        var data = ship.ShipData;
        Give(data, Added(data.Armor), (to, amount) => to.Armor += amount);
        Give(data, Added(data.TorpedoArmor), (to, amount) => to.TorpedoArmor += amount);
    }

    private float Added(float value) => (int)(value + GetValue(value, Value, ValueType)) - value;
}

/// <summary>Begins without a draw when half of the ship is gone, and lasts.</summary>
public sealed class LowHpAddDamageBuff : RaiseBuff
{
    public override void Check(ShipBase shipBase, CommandContext context)
    {
        var data = shipBase.ShipData;
        if (
            IsFor(shipBase)
            && !(IsTriggerOnce && IsAlreadyTrigger)
            && (float)data.Hp / data.TotalHp <= 0.5f
        )
            Begin(shipBase, context);
    }

    public override void Run(CommandContext context) { }

    protected override void Raise(ShipBase ship, CommandContext context)
    {
        RaiseDamage(ship.GunList);
        RaiseDamage(ship.TorpedoList);
    }
}
