using System.Diagnostics;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Tells the engine's log how long a piece of code took.</summary>
public static class StopWatch
{
    public static void WatchTime(Action funcWatch)
    {
        var watch = Stopwatch.StartNew();
        funcWatch();
        Log.Info($"took {watch.ElapsedMilliseconds}ms to complete.");
    }
}
