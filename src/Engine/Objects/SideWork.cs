namespace Saltmere.Engine;

/// <summary>What runs beside the main thread and ends there: while some is under way, the game waits for it.</summary>
public static class SideWork
{
    private static int running;

    public static bool IsIdle => Count == 0;

    /// <summary>How much of it is under way.</summary>
    public static int Count => Volatile.Read(ref running);

    /// <summary>Counts a task until it has ended.</summary>
    public static T Follow<T>(T task)
        where T : Task
    {
        Interlocked.Increment(ref running);
        task.ContinueWith(
            _ => Interlocked.Decrement(ref running),
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default
        );
        return task;
    }

    /// <summary>Runs long work on a thread of its own.</summary>
    public static Task Run(Action work) =>
        Follow(
            Task.Factory.StartNew(
                work,
                CancellationToken.None,
                TaskCreationOptions.LongRunning,
                TaskScheduler.Default
            )
        );
}
