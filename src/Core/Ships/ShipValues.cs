using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>
/// What makes up a ship's values, a share for each source. Percentages are taken of the plain hull or row, so no share
/// builds on another; only guns grow step by step.
/// </summary>
public sealed class ShipValues
{
    private readonly ShipMake make;
    private readonly List<StarBuff> stars;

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

    public ShipNumbers Technology;

    /// <summary>What she carries, with her own weight.</summary>
    public int CarriedLoad;

    /// <summary>How much better the crew handles the guns, in ten-thousandths.</summary>
    public int GunPower;

    /// <param name="tables">The client's, or those of another thread.</param>
    public ShipValues(ConfigManager tables, ShipBonuses bonuses, ShipMake make)
    {
        this.make = make;
        stars = [.. CaptainStars.Get(tables, make)];
        CountHull();
        Bonuses = bonuses.Count(make.Hull, make.Bonuses);
        CountCrew();
        CountStars();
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
        var forArms = bonuses.GetForArms(make.Bonuses);
        CountGuns(bonuses, forArms);
        CountPlanes(bonuses, forArms);
        CountEquipment(bonuses, forArms);
    }

    /// <summary>What she is worth with everything.</summary>
    public ShipNumbers Total => Hull + Bonuses + Crew + StarBuffs + Equipment + Technology;

    private void CountHull()
    {
        var hull = make.Hull;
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

    private void CountGuns(ShipBonuses bonuses, IReadOnlyList<JsonData> forArms)
    {
        Count(make.MainGuns, BagType.GunPosition.MainGun);
        Count(make.SecondaryGuns, BagType.GunPosition.SecondGun);
        Count(make.Torpedoes, BagType.GunPosition.Torpedo);

        void Count(List<Fitted<ConfigItemGun>> guns, int position)
        {
            foreach (var gun in guns)
            {
                var row = bonuses.Improve(gun, forArms, make.Hull.Kind);
                CarriedLoad += gun.Row.Weight;
                var raise = CaptainStars.GetGunRaise(stars, gun.Row, position);
                var technology =
                    make.Technology == null
                        ? 0
                        : (int)
                            make.Technology.GetGunValue(
                                TechnologyDefineType.ArtilleryAtk,
                                position,
                                gun.Row.Power
                            );
                if (position == BagType.GunPosition.Torpedo)
                {
                    Equipment.TorpedoAttack += row.Power;
                    Equipment.TorpedoSpeed += row.Speed;
                    StarBuffs.TorpedoAttack += raise;
                    Technology.TorpedoAttack += technology;
                    continue;
                }
                Equipment.FightPower += gun.Row.FightCapacity;
                var scaled = (int)((float)row.Power * (GunPower + 10000) / 10000);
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

    private void CountPlanes(ShipBonuses bonuses, IReadOnlyList<JsonData> forArms)
    {
        foreach (var plane in make.Planes)
        {
            var row = bonuses.Improve(plane, forArms, make.Hull.Kind);
            CarriedLoad += plane.Row.Weight;
            Equipment.FightPower += plane.Row.FightCapacity;
            var raise = CaptainStars.GetPlaneRaise(stars, plane.Row);
            var technology = make.Technology?.GetPlaneAddition(plane.Row)?.PlaneDamage ?? 0;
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

    private void CountEquipment(ShipBonuses bonuses, IReadOnlyList<JsonData> forArms)
    {
        foreach (var piece in make.Equipment)
        {
            var row = bonuses.Improve(piece, forArms, make.Hull.Kind);
            CarriedLoad += piece.Row.Weight;
            Equipment.FightPower += piece.Row.FightCapacity;
            Equipment.Load += row.Load;
            switch (row.EquipType)
            {
                case BagType.EquipType.Turbine:
                    Equipment.Speed += row.Speed;
                    Equipment.Agility += (int)row.Agility;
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
