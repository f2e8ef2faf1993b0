using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The root of test shells, which need no fight around them.</summary>
public sealed class BulletCommand : CommandBase;

/// <summary>
/// A shell of the test bench: made of any template, from a height, with a line that shows its way. It hurts nobody.
/// </summary>
public sealed class MissileTest : CommandTransform
{
    private const float Near = 400;

    private readonly Vector3 direction;
    private readonly Vector3 start;
    private readonly SceneObject water;
    private readonly SceneObject impact;
    private readonly float distance;
    private readonly float degrees;
    private readonly int speed;
    private readonly Lines? line;

    public MissileTest(
        SceneObject template,
        Vector3 start,
        Vector3 aim,
        int speed,
        SceneObject water,
        SceneObject impact,
        Lines? line = null
    )
    {
        (this.start, this.speed, this.water, this.impact, this.line) = (
            start,
            speed,
            water,
            impact,
            line
        );
        SceneObject = template.Clone();
        SceneObject.SetActive(true);
        Position = start;
        direction = Course.Unit((aim - start) with { Y = 0 });
        var flat = Course.Flat(aim, start);
        // From a height a shell needs no high arc to come this far.
        distance = flat > 3 * start.Y ? flat - 3 * start.Y : flat;
        degrees =
            distance <= Near
                ? float.Lerp(-15, 5, distance / Near)
                : float.Lerp(5, 25, Math.Min(1, distance / 3500));
    }

    /// <summary>Degrees above the horizon at the start; null takes what suits the distance.</summary>
    public float? angleTest { get; init; }

    public override void Run(CommandContext context)
    {
        base.Run(context);
        var step = speed * context.millisecondPerFrame / 1000f;
        var before = Position;
        var covered = Course.Flat(before, start) + 2 * step;
        var share = covered / distance;
        var height = distance * 0.5f * MathF.Tan((angleTest ?? degrees) * MathF.PI / 180);
        var next =
            share < 1
                ? start
                    + direction * covered
                    + Vector3.UnitY * (2 * height * share * (1 - share) - start.Y * share * share)
                : before + Vector3.Transform(Vector3.UnitZ, Rotation) * (2 * step);
        LookAt(next);
        Position = next;
        line?.Add(before, next);
        var ray = new Ray(next, Vector3.Transform(Vector3.UnitZ, Rotation));
        if (Physics.Cast(ray, 2 * step, LayerMaskEnum.LAYERMASK_MISSILE_CHECK))
            End(impact);
        else if (Physics.Cast(ray, 3 * step, LayerMaskEnum.LAYERMASK_SEA) || next.Y < -1)
            End(water);
    }

    private void End(SceneObject effect)
    {
        var shown = effect.Clone();
        shown.SetActive(true);
        shown.Position = Position;
        shown.LocalEuler = new Vector3(0, 135, 0);
        shown.Destroy(3);
        RemoveFromOwner();
        SceneObject?.Destroy(0.2f);
    }
}
