/*
 * Numbers the occasions that fight code hands to a ship's TriggerBuff, as LastingHarm does when
 * harm is about to strike.
 */
namespace Saltmere.Game.Battle.Buffs;

/// <summary>The occasions on which buffs begin.</summary>
public static class TriggerType
{
    public const int Unknown = 0;
    public const int ConfingureOnBoard = 1;
    public const int FriendlyShipSink = 2;
    public const int PlaneAnnihilation = 3;
    public const int ShipBeingHit = 4;
    public const int TakeOff = 5;
    public const int HitTarget = 6;
    public const int MainGunHit = 7;
    public const int SecondaryGunHit = 8;
    public const int HitMiss = 9;
    public const int AllKindShip = 10;
    public const int CombinationKindShip = 11;
    public const int ShipNumber = 12;
    /// <summary>
    /// Raised before LastingHarm looks for a ClearDeBuff guard, so a guard that begins by it can
    /// keep off the same harm.
    /// </summary>
    public const int ObtainReverseBuff = 13;
    public const int TorpedoHit = 14;
    public const int LowHp = 15;
    public const int FriendlyPlaneAnnihilation = 16;
    public const int HitPlane = 17;
    public const int PlaneCrash = 18;
    public const int EnemyShipSink = 19;
}
