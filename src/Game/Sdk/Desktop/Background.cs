using Saltmere.Core.Logging;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Runs the kit's work on threads of its own, as a phone does.</summary>
internal static class Background
{
    private static int running;

    /// <summary>Whether nothing is under way.</summary>
    public static bool IsIdle => Volatile.Read(ref running) == 0;

    public static void Run(Action work)
    {
        Interlocked.Increment(ref running);
        Task.Run(() =>
        {
            try
            {
                work();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "the maker's kit");
            }
            finally
            {
                Interlocked.Decrement(ref running);
            }
        });
    }
}
