namespace Saltmere.Core.Ships;

/// <summary>The values of a ship, or what something adds to them.</summary>
public struct ShipNumbers
{
    public int Hp;
    public int Armor;
    public int TorpedoArmor;
    public int Speed;
    public int Agility;
    public int Radar;

    /// <summary>What she can carry, with her own weight.</summary>
    public int Load;

    public int SeaAttack;
    public int AirAttack;
    public int TorpedoAttack;
    public int TorpedoSpeed;

    /// <summary>What she is worth in a fight. Torpedoes don't count.</summary>
    public int FightPower;

    public static ShipNumbers operator +(ShipNumbers a, ShipNumbers b) =>
        new()
        {
            Hp = a.Hp + b.Hp,
            Armor = a.Armor + b.Armor,
            TorpedoArmor = a.TorpedoArmor + b.TorpedoArmor,
            Speed = a.Speed + b.Speed,
            Agility = a.Agility + b.Agility,
            Radar = a.Radar + b.Radar,
            Load = a.Load + b.Load,
            SeaAttack = a.SeaAttack + b.SeaAttack,
            AirAttack = a.AirAttack + b.AirAttack,
            TorpedoAttack = a.TorpedoAttack + b.TorpedoAttack,
            TorpedoSpeed = a.TorpedoSpeed + b.TorpedoSpeed,
            FightPower = a.FightPower + b.FightPower,
        };
}
