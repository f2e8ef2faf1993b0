using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// What the player does with fingers, mouse and keys, frame by frame. The window feeds it, and so do tests; it
/// passes everything on to the UI.
/// </summary>
public sealed class Input
{
    private readonly World world;
    private readonly List<Touch> touches = [];
    private readonly HashSet<Key> down = [];
    private readonly HashSet<Key> pressed = [];
    private bool isMouseKnown;

    internal Input(World world) => this.world = world;

    /// <summary>All touches of this frame, those that ended in it included.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    public Vector2 MousePosition { get; private set; }

    /// <summary>How far the mouse moved in this frame, in pixels.</summary>
    public Vector2 MouseDelta { get; private set; }

    /// <summary>How far the wheel turned in this frame, upward.</summary>
    public float Wheel { get; private set; }

    public KeyModifiers Modifiers { get; private set; }

    /// <summary>Raised for each key as it goes down, and again while it is held.</summary>
    public event Action<Key>? KeyPressed;

    public bool IsDown(Key key) => down.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WasPressed(Key key) => pressed.Contains(key);

    public void Press(int touch, Vector2 position)
    {
        FollowMouse(touch, position);
        touches.RemoveAll(each => each.Id == touch);
        touches.Add(new Touch(touch, TouchPhase.Began, position, Vector2.Zero, Clock.RealNow));
        world.Pointers.Press(touch, position);
    }

    public void Move(int touch, Vector2 position)
    {
        FollowMouse(touch, position);
        var at = touches.FindIndex(each => each.Id == touch && each.IsDown);
        if (at >= 0)
        {
            var before = touches[at];
            touches[at] = before with
            {
                Phase = before.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved,
                Delta = before.Delta + position - before.Position,
                Position = position,
            };
        }
        world.Pointers.Move(touch, position);
    }

    public void Release(int touch, Vector2 position)
    {
        Move(touch, position);
        End(touch, TouchPhase.Ended);
        world.Pointers.Release(touch, position);
    }

    /// <summary>Ends a touch that the system took away.</summary>
    public void Cancel(int touch)
    {
        End(touch, TouchPhase.Canceled);
        world.Pointers.Cancel(touch);
    }

    public void Scroll(Vector2 position, Vector2 amount)
    {
        Wheel += amount.Y;
        world.Pointers.Scroll(position, amount);
    }

    public void Press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Modifiers = modifiers;
        var selected = world.Pointers.Selected;
        var field = selected?.Get<InputField>();
        var isTyping = field is { IsActiveAndEnabled: true };
        var opened = selected?.GetInParents<Dropdown>() is { IsOpen: true } dropdown
            ? dropdown
            : null;
        // The back key leaves a field or an open list, and nothing else.
        if (down.Add(key) && !(key == Key.Back && (isTyping || opened != null)))
            pressed.Add(key);
        if (key == Key.Back)
            opened?.Hide();
        if (isTyping)
            FieldKeys.Press(field!, key, modifiers);
        Guarded.Run(KeyPressed, key, "Key event");
    }

    public void Release(Key key) => down.Remove(key);

    public void Type(string text) => world.Pointers.Selected?.Get<InputField>()?.Type(text);

    /// <summary>Shows what an input method has so far.</summary>
    public void Compose(string text) => world.Pointers.Selected?.Get<InputField>()?.Compose(text);

    /// <summary>Lets go of everything: the window lost the focus.</summary>
    public void Forget()
    {
        down.Clear();
        foreach (var touch in touches.ToArray())
            if (touch.IsDown)
                Cancel(touch.Id);
    }

    /// <summary>Takes away what was true for one frame only.</summary>
    internal void EndFrame()
    {
        pressed.Clear();
        Wheel = 0;
        MouseDelta = Vector2.Zero;
        touches.RemoveAll(static touch => touch.IsOver);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with
            {
                Phase = touches[i].Next ?? TouchPhase.Resting,
                Delta = Vector2.Zero,
            };
    }

    private void FollowMouse(int touch, Vector2 position)
    {
        if (touch != Pointers.Mouse)
            return;
        if (isMouseKnown)
            MouseDelta += position - MousePosition;
        isMouseKnown = true;
        MousePosition = position;
    }

    private void End(int touch, TouchPhase phase)
    {
        var at = touches.FindIndex(each => each.Id == touch && each.IsDown);
        if (at >= 0)
            touches[at] =
                touches[at].Phase == TouchPhase.Began
                    ? touches[at] with
                    {
                        Next = phase,
                    }
                    : touches[at] with
                    {
                        Phase = phase,
                    };
    }
}
