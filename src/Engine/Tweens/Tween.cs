using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Brings an object to a new place, turn, size or colour over time. It starts in the frame after the call, from
/// where the object then is; a newer tween of the same kind on the same object takes over from it. Scaled game
/// time and an exponential end are the rule. A routine can wait for it.
/// </summary>
public abstract class Tween : IPending
{
    private readonly TweenKind kind;
    private readonly float seconds;
    private Ease ease = Ease.OutExpo;
    private double begin = Clock.Now;
    private bool isReal;
    private bool hasBegun;
    private Action? started;
    private Action? ended;

    private protected Tween(SceneObject target, TweenKind kind, float seconds)
    {
        Target = target;
        this.kind = kind;
        this.seconds = seconds;
        target.World.Tweens.Add(this);
    }

    public SceneObject Target { get; }

    public bool IsDone { get; private set; }

    public static PlaceTween Move(SceneObject target, Vector3 to, float seconds) =>
        new(target, TweenKind.Move, false, to, seconds);

    public static PlaceTween MoveLocal(SceneObject target, Vector3 to, float seconds) =>
        new(target, TweenKind.Move, true, to, seconds);

    public static PlaceTween Scale(SceneObject target, Vector3 to, float seconds) =>
        new(target, TweenKind.Scale, true, to, seconds);

    public static TurnTween Rotate(SceneObject target, Quaternion to, float seconds) =>
        new(target, false, to, seconds);

    /// <summary>Turns to angles in degrees, the shorter way.</summary>
    public static TurnTween Rotate(SceneObject target, Vector3 euler, float seconds) =>
        new(target, false, Angles.ToRotation(euler), seconds);

    public static TurnTween RotateLocal(SceneObject target, Vector3 euler, float seconds) =>
        new(target, true, Angles.ToRotation(euler), seconds);

    /// <summary>Brings everything visible on the object and below it to an opacity.</summary>
    public static FadeTween Fade(SceneObject target, float alpha, float seconds) =>
        new(target, alpha, seconds);

    /// <summary>Hands a number to a callback in each frame.</summary>
    public static ValueTween Value(
        SceneObject target,
        float from,
        float to,
        float seconds,
        Action<float> update
    ) => new(target, from, to, seconds, update);

    /// <summary>Follows a smooth curve through points at a steady speed, facing ahead unless told otherwise.</summary>
    public static PathTween Along(
        SceneObject target,
        IReadOnlyList<Vector3> points,
        float speed,
        bool faces = true
    ) => new(target, new SmoothPath(points), speed, faces);

    /// <summary>Ends all tweens of an object where they are, without their end calls.</summary>
    public static void StopAll(SceneObject target, bool below = false) =>
        target.World.Tweens.StopAll(target, below);

    public static bool IsRunning(SceneObject target) => target.World.Tweens.IsRunning(target);

    public Tween After(float delay)
    {
        begin += delay;
        return this;
    }

    public Tween With(Ease curve)
    {
        ease = curve;
        return this;
    }

    /// <summary>Takes an ease by its name, such as "easeOutExpo"; an unknown one is logged.</summary>
    public Tween With(string name)
    {
        if (Easing.TryParse(name, out var found))
            ease = found;
        else
            Log.Error($"There is no ease {name}");
        return this;
    }

    /// <summary>Goes on while the game's time stands still.</summary>
    public Tween InRealTime()
    {
        begin += Clock.Real - Clock.Now;
        isReal = true;
        return this;
    }

    public Tween Starts(Action call)
    {
        started += call;
        return this;
    }

    public Tween Ends(Action call)
    {
        ended += call;
        return this;
    }

    /// <summary>At the end, calls a method by name on the components of an object.</summary>
    public Tween Ends(SceneObject receiver, string method) =>
        Ends(() =>
        {
            if (!receiver.IsGone())
                receiver.Send(method);
        });

    /// <summary>Ends it where it is, without its end call.</summary>
    public void Stop() => IsDone = true;

    internal void Step()
    {
        if (Target.IsDestroyed)
            Stop();
        var elapsed = (float)((isReal ? Clock.Real : Clock.Now) - begin);
        if (IsDone || elapsed < 0)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            Target.World.Tweens.GiveWay(this);
            Begin();
            started?.Invoke();
        }
        if (IsDone)
            return;
        var time = seconds > 0 ? Math.Min(elapsed / seconds, 1) : 1;
        Show(ease.At(time));
        if (time < 1)
            return;
        IsDone = true;
        ended?.Invoke();
    }

    internal bool GivesWayTo(Tween newer) =>
        this != newer
        && hasBegun
        && kind != TweenKind.Value
        && kind == newer.kind
        && Target == newer.Target;

    /// <summary>Notes where the object is; the delay is over.</summary>
    private protected virtual void Begin() { }

    /// <summary>Puts the object where it is after a share of the way.</summary>
    private protected abstract void Show(float share);
}

/// <summary>What a tween changes; only one of each kind but Value runs on an object.</summary>
internal enum TweenKind
{
    Move,
    Rotate,
    Scale,
    Fade,
    Value,
}
