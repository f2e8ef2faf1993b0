using System.Collections;

namespace Saltmere.Engine;

/// <summary>What a control shows by its look.</summary>
public enum ControlState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}

/// <summary>
/// What buttons, toggles and other controls have in common: they answer the pointer unless they, or a group
/// around them, are switched off, and show their state.
/// </summary>
public class Selectable
    : Component,
        INeedsRect,
        IPointerEnter,
        IPointerExit,
        IPointerDown,
        IPointerUp,
        ISelect,
        IDeselect
{
    private const float SinkSpeed = 0.6f;
    private const float DisabledOpacity = 0.45f;
    private const float IdleOpacity = 0.6f;

    private static readonly Color NormalTint = new(0.92f, 0.92f, 0.92f);
    private static readonly Color PressedTint = new(0.78f, 0.78f, 0.78f);

    private bool isInteractable = true;
    private bool isHovered;
    private bool isPressed;
    private Sprite? normalSprite;
    private Routine? sinking;

    /// <summary>Plays a control's sound by name; the game puts itself in here.</summary>
    public static Action<string, SceneObject>? PlaySound { get; set; }

    /// <summary>The sound that a click makes; without one the control leaves it to those who listen to it.</summary>
    public string Sound { get; set; } = "";

    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            isInteractable = value;
            if (IsActiveAndEnabled)
                RefreshLook();
        }
    }

    /// <summary>Looks faint, and still answers: a click tells why there is nothing to do.</summary>
    public bool IsIdle
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled)
                RefreshLook();
        }
    }

    /// <summary>Whether a press selects it, so that keys and text go to it.</summary>
    public bool IsNavigable { get; set; } = true;

    /// <summary>The graphic that shows the state; by default the one on the same object.</summary>
    public Graphic? Target { get; set; }

    /// <summary>Whether the state shows by itself; controls with a look of their own switch this off.</summary>
    public bool ShowsState { get; set; } = true;

    /// <summary>Shown instead of the target's own sprite while it is pressed.</summary>
    public Sprite? PressedSprite { get; set; }

    public Sprite? DisabledSprite { get; set; }

    /// <summary>The share of its size by which it shrinks under the finger.</summary>
    public float PressDepth { get; set; }

    public bool IsSelected { get; private set; }

    public ControlState State =>
        !Answers ? ControlState.Disabled
        : isPressed ? ControlState.Pressed
        : isHovered ? ControlState.Hovered
        : ControlState.Normal;

    /// <summary>Whether it and all groups around it are switched on.</summary>
    public bool Answers
    {
        get
        {
            if (!isInteractable || !IsActiveAndEnabled)
                return false;
            for (var at = Object; at != null; at = at.Parent)
                if (at.Get<Group>() is { IsActiveAndEnabled: true } group)
                {
                    if (!group.IsInteractable)
                        return false;
                    if (group.IgnoresParents)
                        break;
                }
            return true;
        }
    }

    public Rect Rect => Object.Rect!;

    internal float Sink { get; private set; }

    internal float Opacity { get; private set; } = 1;

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        isHovered = true;
        RefreshLook();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        isHovered = false;
        RefreshLook();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        isPressed = true;
        RefreshLook();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        isPressed = false;
        RefreshLook();
    }

    public virtual void OnSelect() => IsSelected = true;

    public virtual void OnDeselect() => IsSelected = false;

    /// <summary>Shows the present state.</summary>
    public void RefreshLook()
    {
        if (!ShowsState || IsDestroyed)
            return;
        var state = State;
        ShowState(state);
        if (PressDepth > 0)
            SinkTo(state == ControlState.Pressed ? PressDepth : 0);
    }

    /// <summary>Has a click heard.</summary>
    protected void BeHeard()
    {
        if (Sound != "")
            PlaySound?.Invoke(Sound, Object);
    }

    protected virtual void ShowState(ControlState state)
    {
        var isOff = state == ControlState.Disabled && DisabledSprite == null;
        Opacity =
            isOff ? DisabledOpacity
            : IsIdle ? IdleOpacity
            : 1;
        Target ??= Object.Get<Graphic>();
        if (Target.IsGone())
            return;
        Target.Tint = state switch
        {
            ControlState.Hovered => Color.White,
            ControlState.Pressed => PressedTint,
            _ => NormalTint,
        };
        if (PressedSprite == null && DisabledSprite == null || Target is not Image image)
            return;
        if (image.Sprite != PressedSprite && image.Sprite != DisabledSprite)
            normalSprite = image.Sprite;
        image.Sprite =
            state switch
            {
                ControlState.Pressed => PressedSprite,
                ControlState.Disabled => DisabledSprite,
                _ => null,
            } ?? normalSprite;
    }

    protected override void OnEnabled()
    {
        Rect.NoteTreeChange();
        RefreshLook();
    }

    protected override void OnDisabled()
    {
        isHovered = isPressed = false;
        Sink = 0;
        Object.Rect?.NoteTreeChange();
    }

    private void SinkTo(float depth)
    {
        StopRoutine(sinking);
        if (depth == Sink)
            return;
        if (IsActiveAndEnabled)
            sinking = StartRoutine(Move());
        else
            Sink = depth;

        IEnumerator Move()
        {
            while (Sink != depth)
            {
                var step = SinkSpeed * Math.Max(Clock.RealDelta, 0.004f);
                Sink = Sink < depth ? Math.Min(depth, Sink + step) : Math.Max(depth, Sink - step);
                yield return null;
            }
        }
    }
}
