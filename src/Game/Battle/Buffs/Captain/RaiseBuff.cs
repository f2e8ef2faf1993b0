using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Raises values while it lasts. It remembers what it gave to whom, and takes back exactly that.</summary>
public abstract class RaiseBuff : CaptainBuffBase
{
    private readonly List<Action> given = [];

    public sealed override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        AddEffect(ship, context);
        Raise(ship, context);
    }

    public override void HandleBuffFinish(ShipBase ship, CommandContext context)
    {
        DeleteEffect(ship, context);
        foreach (var takeBack in given)
            takeBack();
        given.Clear();
    }

    protected abstract void Raise(ShipBase ship, CommandContext context);

    protected void Give<T>(T to, float amount, Action<T, float> add)
    {
        add(to, amount);
        given.Add(() => add(to, -amount));
    }

    /// <summary>Raises what each gun or tube does by a share of what it does now.</summary>
    protected void RaiseDamage(IEnumerable<GunBase> guns)
    {
        foreach (var gun in guns)
            Give(
                gun.ArtilleryData,
                (int)GetValue(gun.ArtilleryData.Atk, Value, ValueType),
                (data, amount) => data.Atk += (int)amount
            );
    }

    protected void RaiseAgility(ShipBase ship, float amount) =>
        Give(ship.ShipData, amount, (data, by) => data.Agility += by);
}
