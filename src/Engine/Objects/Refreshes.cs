namespace Saltmere.Engine;

/// <summary>What components want to do once at the end of the frame.</summary>
internal sealed class Refreshes
{
    private OrderedDictionary<Action, Component> waiting = [];
    private OrderedDictionary<Action, Component> running = [];

    public void Add(Component target, Action refresh) => waiting.TryAdd(refresh, target);

    /// <summary>What a refresh itself asks for waits for the next frame.</summary>
    public void Run()
    {
        if (waiting.Count == 0)
            return;
        (waiting, running) = (running, waiting);
        foreach (var (refresh, target) in running)
            if (target is { IsDestroyed: false, Object.IsDoomed: false })
                Guarded.Run(refresh, $"Refresh of {target}");
        running.Clear();
    }
}
