using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Draws the bubbles of near buildings over those of far ones, which make room for them the shortest way.</summary>
public sealed class GainBtnOrderController : Component
{
    /// <summary>The part of its size that a bubble needs for itself: it is round, and may have a word below.</summary>
    private static readonly Vector2 Needed = new(0.75f, 0.95f);

    /// <summary>How much a bubble holds on to the place that it has, so that it doesn't change sides all the time.</summary>
    private const float Loyalty = 0.4f;

    /// <summary>Places that one tries before it takes what there is.</summary>
    private const int MostPlaces = 40;

    /// <summary>The part of the way to its new place that one goes in a frame.</summary>
    private const float Ease = 0.2f;

    private readonly List<(Vector2 Middle, Vector2 Half)> taken = [];
    private readonly PriorityQueue<Vector2, float> places = new();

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
                var shift = FindRoom(new Vector2(seen.X, seen.Y) + own, half * Needed, sign.Shift);
                sign.Shift += (shift - sign.Shift) * Ease;
            }
    }

    /// <summary>The nearest free place above or beside its own, from there.</summary>
    private Vector2 FindRoom(Vector2 middle, Vector2 half, Vector2 present)
    {
        places.Clear();
        var shift = Vector2.Zero;
        for (var tries = 0; FindNeighbour(middle + shift, half) is { } other; tries++)
        {
            if (tries == MostPlaces)
                break;
            var (at, apart) = (other.Middle - middle, other.Half + half + Vector2.One);
            Try(shift with { Y = at.Y + apart.Y });
            Try(shift with { X = at.X - apart.X });
            Try(shift with { X = at.X + apart.X });
            shift = places.Dequeue();
        }
        taken.Add((middle + shift, half));
        return shift;

        void Try(Vector2 place) =>
            places.Enqueue(place, place.Length() + Loyalty * Vector2.Distance(place, present));
    }

    private (Vector2 Middle, Vector2 Half)? FindNeighbour(Vector2 middle, Vector2 half)
    {
        foreach (var other in taken)
        {
            var (apart, room) = (Vector2.Abs(other.Middle - middle), other.Half + half);
            if (apart.X < room.X && apart.Y < room.Y)
                return other;
        }
        return null;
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
