using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A row that a loop list shows; its object is used again for other rows.</summary>
public sealed class LoopRow : Component, INeedsRect
{
    /// <summary>The row that it shows at present.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>For the list's user, who sets up a new object once.</summary>
    public bool IsSetUp { get; set; }

    public Rect Rect => Object.Rect!;

    internal string Model { get; set; } = "";
}

/// <summary>
/// A list of any length that has objects only for the rows in view. Rows may differ in size; those not yet seen
/// count as large as their model.
/// </summary>
public class LoopList : Component, INeedsRect
{
    private readonly Dictionary<int, LoopRow> shown = [];
    private readonly Dictionary<string, Stack<LoopRow>> pool = [];
    private readonly List<int> leaving = [];
    private Func<LoopList, int, LoopRow?>? provider;
    private float[] starts = [0];
    private float[] sizes = [];
    private int cleanStarts;
    private bool isUpdating;

    /// <summary>The way in which the rows follow each other.</summary>
    public Growth Direction { get; set; } = Growth.Down;

    /// <summary>Free room between rows.</summary>
    public float Gap { get; set; }

    /// <summary>What rows are made from, found by name; by default the inactive children of the content.</summary>
    public List<SceneObject> Models { get; set; } = [];

    public int RowCount => sizes.Length;

    public ScrollArea Area => Object.Get<ScrollArea>()!;

    /// <summary>The rows in view, by index.</summary>
    public IReadOnlyDictionary<int, LoopRow> Shown => shown;

    private int Axis => Direction.Axis();

    /// <summary>Whether rows are measured from the lower or left end.</summary>
    private bool IsFromLow => Direction is Growth.Up or Growth.Right;

    /// <summary>Starts the list; the provider answers with a filled row for an index, made by <see cref="NewRow"/>.</summary>
    public void Begin(int rowCount, Func<LoopList, int, LoopRow?> rows)
    {
        provider = rows;
        foreach (var child in Area.Content!.Object.Children)
            if (!child.IsActive && Models.Count == 0)
                Models.Add(child);
        SetRowCount(rowCount, true);
    }

    /// <summary>A row object made from a model, or one that is no longer needed.</summary>
    public LoopRow NewRow(string model)
    {
        if (pool.TryGetValue(model, out var free) && free.TryPop(out var row))
        {
            row.Object.SetActive(true);
            return row;
        }
        var original =
            Models.Find(found => found.Name == model)
            ?? throw new InvalidOperationException($"{this} has no model {model}");
        var made = original.Clone(Area.Content!.Object);
        made.SetActive(true);
        row = made.GetOrAdd<LoopRow>();
        row.Model = model;
        return row;
    }

    public void SetRowCount(int count, bool resetPosition)
    {
        var known = sizes.Length;
        Array.Resize(ref sizes, Math.Max(0, count));
        Array.Resize(ref starts, sizes.Length + 1);
        var usual = Models.Count > 0 ? Models[0].Rect!.Size[Axis] : 100;
        for (var i = known; i < sizes.Length; i++)
            sizes[i] = usual;
        cleanStarts = Math.Min(cleanStarts, Math.Min(known, sizes.Length));
        Resize();
        if (resetPosition)
            MoveTo(0);
        Refresh();
    }

    /// <summary>Has every row in view filled anew.</summary>
    public void Refresh()
    {
        foreach (var row in shown.Values)
            Free(row);
        shown.Clear();
        Update();
    }

    /// <summary>The object of a row; null when it is out of view.</summary>
    public LoopRow? RowAt(int index) => shown.GetValueOrDefault(index);

    /// <summary>Brings a row to the start of the view, or as near as the list's end allows.</summary>
    public void MoveTo(int index, float offset = 0)
    {
        if (sizes.Length == 0)
            return;
        index = Math.Clamp(index, 0, sizes.Length - 1);
        var wanted = Math.Min(StartOf(index) + offset, StartOf(sizes.Length) - Gap - Room);
        Shift(Math.Max(0, wanted) - Passed());
        Area.Stop();
        Update();
    }

    /// <summary>Reads a row's size again after its object took another one.</summary>
    public void NoteSizeChange(int index)
    {
        if (shown.TryGetValue(index, out var row))
            TakeSize(row);
        Update();
    }

    protected override void OnEnabled() => Area.Changed.Add(OnScrolled);

    protected override void OnDisabled() => Area.Changed.Remove(OnScrolled);

    private float Room => Area.Seen.Size[Axis];

    private void OnScrolled(Vector2 position) => Update();

    private void Update()
    {
        if (provider == null || isUpdating)
            return;
        isUpdating = true;
        try
        {
            var from = Passed();
            var first = IndexAt(from);
            // What leaves goes first, so that its objects serve for what comes.
            FreeOutside(first, from + Room);
            for (var i = first; i < sizes.Length && StartOf(i) < from + Room; i++)
                if (!shown.ContainsKey(i))
                    Show(i, ref from);
            FreeOutside(first, from + Room);
            foreach (var free in pool.Values)
            foreach (var row in free)
                row.Object.SetActive(false);
        }
        finally
        {
            isUpdating = false;
        }
    }

    private void FreeOutside(int first, float end)
    {
        leaving.Clear();
        foreach (var index in shown.Keys)
            if (index < first || index >= sizes.Length || StartOf(index) >= end)
                leaving.Add(index);
        foreach (var index in leaving)
        {
            Free(shown[index]);
            shown.Remove(index);
        }
    }

    private void Show(int index, ref float from)
    {
        LoopRow? row = null;
        Guarded.Run(() => row = provider!(this, index), $"Row {index} of {this}");
        if (row == null)
            return;
        row.Index = index;
        shown[index] = row;
        var before = sizes[index];
        TakeSize(row);
        // What changes its size before the view's start must not push the view.
        if (StartOf(index) < from && sizes[index] != before)
        {
            Shift(sizes[index] - before);
            from += sizes[index] - before;
        }
        Place(row);
    }

    private void TakeSize(LoopRow row)
    {
        var size = row.Rect.Size[Axis];
        if (size == sizes[row.Index])
            return;
        sizes[row.Index] = size;
        cleanStarts = Math.Min(cleanStarts, row.Index);
        Resize();
        foreach (var other in shown.Values)
            Place(other);
    }

    private void Place(LoopRow row)
    {
        var end = IsFromLow ? 0f : 1f;
        var rect = row.Rect;
        Vector2 min = rect.AnchorMin,
            max = rect.AnchorMax,
            pivot = rect.Pivot,
            position = rect.AnchoredPosition,
            size = rect.Size;
        min[Axis] = max[Axis] = pivot[Axis] = end;
        position[Axis] = IsFromLow ? StartOf(row.Index) : -StartOf(row.Index);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (min, max, pivot);
        rect.Size = size;
        rect.AnchoredPosition = position;
    }

    private void Free(LoopRow row)
    {
        if (row.IsGone())
            return;
        row.Index = -1;
        if (!pool.TryGetValue(row.Model, out var free))
            pool[row.Model] = free = [];
        free.Push(row);
    }

    private void Resize()
    {
        var content = Area.Content!;
        var size = content.Size;
        var passed = Passed();
        size[Axis] = Math.Max(0, StartOf(sizes.Length) - Gap);
        content.Size = size;
        Shift(passed - Passed());
    }

    /// <summary>How much of the list has gone past the start of the view.</summary>
    private float Passed()
    {
        var (min, max) = Area.Edges();
        var view = Area.Seen;
        return IsFromLow ? view.Min[Axis] - min[Axis] : max[Axis] - view.Max[Axis];
    }

    private void Shift(float onward)
    {
        var content = Area.Content!;
        var position = content.AnchoredPosition;
        position[Axis] += IsFromLow ? -onward : onward;
        content.AnchoredPosition = position;
    }

    private float StartOf(int index)
    {
        for (; cleanStarts < index; cleanStarts++)
            starts[cleanStarts + 1] = starts[cleanStarts] + sizes[cleanStarts] + Gap;
        return starts[index];
    }

    /// <summary>The first row that reaches past a place.</summary>
    private int IndexAt(float place)
    {
        StartOf(sizes.Length);
        int low = 0,
            high = sizes.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (starts[middle + 1] - Gap > place)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }
}
