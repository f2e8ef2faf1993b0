using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// The core of every long list: it has cells only for the entries in view, and places them itself. The layout
/// group of the scroll area's content only says how large gaps and margins are, and whether cells fill the breadth.
/// </summary>
public abstract class LoopList
{
    private readonly Growth direction;
    private readonly LineGroup? group;

    private protected LoopList(SceneObject at, Growth direction)
    {
        this.direction = direction;
        Area = at.Get<ScrollArea>() ?? throw new InvalidOperationException($"{at} can't scroll");
        Content = Area.Content ?? throw new InvalidOperationException($"{at} has no content");
        group = Content.Object.Get<LineGroup>();
        group?.Enabled = false;
    }

    public ScrollArea Area { get; }

    public Rect Content { get; }

    /// <summary>Free room between entries.</summary>
    public float Gap => group?.Gap ?? 0;

    /// <summary>Each entry's length; those after the first count the gap before them too.</summary>
    public float[] Steps => Sizes.Steps;

    public int Count { get; private protected set; }

    /// <summary>The first entry in view.</summary>
    public int First { get; private protected set; }

    /// <summary>The entry behind the last one in view.</summary>
    public int End { get; private protected set; }

    /// <summary>How much of the list has gone past the start of the view.</summary>
    public float Passed
    {
        get
        {
            var (min, max) = Area.Edges();
            var view = Area.Seen;
            return IsFromLow ? view.Min[Axis] - min[Axis] : max[Axis] - view.Max[Axis];
        }
    }

    /// <summary>How far the content can be scrolled; below 0 when it doesn't fill the view.</summary>
    public float Reach => Content.Size[Axis] - Room;

    /// <summary>The share of the way that is scrolled, exactly 0 and 1 at the ends.</summary>
    public float Share
    {
        get
        {
            // All of a list that needs no scrolling is in view: a downward one counts as read to its end.
            if (Reach < 0.5f)
                return Axis;
            var passed = Passed;
            return passed < 0.5f ? 0
                : passed > Reach - 0.5f ? 1
                : passed / Reach;
        }
    }

    public bool IsVertical => Axis == 1;

    internal EntrySizes Sizes { get; } = new();

    private protected int Axis => direction.Axis();

    private protected float Room => Area.Seen.Size[Axis];

    /// <summary>The margin before the first entry.</summary>
    private protected float Lead => Margin(IsFromLow).Low;

    /// <summary>Whether entries are counted from the lower or left end.</summary>
    private bool IsFromLow => !direction.IsReversed();

    /// <summary>The object of an entry in view.</summary>
    public abstract SceneObject? ObjectAt(int index);

    /// <summary>Where the object of an entry in view rests, as seen from the content.</summary>
    public Vector3 PlaceOf(int index)
    {
        var cell =
            ObjectAt(index) ?? throw new InvalidOperationException($"Entry {index} isn't in view");
        var rect = cell.Rect!;
        var way = Vector2.Zero;
        way[Axis] = RestOf(rect, index) - rect.AnchoredPosition[Axis];
        return cell.LocalPosition + new Vector3(way, 0);
    }

    /// <summary>How far to scroll until an entry's start, or its end, meets the start of the view.</summary>
    public float EdgeOf(int index, bool atStart) =>
        Sizes.EndOf(index) - (atStart ? Steps[index] : 0);

    /// <summary>The distance from one entry's start to the next one's.</summary>
    public float StepFrom(int index) => Steps[index] + (index > 0 ? 0 : Gap);

    /// <summary>Has the cells come from where they were before an entry of a length left.</summary>
    /// <param name="back">By how much the view has gone back, for want of entries behind it.</param>
    private protected void SlideTogether(int index, float length, float back, CellSlide slide)
    {
        var delay = 0f;
        for (var i = First; i < End; i++)
        {
            var way = (i < index ? 0 : length) - back;
            if (way == 0 || ObjectAt(i) is not { } cell)
                continue;
            var offset = Vector3.Zero;
            offset[Axis] = IsFromLow ? way : -way;
            var place = PlaceOf(i);
            Tween
                .MoveLocal(cell, place, slide.Seconds)
                .From(place + offset)
                .After(delay)
                .With(slide.Ease);
            delay += slide.Delay;
        }
    }

    private protected void MoveTo(float place)
    {
        Area.Stop();
        Shift(Math.Clamp(place, 0, Math.Max(0, Reach)) - Passed);
    }

    /// <summary>Gives the content the length of all entries; what is in view stays where it is.</summary>
    private protected void Resize()
    {
        // A window may have switched it on again after a slide.
        group?.Enabled = false;
        var size = Content.Size;
        var length = Count == 0 ? 0 : Sizes.Total + Margin(true).Low + Margin(true).High;
        if (size[Axis] == length)
            return;
        var isShorter = length < size[Axis];
        var passed = Passed;
        size[Axis] = length;
        Content.Size = size;
        if (isShorter)
            passed = Math.Min(passed, Math.Max(0, Reach));
        Shift(passed - Passed);
    }

    /// <summary>Puts a cell where its entry rests; one that stays may stand aside of the line.</summary>
    private protected void Place(Rect rect, int index, bool isNew)
    {
        Vector2 min = rect.AnchorMin,
            max = rect.AnchorMax,
            surplus = rect.Surplus,
            position = rect.AnchoredPosition;
        min[Axis] = max[Axis] = IsFromLow ? 0 : 1;
        surplus[Axis] = Steps[index] - (index > 0 ? Gap : 0);
        if (isNew)
        {
            var across = 1 - Axis;
            var (low, high) =
                across == 0 ? (Padding.Left, Padding.Right) : (Padding.Bottom, Padding.Top);
            if (group == null || (group.Expand & (across == 0 ? Axes.Width : Axes.Height)) != 0)
            {
                (min[across], max[across]) = (0, 1);
                surplus[across] = -low - high;
                position[across] = low - (low + high) * rect.Pivot[across];
            }
            else
            {
                var size = rect.Size[across];
                var share = group.Align.Share()[across];
                share = across == 0 ? share : 1 - share;
                min[across] = max[across] = share;
                surplus[across] = size;
                position[across] =
                    (1 - share) * low - share * high + size * (rect.Pivot[across] - share);
            }
        }
        (rect.AnchorMin, rect.AnchorMax, rect.Surplus) = (min, max, surplus);
        position[Axis] = RestOf(rect, index);
        rect.AnchoredPosition = position;
    }

    private Margins Padding => group?.Padding ?? default;

    /// <summary>The margins along the list.</summary>
    private (float Low, float High) Margin(bool fromLow)
    {
        var (low, high) = Axis == 0 ? (Padding.Left, Padding.Right) : (Padding.Bottom, Padding.Top);
        return fromLow ? (low, high) : (high, low);
    }

    private float RestOf(Rect rect, int index)
    {
        var size = Steps[index] - (index > 0 ? Gap : 0);
        var start = Lead + Sizes.EndOf(index) - size;
        var pivot = rect.Pivot[Axis];
        return IsFromLow ? start + size * pivot : -start - size * (1 - pivot);
    }

    private void Shift(float onward)
    {
        if (onward == 0)
            return;
        var position = Content.AnchoredPosition;
        position[Axis] += IsFromLow ? -onward : onward;
        Content.AnchoredPosition = position;
    }
}
