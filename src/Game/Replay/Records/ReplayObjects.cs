using System.Numerics;

namespace Saltmere.Game.Replay;

/// <summary>Where an object was in a step, in whole units, and how it was turned, in hundredths.</summary>
public sealed class ReplayData : ReplayDataBase
{
    private const float Hundredths = 100;

    public ushort ID;
    public ushort X;
    public ushort Y;
    public ushort Z;
    public short Rx;
    public short Ry;
    public short Rz;
    public short Rw;

    /// <summary>Places west and south of the map lie below 0; no map reaches as far as they would wrap to.</summary>
    public Vector3 Position => new((short)X, (short)Y, (short)Z);

    public Quaternion Rotation =>
        (Rx, Ry, Rz, Rw) is (0, 0, 0, 0)
            ? Quaternion.Identity
            : Quaternion.Normalize(new Quaternion(Rx, Ry, Rz, Rw));

    protected override int Length => 16;

    public void Init(ushort id, Vector3 position, Quaternion rotation)
    {
        ID = id;
        (X, Y, Z) = (Whole(position.X), Whole(position.Y), Whole(position.Z));
        (Rx, Ry) = ((short)(rotation.X * Hundredths), (short)(rotation.Y * Hundredths));
        (Rz, Rw) = ((short)(rotation.Z * Hundredths), (short)(rotation.W * Hundredths));
    }

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref ID);
        fields.Next(ref X);
        fields.Next(ref Y);
        fields.Next(ref Z);
        fields.Next(ref Rx);
        fields.Next(ref Ry);
        fields.Next(ref Rz);
        fields.Next(ref Rw);
    }

    private static ushort Whole(float value) => unchecked((ushort)(int)value);
}

/// <summary>An object appears.</summary>
public sealed class ReplayObjectData : ReplayDataBase
{
    /// <summary>One of <see cref="ReplayItemType"/>.</summary>
    public int iReplayItemType;

    /// <summary>Its row in the table of its kind.</summary>
    public int ID;

    /// <summary>Its number in this recording; islands have none.</summary>
    public ushort ReplayID;

    public int ParentID;
    public bool IsEnemy;

    /// <summary>What is left of it, from 0 to 1.</summary>
    public float BloodPercent;

    /// <summary>The cell of an island or a building.</summary>
    public int Position;

    public int Rotate;
    public int Lv;
    public bool IsFriend;
    public int PointIndex;
    public float GunScale;
    public int SkinId;

    protected override int Length => 44;

    public void Init(
        int iReplayItemType,
        ushort replayId,
        int id,
        int parentID,
        bool isEnemy,
        bool isFriend,
        float percent,
        int skinId,
        int position,
        int rotate,
        int lv
    )
    {
        (this.iReplayItemType, ReplayID, ID, ParentID) = (iReplayItemType, replayId, id, parentID);
        (IsEnemy, IsFriend, BloodPercent, SkinId) = (isEnemy, isFriend, percent, skinId);
        (Position, Rotate, Lv) = (position, rotate, lv);
    }

    public void InitGun(int replayItemType, ushort replayId, int id, float gunScale) =>
        (iReplayItemType, ReplayID, ID, GunScale) = (replayItemType, replayId, id, gunScale);

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref iReplayItemType);
        fields.Next(ref ID);
        fields.Next(ref ReplayID);
        fields.Next(ref ParentID);
        fields.Next(ref IsEnemy);
        fields.Next(ref BloodPercent);
        fields.Next(ref Position);
        fields.Next(ref Rotate);
        fields.Next(ref Lv);
        fields.Next(ref IsFriend);
        fields.Next(ref PointIndex);
        fields.Next(ref GunScale);
        fields.Next(ref SkinId);
    }
}

/// <summary>An object is hit, missed or repaired.</summary>
public sealed class ReplayHurtData : ReplayDataBase
{
    public ushort ID;

    /// <summary>Negative for a damage, positive for a repair.</summary>
    public int Hurt;

    /// <summary>What is left after it.</summary>
    public float Percent;

    /// <summary>What the bar of the whole side was told.</summary>
    public int TruthHurt;

    public int WeaponType;
    public bool IsMiss;
    public bool IsNotBreakDown;

    protected override int Length => 20;

    public void Init(
        ushort id,
        int hurt,
        int truthHurt,
        float percent,
        int weaponType,
        bool isMiss,
        bool isNotBreakDown
    )
    {
        (ID, Hurt, TruthHurt, Percent) = (id, hurt, truthHurt, percent);
        (WeaponType, IsMiss, IsNotBreakDown) = (weaponType, isMiss, isNotBreakDown);
    }

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref ID);
        fields.Next(ref Hurt);
        fields.Next(ref Percent);
        fields.Next(ref TruthHurt);
        fields.Next(ref WeaponType);
        fields.Next(ref IsMiss);
        fields.Next(ref IsNotBreakDown);
    }
}

/// <summary>An object is gone.</summary>
public sealed class ReplayDestroyData : ReplayDataBase
{
    public ushort ID;
    public bool IsPlaySound;
    public bool IsDestroy;

    protected override int Length => 4;

    public void Init(ushort id, bool isPlaySound, bool isDestroy) =>
        (ID, IsPlaySound, IsDestroy) = (id, isPlaySound, isDestroy);

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref ID);
        fields.Next(ref IsPlaySound);
        fields.Next(ref IsDestroy);
    }
}
