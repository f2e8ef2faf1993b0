/*
 * Keeps a list of named calls with their due times; Run makes those that are due and then drops
 * the finished ones. Cancel only marks entries, so a called method may cancel calls while Run is
 * still going through the list.
 */
namespace Saltmere.Engine;

/// <summary>Calls of component methods by name, after a delay of game time, once or again and again.</summary>
internal sealed class DelayedCalls
{
    private readonly List<Entry> entries = [];

    public void Add(Component target, string method, float delay, float interval) =>
        entries.Add(new Entry(target, method, Clock.Now + delay, interval));

    public void Cancel(Component target, string? method)
    {
        foreach (var entry in entries)
            if (entry.Target == target && (method == null || entry.Method == method))
                entry.IsOver = true;
    }

    public bool Has(Component target, string method) =>
        entries.Exists(entry => !entry.IsOver && entry.Target == target && entry.Method == method);

    public void Run()
    {
        if (entries.Count == 0)
            return;
        // The count is taken beforehand, so calls added by a called method wait for the next Run,
        // even with no delay.
        for (int i = 0, count = entries.Count; i < count; i++)
            entries[i].RunIfDue();
        entries.RemoveAll(static entry => entry.IsOver || entry.Target.IsDestroyed);
    }

    private sealed class Entry(Component target, string method, double due, float interval)
    {
        public Component Target => target;
        public string Method => method;
        public bool IsOver { get; set; }

        public void RunIfDue()
        {
            // Catches up on missed intervals: due at 1 with interval 0.5, a run at 2.2 calls three
            // times and leaves due at 2.5.
            while (!IsOver && !target.IsDestroyed && Clock.Now >= due)
            {
                // Settled before the call, so a method that throws isn't repeated for the same due
                // time.
                if (interval > 0)
                    due += interval;
                else
                    IsOver = true;
                try
                {
                    target.Call(method);
                }
                catch (Exception failure)
                {
                    Log.Exception(failure, $"Delayed call {method} of {target}");
                }
            }
        }
    }
}
