using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// The fingers that went down on the scene and not on the UI. Tells the gestures of the scene what they do, and
/// turns the wheel into a pinch.
/// </summary>
public sealed class Fingers
{
    /// <summary>A finger that moves less than this, in units of the reference height, rests.</summary>
    private const float RestingDistance = 8;

    /// <summary>How far the fingers of a pinch would part for one step of the wheel, in centimetres.</summary>
    private const float WheelStep = 1;

    /// <summary>Seconds after the wheel's last step at which its pinch ends.</summary>
    private const double WheelPause = 0.25;

    private readonly World world;
    private readonly List<Finger> down = [];
    private readonly List<Gesture> gestures = [];
    private double lastPress = double.NegativeInfinity;
    private double wheelEnd;

    internal Fingers(World world) => this.world = world;

    /// <summary>Says whether the scene may have a finger that goes down at a pixel; without one, the UI keeps its own.</summary>
    public static Func<int, Vector2, bool>? Filter { get; set; }

    /// <summary>Fingers that follow the one before sooner than this many seconds are left out; 0 takes all.</summary>
    public static float PressInterval { get; set; }

    /// <summary>Leaves out fingers beyond this many.</summary>
    public static int Most { get; set; } = 5;

    public IReadOnlyList<Finger> Down => down;

    /// <summary>Whether fingers may begin or end anything in the scene; those that are down do nothing more.</summary>
    public bool ReachScene { get; set; } = true;

    /// <summary>More than one finger has taken part since the scene was last left alone.</summary>
    internal bool WereSeveral { get; private set; }

    internal void Add(Gesture gesture) => gestures.Add(gesture);

    internal void Remove(Gesture gesture) => gestures.Remove(gesture);

    internal void Press(int index, Vector2 position, bool isOnUi)
    {
        if (!ReachScene || !MayUse(index, position, isOnUi))
            return;
        var now = Clock.RealNow;
        if (down.Count >= Most || (PressInterval > 0 && now - lastPress < PressInterval))
            return;
        lastPress = now;
        var finger = new Finger(index, position);
        down.Add(finger);
        WereSeveral = down.Count > 1;
        Tell(gesture => gesture.OnPress(finger));
    }

    internal void Move(int index, Vector2 position)
    {
        if (Find(index) is not { } finger || finger.Position == position)
            return;
        var before = finger.Position;
        finger.Position = position;
        var rest = RestingDistance * world.Drawing.Unit;
        finger.HasMoved |= Vector2.Distance(position, finger.Start) >= rest;
        Tell(gesture => gesture.OnMove(finger, position - before));
    }

    internal void Release(int index, Vector2 position, bool isCancelled = false)
    {
        Move(index, position);
        if (Find(index) is not { } finger)
            return;
        down.Remove(finger);
        Tell(gesture => gesture.OnRelease(finger, isCancelled || !ReachScene));
        if (down.Count == 0)
            WereSeveral = false;
    }

    internal void Scroll(Vector2 position, float steps, bool isOnUi)
    {
        if (steps == 0 || isOnUi || !ReachScene)
            return;
        wheelEnd = Clock.RealNow + WheelPause;
        Tell(gesture => gesture.OnWheel(position, steps * WheelStep));
    }

    /// <summary>Notes what happens by time alone; runs once a frame.</summary>
    internal void Update()
    {
        if (wheelEnd > 0 && Clock.RealNow >= wheelEnd)
        {
            wheelEnd = 0;
            Tell(static gesture => gesture.OnWheelEnd());
        }
        if (down.Count > 0)
            Tell(static gesture => gesture.OnRest());
    }

    private static bool MayUse(int index, Vector2 position, bool isOnUi)
    {
        try
        {
            return Filter?.Invoke(index, position) ?? !isOnUi;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Finger filter");
            return false;
        }
    }

    private Finger? Find(int index) => down.Find(finger => finger.Index == index);

    private void Tell(Action<Gesture> call)
    {
        // A gesture's listeners switch others on and off; those added meanwhile hear the next event.
        for (var i = gestures.Count - 1; i >= 0; i--)
            if (i < gestures.Count)
                Guarded.Run(call, gestures[i], "Gesture");
    }
}
