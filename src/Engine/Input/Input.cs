using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// What the player does with fingers, mouse and keys. The window notes events as they come; each frame takes
/// them in order, and leaves for the next one what would hide a press or a release.
/// </summary>
public static class Input
{
    /// <summary>Stands for the mouse among the system's numbers of fingers.</summary>
    private const long MouseFinger = long.MinValue;

    private static readonly Queue<Entry> Waiting = [];
    private static readonly TouchList Fingers = new();
    private static readonly Switches<Key> Keys = new();
    private static readonly Switches<int> Buttons = new();

    private enum Kind
    {
        Finger,
        Mouse,
        Button,
        Wheel,
        Key,
        Text,
        Composition,
    }

    /// <summary>All touches of this frame, those included that just ended; the mouse is one while its first button is down.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    public static bool HasMouse { get; private set; }

    /// <summary>Pixels from the lower left corner of the window.</summary>
    public static Vector2 MousePosition { get; private set; }

    /// <summary>Turns of the wheel in this frame, to the right and upward.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Where the player types, in pixels: left, bottom, width and height; null when nowhere.</summary>
    public static Vector4? TextArea =>
        World.Current.Pointers.Selected?.Get<InputField>() is { IsReadOnly: false } typed
            ? typed.CaretArea
            : null;

    public static bool IsDown(Key key) => Keys.Down.Contains(key);

    /// <summary>Whether a key went down in this frame; a text field keeps those that it uses to itself.</summary>
    public static bool WasPressed(Key key) => Keys.Pressed.Contains(key);

    public static bool WasReleased(Key key) => Keys.Released.Contains(key);

    /// <summary>A mouse button by number: 0 left, 1 right, 2 middle.</summary>
    public static bool IsButtonDown(int button) => Buttons.Down.Contains(button);

    public static bool WasButtonPressed(int button) => Buttons.Pressed.Contains(button);

    public static bool WasButtonReleased(int button) => Buttons.Released.Contains(button);

    /// <summary>Notes a finger by the system's number for it.</summary>
    public static void NoteFinger(long finger, TouchPhase phase, Vector2 position) =>
        Waiting.Enqueue(new Entry(Kind.Finger, position, finger) { Phase = phase });

    public static void NoteMouse(Vector2 position) =>
        Waiting.Enqueue(new Entry(Kind.Mouse, position));

    public static void NoteButton(int button, bool down, Vector2 position) =>
        Waiting.Enqueue(new Entry(Kind.Button, position, button) { IsDown = down });

    public static void NoteWheel(Vector2 turns) => Waiting.Enqueue(new Entry(Kind.Wheel, turns));

    /// <summary>Notes a key; one that is held may note its press again and again.</summary>
    public static void NoteKey(Key key, bool down) =>
        Waiting.Enqueue(new Entry(Kind.Key, default, (long)key) { IsDown = down });

    public static void NoteText(string text) =>
        Waiting.Enqueue(new Entry(Kind.Text, default) { Text = text });

    /// <summary>Notes what an input method shows before it is typed.</summary>
    public static void NoteComposition(string text) =>
        Waiting.Enqueue(new Entry(Kind.Composition, default) { Text = text });

    /// <summary>Lets go of everything: the window lost the player's attention.</summary>
    public static void ReleaseAll()
    {
        foreach (var (finger, position) in Fingers.Down)
            NoteFinger(finger, TouchPhase.Cancelled, position);
        foreach (var button in Buttons.Down)
            NoteButton(button, false, MousePosition);
        foreach (var key in Keys.Down)
            NoteKey(key, false);
    }

    internal static void Reset()
    {
        Waiting.Clear();
        Fingers.Clear();
        Keys.Clear();
        Buttons.Clear();
        HasMouse = false;
        Wheel = Vector2.Zero;
    }

    /// <summary>Takes what was noted since the last frame and hands it on to the UI.</summary>
    internal static void Advance(Pointers ui)
    {
        Fingers.BeginFrame();
        Keys.BeginFrame();
        Buttons.BeginFrame();
        Wheel = Vector2.Zero;
        while (Waiting.TryPeek(out var entry) && !MustWait(entry))
            Take(Waiting.Dequeue(), ui);
    }

    private static bool MustWait(Entry entry) =>
        entry.Kind switch
        {
            Kind.Finger => Fingers.MustWait(entry.Code, entry.Phase),
            Kind.Button => Buttons.MustWait((int)entry.Code, entry.IsDown)
                || entry.Code == 0 && Fingers.MustWait(MouseFinger, PhaseOf(entry)),
            _ => false,
        };

    private static void Take(Entry entry, Pointers ui)
    {
        switch (entry.Kind)
        {
            case Kind.Finger:
                TakeFinger(entry.Code, entry.Phase, entry.Place, ui);
                break;
            case Kind.Mouse:
                MoveMouse(entry.Place, ui);
                if (Fingers.IsDown(MouseFinger))
                    TakeFinger(MouseFinger, TouchPhase.Moved, entry.Place, ui);
                else
                    ui.Move(Pointers.Mouse, entry.Place);
                break;
            case Kind.Button:
                MoveMouse(entry.Place, ui);
                Buttons.Take((int)entry.Code, entry.IsDown);
                if (entry.Code == 0)
                    TakeFinger(MouseFinger, PhaseOf(entry), entry.Place, ui);
                break;
            case Kind.Wheel:
                Wheel += entry.Place;
                ui.Scroll(MousePosition, entry.Place);
                break;
            case Kind.Key:
                TakeKey((Key)entry.Code, entry.IsDown, ui);
                break;
            case Kind.Text:
                Pointers.Tell<ITextInput>(ui.Selected, field => field.OnText(entry.Text));
                break;
            case Kind.Composition:
                Pointers.Tell<ITextInput>(ui.Selected, field => field.OnComposition(entry.Text));
                break;
        }
    }

    private static TouchPhase PhaseOf(Entry entry) =>
        entry.IsDown ? TouchPhase.Began : TouchPhase.Ended;

    private static void MoveMouse(Vector2 position, Pointers ui)
    {
        HasMouse = ui.HasMouse = true;
        MousePosition = position;
    }

    private static void TakeFinger(long finger, TouchPhase phase, Vector2 position, Pointers ui)
    {
        if (Fingers.Take(finger, phase, position) is not { } touch)
            return;
        if (phase == TouchPhase.Began)
            ui.Press(touch.Id, position);
        else if (phase == TouchPhase.Ended)
            ui.Release(touch.Id, position);
        else if (phase == TouchPhase.Cancelled)
            ui.Cancel(touch.Id);
        else
            ui.Move(touch.Id, position);
    }

    private static void TakeKey(Key key, bool down, Pointers ui)
    {
        var isUsed = false;
        if (down)
            Pointers.Tell<IKeyDown>(ui.Selected, field => isUsed |= field.OnKeyDown(key));
        if (!isUsed)
            Keys.Take(key, down);
    }

    private readonly record struct Entry(Kind Kind, Vector2 Place, long Code = 0)
    {
        public TouchPhase Phase { get; init; }
        public bool IsDown { get; init; }
        public string Text { get; init; } = "";
    }

    /// <summary>Keys or buttons: which are down, and which changed in this frame.</summary>
    private sealed class Switches<T>
    {
        public HashSet<T> Down { get; } = [];
        public HashSet<T> Pressed { get; } = [];
        public HashSet<T> Released { get; } = [];

        public void BeginFrame()
        {
            Pressed.Clear();
            Released.Clear();
        }

        public void Clear()
        {
            Down.Clear();
            BeginFrame();
        }

        public bool MustWait(T which, bool down) => (down ? Released : Pressed).Contains(which);

        public void Take(T which, bool down)
        {
            if (down && Down.Add(which))
                Pressed.Add(which);
            else if (!down && Down.Remove(which))
                Released.Add(which);
        }
    }
}
