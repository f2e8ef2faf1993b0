using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// Draws the bubbles of near buildings over those of far ones, which make room for them the shortest way. All of them make
/// room for the signs over building sites.
/// </summary>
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

    /// <summary>Among many neighbours each place comes up again and again.</summary>
    private readonly HashSet<Vector2> known = [];

    /// <summary>The canvas of the signs over building sites.</summary>
    private SceneObject? sites;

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
        foreach (var site in sites?.Children ?? [])
            if (Shown(site) is { } sign && site.GetInChildren<Button>()?.Object.Rect is { } rect)
                taken.Add(Measure(camera, sign, rect));
        for (var i = Object.Children.Count - 1; i >= 0; i--)
            if (Object.Children[i] is { Rect: { } rect } bubble && Shown(bubble) is { } sign)
            {
                var (middle, half) = Measure(camera, sign, rect);
                // Without its word a mine's is half as high.
                if (bubble.Find(BuildGain.FullSign) is { IsActive: false })
                    (middle.Y, half.Y) = (middle.Y + half.Y / 2, half.Y / 2);
                var shift = FindRoom(middle, half * Needed, sign.Shift);
                sign.Shift += (shift - sign.Shift) * Ease;
            }
    }

    private static UIFollow? Shown(SceneObject sign) =>
        sign.IsActive
        && sign.Get<UIFollow>() is { IsAside: false, TargetObject: { } building } shown
        && !building.IsGone()
            ? shown
            : null;

    /// <summary>Where a part of a sign belongs on the screen before anything makes room, and half its size.</summary>
    private static (Vector2 Middle, Vector2 Half) Measure(Camera camera, UIFollow sign, Rect part)
    {
        var seen = camera.WorldToScreen(sign.TargetObject!.Position + sign.Offset);
        var low = part.LocalToScreen(part.Min);
        var half = (part.LocalToScreen(part.Max) - low) / 2;
        var own = low + half - new Vector2(sign.Object.Position.X, sign.Object.Position.Y);
        return (new Vector2(seen.X, seen.Y) + own, half);
    }

    /// <summary>The nearest free place above or beside its own, from there.</summary>
    private Vector2 FindRoom(Vector2 middle, Vector2 half, Vector2 present)
    {
        places.Clear();
        known.Clear();
        var shift = Vector2.Zero;
        for (var tries = 0; FindNeighbour(middle + shift, half) is { } other; tries++)
        {
            if (tries == MostPlaces)
                break;
            var (at, apart) = (other.Middle - middle, other.Half + half + Vector2.One);
            Try(shift with { Y = at.Y + apart.Y });
            Try(shift with { X = at.X - apart.X });
            Try(shift with { X = at.X + apart.X });
            // Far behind the camera numbers are too large for any other place.
            if (!places.TryDequeue(out shift, out _))
                break;
        }
        taken.Add((middle + shift, half));
        return shift;

        void Try(Vector2 place)
        {
            if (known.Add(place))
                places.Enqueue(place, place.Length() + Loyalty * Vector2.Distance(place, present));
        }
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
        sites = Object.Parent?.Find("PanelBuildUpgrade");
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        EventEmitter.Instance.AddEventListener(
            UIEventType.GainBtnChange,
            this,
            nameof(BubblingOrder)
        );
    }
}
