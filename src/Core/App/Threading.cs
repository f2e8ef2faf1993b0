using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.App;

public delegate void OnThreadCallBack(object? arg);

public delegate void OnThreadCallBack_MultiThread(int idx, object? arg);

public delegate void OnThreadCallBack_MultiThread_Complete(int error_count, object? arg);

/// <summary>Runs slow work away from the main thread and brings the end of it back there.</summary>
public static class Threading
{
    /// <summary>Runs one function on a thread of its own. When it fails, that is logged and the completion still comes.</summary>
    public static void RunAsync(
        OnThreadCallBack fnc,
        object? fnc_args,
        OnThreadCallBack? onComplete,
        object? onComplete_args
    ) =>
        Start(() =>
        {
            Guard(() => fnc(fnc_args), fnc);
            if (onComplete != null)
                World.Current.Post(() => onComplete(onComplete_args));
        });

    /// <summary>Runs one function on several threads at once; the completion comes after the last and counts those that couldn't start.</summary>
    public static void RunAsyncMultiThread(
        OnThreadCallBack_MultiThread fnc,
        object? fnc_args,
        OnThreadCallBack_MultiThread_Complete? onComplete,
        object? onComplete_args,
        int maxThreads,
        bool bDebug
    )
    {
        var running_count = maxThreads;
        var error_count = 0;
        Trace("schedule begin.");
        for (var k = 0; k < maxThreads; k++)
        {
            var index = k;
            try
            {
                Start(() => Work(index));
            }
            catch (Exception failure)
            {
                error_count++;
                var last = Interlocked.Decrement(ref running_count) == 0;
                Trace("one thread exception." + Counts());
                DebugHelp.LogException(
                    failure,
                    "exception encountered on new thread:{0}",
                    fnc.GetType().Name
                );
                if (last)
                    Complete();
            }
        }
        Trace("schedule end----.");

        void Work(int index)
        {
            Trace("one thread launched." + Counts());
            Guard(() => fnc(index, fnc_args), fnc);
            var left = Interlocked.Decrement(ref running_count);
            Trace("one thread exiting." + Counts());
            if (left == 0)
                Complete();
        }

        void Complete()
        {
            Trace($"all completed!error_count:{error_count}");
            if (onComplete != null)
                World.Current.Post(() => onComplete(error_count, onComplete_args));
        }

        string Counts() => $"running_count:{running_count} error_count:{error_count}";

        void Trace(string text)
        {
            if (bDebug)
                DebugHelp.LogDebug("RunAsyncMultiThread " + text);
        }
    }

    private static void Start(Action work) =>
        new Thread(() => work()) { IsBackground = true }.Start();

    private static void Guard(Action work, Delegate named)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "worker failed:{0}", named.Method.Name);
        }
    }
}
