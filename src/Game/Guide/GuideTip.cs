using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>A few words beside what a step points at. They stay on the screen, and never cover that.</summary>
public sealed class GuideTip : Component, INeedsRect
{
    private const float Margin = 12;

    /// <summary>Room for the arrow.</summary>
    public float Gap = 70;

    /// <summary>On the arrow's other side, with room for the thing that it points at.</summary>
    public float GapBeyond = 70;

    private Vector2 wish;

    /// <param name="offset">From the middle of its parent; one to a side only puts it there, as near as the arrow lets it.</param>
    public void Show(string text, Vector2 offset)
    {
        wish = offset;
        Object.Get<ContentAdaptation>()!.SetText(text);
        Place();
    }

    protected override void OnSettle() => Place();

    private void Place()
    {
        if (Object.Parent?.Rect is not { Canvas.Root.Rect: var screen } target)
            return;
        var own = Object.Rect!;
        var half = own.Size / 2;
        var room = half + new Vector2(Margin);
        var low = ToTarget(screen.Min) + room;
        var high = Vector2.Max(low, ToTarget(screen.Max) - room);
        var away = target.Size / 2 + half + new Vector2(Gap);
        var place = Vector2.Clamp(
            wish.Y == 0 ? new Vector2(MathF.Sign(wish.X) * away.X, 0) : wish,
            low,
            high
        );
        // Above or below the target is always room for a few lines.
        if (MathF.Abs(place.X) < away.X - Gap && MathF.Abs(place.Y) < away.Y)
        {
            var side = wish.Y < 0 ? -1 : 1;
            if (side * away.Y < low.Y || side * away.Y > high.Y)
            {
                // There is no arrow on that side, but maybe what else the player has to see.
                side = -side;
                away.Y -= Gap - GapBeyond;
            }
            place.Y = Math.Clamp(side * away.Y, low.Y, high.Y);
        }
        own.AnchoredPosition = place;

        Vector2 ToTarget(Vector2 corner)
        {
            var at = target.Object.PointToLocal(screen.Object.PointToWorld(new Vector3(corner, 0)));
            return new Vector2(at.X, at.Y) - target.Center;
        }
    }
}
