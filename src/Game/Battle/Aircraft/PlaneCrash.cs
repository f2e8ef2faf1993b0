/*
 * Plays a plane's explosion and, by chance, drops a wreck from it. Explode hands over to Fall,
 * which loads the wreck and gives SetEndPosition its start and its end at sea level, Y 0. OnFrame
 * then carries it along that line, lifted by an arc, until it touches the water.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>The wreck of a plane, which falls into the sea in an arc.</summary>
public sealed class PlaneCrash : Component
{
    private const float Ahead = 200;
    private const float Speed = 130;

    private Vector3 from;
    private Vector3 way;
    private float covered;
    private float rise;

    /// <summary>A plane explodes; half of them leave a wreck.</summary>
    public static void Explode(CommandContext context, Vector3 at, Vector3 heading)
    {
        if (context.effectPool == null)
            return;
        FightEffects.Play(context, "Fx_feiji_baozha", at, Quaternion.Identity, 3);
        if (Dice.Shared.Next(100) > 50)
            Fall(at, Course.Unit(heading));
    }

    /// <summary>Lets a wreck fall that goes on in its plane's direction.</summary>
    public static void Fall(Vector3 at, Vector3 direction) =>
        AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, "PlaneCrash")
            ?.GetOrAdd<PlaneCrash>()
            .SetEndPosition(at, (at + direction * Ahead) with { Y = 0 });

    public void SetEndPosition(Vector3 current, Vector3 end)
    {
        (from, way) = (current, end - current);
        covered = 0;
        // The angle grows with the distance, up to 30 degrees. From height 500 the way is about
        // 539 long, giving 24 degrees and a rise of 121.
        var angle = Math.Min(way.Length() * 45 / 1000, 30) * MathF.PI / 180;
        rise = way.Length() * 0.5f * MathF.Tan(angle);
        Object.Position = current;
    }

    protected override void OnFrame()
    {
        // A share of the way, not a distance; the floor of 1 avoids dividing by zero.
        covered += Speed * Clock.Delta / Math.Max(1, way.Length());
        var next = from + way * covered;
        // Zero at both ends, and at most a quarter of rise halfway.
        next.Y += rise * covered * (1 - covered);
        // Must come before the move, while the next point still lies ahead.
        Object.LookAt(next);
        Object.Position = next;
        if (next.Y > 0)
            return;
        Enabled = false;
        Object.Destroy(5);
    }
}
