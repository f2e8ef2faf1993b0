/*
 * Splits a ship's values into one share for each source, so that each can be shown alone or summed
 * in Total. The constructor does all the counting once, from the rows and levels in a ShipMake:
 * first what concerns the ship herself, then guns, planes and equipment, which add to shares that
 * already exist. The order matters, because some steps assign a whole share and later ones add to
 * it, and because guns need the crew's GunPower. The GetArmed methods build rows for a fight with
 * the same helpers as the counting, so both agree on bonuses, stars and technology.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>
/// What makes up a ship's values, a share for each source. Percentages are taken of the plain hull or row, so no share
/// builds on another; only guns grow step by step.
/// </summary>
public sealed class ShipValues
{
    /// <summary>
    /// Held by reference, and its lists stay open to change. The shares are not counted again after
    /// construction, so a changed make needs a new ShipValues.
    /// </summary>
    private readonly ShipMake make;
    private readonly List<StarBuff> stars;
    private readonly ShipBonuses bonuses;
    /// <summary>
    /// The part of the make's bonuses whose buff row names a child object. Every gun, plane and
    /// piece of equipment gets these before its own levels.
    /// </summary>
    private readonly IReadOnlyList<JsonData> forArms;

    /// <summary>The ship's row, in which her level and quality are.</summary>
    public ShipNumbers Hull;

    /// <summary>Modification, paint, ornaments and the battle pass.</summary>
    public ShipNumbers Bonuses;

    /// <summary>The levels of captain and sailors.</summary>
    public ShipNumbers Crew;

    /// <summary>The captain's stars.</summary>
    public ShipNumbers StarBuffs;

    /// <summary>Arms, equipment and turbines.</summary>
    public ShipNumbers Equipment;

    /// <summary>
    /// Filled in two steps: the constructor assigns what the ship herself gains, then guns and
    /// planes add their attack. It stays zero without technologies.
    /// </summary>
    public ShipNumbers Technology;

    /// <summary>What she carries, with her own weight.</summary>
    public int CarriedLoad;

    /// <summary>How much better the crew handles the guns, in ten-thousandths.</summary>
    public int GunPower;

    /// <param name="tables">The client's, or those of another thread.</param>
    public ShipValues(ConfigManager tables, ShipBonuses bonuses, ShipMake make)
    {
        this.make = make;
        this.bonuses = bonuses;
        stars = [.. CaptainStars.Get(tables, make)];
        // Assigns CarriedLoad as well as the Hull share, so it has to run before the arms add
        // their weights.
        CountHull();
        Bonuses = bonuses.GetShipBuffData(make.Hull, make.Bonuses);
        CountCrew();
        CountStars();
        // This replaces the whole struct, so it must come before CountGuns and CountPlanes, whose
        // technology shares would otherwise be lost.
        if (make.Technology?.GetShipAddition(make.Hull) is { } addition)
            Technology = new()
            {
                Hp = addition.Hp,
                Armor = addition.Armor,
                TorpedoArmor = addition.TorpedoArmor,
                Speed = addition.ShipSpeed,
                Agility = addition.ShipAvoid,
                Load = addition.ShipTonnage,
            };
        // Must be set before the three counts below, which pass it on for each row they raise.
        forArms = bonuses.GetForArms(make.Bonuses);
        CountGuns();
        CountPlanes();
        CountEquipment();
    }

    /// <summary>What she is made of.</summary>
    public ShipMake Make => make;

    /// <summary>What she is worth with everything.</summary>
    public ShipNumbers Total => Hull + Bonuses + Crew + StarBuffs + Equipment + Technology;

    /// <summary>A gun's row as she takes it into a fight, with all that makes it stronger.</summary>
    /// <param name="position">One of <see cref="BagType.GunPosition"/>.</param>
    public ConfigItemGun GetArmed(Fitted<ConfigItemGun> gun, int position)
    {
        // Arm may hand back the gun's own row when there is no level and no bonus, so the power is
        // written to a clone. With a scaled power of 123, a raise of 7 and 10 from technology, the
        // clone gets 140.
        var (row, scaled, raise, technology) = Arm(gun, position);
        var armed = row.Clone();
        armed.Power = scaled + raise + technology;
        make.Technology?.Arm(armed, position, gun.Row);
        return armed;
    }

    /// <summary>
    /// Sums the same parts that CountPlanes books separately. The crew's GunPower has no part in a
    /// plane's power.
    /// </summary>
    public ConfigItemPlane GetArmed(Fitted<ConfigItemPlane> plane)
    {
        var (row, raise, technology) = Arm(plane);
        var armed = row.Clone();
        armed.Power = row.Power + raise + technology;
        return armed;
    }

    /// <summary>
    /// Without a level or bonuses for arms this is the piece's own row and not a clone, so a caller
    /// must not write to it.
    /// </summary>
    public ConfigItemEquip GetArmed(Fitted<ConfigItemEquip> piece) =>
        bonuses.GetEquipBuffData(piece, forArms, make.Hull.Kind);

    /// <summary>
    /// Keeps the parts of a gun's power apart, so that CountGuns can book each to its source while
    /// GetArmed adds them up. Only the power from bonuses is scaled by the crew; stars and
    /// technology start from the plain row. A power of 120 with a GunPower of 250 gives 120 * 10250
    /// / 10000 = 123, and any fraction is dropped.
    /// </summary>
    private (ConfigItemGun Row, int Power, int Raise, int Technology) Arm(
        Fitted<ConfigItemGun> gun,
        int position
    )
    {
        var row = bonuses.GetGunBuffData(gun, forArms, make.Hull.Kind);
        var technology =
            make.Technology == null
                ? 0
                : (int)
                    make.Technology.GetGunValue(
                        TechnologyDefineType.ArtilleryAtk,
                        position,
                        gun.Row.Power
                    );
        // The crew handles guns better, not torpedoes.
        var power =
            position == BagType.GunPosition.Torpedo
                ? row.Power
                : (int)((float)row.Power * (GunPower + 10000) / 10000);
        return (row, power, CaptainStars.GetGunRaise(stars, gun.Row, position), technology);
    }

    /// <summary>
    /// The row's power holds the bonuses only; stars and technology are worked out from the plain
    /// row and returned beside it. No technology, or none for this plane, counts as 0.
    /// </summary>
    private (ConfigItemPlane Row, int Raise, int Technology) Arm(Fitted<ConfigItemPlane> plane) =>
        (
            bonuses.GetPlaneBuffData(plane, forArms, make.Hull.Kind),
            CaptainStars.GetPlaneRaise(stars, plane.Row),
            make.Technology?.GetPlaneAddition(plane.Row)?.PlaneDamage ?? 0
        );

    private void CountHull()
    {
        var hull = make.Hull;
        // The hull's gun damage, main and secondary together, counts in full for both sea and air
        // attack.
        var guns = hull.MainGunDamage + hull.SecondaryGunDamage;
        Hull = new()
        {
            Hp = hull.Hp,
            Armor = hull.Armor,
            Speed = hull.Speed,
            Agility = hull.Agility,
            Radar = hull.Radar,
            Load = hull.Cost,
            SeaAttack = guns,
            AirAttack = guns,
            TorpedoAttack = hull.TorpedoDamage,
            FightPower = hull.FightCapacity,
        };
        CarriedLoad = hull.Weight;
    }

    private void CountCrew()
    {
        // The captain assigns Crew and GunPower, so he must come before the sailors, who add to
        // them. Without him both start at zero.
        if (make.CaptainLevel is { } captain)
        {
            Crew = new()
            {
                Hp = captain.Hp,
                Armor = captain.Armor,
                Speed = captain.Speed,
                Agility = (int)captain.Agility,
                Radar = captain.RadarRange,
                Load = captain.Load,
                FightPower = captain.FightCapacity,
            };
            GunPower = captain.Power;
        }
        foreach (var sailor in make.Sailors)
        {
            // Agility is cut to a whole number for each person before adding: 1.6 and 1.7 give 2,
            // not 3.
            Crew += new ShipNumbers
            {
                Hp = sailor.Hp,
                Armor = sailor.Armor,
                Speed = sailor.Speed,
                Agility = (int)sailor.Agility,
                Radar = sailor.RadarRange,
                Load = sailor.Load,
                FightPower = sailor.FightCapacity,
            };
            GunPower += sailor.Power;
        }
    }

    /// <summary>
    /// Each raise is worked out from the plain hull value, never from a share. Load is taken of
    /// Cost, as in CountHull. Attack is added later, by guns and planes.
    /// </summary>
    private void CountStars()
    {
        var hull = make.Hull;
        StarBuffs = new()
        {
            Hp = CaptainStars.GetShipRaise(stars, "hp", hull.Hp),
            Armor = CaptainStars.GetShipRaise(stars, "armor", hull.Armor),
            Agility = CaptainStars.GetShipRaise(stars, "agility", hull.Agility),
            Radar = CaptainStars.GetShipRaise(stars, "radar_range", hull.Radar),
            Speed = CaptainStars.GetShipRaise(stars, "speed", hull.Speed),
            Load = CaptainStars.GetShipRaise(stars, "load", hull.Cost),
        };
    }

    private void CountGuns()
    {
        Count(make.MainGuns, BagType.GunPosition.MainGun);
        Count(make.SecondaryGuns, BagType.GunPosition.SecondGun);
        Count(make.Torpedoes, BagType.GunPosition.Torpedo);

        void Count(List<Fitted<ConfigItemGun>> guns, int position)
        {
            foreach (var gun in guns)
            {
                var (row, scaled, raise, technology) = Arm(gun, position);
                // Weight and fight power come from the plain row, so bonuses on a gun change
                // neither sum.
                CarriedLoad += gun.Row.Weight;
                if (position == BagType.GunPosition.Torpedo)
                {
                    Equipment.TorpedoAttack += scaled;
                    Equipment.TorpedoSpeed += row.Speed;
                    StarBuffs.TorpedoAttack += raise;
                    Technology.TorpedoAttack += technology;
                    // Torpedoes leave here, before fight power and the attack type are looked at.
                    continue;
                }
                Equipment.FightPower += gun.Row.FightCapacity;
                // Two separate tests and no else, because a gun of type Multiple counts in full
                // for both sea and air attack.
                if (gun.Row.AttackType is GunType.OnlySea or GunType.Multiple)
                {
                    Equipment.SeaAttack += scaled;
                    StarBuffs.SeaAttack += raise;
                    Technology.SeaAttack += technology;
                }
                if (gun.Row.AttackType is GunType.AntiAircraft or GunType.Multiple)
                {
                    Equipment.AirAttack += scaled;
                    StarBuffs.AirAttack += raise;
                    Technology.AirAttack += technology;
                }
            }
        }
    }

    private void CountPlanes()
    {
        foreach (var plane in make.Planes)
        {
            var (row, raise, technology) = Arm(plane);
            CarriedLoad += plane.Row.Weight;
            Equipment.FightPower += plane.Row.FightCapacity;
            // The type decides which attack the power, the raise and the technology go to. A scout
            // adds only radar, and her raise and technology are left out. A type not listed still
            // adds its weight and fight power.
            switch (plane.Row.PlaneType)
            {
                case PlaneType.Fighter:
                    Equipment.AirAttack += row.Power;
                    StarBuffs.AirAttack += raise;
                    Technology.AirAttack += technology;
                    break;
                case PlaneType.Torpedo:
                    Equipment.TorpedoAttack += row.Power;
                    StarBuffs.TorpedoAttack += raise;
                    Technology.TorpedoAttack += technology;
                    break;
                case PlaneType.Bombing:
                    Equipment.SeaAttack += row.Power;
                    StarBuffs.SeaAttack += raise;
                    Technology.SeaAttack += technology;
                    break;
                case PlaneType.Scout:
                    Equipment.Radar += (int)row.Radar;
                    break;
            }
        }
    }

    private void CountEquipment()
    {
        foreach (var piece in make.Equipment)
        {
            var row = bonuses.GetEquipBuffData(piece, forArms, make.Hull.Kind);
            CarriedLoad += piece.Row.Weight;
            Equipment.FightPower += piece.Row.FightCapacity;
            // Load counts for every type of equipment, whereas the values below count only for the
            // types that list them: speed on a sonar, for example, adds nothing.
            Equipment.Load += row.Load;
            switch (row.EquipType)
            {
                case BagType.EquipType.Turbine:
                    Equipment.Speed += row.Speed;
                    Equipment.Agility += (int)row.Agility;
                    break;
                case BagType.EquipType.Sonar:
                    Equipment.Agility += (int)row.Agility;
                    Equipment.TorpedoArmor += row.TorpedoArmor;
                    break;
                case BagType.EquipType.Armor:
                    Equipment.Armor += row.Armor;
                    Equipment.TorpedoArmor += row.TorpedoArmor;
                    break;
                case BagType.EquipType.Radar:
                    Equipment.Radar += row.Radar;
                    Equipment.Speed += row.Speed;
                    break;
            }
        }
    }
}
