using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Replay;

/// <summary>A recorded shot, torpedo or bomb. It flies from where it began to where it ended, and hits nothing.</summary>
public abstract class ReplayBullet : Projectile
{
    private float covered;

    protected ReplayBullet(ReplayBulletData data, CommandContext context, string? look)
        : base(data.StartPosition)
    {
        Data = data;
        Heading = Course.Facing(data.EndPosition - data.StartPosition, Heading);
        if (look != null)
            Show(context.BulletPool?.GetTransform(look));
    }

    public ReplayBulletData Data { get; }

    /// <summary>Its way is done.</summary>
    public bool IsExplode { get; protected set; }

    /// <summary>How much faster it is than its record says.</summary>
    protected virtual float Haste => 1;

    /// <summary>None for a kind that nobody records.</summary>
    public static ReplayBullet? Make(ReplayBulletData data, CommandContext context) =>
        data.ReplayBulletType switch
        {
            ReplayBulletType.Missile => new ReplayMissile(data, context),
            ReplayBulletType.BuildingMissile => new ReplayBuildingMissile(data, context),
            ReplayBulletType.BuildingGunFire => new ReplayBuildingGunFire(data, context),
            ReplayBulletType.AntiAircraft => new ReplayAntiAircraft(data, context),
            ReplayBulletType.Torpedo => new ReplayTorpedo(data, context),
            ReplayBulletType.SummonBomb => new ReplaySummonBomb(data, context),
            _ => null,
        };

    public override void Run(CommandContext context)
    {
        var travel = Data.Speed * Haste * context.millisecondPerFrame / 1000;
        covered += travel;
        MoveTo(Next(travel));
        IsExplode = covered >= Vector3.Distance(Data.StartPosition, Data.EndPosition);
        if (IsExplode)
            Leave(context, 0.2f);
    }

    /// <summary>Its next place, some units further on.</summary>
    protected abstract Vector3 Next(float travel);
}

/// <summary>The shell of a main gun.</summary>
public class ReplayMissile(
    ReplayBulletData data,
    CommandContext context,
    string look = ShipTeamCommandFxEnum.FX_kaipao_zidan_big
) : ReplayBullet(data, context, look)
{
    private readonly Arc arc = new(data.StartPosition, data.EndPosition);

    protected override float Haste => Shell.Haste;

    protected override Vector3 Next(float travel) => arc.Next(Position, travel);
}

/// <summary>The shell of a secondary gun.</summary>
public sealed class ReplayBuildingGunFire(ReplayBulletData data, CommandContext context)
    : ReplayMissile(data, context, ShipTeamCommandFxEnum.FX_kaipao_zidan1);

/// <summary>A shell at a building, which comes down from high above.</summary>
public sealed class ReplayBuildingMissile(ReplayBulletData data, CommandContext context)
    : ReplayBullet(data, context, "FX_kaipao_support")
{
    private const float FurthestDistance = 8000;
    private const float Steepest = 30;

    protected override float Haste => 2;

    /// <summary>The arc begins and ends at the height of the gun.</summary>
    protected override Vector3 Next(float travel)
    {
        var (from, to) = (Data.StartPosition, Data.EndPosition with { Y = Data.StartPosition.Y });
        var distance = Vector3.Distance(from, to);
        var degrees = Math.Min(distance * 45 / FurthestDistance, Steepest);
        var height = distance * 0.5f * MathF.Tan(degrees * MathF.PI / 180);
        var next = Position + Course.Unit((to - from) with { Y = 0 }) * travel;
        var share = Math.Min(1, Course.Flat(next, from) / Math.Max(1, distance));
        next.Y = from.Y + 4 * height * share * (1 - share);
        return next;
    }
}

public class ReplayTorpedo(
    ReplayBulletData data,
    CommandContext context,
    string look = "FX_yulei_zidan"
) : ReplayBullet(data, context, look)
{
    private readonly Vector3 direction = Course.Unit(data.EndPosition - data.StartPosition);

    protected override Vector3 Next(float travel) => Position + direction * travel;
}

/// <summary>A bomb that a skill's planes dropped.</summary>
public sealed class ReplaySummonBomb(ReplayBulletData data, CommandContext context)
    : ReplayTorpedo(data, context, "Boom");
