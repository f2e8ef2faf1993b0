using System.Collections;

namespace Saltmere.Engine;

/// <summary>
/// A behaviour on an object. Override the steps that it needs; those it doesn't override cost nothing.
/// Created runs inside the call that adds it, Started before its first frame.
/// </summary>
public abstract class Component
{
    internal readonly StepKinds Steps;
    internal bool IsCreated;
    internal bool IsStarted;
    internal bool IsLive;
    internal bool IsSeen;
    private bool enabled = true;

    protected Component()
    {
        ObjectId = World.NextId();
        Steps = StepTable.Of(GetType());
    }

    /// <summary>Comes once, after its own last step; whoever keeps it in a list can let it go.</summary>
    public event Action<Component>? WhenDestroyed;

    public int ObjectId { get; }

    public SceneObject Object { get; internal set; } = null!;

    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether it takes part in frames; routines go on all the same.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            RefreshLive();
        }
    }

    public bool IsActiveAndEnabled => IsLive;

    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnStarted() { }

    protected virtual void OnFrame() { }

    /// <summary>Between the frame steps and the late ones: the time to move what plays by itself.</summary>
    protected virtual void OnAnimate() { }

    protected virtual void OnLateFrame() { }

    /// <summary>
    /// The last step before the picture, also for what came in this frame. Objects and the view are where they will be seen: who
    /// stands beside another, or over it on the screen, takes its place now.
    /// </summary>
    protected virtual void OnSettle() { }

    protected virtual void OnPhysicsStep() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>The first camera saw it after none did.</summary>
    protected virtual void OnVisible() { }

    protected virtual void OnInvisible() { }

    /// <summary>A camera is about to draw the renderer on its object; cameras that draw now come first.</summary>
    protected virtual void OnBeforeDrawn(Camera camera) { }

    /// <summary>A copy of another component is ready but for what its public members don't hold.</summary>
    protected virtual void OnCopied(Component original) { }

    /// <summary>Runs the first step now; later ones follow a frame apart or as its yields say.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (IsDestroyed || !Object.IsActiveInTree)
        {
            Log.Error($"A routine can't start: {this} is switched off or destroyed");
            routine.Stop();
            return routine;
        }
        Object.World.Routines.Start(routine);
        return routine;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines()
    {
        if (!IsDestroyed)
            Object.World.Routines.StopAll(this);
    }

    /// <summary>Calls one method by name, public or not; a missing one is logged and answers null.</summary>
    public object? Call(string method, params object?[] arguments)
    {
        var found = Methods.Find(GetType(), method, arguments);
        if (found == null)
        {
            Log.Warning($"{this} has no method {method} for {arguments.Length} arguments");
            return null;
        }
        return Methods.Invoke(found, this, arguments);
    }

    /// <summary>
    /// Runs a method once at the end of this frame, before it is drawn, however often it is asked for until then.
    /// </summary>
    public void RefreshSoon(Action refresh) => Object.World.Refreshes.Add(this, refresh);

    public void CallLater(string method, float seconds) => CallEvery(method, seconds, 0);

    /// <summary>Calls a method after a delay and then at an interval; an interval of 0 calls once.</summary>
    public void CallEvery(string method, float delay, float interval) =>
        Object.World.DelayedCalls.Add(this, method, delay, interval);

    /// <summary>Cancels the delayed calls of a method, or all.</summary>
    public void CancelCalls(string? method = null) =>
        Object.World.DelayedCalls.Cancel(this, method);

    public bool HasCall(string method) => Object.World.DelayedCalls.Has(this, method);

    public void Destroy(float delay = 0) => Object.World.Destruction.Add(this, delay);

    public void DestroyNow() => Object.Remove(this);

    public override string ToString() => $"{GetType().Name} on {Object?.Path ?? "nothing"}";

    internal void TakeOver(Component original) => OnCopied(original);

    internal void RunCreated()
    {
        if (IsCreated || IsDestroyed)
            return;
        IsCreated = true;
        Object.World.Steps.Add(this);
        Run(Step.Created);
        RefreshLive();
    }

    internal void RefreshLive()
    {
        var live = enabled && IsCreated && !IsDestroyed && Object.IsActiveInTree;
        if (live == IsLive)
            return;
        IsLive = live;
        NoteWatching();
        Run(live ? Step.Enabled : Step.Disabled);
        if (IsLive && !IsStarted)
            Object.World.Steps.AwaitStart(this);
    }

    internal void RunDestroyed()
    {
        if (IsLive)
        {
            IsLive = false;
            NoteWatching();
            Run(Step.Disabled);
        }
        IsDestroyed = true;
        if (IsCreated)
            Run(Step.Destroyed);
        Guarded.Run(WhenDestroyed, this, "End of a component");
        WhenDestroyed = null;
    }

    internal void RunBeforeDrawn(Camera camera)
    {
        try
        {
            OnBeforeDrawn(camera);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Step before drawing of {this}");
        }
    }

    private void NoteWatching()
    {
        if (Steps.HasFlag(StepKinds.BeforeDrawn))
            Object.World.Drawing.Watch(this, IsLive);
    }

    /// <summary>Runs one step; a failure is logged and ends only this step.</summary>
    internal void Run(Step step)
    {
        try
        {
            switch (step)
            {
                case Step.Created:
                    OnCreated();
                    break;
                case Step.Enabled:
                    OnEnabled();
                    break;
                case Step.Started:
                    OnStarted();
                    break;
                case Step.Frame:
                    OnFrame();
                    break;
                case Step.Animate:
                    OnAnimate();
                    break;
                case Step.LateFrame:
                    OnLateFrame();
                    break;
                case Step.Settle:
                    OnSettle();
                    break;
                case Step.Physics:
                    OnPhysicsStep();
                    break;
                case Step.Disabled:
                    OnDisabled();
                    break;
                case Step.Destroyed:
                    OnDestroyed();
                    break;
                case Step.Visible:
                    OnVisible();
                    break;
                case Step.Invisible:
                    OnInvisible();
                    break;
            }
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"{step} step of {this}");
        }
    }
}

/// <summary>What a component can be told to do; see its methods of these names.</summary>
internal enum Step
{
    Created,
    Enabled,
    Started,
    Frame,
    Animate,
    LateFrame,
    Settle,
    Physics,
    Disabled,
    Destroyed,
    Visible,
    Invisible,
}
