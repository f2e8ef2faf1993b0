using System.Numerics;

namespace Saltmere.Game.Replay;

/// <summary>
/// Hears what happens in a fight, so that it can be watched again. Fights that nobody records have none, and their
/// calls through the context cost nothing.
/// </summary>
public interface IFightRecorder
{
    /// <summary>A number for an object whose course is recorded; 0 means none.</summary>
    ushort GetReplayID();

    void SetCurrentFrame(int currentFrame);

    void SetCameraIndex(int pos);

    void SetPlayerInfo(string name, int lv, int hp, int totalHp, bool isEnemy);

    void AddHp(int hp, int totalHp, bool isEnemy);

    void CreateNewObject(
        int iReplayItemType,
        ushort replayId,
        int id,
        int parentId,
        bool isEnemy,
        bool isFriend,
        float bloodPercent,
        int skinId,
        int position,
        int rotate,
        int lv
    );

    void CreateGunObject(int iReplayItemType, ushort replayId, int id, float gunScale);

    void HurtObject(
        ushort id,
        int hurt,
        int truthHurt,
        float percent,
        int iWeaponType,
        bool isMiss,
        bool isNotBreakDown
    );

    void DestroyObject(ushort id, bool isPlaySound, bool isDestroy);

    /// <param name="frame">The step in which it was launched; -1 is the present one.</param>
    void AddBulletObject(
        int iReplayBulletType,
        int num,
        Vector3 startPos,
        Vector3 endPos,
        float speed,
        int frame,
        bool isEnemy
    );

    void AddEffectObject(
        int effectType,
        int parentID,
        Vector3 position,
        Vector3 eulerAngles,
        bool isPermanent
    );

    void AddCaptainBuff(int effectID, int captainID, int parentID, Vector3 position, bool isEnemy);

    void AddCommandSkill(
        int iSkillType,
        Vector3 startPosition,
        Vector3 endPosition,
        Quaternion rotation,
        float speed,
        int num
    );

    void AddObjectDetail(ushort id, Vector3 position, Quaternion rotation);

    /// <summary>Half of the defender's buildings are gone, or the command post, or all of them.</summary>
    void NoteStar(ReplayStar star, int frame);
}

/// <summary>What a raid's stars are given for.</summary>
public enum ReplayStar
{
    Half,
    Command,
    Win,
}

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
public static class ReplayEffectType
{
    public const int WaterFlower = 1;
    public const int ShipHit = 2;
    public const int Fire = 4;
    public const int HitGround = 5;
    public const int WaterFlowerSmall = 6;
    public const int WaterFlowerBig = 8;
    public const int Torpedo = 9;
    public const int ShipSink = 10;
}

/// <summary>What did a damage.</summary>
public static class WeaponType
{
    public const int Unknown = 0;
    public const int MainGun = 1;
    public const int SecondaryGun = 2;
    public const int Torpedo = 3;
    public const int Plane = 4;
    public const int MachineGun = 5;
    public const int Skill = 6;
}
