using System.Numerics;

namespace Saltmere.Game.Replay;

/// <summary>Something is fired or dropped.</summary>
public sealed class ReplayBulletData : ReplayDataBase
{
    /// <summary>One of <see cref="Replay.ReplayBulletType"/>.</summary>
    public int ReplayBulletType;

    public int BulletNum;
    public Vector3 StartPosition;
    public Vector3 EndPosition;

    /// <summary>In units per second, as its data say; some fly faster.</summary>
    public float Speed;

    public bool IsEnemy;

    protected override int Length => 37;

    public void Init(
        int bulletType,
        int num,
        Vector3 startPos,
        Vector3 endPos,
        float speed,
        bool isEnemy
    )
    {
        (ReplayBulletType, BulletNum, Speed, IsEnemy) = (bulletType, num, speed, isEnemy);
        (StartPosition, EndPosition) = (startPos, endPos);
    }

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref ReplayBulletType);
        fields.Next(ref BulletNum);
        fields.Next(ref StartPosition);
        fields.Next(ref EndPosition);
        fields.Next(ref Speed);
        fields.Next(ref IsEnemy);
    }
}

/// <summary>An effect is shown: one of the effect table, a skill's, or that of a captain's buff.</summary>
public sealed class ReplayEffectData : ReplayDataBase
{
    /// <summary>Its row in the table that it comes from.</summary>
    public int ID;

    /// <summary>The number of the object that it belongs to; -1 for none.</summary>
    public int ParentID;

    public Vector3 Position;
    public Vector3 EulerAngles;
    public bool IsPermanent;
    public int CaptainID;
    public bool IsEnemy;

    protected override int Length => 38;

    public void Init(int id, int parentid, Vector3 position, Vector3 eulerAngles, bool isPermanent)
    {
        (ID, ParentID, IsPermanent) = (id, parentid, isPermanent);
        (Position, EulerAngles) = (position, eulerAngles);
    }

    public void Init(int id, int parentid, int captainID, Vector3 position, bool isEnemy)
    {
        (ID, ParentID, CaptainID) = (id, parentid, captainID);
        (Position, IsEnemy) = (position, isEnemy);
    }

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref ID);
        fields.Next(ref ParentID);
        fields.Next(ref Position);
        fields.Next(ref EulerAngles);
        fields.Next(ref IsPermanent);
        fields.Next(ref CaptainID);
        fields.Next(ref IsEnemy);
    }
}

/// <summary>A skill's planes cross the map.</summary>
public sealed class ReplayCommandData : ReplayDataBase
{
    public int SkillType;
    public Vector3 StartPosition;
    public Vector3 EndPosition;
    public float Speed;
    public int Num;
    public Quaternion Rotation;

    protected override int Length => 52;

    public void Init(
        int skillType,
        Vector3 startPosition,
        Vector3 endPosition,
        Quaternion rotation,
        float speed,
        int num
    )
    {
        (SkillType, Speed, Num, Rotation) = (skillType, speed, num, rotation);
        (StartPosition, EndPosition) = (startPosition, endPosition);
    }

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref SkillType);
        fields.Next(ref StartPosition);
        fields.Next(ref EndPosition);
        fields.Next(ref Speed);
        fields.Next(ref Num);
        fields.Next(ref Rotation);
    }
}

/// <summary>The picture shakes.</summary>
public sealed class ReplayShakeActionData : ReplayDataBase
{
    public float Delay;
    public float Time;

    protected override int Length => 8;

    public void Init(float delay, float time) => (Delay, Time) = (delay, time);

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref Delay);
        fields.Next(ref Time);
    }
}
