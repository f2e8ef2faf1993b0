/*
 * Shows anti-aircraft fire as two tracers and puts a single entry for the pair into the recording.
 * Each refresh first lets Shoot send off a tracer if one is due, then moves those in the list and
 * turns the ones that arrive into a burst. The object itself stays where it began and holds no
 * picture of its own; it leaves the fight once both shots are counted and the list is empty.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// Two tracers that fly one after the other from a gun or a plane to where planes are. They do nothing: what they
/// seem to hit was hit when they left.
/// </summary>
public sealed class GunFireBullet : Projectile
{
    private const int Count = 2;
    /// <summary>
    /// Least time between the two shots, measured on context.currentTime.
    /// </summary>
    private const int Gap = 200;
    private const float Height = 500;

    /// <summary>Units per second, whatever speed a recording is told.</summary>
    private const float Speed = 2000;

    private readonly CommandTransform owner;
    private readonly Vector3 targetPos;
    private readonly string look;
    private readonly List<(StepFollower Picture, Vector3 At)> flying = [];
    private int launched;
    /// <summary>
    /// Far enough back that the first shot needn't wait: at time 0 the difference is 999, well over
    /// the gap of 200.
    /// </summary>
    private int shootTime = -999;

    public GunFireBullet(
        CommandTransform owner,
        Vector3 aim,
        Vector3 start,
        float speed,
        CommandContext context,
        bool isCaptainBuff
    )
        : base(start)
    {
        this.owner = owner;
        // Tracers end at this fixed height whatever the height of the aim, while the recording
        // below gets the aim unchanged.
        targetPos = aim with { Y = Height };
        look = isCaptainBuff ? "FX_fangkongpaoji_local_zidanblue" : "FX_fangkongpaoji_local_zidan";
        context.fightReplayDetail?.AddBulletObject(
            ReplayBulletType.AntiAircraft,
            0,
            start,
            aim,
            speed,
            -1,
            false
        );
    }

    /// <summary>Whether there is anybody to show them to.</summary>
    public static bool IsSeen(CommandContext context) =>
        context.BulletPool != null || context.fightReplayDetail != null;

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        if (launched < Count)
            Shoot(context);
        var step = Speed * context.millisecondPerFrame / 1000;
        // Runs backwards so that RemoveAt doesn't shift entries still to be visited.
        for (var i = flying.Count - 1; i >= 0; i--)
        {
            var (picture, at) = flying[i];
            var way = targetPos - at;
            // At 50 ms a frame a step is 100 units, so a tracer 80 away arrives now instead of
            // overshooting.
            if (way.Length() <= step)
            {
                Arrive(picture.Object, targetPos, context);
                flying.RemoveAt(i);
                continue;
            }
            at += Course.Unit(way) * step;
            picture.Follow(at, picture.Object.Rotation);
            flying[i] = (picture, at);
        }
        if (launched >= Count && flying.Count == 0)
            Leave(context, 0);
    }

    private void Shoot(CommandContext context)
    {
        if (owner.SceneObject.IsGone())
        {
            // Counts the missing shots as fired; otherwise the refresh would never see the full
            // count and this object would stay in the fight.
            launched = Count;
            return;
        }
        if (context.currentTime - shootTime < Gap)
            return;
        launched++;
        shootTime = context.currentTime;
        var from = owner.Position;
        // The shot is already counted, so without a pool the object still runs out and leaves.
        if (context.BulletPool?.GetTransform(look) is { } tracer)
        {
            var turn = Course.Facing(targetPos - from, Quaternion.Identity);
            flying.Add((StepFollower.Begin(tracer, from, turn), from));
        }
    }

    private static void Arrive(SceneObject tracer, Vector3 at, CommandContext context)
    {
        FightEffects.Play(context, "FX_fangkongpaoji", at, Quaternion.Identity, 0.5f);
        FightEffects.Sound(tracer, "Deputy_cannon_hit");
        context.BulletPool?.Despawn(tracer, 0.1f);
    }
}
