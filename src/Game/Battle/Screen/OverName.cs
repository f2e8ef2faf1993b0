using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Keeps what marks a ship right over her name, and as large as that, from wherever one looks.</summary>
public sealed class OverName : Component
{
    /// <summary>From the ship to the middle of her name, in world units.</summary>
    private const float Height = 100;

    /// <summary>From there to this, in units of the screen.</summary>
    private const float Gap = 26;

    protected override void OnSettle()
    {
        if (Camera.Main is not { } camera || Object.Parent is not { } ship)
            return;
        var unit = Fight.Current?.Context.HurtValueParent?.WorldScale.Y ?? 1;
        var eye = camera.Object;
        var away = Vector3.Dot(
            ship.Position + new Vector3(0, Height, 0) - eye.Position,
            eye.Forward
        );
        var pixel =
            2
            * Math.Max(0, away)
            * MathF.Tan(camera.FieldOfView * MathF.PI / 360)
            / camera.TargetSize.Y;
        Object.Position = ship.Position + new Vector3(0, Height + Gap * unit * pixel, 0);
        Object.LocalScale = new Vector3(unit * pixel);
    }
}
