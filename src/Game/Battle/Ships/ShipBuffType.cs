namespace Saltmere.Game.Battle.Ships;

/// <summary>For scripts: what a class of ships does better than others; the numbers are those of its signs.</summary>
public static class ShipBuffType
{
    public const int Unknown = 0;
    public const int Reload = 1;
    public const int MainGunDamage = 2;
    public const int SecondaryGunDamage = 3;
    public const int TorpedoDamage = 4;
    public const int GunSpeed = 5;
    public const int GunHit = 6;
}

/// <summary>For scripts: what a mount of a ship's model carries.</summary>
public static class ShipAttachType
{
    public const int MainGun = 0;
    public const int SecondGun = 1;
    public const int Torpedo = 2;
}
