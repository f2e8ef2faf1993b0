/*
 * Sorts components into one list for each repeating step they take part in, so that a pass visits
 * only those. World.Step runs the passes in a fixed order and calls RunStarts between them, since
 * a pass skips components that haven't started. Destroyed components stay listed until Sweep,
 * which NoteGone makes do its work.
 */
namespace Saltmere.Engine;

/// <summary>The components that take part in frames, in the order in which they were added.</summary>
internal sealed class StepLists
{
    private readonly List<Component> frame = [];
    private readonly List<Component> lateFrame = [];
    private readonly List<Component> settling = [];
    private readonly List<Component> physics = [];
    private readonly List<Component> animated = [];
    private readonly List<Component> starting = [];
    private readonly List<Component> startingNow = [];
    private bool hasGone;

    /// <summary>
    /// A component may join several lists, as its flags say. BeforeDrawn has no list here.
    /// </summary>
    public void Add(Component component)
    {
        if (component.Steps.HasFlag(StepKinds.Frame))
            frame.Add(component);
        if (component.Steps.HasFlag(StepKinds.LateFrame))
            lateFrame.Add(component);
        if (component.Steps.HasFlag(StepKinds.Settle))
            settling.Add(component);
        if (component.Steps.HasFlag(StepKinds.Physics))
            physics.Add(component);
        if (component.Steps.HasFlag(StepKinds.Animate))
            animated.Add(component);
    }

    public void AwaitStart(Component component) => starting.Add(component);

    public void NoteGone() => hasGone = true;

    /// <summary>Gives every component that waits for it its start step, those included that a start step adds.</summary>
    public void RunStarts()
    {
        while (starting.Count > 0)
        {
            // Start steps may call AwaitStart, and a list must not change while foreach walks it,
            // so each round walks a copy. If A's start step queues B, the second round starts B
            // within the same call.
            startingNow.AddRange(starting);
            starting.Clear();
            foreach (var component in startingNow)
            {
                // One that isn't live leaves the queue unstarted and must be queued again to
                // start.
                if (component.IsStarted || !component.IsLive)
                    continue;
                // Set before the step runs, so that a component queued twice, even by its own
                // start step, starts once.
                component.IsStarted = true;
                component.Run(Step.Started);
            }
            startingNow.Clear();
        }
    }

    public void RunFrame() => Run(frame, Step.Frame);

    public void RunLateFrame() => Run(lateFrame, Step.LateFrame);

    public void RunSettle() => Run(settling, Step.Settle);

    public void RunPhysics() => Run(physics, Step.Physics);

    public void RunAnimation() => Run(animated, Step.Animate);

    /// <summary>Drops destroyed components; called between frames, when nobody walks the lists.</summary>
    public void Sweep()
    {
        // Spares frames in which nothing was destroyed the search through all five lists.
        if (!hasGone)
            return;
        hasGone = false;
        frame.RemoveAll(component => component.IsDestroyed);
        lateFrame.RemoveAll(component => component.IsDestroyed);
        settling.RemoveAll(component => component.IsDestroyed);
        physics.RemoveAll(component => component.IsDestroyed);
        animated.RemoveAll(component => component.IsDestroyed);
    }

    private static void Run(List<Component> list, Step step)
    {
        // Components added meanwhile join in the next pass.
        for (int i = 0, count = list.Count; i < count; i++)
        {
            var component = list[i];
            if (component.IsLive && component.IsStarted)
                component.Run(step);
        }
    }
}
