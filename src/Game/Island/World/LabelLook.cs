using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Lets a label of the world map grow no more when the view comes near, and fade before the screen's top bar.</summary>
public sealed class LabelLook : Component
{
    /// <summary>From here on, a label keeps its size on the screen.</summary>
    private const float Near = 2400;

    /// <summary>Where the bar ends and where labels begin to fade, in shares of the screen's height.</summary>
    private const float Bar = 0.885f;

    private const float Fades = 0.84f;

    private Rect? upper;
    private Group? group;
    private Vector3 size;

    protected override void OnStarted()
    {
        upper = Object.Children.FirstOrDefault()?.Rect;
        group = Object.GetOrAdd<Group>();
        size = Object.LocalScale;
    }

    protected override void OnSettle()
    {
        if (upper == null || Camera.Main is not { } camera)
            return;
        var distance = Vector3.Distance(camera.Object.Position, Object.Position);
        Object.LocalScale = size * Math.Min(1, distance / Near);
        var top = upper.Object.PointToWorld(new Vector3(0, upper.Max.Y, 0));
        var height = camera.WorldToScreen(top).Y / Math.Max(1, camera.TargetSize.Y);
        group!.Alpha = Math.Clamp((Bar - height) / (Bar - Fades), 0, 1);
    }
}
