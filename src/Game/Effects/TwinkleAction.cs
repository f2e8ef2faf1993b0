/*
 * Counts frame time up to the delay, then lowers the alpha of _TintColor in the renderer's first
 * material by one per second down to zero; a tint that starts at alpha 0.5 is gone half a second
 * later.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Fades the tint of its object's material out after a delay.</summary>
public sealed class TwinkleAction : Component
{
    private const string Tint = "_TintColor";

    /// <summary>Seconds until it begins.</summary>
    public float delay;

    private Material? material;
    private Color color;
    private float time;

    public void SetDelay(float delay) => this.delay = delay;

    protected override void OnStarted()
    {
        material = Object.Get<MeshRenderer>()?.Materials.FirstOrDefault();
        // Without a material the alpha stays zero, so OnFrame returns before it reaches the
        // material.
        color = material?.Properties.GetColor(Tint) ?? default;
    }

    protected override void OnFrame()
    {
        if (time < delay)
        {
            time += Clock.Delta;
            return;
        }
        if (color.A <= 0)
            return;
        color = color.WithAlpha(Math.Max(0, color.A - Clock.Delta));
        material!.Properties.SetColor(Tint, color);
    }
}
