namespace Saltmere.Engine;

/// <summary>A list core whose user makes and fills the cells. Cells out of view wait to be used again.</summary>
public sealed class LoopList<TCell> : LoopList
    where TCell : Component
{
    private readonly Dictionary<int, TCell> cells = [];
    private readonly Dictionary<string, Queue<TCell>> pool = [];
    private readonly List<TCell> leaving = [];
    private readonly SceneObject store;
    private bool areMoved;
    private bool isShowing;

    /// <summary>Works on the scroll area of an object.</summary>
    public LoopList(SceneObject at, Growth direction)
        : base(at, direction)
    {
        // A copy of a list has these already.
        store = at.Find("ReusableCells") ?? Hidden("ReusableCells", at);
        var start = Axis == 0 ? "LeftPadding" : "TopPadding";
        if (Content.Object.Find(start) == null)
            Hidden(start, Content.Object).MoveToBack();
        Area.Changed.Add(_ =>
        {
            Show();
            Scrolled?.Invoke(Share);
        });
    }

    /// <summary>The length of an entry, without the gap.</summary>
    public required Func<int, float> SizeOf { get; init; }

    /// <summary>A filled cell for an entry, one from <see cref="Take"/> or a new one.</summary>
    public required Func<int, TCell?> CellFor { get; init; }

    /// <summary>Which cells can stand in for each other; those without a kind are destroyed when they leave.</summary>
    public required Func<TCell, string?> KindOf { get; init; }

    /// <summary>Told when an entry got its cell, and when it lost it.</summary>
    public Action<TCell, int, bool>? Shown { get; init; }

    /// <summary>Told the share of the way that is scrolled.</summary>
    public Action<float>? Scrolled { get; init; }

    /// <summary>Whether the cells will be looked over before the frame is drawn.</summary>
    public bool IsStale { get; private set; }

    /// <summary>The cells in view, by entry.</summary>
    public Dictionary<int, TCell> Cells => cells;

    public override SceneObject? ObjectAt(int index) => cells.GetValueOrDefault(index)?.Object;

    /// <summary>Reads all sizes and fills all cells in view anew.</summary>
    public void Reload(int count, bool toStart = false)
    {
        Read(count);
        Clear();
        ScrollTo(toStart ? 0 : Passed);
    }

    /// <summary>Scrolls until this much has gone past the start, or as far as the list reaches.</summary>
    public void ScrollTo(float place)
    {
        MoveTo(place);
        Show();
    }

    /// <summary>Reads all sizes anew; cells that stay in view are kept as they are.</summary>
    public void Refresh(int count)
    {
        Read(count);
        IsStale = areMoved = true;
    }

    /// <summary>Reads one entry's size anew.</summary>
    public void NoteSize(int index)
    {
        Sizes.Set(index, SizeOf(index), Gap);
        Resize();
        IsStale = areMoved = true;
    }

    /// <summary>Has the cells looked over before the frame is drawn.</summary>
    public void NoteStale() => IsStale = true;

    /// <summary>Brings the cells up to date if need be; to be called in the late step, when the area has moved.</summary>
    public void Settle()
    {
        if (IsStale)
            Show();
    }

    /// <summary>
    /// Takes the cell of an entry out of the list, and the cells behind it serve the entry before theirs from now
    /// on. They stay where they are until they are moved or the list is refreshed.
    /// </summary>
    /// <param name="addsOne">Whether an entry beyond the view comes into it.</param>
    /// <param name="moved">Told each cell with its new entry.</param>
    public void TakeOut(int index, bool addsOne, Action<TCell, int> moved)
    {
        if (addsOne)
            Add(End++, true);
        cells.Remove(index);
        for (var i = index; i < End - 1; i++)
        {
            if (!cells.Remove(i + 1, out var cell))
                continue;
            cells[i] = cell;
            moved(cell, i);
        }
        End = Math.Max(First, End - 1);
        Count--;
    }

    /// <summary>
    /// Takes an entry out while the others close up. Its cell stays where it is: store it once it isn't needed.
    /// </summary>
    /// <param name="moved">Told each cell with its new entry, before the entry leaves the data.</param>
    /// <param name="remove">Takes the entry out of the data, and answers how many are left.</param>
    public TCell? Leave(int index, Action<TCell, int> moved, Func<int> remove, CellSlide slide)
    {
        var leaving = cells.GetValueOrDefault(index);
        var place = leaving?.Object.Position;
        var (step, passed) = (StepFrom(index), Passed);
        TakeOut(index, End < Count, moved);
        Refresh(remove());
        foreach (var cell in cells.Values)
            Tween.StopAll(cell.Object);
        Settle();
        leaving?.Object.Position = place!.Value;
        // At the list's end, what is above comes down instead.
        SlideTogether(index, step, passed - Passed, slide);
        return leaving;
    }

    /// <summary>The cell of a kind that has waited longest; null when none does.</summary>
    public TCell? Take(string kind)
    {
        if (!pool.TryGetValue(kind, out var waiting))
            return null;
        while (waiting.TryDequeue(out var cell))
        {
            leaving.Remove(cell);
            if (!cell.IsGone())
                return cell;
        }
        return null;
    }

    /// <summary>A cell like a model: one that waits, or a new one.</summary>
    public TCell TakeOrCopy(TCell model)
    {
        if (KindOf(model) is { Length: > 0 } kind && Take(kind) is { } waiting)
            return waiting;
        var made = model.Object.Clone(Content.Object);
        made.Name = model.Object.Name;
        made.SetActive(true);
        return (TCell)made.ComponentList.Find(component => component.GetType() == model.GetType())!;
    }

    /// <summary>Has a cell wait until it is used again.</summary>
    public void Store(TCell cell)
    {
        Keep(cell);
        if (!isShowing)
            Part();
    }

    private static SceneObject Hidden(string name, SceneObject parent)
    {
        var made = new SceneObject(name, parent);
        made.Add<Rect>();
        made.SetActive(false);
        return made;
    }

    private void Read(int count)
    {
        if (isShowing)
            throw new InvalidOperationException($"{Area} can't be loaded while it makes its cells");
        Count = count;
        Sizes.Read(count, Gap, SizeOf);
        Resize();
    }

    private void Show()
    {
        IsStale = true;
        if (isShowing)
            return;
        isShowing = true;
        IsStale = false;
        try
        {
            int first = 0,
                end = 0;
            if (Count > 0)
            {
                var from = Passed - Lead;
                first = Math.Min(Sizes.IndexAt(from), Count - 1);
                end = Math.Min(Sizes.IndexAt(from + Room) + 1, Count);
            }
            // What leaves goes first, so that its cells serve for what comes.
            while (First < End && (First < first || First >= end))
                Hide(First++);
            while (End > First && End > end)
                Hide(--End);
            if (First == End)
                First = End = first;
            if (areMoved)
                PlaceKept();
            while (First > first)
                Add(--First, false);
            while (End < end)
                Add(End++, true);
        }
        finally
        {
            isShowing = false;
            Part();
        }
    }

    private void Clear()
    {
        while (First < End)
            Hide(First++);
        First = End = 0;
    }

    private void Hide(int index)
    {
        // One that couldn't be made leaves a gap.
        if (!cells.Remove(index, out var cell))
            return;
        Keep(cell);
        Shown?.Invoke(cell, index, false);
    }

    private void Add(int index, bool atEnd)
    {
        TCell? cell = null;
        try
        {
            cell = CellFor(index);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"tableview:{Area.Object.Name}");
        }
        if (cell == null)
            return;
        var at = cell.Object;
        at.SetParent(Content.Object, false);
        at.SiblingIndex = atEnd ? int.MaxValue : FrontIndex();
        Tween.StopAll(at);
        Place(at.Rect!, index, true);
        cells[index] = cell;
        Shown?.Invoke(cell, index, true);
    }

    /// <summary>The sibling index of the foremost cell.</summary>
    private int FrontIndex()
    {
        for (var i = First + 1; i < End; i++)
            if (cells.TryGetValue(i, out var cell))
                return cell.Object.SiblingIndex;
        return int.MaxValue;
    }

    private void PlaceKept()
    {
        areMoved = false;
        foreach (var (index, cell) in cells)
            if (Tween.IsRunning(cell.Object))
                // It slides to its place by itself; once it is there, it is looked at again.
                IsStale = areMoved = true;
            else
                Place(cell.Object.Rect!, index, false);
    }

    private void Keep(TCell cell)
    {
        if (cell.IsGone())
            return;
        var kind = KindOf(cell);
        if (string.IsNullOrEmpty(kind))
        {
            cell.Object.Destroy();
            return;
        }
        if (!pool.TryGetValue(kind, out var waiting))
            pool[kind] = waiting = [];
        waiting.Enqueue(cell);
        leaving.Add(cell);
    }

    /// <summary>Puts away what left the view and wasn't needed again at once, which spares most the way there and back.</summary>
    private void Part()
    {
        foreach (var cell in leaving)
            if (!cell.IsGone())
                cell.Object.SetParent(store, false);
        leaving.Clear();
    }
}
