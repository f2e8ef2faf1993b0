using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A finger on the screen, or the mouse, which counts as touch 0: where it is and what it holds.</summary>
public sealed class PointerEvent(int touch)
{
    public int Touch => touch;

    /// <summary>Pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last event, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Turns of the wheel, upward and to the right.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>The uppermost object under it.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The object that took the press, until the release or until a drag takes it away.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that is being dragged.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>The camera of the canvas that was pressed; null for one that lies over everything.</summary>
    public Camera? Camera { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>Whether the release will count as a click, unless it happens elsewhere.</summary>
    public bool CanClick { get; set; }

    /// <summary>Real time of the press.</summary>
    public double PressTime { get; internal set; }

    internal SceneObject? Entered { get; set; }

    internal SceneObject? Clickable { get; set; }

    internal SceneObject? Draggable { get; set; }
}
