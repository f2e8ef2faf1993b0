using Saltmere.Core.Logging;

namespace Saltmere.Game.Resources;

/// <summary>Runs one long job on a thread of its own, which doesn't keep the program from ending.</summary>
internal static class Worker
{
    public static Thread Start(string name, Action job)
    {
        var thread = new Thread(() =>
        {
            try
            {
                job();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "{0}", name);
            }
        })
        {
            Name = name,
            IsBackground = true,
        };
        thread.Start();
        return thread;
    }
}
