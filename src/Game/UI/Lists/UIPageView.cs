using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Pages side by side in a scroll area: a drag that is let go glides to the nearest one.</summary>
public sealed class UIPageView : Component, INeedsRect, IBeginDrag, IDrag, IEndDrag
{
    public int startPageIndex;

    /// <summary>The gap between pages, each of which is as wide as the view.</summary>
    public float cellSpacing;

    public float slideSpeed = 4;

    /// <summary>How far a drag is carried on, as a share of its way.</summary>
    public float sensitivity = 0.3f;

    private readonly List<float> posList = [];
    private ScrollArea? scrollRect;
    private float startTime;
    private float starDragHorizontal;
    private float tragetHorizontal;
    private bool stopMove = true;
    private bool isDrag;

    /// <summary>Told the new page.</summary>
    [Derived]
    public Action<int>? OnPageChanged { get; set; }

    public int CurrentPageIndex { get; private set; } = -1;

    [Derived]
    public List<SceneObject> ListCell { get; } = [];

    /// <summary>Shows a page at once.</summary>
    [Derived]
    public int PageTo
    {
        set
        {
            if (scrollRect == null || (uint)value >= (uint)posList.Count)
                return;
            stopMove = true;
            scrollRect.HorizontalPosition = posList[value];
            SetPageIndex(value);
        }
    }

    /// <summary>Looks for the pages anew, after some came or went.</summary>
    public void Measure()
    {
        posList.Clear();
        ListCell.Clear();
        if (scrollRect?.Content is not { } content)
            return;
        // The pages' own layout decides how wide the content is.
        Object.World.LayOut();
        ListCell.AddRange(content.Object.Children);
        var (all, view) = (content.Width, Object.Rect!.Width);
        posList.Add(0);
        for (var i = 1; i < ListCell.Count - 1; i++)
            posList.Add(i * (view + cellSpacing) / (all - view));
        posList.Add(1);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        isDrag = true;
        starDragHorizontal = scrollRect?.HorizontalPosition ?? 0;
    }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer)
    {
        isDrag = false;
        if (scrollRect == null || posList.Count == 0)
            return;
        scrollRect.Stop();
        var at = scrollRect.HorizontalPosition;
        var aim = Math.Clamp(at + (at - starDragHorizontal) * sensitivity, 0, 1);
        var page = 0;
        for (var i = 1; i < posList.Count; i++)
            if (MathF.Abs(posList[i] - aim) < MathF.Abs(posList[page] - aim))
                page = i;
        SetPageIndex(page);
        tragetHorizontal = posList[page];
        startTime = 0;
        stopMove = false;
    }

    protected override void OnCreated()
    {
        scrollRect = Object.Get<ScrollArea>();
        if (scrollRect == null)
            DebugHelp.LogError("UIPageView {0} has no scroll area", Object.Name);
    }

    protected override void OnStarted()
    {
        Measure();
        PageTo = startPageIndex;
    }

    protected override void OnFrame()
    {
        if (isDrag || stopMove || scrollRect == null)
            return;
        startTime += Clock.Delta;
        var share = startTime * slideSpeed;
        var at = scrollRect.HorizontalPosition;
        scrollRect.HorizontalPosition = at + (tragetHorizontal - at) * Math.Min(share, 1);
        stopMove = share > 1;
    }

    private void SetPageIndex(int index)
    {
        if (index == CurrentPageIndex)
            return;
        CurrentPageIndex = index;
        OnPageChanged?.Invoke(index);
    }
}
