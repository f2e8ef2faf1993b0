namespace Saltmere.Core.Ships;

/// <summary>The captains' buffs that last or are begun by the server. What each raises says <see cref="CaptainBuffKind"/>.</summary>
public static class BuffType
{
    public const int Unknown = 0;
    public const int Condition_AvoidanceMethod = 1;
    public const int Condition_AddAllShipHp = 2;
    public const int All_RiseRadarEffect = 3;
    public const int Condition_RiseAvoidEffect = 4;
    public const int Condition_RiseMoveSpeed = 5;
    public const int Condition_RiseSecondaryRange = 6;
    public const int Condition_RiseFightAndBomberPlaneDamage = 7;
    public const int Condition_RiseFightPlane = 8;
    public const int Static_RiseTorpedoDamge = 9;
    public const int Condition_RiseTorpedoRange = 10;
    public const int Condition_RiseGunRange = 11;
    public const int Static_RiseHP = 12;
    public const int Static_RiseArmor = 13;
    public const int Condition_RiseLoad = 14;
    public const int Static_RecoveryHp = 15;
    public const int Conditin_RiseTorpedoDamage = 16;
    public const int Condition_RiseMainGunDamage = 17;
    public const int Condition_RiseMainGunRange = 18;
    public const int Condition_RisePlaneDamge = 19;
    public const int Condition_RisePlanePreparation = 20;
    public const int Condition_RisePlaneHp = 21;
    public const int Static_NextHitRiseMainGunDamage = 22;
    public const int Static_RiseMainGunDamgeAtHurt = 23;
    public const int Static_RiseMainGunDamgeAtMyShipSink = 24;
    public const int Static_RiseAllShipAvoidAtMyShipSink = 25;
    public const int Static_RecoveryHpAtShipHurt = 26;
    public const int Static_RiseBomberPlane = 27;
    public const int Static_SecondaryNoGapTimeHitAtHitEnemy = 28;
    public const int Static_MainGunNpGapTimeHitAtHitEnemy = 29;
    public const int Static_RiseBomberPlaneDamgeAtPlaneFormationAce = 30;
    public const int Static_RiseCarrierBornePlaneAtPlaneFormationAce = 31;
    public const int Static_RiseMainGunAndSecondaryGunAttackSpeed = 32;
    public const int Condition_RiseAllTorpedoDamgeAndGunDamge = 33;
    public const int Condition_RiseMainGunDamgeAndHp = 34;
}
