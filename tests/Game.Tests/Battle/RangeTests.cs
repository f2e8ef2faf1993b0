using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Tests of a fight with the shipped ships and arms, on open sea.</summary>
public abstract class RangeTests : IDisposable
{
    protected RangeTests()
    {
        WindowGame.LoadTables();
        Range = new FightRange(7);
    }

    protected WindowGame Game { get; } = new();

    protected FightRange Range { get; private set; }

    public virtual void Dispose()
    {
        Range.Dispose();
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Begins another fight, with pictures if somebody is to watch.</summary>
    /// <param name="canvas">Where bars and numbers are shown.</param>
    protected void Restart(int seed = 7, bool watched = false, SceneObject? canvas = null)
    {
        Range.Dispose();
        Range = new FightRange(seed, watched, watched ? canvas ?? new SceneObject("Bars") : null);
    }

    /// <summary>A ship that does nothing by herself.</summary>
    protected ShipBase Hulk(int kind, bool isEnemy, Vector3 place, float heading = 0)
    {
        var ship = Range.Add(FightRange.Type(kind), isEnemy, place, heading, _ => new(), Still);
        return ship;
    }

    /// <summary>A destroyer with one gun, which the test describes; she doesn't move.</summary>
    protected (ShipBase Ship, GunBase Gun) Gunboat(Action<JsonData>? change = null)
    {
        var ship = Range.Add(
            FightRange.Type(ShipType.Chaser),
            false,
            Vector3.Zero,
            90,
            outfit => new FightOutfit { MainGuns = [outfit.MainGuns[0]] },
            json =>
            {
                Still(json);
                change?.Invoke(json["main_gun_id_list"]![0]!);
            }
        );
        return (ship, ship.GunList[0]);
    }

    private static void Still(JsonData ship) => ship["speed"] = 0;
}
