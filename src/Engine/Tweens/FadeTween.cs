namespace Saltmere.Engine;

/// <summary>Brings the opacity of an object and all below it to one value, each from its own.</summary>
public sealed class FadeTween : Tween
{
    private readonly float to;
    private readonly List<(Component Shown, float From)> shown = [];

    internal FadeTween(SceneObject target, float to, float seconds)
        : base(target, TweenKind.Fade, seconds) => this.to = to;

    /// <summary>Gives everything an opacity now, delay or not.</summary>
    public Tween From(float alpha)
    {
        Opacity.SetAll(Target, alpha);
        return this;
    }

    private protected override void Begin()
    {
        foreach (var component in Target.GetAllInChildren<Component>(inactive: true))
            if (Opacity.Of(component) is { } alpha)
                shown.Add((component, alpha));
    }

    private protected override void Show(float share)
    {
        foreach (var (component, from) in shown)
            if (!component.IsDestroyed)
                Opacity.Set(component, from + (to - from) * share);
    }
}
