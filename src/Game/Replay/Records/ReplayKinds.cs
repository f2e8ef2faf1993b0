namespace Saltmere.Game.Replay;

/// <summary>The kinds of objects whose course is recorded.</summary>
public static class ReplayItemType
{
    public const int Unknown = 0;
    public const int Ship = 1;
    public const int Plane = 2;
    public const int Building = 3;
    public const int Island = 4;
    public const int DivePlane = 5;
    public const int BuildingGun = 6;
    public const int ShipGun = 7;
}

/// <summary>The kinds of what is fired or dropped.</summary>
public static class ReplayBulletType
{
    public const int Unknown = 0;
    public const int Missile = 1;
    public const int BuildingMissile = 2;
    public const int BuildingGunFire = 3;
    public const int AntiAircraft = 4;
    public const int Torpedo = 5;
    public const int SummonBomb = 6;
    public const int SupportArtillery = 7;
}

/// <summary>Rows of the effect table that a replay shows.</summary>
public static class FightEffectType
{
    public const int Unknown = 0;
    public const int WaterFlower = 1;
    public const int HitShip = 2;
    public const int CatchFire = 3;
    public const int Fire = 4;
    public const int HitGround = 5;
    public const int WaterFlowerSmall = 6;
    public const int AntiAircraft = 7;
    public const int WaterFlowerBig = 8;
    public const int Torpedo = 9;
    public const int ShipExplod = 10;
    public const int PlaneExplod = 11;

    /// <summary>A wreck that falls. In place of angles it holds where the plane was heading.</summary>
    public const int PlaneCrash = 12;

    public const int SummonBombing = 13;
    public const int SummonBombingSmall = 14;
}
