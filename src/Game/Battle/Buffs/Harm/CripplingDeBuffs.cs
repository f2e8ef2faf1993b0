/*
 * Takes one ability from a ship when a harm begins and gives it back when the harm ends.
 * DeBuffFactory picks the class for a kind; then AddDeBuff calls StartTrigger and RemoveDeBuff
 * calls EndTrigger. The ship herself keeps the changed state, nothing of it is stored here.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>The ship stops speeding up.</summary>
public sealed class DeBuffTurbineDamage : DeBuffBase
{
    /// <summary>
    /// Runs when the kind is put on anew; a further hit while it lasts only moves EndTime.
    /// </summary>
    public override void StartTrigger(ShipBase ship, CommandContext context) =>
        ship.TurbineDamage();

    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.TurbineRepair();
}

/// <summary>All guns fall silent.</summary>
public sealed class DeBuffGunDamage : DeBuffBase
{
    public override void StartTrigger(ShipBase ship, CommandContext context) => ship.GunDamage();

    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.GunRepair();
}

/// <summary>No plane can land.</summary>
public sealed class DeBuffDeckDanage : DeBuffBase
{
    public override void StartTrigger(ShipBase ship, CommandContext context) => ship.DeckDamage();

    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.DeckRepair();
}

/// <summary>Guns reach less far.</summary>
public sealed class DeBuffRadarDamage : DeBuffBase
{
    /// <summary>
    /// Value and ValueType come from the table row that Init read, so Init must have run before
    /// this.
    /// </summary>
    public override void StartTrigger(ShipBase ship, CommandContext context) =>
        ship.RadarDamage(Value, ValueType);

    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.RadarRepair();
}

/// <summary>No torpedo leaves its tube.</summary>
public sealed class DeBuffTorpedoDamage : DeBuffBase
{
    public override void StartTrigger(ShipBase ship, CommandContext context) =>
        ship.TorpedoDamage();

    public override void EndTrigger(ShipBase ship, CommandContext context) => ship.TorpedoReapir();
}
