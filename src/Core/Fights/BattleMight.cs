using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>
/// What ships and shores bring into a <see cref="FleetBattle"/>, added up: enough to tell beforehand who will win it.
/// </summary>
public readonly record struct BattleMight
{
    /// <summary>Attackers need a little more, as they have to sink all.</summary>
    private const double ToBeSure = 1.08;

    /// <summary>Of all ships; the values behind it are sums over them, weighed by it.</summary>
    private double Hp { get; init; }
    private double Armor { get; init; }
    private double Agility { get; init; }
    private double TorpedoArmor { get; init; }

    /// <summary>Hit points of a shore, which every shot strikes.</summary>
    private double Walls { get; init; }

    /// <summary>Damage that guns do in a second if each shot counts; the values behind it are weighed by it.</summary>
    private double Guns { get; init; }
    private double Hits { get; init; }
    private double Pierce { get; init; }
    private double Torpedoes { get; init; }
    private double Planes { get; init; }
    private double PlaneHits { get; init; }

    /// <param name="ship">From <see cref="BattleForces.Sum"/>, as if she were whole.</param>
    public static BattleMight Of(JsonData ship)
    {
        var hull = new BattleShip(ship, false, 0, 0);
        var might = new BattleMight
        {
            Hp = hull.TotalHp,
            Armor = (double)hull.TotalHp * hull.Armor,
            Agility = (double)hull.TotalHp * hull.Agility,
            TorpedoArmor = (double)hull.TotalHp * hull.TorpedoArmor,
        };
        foreach (
            var (list, kind) in new[]
            {
                ("main_gun_id_list", WeaponType.MainGun),
                ("secondary_gun_id_list", WeaponType.SecondaryGun),
                ("torpedo_list", WeaponType.Torpedo),
                ("plane_list", WeaponType.Plane),
            }
        )
            might += OfArms(hull, JsonUtil.GetValues(ship, list), kind);
        return might;
    }

    /// <summary>What fires from an island and can't be sunk.</summary>
    public static BattleMight OfShore(
        IEnumerable<JsonData> guns,
        IEnumerable<JsonData> planes,
        long walls
    )
    {
        var shore = BattleShip.Shore(new JsonData { ["position"] = 1 }, true, 0);
        return OfArms(shore, guns, WeaponType.MainGun)
            + OfArms(shore, planes, WeaponType.Plane)
            + new BattleMight { Walls = walls };
    }

    public static BattleMight operator +(BattleMight one, BattleMight other) =>
        new()
        {
            Hp = one.Hp + other.Hp,
            Armor = one.Armor + other.Armor,
            Agility = one.Agility + other.Agility,
            TorpedoArmor = one.TorpedoArmor + other.TorpedoArmor,
            Walls = one.Walls + other.Walls,
            Guns = one.Guns + other.Guns,
            Hits = one.Hits + other.Hits,
            Pierce = one.Pierce + other.Pierce,
            Torpedoes = one.Torpedoes + other.Torpedoes,
            Planes = one.Planes + other.Planes,
            PlaneHits = one.PlaneHits + other.PlaneHits,
        };

    /// <summary>With hulls of which so much is left; their guns fire as long as they float.</summary>
    public BattleMight Hurt(double left) =>
        left <= 0
            ? default
            : this with
            {
                Hp = Hp * left,
                Armor = Armor * left,
                Agility = Agility * left,
                TorpedoArmor = TorpedoArmor * left,
            };

    /// <summary>With what a side's technologies add.</summary>
    public BattleMight With(BattleGains gains)
    {
        var (hull, gun, plane) = (Raised(gains.Hp), Raised(gains.Gun), Raised(gains.Plane));
        return this with
        {
            Hp = Hp * hull,
            Armor = Armor * hull,
            Agility = Agility * hull,
            TorpedoArmor = TorpedoArmor * hull,
            Guns = Guns * gun,
            Hits = Hits * gun,
            Pierce = Pierce * gun,
            Torpedoes = Torpedoes * Raised(gains.Torpedo),
            Planes = Planes * plane,
            PlaneHits = PlaneHits * plane,
        };

        static double Raised(int percent) => 1 + percent / 100.0;
    }

    /// <summary>How many times these attackers have to come to win every other time.</summary>
    public double ToMatch(BattleMight defenders)
    {
        var (win, lose) = (SecondsToSink(defenders), defenders.SecondsToSink(this));
        // Who comes twice as strong wins in half the time and lasts twice as long.
        return Math.Max(Math.Sqrt(win / lose), win / FleetBattle.Limit) * ToBeSure;
    }

    private static BattleMight OfArms(BattleShip owner, IEnumerable<JsonData> arms, int kind)
    {
        var might = default(BattleMight);
        foreach (var arm in arms)
        {
            var weapon = new BattleWeapon(owner, arm, kind);
            if (!weapon.IsUseful || weapon.IsAgainstPlanes)
                continue;
            var damage = (double)weapon.Power * weapon.Count / weapon.Pause * FleetBattle.Steps;
            might += weapon switch
            {
                { IsTorpedo: true } => new BattleMight { Torpedoes = damage },
                { Kind: WeaponType.Plane } => new BattleMight
                {
                    Planes = damage,
                    PlaneHits = damage * weapon.Hits,
                },
                _ => new BattleMight
                {
                    Guns = damage,
                    Hits = damage * weapon.Hits,
                    Pierce = damage * weapon.Pierce,
                },
            };
        }
        return might;
    }

    private double SecondsToSink(BattleMight other)
    {
        var all = Guns + Torpedoes + Planes;
        if (all <= 0)
            return double.PositiveInfinity;
        var seconds = other.Walls / all;
        if (other.Hp <= 0)
            return seconds;
        var (armor, agility) = (other.Armor / other.Hp, other.Agility / other.Hp);
        var damage =
            Torpedoes
            * DamageCalculation.TorpedoDamageReduction(1000, (float)(other.TorpedoArmor / other.Hp))
            / 1000;
        if (Guns > 0)
            damage +=
                Guns
                * Math.Min(1, DamageCalculation.GetHitRate((float)(Hits / Guns), (float)agility))
                * Math.Min(
                    1,
                    DamageCalculation.GetArmorPenetrationRate((int)(Pierce / Guns), (int)armor)
                );
        if (Planes > 0)
            damage +=
                Planes
                * Math.Min(
                    1,
                    DamageCalculation.GetHitRate((float)(PlaneHits / Planes), (float)agility)
                );
        return seconds + other.Hp / damage;
    }
}
