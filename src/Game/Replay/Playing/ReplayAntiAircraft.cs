/*
 * Replays a burst with its own Run in place of the base's, so the base's covered way plays no
 * part, and a null look leaves the burst itself without a picture. Each step first moves or
 * removes the tracers in flight, then launches at most one more, and last sets IsExplode from
 * whether any is left.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Replay;

/// <summary>A burst of flak: up to eight tracers that follow each other into the sky.</summary>
public sealed class ReplayAntiAircraft(ReplayBulletData data, CommandContext context)
    : ReplayBullet(data, context, null)
{
    private const int Most = 8;
    private const int Gap = 50;
    private const float Height = 500;

    /// <summary>So near to its aim a tracer goes out.</summary>
    private const float Near = 25;

    private readonly Vector3 aim = data.EndPosition with { Y = Height };
    private readonly List<(StepFollower? Picture, Vector3 At)> flying = [];
    private int launched;
    /// <summary>
    /// Far enough back that the first tracer leaves in the first step of a fight that counts from
    /// 0.
    /// </summary>
    private int shootTime = -999;

    public override void Run(CommandContext context)
    {
        var way = Course.Unit(aim - Data.StartPosition);
        var travel = Data.Speed * context.millisecondPerFrame / 1000;
        // Backwards, so that RemoveAt shifts only tracers that have already been handled.
        for (var i = flying.Count - 1; i >= 0; i--)
        {
            var (picture, at) = flying[i];
            // A fast tracer could jump over the aim: with a travel of 40 it would pass from 30
            // before to 10 behind, so the limit grows with the travel.
            if (Vector3.Distance(at, aim) <= Math.Max(Near, travel))
            {
                context.BulletPool?.Despawn(picture?.Object, 0);
                flying.RemoveAt(i);
                continue;
            }
            at += way * travel;
            picture?.Follow(at, Course.Facing(way, Heading));
            flying[i] = (picture, at);
        }
        if (launched < Most && context.currentTime - shootTime >= Gap)
            Shoot(context, way);
        IsExplode = flying.Count == 0;
    }

    protected override Vector3 Next(float travel) => Position;

    private void Shoot(CommandContext context, Vector3 way)
    {
        (launched, shootTime) = (launched + 1, context.currentTime);
        var from = Data.StartPosition;
        var tracer = context.BulletPool?.GetTransform("FX_fangkongpaoji_local_zidan");
        // Without a pool or template the tracer still flies as a bare position, so the burst lasts
        // as long.
        flying.Add(
            (
                tracer == null
                    ? null
                    : StepFollower.Begin(tracer, from, Course.Facing(way, Heading)),
                from
            )
        );
    }
}
