using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Moves or scales an object.</summary>
public sealed class PlaceTween : Tween
{
    private readonly TweenKind kind;
    private readonly bool isLocal;
    private readonly Vector3 to;
    private Vector3 from;

    internal PlaceTween(SceneObject target, TweenKind kind, bool local, Vector3 to, float seconds)
        : base(target, kind, seconds)
    {
        this.kind = kind;
        isLocal = local;
        this.to = to;
    }

    private Vector3 Present
    {
        get =>
            kind == TweenKind.Scale ? Target.LocalScale
            : isLocal ? Target.LocalPosition
            : Target.Position;
        set
        {
            if (kind == TweenKind.Scale)
                Target.LocalScale = value;
            else if (isLocal)
                Target.LocalPosition = value;
            else
                Target.Position = value;
        }
    }

    /// <summary>Puts the object there now, delay or not.</summary>
    public Tween From(Vector3 start)
    {
        Present = start;
        return this;
    }

    private protected override void Begin() => from = Present;

    private protected override void Show(float share) =>
        Present = share == 1 ? to : from + (to - from) * share;
}
