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
    )
    {
        // Work that ends after the game must not find another world to report to.
        var world = World.Current;
        Start(() =>
        {
            Guard(() => fnc(fnc_args), fnc);
            if (onComplete != null)
                world.Post(() => onComplete(onComplete_args));
        });
    }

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
        var world = World.Current;
        var running_count = maxThreads;
        var error_count = 0;
        Trace("RunAsyncMultiThread schedule begin.");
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
                var left = Interlocked.Decrement(ref running_count);
                Trace(
                    "RunAsyncMultiThread one thread exception.running_count:{0} error_count:{1}",
                    left,
                    error_count
                );
                DebugHelp.LogException(
                    failure,
                    "exception encountered on new thread:{0}",
                    fnc.GetType().Name
                );
                if (left == 0)
                    Complete();
            }
        }
        Trace("RunAsyncMultiThread schedule end----.");

        void Work(int index)
        {
            Trace(
                "RunAsyncMultiThread one thread launched.running_count:{0} error_count:{1}",
                running_count,
                error_count
            );
            Guard(() => fnc(index, fnc_args), fnc);
            var left = Interlocked.Decrement(ref running_count);
            Trace(
                "RunAsyncMultiThread one thread exiting.running_count:{0} error_count:{1}",
                left,
                error_count
            );
            if (left == 0)
                Complete();
        }

        void Complete()
        {
            Trace("RunAsyncMultiThread all completed!error_count:{0}", error_count);
            if (onComplete != null)
                world.Post(() => onComplete(error_count, onComplete_args));
        }

        void Trace(string format, params object?[] args)
        {
            if (bDebug)
                DebugHelp.LogDebug(format, args);
        }
    }

    private static void Start(Action work) => SideWork.Run(work);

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
