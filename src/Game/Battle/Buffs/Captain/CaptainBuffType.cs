namespace Saltmere.Game.Battle.Buffs;

/// <summary>What a captain can do for his ship once an occasion calls for it.</summary>
public static class CaptainBuffType
{
    public const int Unknown = 0;
    public const int AddPlaneDamage = 1;
    public const int AddGunDamage = 2;
    public const int AddAllShipAgility = 3;
    public const int AddAgility = 5;
    public const int AddTorpedoDamage = 7;
    public const int AddMainGunDamage = 9;
    public const int NextAttackAddDamage = 12;
    public const int ReduceArtilleryGap = 13;
    public const int MainGunImmediatelyAttack = 14;
    public const int SecondaryGunImmediatelyAttack = 15;
    public const int TorpedoImmediatelyAttack = 16;
    public const int EmergencyRepair = 17;
    public const int AutoRepair = 18;
    public const int LowHpAutoRepair = 19;
    public const int LowHpAddDamage = 20;
    public const int ClearDeBuff = 21;
    public const int MustLeakingWater = 22;
    public const int MustCatchFire = 23;
    public const int AddArmorAndTorpedoArmor = 24;
    public const int TorpedoAttack = 25;
    public const int MainGunCoverAttack = 26;
    public const int AirDefenseMatrix = 27;
    public const int IncreaseAgilityWithinRange = 28;
    public const int KamikazeSpecialAttack = 29;
    public const int ChaseAfterVictory = 30;
}
