using System.Collections;

namespace Saltmere.Engine;

/// <summary>
/// Work that goes on over several frames. Its first step runs when it starts; it ends with its steps,
/// when it is stopped, and when its object is switched off or destroyed.
/// </summary>
public sealed class Routine : IPending
{
    private readonly IEnumerator steps;
    private object? awaited;
    private double awaitedSince;
    private int awaitedIn = -1;
    private Routine? nested;
    private bool isStepping;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    public bool IsDone { get; private set; }

    internal Component Owner { get; }

    internal bool WaitsForFrameEnd => awaited == Wait.FrameEnd;

    /// <summary>Ends it where it stands, with the steps that it has yielded, running their finally blocks.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        nested?.Stop();
        if (steps is IDisposable disposable && !isStepping)
            Guarded.Run(disposable.Dispose, "Ending a routine");
    }

    internal void Advance()
    {
        if (IsDone || isStepping)
            return;
        try
        {
            if (!IsReady())
                return;
            isStepping = true;
            var more = steps.MoveNext();
            isStepping = false;
            if (IsDone || !more)
            {
                IsDone = true;
                (steps as IDisposable)?.Dispose();
                return;
            }
            Await(steps.Current);
        }
        catch (Exception failure)
        {
            isStepping = false;
            IsDone = true;
            Log.Exception(failure, $"Routine {steps.GetType().Name} of {Owner}");
        }
    }

    private void Await(object? yielded)
    {
        nested = yielded is IEnumerator inner ? Owner.StartRoutine(inner) : null;
        awaited = nested ?? yielded;
        awaitedSince = awaited is Wait wait ? wait.Begin() : 0;
        awaitedIn = Clock.Frame;
    }

    /// <summary>One that began in a frame step has had its turn in this frame.</summary>
    private bool IsReady() =>
        awaited switch
        {
            _ when awaitedIn == Clock.Frame && !WaitsForFrameEnd => false,
            Wait wait => wait.IsOver(awaitedSince),
            IPending pending => pending.IsDone,
            Task task => task.IsCompleted,
            _ => true,
        };
}
