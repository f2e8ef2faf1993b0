namespace Saltmere.Engine;

/// <summary>Hands a changing number to a callback.</summary>
public sealed class ValueTween : Tween
{
    private readonly float from;
    private readonly float to;
    private readonly Action<float> update;

    internal ValueTween(
        SceneObject target,
        float from,
        float to,
        float seconds,
        Action<float> update
    )
        : base(target, TweenKind.Value, seconds)
    {
        this.from = from;
        this.to = to;
        this.update = update;
    }

    private protected override void Show(float share) =>
        update(share == 1 ? to : from + (to - from) * share);
}
