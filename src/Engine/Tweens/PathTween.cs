using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Leads an object along a smooth curve.</summary>
public sealed class PathTween : Tween
{
    private readonly SmoothPath path;
    private readonly bool faces;

    internal PathTween(SceneObject target, SmoothPath path, float speed, bool faces)
        : base(target, TweenKind.Move, speed > 0 ? path.Length / speed : 0)
    {
        this.path = path;
        this.faces = faces;
        With(Ease.Linear);
    }

    private protected override void Show(float share)
    {
        var distance = share * path.Length;
        Target.Position = path.At(distance);
        var ahead = path.DirectionAt(distance);
        if (faces && ahead != Vector3.Zero)
            Target.Forward = ahead;
    }
}
