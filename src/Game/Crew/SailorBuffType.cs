namespace Saltmere.Game.Crew;

/// <summary>What a sailor improves on his ship.</summary>
public static class SailorBuffType
{
    public const int Unknown = 0;
    public const int GunLoadingTime = 1;
    public const int GunHit = 2;
    public const int GunStrike = 3;
    public const int TorpedoLoadingTime = 4;
    public const int TorpedoHit = 5;
    public const int TorpedoStrike = 6;
    public const int RepairTime = 7;
    public const int FireControl = 8;
    public const int ArmorMaintenance = 9;
    public const int FlightControl = 10;
    public const int FlightHit = 11;
    public const int FlightCritical = 12;
    public const int ShipMaintenance = 13;
    public const int ShipAvoidance = 14;
    public const int ShipView = 15;
}
