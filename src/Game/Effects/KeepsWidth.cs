using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Has a camera show as much from side to side in a narrow window as in a usual one; there it looks further up and down.</summary>
public sealed class KeepsWidth : Component
{
    private const float Usual = 16f / 9;

    private Camera? view;
    private float usualField;

    /// <summary>The vertical field of view in degrees that a window needs for it.</summary>
    public static float FieldFor(float usual, float aspect) =>
        float.RadiansToDegrees(
            2
                * MathF.Atan(
                    MathF.Tan(float.DegreesToRadians(usual) / 2) * Math.Max(1, Usual / aspect)
                )
        );

    protected override void OnStarted()
    {
        view = Object.Get<Camera>();
        usualField = view?.FieldOfView ?? 0;
        OnFrame();
    }

    protected override void OnFrame() => view?.FieldOfView = FieldFor(usualField, view.Aspect);
}
