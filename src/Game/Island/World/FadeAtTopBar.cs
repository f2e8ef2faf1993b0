using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Lets a label of the world map fade before it slips under the screen's top bar.</summary>
public sealed class FadeAtTopBar : Component
{
    /// <summary>Where the bar ends and where labels begin to fade, in shares of the screen's height.</summary>
    private const float Bar = 0.885f;

    private const float Fades = 0.84f;

    private Rect? upper;
    private Group? group;

    protected override void OnStarted()
    {
        upper = Object.Children.FirstOrDefault()?.Rect;
        group = Object.GetOrAdd<Group>();
    }

    protected override void OnLateFrame()
    {
        if (upper == null || Camera.Main is not { } camera)
            return;
        var top = upper.Object.PointToWorld(new Vector3(0, upper.Max.Y, 0));
        var height = camera.WorldToScreen(top).Y / Math.Max(1, camera.TargetSize.Y);
        group!.Alpha = Math.Clamp((Bar - height) / (Bar - Fades), 0, 1);
    }
}
