using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns touches and the mouse into events of the UI objects under them.</summary>
public sealed class Pointers
{
    public const int Mouse = 0;

    /// <summary>A press that moves further than this, in units of the reference size, becomes a drag.</summary>
    private const float DragDistance = 8;

    private readonly World world;
    private readonly List<PointerEvent> pointers = [];
    private readonly List<Canvas> canvases = [];
    private readonly List<Graphic> hits = [];
    private readonly TapGuard guard;

    internal Pointers(World world)
    {
        this.world = world;
        guard = new TapGuard(this, world);
    }

    /// <summary>The object that keys and text go to.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>Whether there is a mouse, which is somewhere even when no button is down.</summary>
    public bool HasMouse { get; set; }

    /// <summary>Whether a touch lies on the UI; the mouse is touch 0.</summary>
    public bool IsOverUi(int touch = Mouse) => Find(touch)?.Over != null;

    /// <summary>The pointer of a touch, as long as it is on the screen.</summary>
    public PointerEvent? Find(int touch) => pointers.Find(pointer => pointer.Touch == touch);

    /// <summary>The uppermost graphic that takes hits at a pixel of the window.</summary>
    public Graphic? Hit(Vector2 screen) => Hit(screen, static canvas => canvas.TakesTouches, null);

    /// <summary>What would be hit there if all canvases took touches and some graphics were away.</summary>
    public Graphic? HitWithout(Predicate<Graphic> away, Vector2 screen) =>
        Hit(screen, static _ => true, away);

    /// <summary>Whether a tap would count there, and not be taken for a second one on what lay there before.</summary>
    public bool TakesTap(Vector2 screen) => !guard.IsDoubtful(screen);

    /// <summary>
    /// Tells that the last tap has had an effect that a second one mustn't repeat by mistake, though the button stays
    /// as it is: something was paid or given away, or a list has opened that the same button closes.
    /// </summary>
    public void NoteEffect()
    {
        guard.NoteEffect();
        foreach (var pointer in pointers.ToArray())
            if (pointer is { IsDown: true, CanClick: true } && guard.IsRepetition(pointer))
            {
                Tell<IPointerUp>(pointer.Pressed, handler => handler.OnPointerUp(pointer));
                Refuse(pointer);
            }
    }

    public void Select(SceneObject? target)
    {
        if (target == Selected)
            return;
        var before = Selected;
        Selected = target;
        Tell<IDeselect>(before, static handler => handler.OnDeselect());
        // A handler may have selected something else.
        if (Selected == target)
            Tell<ISelect>(target, static handler => handler.OnSelect());
    }

    public void Press(int touch, Vector2 position)
    {
        var pointer = At(touch, position);
        if (pointer.IsDown)
            Release(touch, position);
        pointer = At(touch, position);
        var isOnUi = pointer.Over != null;
        var isDoubtful = isOnUi && !TakesTap(position);
        pointer.IsDown = pointer.CanClick = true;
        pointer.PressPosition = position;
        pointer.PressTime = Clock.Real;
        pointer.Camera = pointer.Over?.Rect?.Canvas?.Camera;
        var selectable = Handler<ISelect>(pointer.Over);
        if (selectable?.Get<Selectable>() is { IsNavigable: false })
            selectable = null;
        Select(selectable);
        pointer.Clickable = Handler<IPointerClick>(pointer.Over);
        pointer.Draggable = Handler<IDrag>(pointer.Over);
        Tell<IPrepareDrag>(pointer.Draggable, handler => handler.OnPrepareDrag(pointer));
        pointer.Pressed = Handler<IPointerDown>(pointer.Over);
        if (isDoubtful)
            Refuse(pointer);
        Tell<IPointerDown>(pointer.Pressed, handler => handler.OnPointerDown(pointer));
        pointer.Pressed ??= pointer.Clickable;
        world.Fingers.Press(touch, position, isOnUi);
    }

    public void Move(int touch, Vector2 position)
    {
        var pointer = At(touch, position);
        world.Fingers.Move(touch, position);
        if (!pointer.IsDown || pointer.Draggable.IsGone())
            return;
        if (pointer.Dragged == null && !BeginDrag(pointer))
            return;
        if (pointer.Delta != Vector2.Zero)
            Tell<IDrag>(pointer.Dragged, handler => handler.OnDrag(pointer));
    }

    public void Release(int touch, Vector2 position)
    {
        var pointer = At(touch, position);
        world.Fingers.Release(touch, position);
        if (pointer.IsDown)
        {
            pointer.IsDown = false;
            Tell<IPointerUp>(pointer.Pressed, handler => handler.OnPointerUp(pointer));
            var clicked = Handler<IPointerClick>(pointer.Over);
            if (pointer.CanClick && !HasMoved(pointer))
                guard.NoteTap(position, hasChanged: clicked != pointer.Clickable);
            if (pointer.CanClick && clicked != null && clicked == pointer.Clickable)
                Tell<IPointerClick>(clicked, handler => handler.OnPointerClick(pointer));
            else if (pointer.Dragged != null && Handler<IDrop>(pointer.Over) is { } target)
                if (target != pointer.Dragged)
                    Tell<IDrop>(target, handler => handler.OnDrop(pointer));
            EndDrag(pointer);
        }
        if (touch != Mouse || !HasMouse)
            Remove(pointer);
    }

    /// <summary>Ends a touch that the system took away; nothing is clicked or dropped.</summary>
    public void Cancel(int touch)
    {
        if (Find(touch) is not { } pointer)
            return;
        world.Fingers.Release(touch, pointer.Position, isCancelled: true);
        pointer.IsDown = pointer.CanClick = false;
        Tell<IPointerUp>(pointer.Pressed, handler => handler.OnPointerUp(pointer));
        EndDrag(pointer);
        Remove(pointer);
    }

    public void Scroll(Vector2 position, Vector2 amount)
    {
        var pointer = At(Mouse, position);
        pointer.Scroll = amount;
        Tell<IScroll>(Handler<IScroll>(pointer.Over), handler => handler.OnScroll(pointer));
        pointer.Scroll = Vector2.Zero;
        world.Fingers.Scroll(position, amount.Y, pointer.Over != null);
    }

    /// <summary>The nearest object, from here upward, that has an active handler of a kind.</summary>
    public static SceneObject? Handler<T>(SceneObject? from)
        where T : class
    {
        for (var at = from.IsGone() ? null : from; at != null; at = at.Parent)
            foreach (var component in at.ComponentList)
                if (component is T && component.IsActiveAndEnabled)
                    return at;
        return null;
    }

    /// <summary>Calls all active handlers of a kind on an object; one that fails is logged.</summary>
    public static void Tell<T>(SceneObject? target, Action<T> call)
        where T : class
    {
        if (target.IsGone())
            return;
        for (var i = 0; i < target.Components.Count; i++)
            if (target.Components[i] is T handler && target.Components[i].IsActiveAndEnabled)
                Guarded.Run(call, handler, $"{typeof(T).Name} of {target.Path}");
    }

    /// <summary>Follows what moved under resting pointers; runs once a frame.</summary>
    internal void Update()
    {
        for (var i = pointers.Count - 1; i >= 0; i--)
        {
            var pointer = pointers[i];
            pointer.Delta = Vector2.Zero;
            Hover(pointer, Hit(pointer.Position)?.Object);
            if (pointer.Touch == Mouse && HasMouse && !pointer.IsDown)
                guard.Follow(pointer);
        }
        if (Selected is { IsDestroyed: false, IsActiveInTree: true })
            Tell<IUpdateSelected>(Selected, static handler => handler.OnUpdateSelected());
        else
            Select(null);
    }

    private Graphic? Hit(Vector2 screen, Predicate<Canvas> counts, Predicate<Graphic>? away)
    {
        canvases.Clear();
        canvases.AddRange(world.Drawing.Canvases);
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            // The uppermost of those that are left, without sorting them all.
            var top = 0;
            for (var other = 1; other <= i; other++)
                if (LiesAbove(canvases[other], canvases[top]))
                    top = other;
            var canvas = canvases[top];
            canvases.RemoveAt(top);
            if (!counts(canvas) || canvas.Camera is { IsActiveAndEnabled: false })
                continue;
            hits.Clear();
            canvas.Hit(screen, hits);
            if (away != null)
                hits.RemoveAll(away);
            if (hits.Count > 0)
                return hits[0];
        }
        return null;
    }

    private static bool LiesAbove(Canvas a, Canvas b)
    {
        Camera? first = a.Camera.OrNull(),
            second = b.Camera.OrNull();
        if (first != second)
            return first == null || second != null && first.Order > second.Order;
        return a.SortingOrder >= b.SortingOrder;
    }

    private PointerEvent At(int touch, Vector2 position)
    {
        var pointer = Find(touch);
        if (pointer == null)
        {
            pointer = new PointerEvent(touch) { Position = position };
            pointers.Add(pointer);
        }
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        Hover(pointer, Hit(position)?.Object);
        return pointer;
    }

    private static void Hover(PointerEvent pointer, SceneObject? over)
    {
        pointer.Over = over;
        var entered = Handler<IPointerEnter>(over) ?? Handler<IPointerExit>(over);
        if (entered == pointer.Entered)
            return;
        var left = pointer.Entered;
        pointer.Entered = entered;
        Tell<IPointerExit>(left, handler => handler.OnPointerExit(pointer));
        Tell<IPointerEnter>(entered, handler => handler.OnPointerEnter(pointer));
    }

    /// <summary>The press clicks nothing; it may still become a drag.</summary>
    private void Refuse(PointerEvent pointer)
    {
        guard.NoteRefusal();
        pointer.Pressed = pointer.Clickable = null;
        pointer.CanClick = false;
    }

    private bool HasMoved(PointerEvent pointer) =>
        Vector2.Distance(pointer.Position, pointer.PressPosition)
        >= DragDistance * world.Drawing.Unit;

    private bool BeginDrag(PointerEvent pointer)
    {
        if (!HasMoved(pointer))
            return false;
        if (pointer.Pressed != pointer.Draggable)
        {
            Tell<IPointerUp>(pointer.Pressed, handler => handler.OnPointerUp(pointer));
            pointer.Pressed = null;
        }
        pointer.CanClick = false;
        pointer.Dragged = pointer.Draggable;
        Tell<IBeginDrag>(pointer.Dragged, handler => handler.OnBeginDrag(pointer));
        return true;
    }

    private static void EndDrag(PointerEvent pointer)
    {
        var dragged = pointer.Dragged;
        if (dragged != null)
            Tell<IEndDrag>(dragged, handler => handler.OnEndDrag(pointer));
        pointer.Dragged = pointer.Draggable = pointer.Pressed = pointer.Clickable = null;
    }

    private void Remove(PointerEvent pointer)
    {
        Hover(pointer, null);
        pointers.Remove(pointer);
    }
}
