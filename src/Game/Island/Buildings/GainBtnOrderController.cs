using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Draws the bubbles of near buildings over those of far ones, and lifts these until all can be tapped.</summary>
public sealed class GainBtnOrderController : Component
{
    /// <summary>The part of its size that a bubble needs for itself.</summary>
    private const float Needed = 0.8f;

    /// <summary>The part of the way to its new height that one goes in a frame.</summary>
    private const float Ease = 0.2f;

    private readonly List<(Vector2 Middle, Vector2 Half)> taken = [];

    public void OnBuild() => BubblingOrder();

    public void BubblingOrder()
    {
        Object.MoveToFront();
        foreach (
            var bubble in Object
                .GetAllInChildren<UIFollow>()
                .OrderByDescending(bubble => bubble.TargetZPosition)
        )
            bubble.Object.MoveToFront();
    }

    protected override void OnFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        taken.Clear();
        for (var i = Object.Children.Count - 1; i >= 0; i--)
            if (
                Object.Children[i] is { IsActive: true, Rect: { } rect } bubble
                && bubble.Get<UIFollow>() is { IsAside: false, TargetObject: { } building } sign
                && !building.IsGone()
            )
            {
                var seen = camera.WorldToScreen(building.Position + sign.Offset);
                var low = rect.LocalToScreen(rect.Min);
                var half = (rect.LocalToScreen(rect.Max) - low) / 2;
                var own = low + half - new Vector2(bubble.Position.X, bubble.Position.Y);
                var lift = FindRoom(new Vector2(seen.X, seen.Y) + own, half * Needed);
                sign.Lift += (lift - sign.Lift) * Ease;
            }
    }

    private float FindRoom(Vector2 middle, Vector2 half)
    {
        var lift = 0f;
        for (var i = 0; i < taken.Count; i++)
        {
            var (other, room) = taken[i];
            if (
                MathF.Abs(other.X - middle.X) >= room.X + half.X
                || MathF.Abs(other.Y - middle.Y - lift) >= room.Y + half.Y
            )
                continue;
            lift = other.Y + room.Y + half.Y - middle.Y + 1;
            // Higher up it may meet one that it has passed.
            i = -1;
        }
        taken.Add((middle + new Vector2(0, lift), half));
        return lift;
    }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        EventEmitter.Instance.AddEventListener(
            UIEventType.GainBtnChange,
            this,
            nameof(BubblingOrder)
        );
    }
}
