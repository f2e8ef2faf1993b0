using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Where a gesture that takes time stands.</summary>
public enum GesturePhase
{
    Started,
    Updated,
    Ended,
}

/// <summary>
/// Recognises what fingers do on the scene, wherever they do it, and tells its listeners; if it has a message, it
/// sends that to its object too. A ray from the camera says what lies under the finger.
/// </summary>
public abstract class Gesture : Component
{
    /// <summary>Sees the scene; the main camera when it has none.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The layers that its ray meets.</summary>
    public uint Layers { get; set; } = Physics.AllLayers;

    /// <summary>The method that it calls on the components of its object, such as "OnPinch".</summary>
    public string Message { get; set; } = "";

    /// <summary>Calls the method on the object under the finger too.</summary>
    public bool TellsSelected { get; set; }

    /// <summary>Pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Whether the ray met anything.</summary>
    public bool HasHit { get; private set; }

    public RayHit Hit { get; private set; }

    /// <summary>The object under the finger.</summary>
    public SceneObject? Selected => HasHit ? Hit.Object : null;

    protected Fingers Fingers => Object.World.Fingers;

    internal virtual void OnPress(Finger finger) { }

    internal virtual void OnMove(Finger finger, Vector2 by) { }

    internal virtual void OnRelease(Finger finger, bool isCancelled) { }

    /// <summary>Comes with each frame while fingers are down.</summary>
    internal virtual void OnRest() { }

    internal virtual void OnWheel(Vector2 position, float centimetres) { }

    internal virtual void OnWheelEnd() { }

    protected override void OnEnabled() => Fingers.Add(this);

    protected override void OnDisabled() => Fingers.Remove(this);

    private protected abstract void TellListeners();

    private protected void Recognise(Vector2 position)
    {
        Position = position;
        var camera = Camera.OrNull() ?? Camera.Main;
        var hit = default(RayHit);
        HasHit =
            camera != null && Physics.Cast(camera.ScreenRay(position), out hit, layers: Layers);
        Hit = hit;
        TellListeners();
        if (Message == "" || IsDestroyed)
            return;
        Object.Send(Message, this);
        if (TellsSelected && Selected is { } selected && selected != Object)
            selected.Send(Message, this);
    }
}

/// <summary>A gesture whose listeners get it as what it is.</summary>
public abstract class Gesture<T> : Gesture
    where T : Gesture<T>
{
    public Signal<T> Recognised { get; } = new();

    private protected sealed override void TellListeners() => Recognised.Raise((T)this);
}
