using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns an object the shorter way.</summary>
public sealed class TurnTween : Tween
{
    private readonly bool isLocal;
    private readonly Quaternion to;
    private Quaternion from;

    internal TurnTween(SceneObject target, bool local, Quaternion to, float seconds)
        : base(target, TweenKind.Rotate, seconds)
    {
        isLocal = local;
        this.to = to;
    }

    private protected override void Begin() =>
        from = isLocal ? Target.LocalRotation : Target.Rotation;

    private protected override void Show(float share)
    {
        var now = share == 1 ? to : Quaternion.Slerp(from, to, share);
        if (isLocal)
            Target.LocalRotation = now;
        else
            Target.Rotation = now;
    }
}
