namespace Saltmere.Game.Tech;

/// <summary>What a technology raises in fights.</summary>
public static class TechnologyAdditionType
{
    public const int PlaneReoladTime = 9;
    public const int AircraftcarrierHp = 24;
    public const int BomberNum = 28;
    public const int BomberHp = 30;
    public const int ChaserHp = 32;
    public const int ChaserSpeed = 34;
    public const int ChaserTropedoTime = 38;
    public const int ChaserTorpedoRange = 39;
    public const int CruiserHp = 42;
    public const int CruiserShipSecondGunRange = 45;
    public const int CruiserMainGunRange = 49;
    public const int CruiserMainGunSpeed = 50;
    public const int TorpedoPlaneNum = 51;
    public const int TorpedoPlaneHp = 53;
    public const int FighterNum = 54;
    public const int FighterHp = 56;
    public const int BattleShipHp = 57;
    public const int BattleShipSecondGunRange = 60;
    public const int BattleShipSecondGunSpeed = 61;
    public const int BattleShipMainGunRange = 64;
    public const int ShoreGunRange = 70;
    public const int BuildHp = 71;
}
