using Saltmere.Core.Ships;

namespace Saltmere.Game.Ships;

/// <summary>What the outfitting screen shows.</summary>
public static class ShipAssembleOpenType
{
    public const int Unknown = 0;

    /// <summary>A ship of another player.</summary>
    public const int AppointUserDataShow = 1;
}

/// <summary>
/// The values of a ship as the outfitting screen shows them: those of her hull, and what all else but technologies adds.
/// </summary>
public sealed class ShipAssembleInfoData
{
    public int Power;
    public int Hp;
    public int Def;
    public int SeaAttack;
    public int AirAttack;
    public int BedAttack;
    public int Radar;
    public int Agility;
    public int Speed;

    /// <summary>What she can carry by her hull and her crew.</summary>
    public int MayLoad;

    public int AddPower;
    public int AddHp;
    public int AddDef;
    public int AddTopredoArmor;
    public int AddSeaAttack;
    public int AddAirAttack;
    public int AddBedAttack;
    public int AddBedSpeed;
    public int AddRadar;
    public int AddAgility;
    public int AddSpeed;

    /// <summary>What she can carry beyond <see cref="MayLoad"/>.</summary>
    public int AddLoad;

    /// <summary>What she carries, with her own weight.</summary>
    public int OwnLoad;

    /// <summary>How much better her crew handles the guns, in ten-thousandths.</summary>
    public float GunPowerAdd;

    public static ShipAssembleInfoData Of(ShipValues values)
    {
        var info = Of(
            values.Hull,
            values.Bonuses + values.Crew + values.StarBuffs + values.Equipment
        );
        info.MayLoad += values.Crew.Load;
        info.AddLoad -= values.Crew.Load;
        info.OwnLoad = values.CarriedLoad;
        info.GunPowerAdd = values.GunPower;
        return info;
    }

    public static ShipAssembleInfoData Of(ShipNumbers hull, ShipNumbers added) =>
        new()
        {
            Power = hull.FightPower,
            Hp = hull.Hp,
            Def = hull.Armor,
            SeaAttack = hull.SeaAttack,
            AirAttack = hull.AirAttack,
            BedAttack = hull.TorpedoAttack,
            Radar = hull.Radar,
            Agility = hull.Agility,
            Speed = hull.Speed,
            MayLoad = hull.Load,
            AddPower = added.FightPower,
            AddHp = added.Hp,
            AddDef = added.Armor,
            AddTopredoArmor = added.TorpedoArmor,
            AddSeaAttack = added.SeaAttack,
            AddAirAttack = added.AirAttack,
            AddBedAttack = added.TorpedoAttack,
            AddBedSpeed = added.TorpedoSpeed,
            AddRadar = added.Radar,
            AddAgility = added.Agility,
            AddSpeed = added.Speed,
            AddLoad = added.Load,
        };
}
