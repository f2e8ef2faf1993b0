/*
 * Keeps two separate numberings of attributes as constants. The same name can differ between them:
 * Hp is 3 in AttrType but 1 in AttributeType.
 */
namespace Saltmere.Game.Ships;

/// <summary>The numbers of attributes, as rows describe them.</summary>
public static class AttrType
{
    public const int Hp = 3;
    public const int Armor = 5;
    public const int TorpedoArmor = 7;
    public const int GunPower = 8;
    public const int AirDefensePower = 9;
    public const int Range = 15;
    public const int AttackRange = 16;
    public const int Radar = 17;
    public const int Gap = 20;
    public const int Hits = 24;
    public const int Agility = 26;
    public const int CriticalStrike = 28;
    public const int Supply = 30;
    public const int Speed = 32;
    public const int Cost = 37;
    public const int AntiFire = 39;
    public const int AntiWater = 40;
}

/// <summary>
/// Not interchangeable with AttrType: 3 is Defense here and Hp there, and the compiler accepts
/// either as an int.
/// </summary>
public static class AttributeType
{
    public const int Hp = 1;
    public const int Attack = 2;
    public const int Defense = 3;
}
