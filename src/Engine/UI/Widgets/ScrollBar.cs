/*
 * Turns presses and drags along a track into a value from 0 to 1, and spans a handle over the part
 * that is seen. A press stores in grip how far from the handle's start it landed, and later drags
 * keep that spot under the pointer. Changes to value and part go through SetQuietly; only the
 * Value setter raises Changed, so a ScrollArea can show its position here without being called
 * back.
 */
namespace Saltmere.Engine;

/// <summary>Shows which part of something longer is seen, and moves it.</summary>
public class ScrollBar : Selectable, IBeginDrag, IDrag
{
    private const float Shortest = 0.08f;

    private float value;
    private float part = 1;
    private float grip;

    /// <summary>0 at the start, 1 at the end.</summary>
    public float Value
    {
        get => value;
        set
        {
            if (SetQuietly(value, part))
                Changed.Raise(this.value);
        }
    }

    /// <summary>The part that is seen, as a share.</summary>
    public float Part
    {
        get => part;
        set => SetQuietly(this.value, value);
    }

    public Growth Growth
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public Rect? Handle { get; set; }

    public Signal<float> Changed { get; } = new();

    /// <summary>
    /// Returns false if both shares, once clamped, are what they were; Value then raises nothing.
    /// </summary>
    public bool SetQuietly(float to, float seen)
    {
        to = Math.Clamp(to, 0, 1);
        seen = Math.Clamp(seen, 0, 1);
        if (to == value && seen == part)
            return false;
        (value, part) = (to, seen);
        Show();
        return true;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Take(pointer);
        // A press beside the handle brings its middle there.
        if (grip < 0 || grip > Length)
        {
            grip = Length / 2;
            Follow(pointer);
        }
    }

    public virtual void OnBeginDrag(PointerEvent pointer) { }

    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private float Length => Math.Max(Shortest, part);

    /// <summary>
    /// The handle travels only the track less its own length: value 0.5 and part 0.2 give 0.5 * 0.8
    /// = 0.4, a span from 0.4 to 0.6.
    /// </summary>
    private float Start => value * (1 - Length);

    private float At(PointerEvent pointer)
    {
        var track = Handle?.Object.Parent?.Rect ?? Rect;
        return Growth.ShareAt(track, track.ScreenToLocal(pointer.Position));
    }

    private void Take(PointerEvent pointer) => grip = At(pointer) - Start;

    private void Follow(PointerEvent pointer)
    {
        // Solves Start for value; a handle that fills the track would make this divide by zero.
        if (Answers && Length < 1)
            Value = (At(pointer) - grip) / (1 - Length);
    }

    private void Show()
    {
        if (!Handle.IsGone())
            Growth.Span(Handle, Start, Start + Length);
    }
}
