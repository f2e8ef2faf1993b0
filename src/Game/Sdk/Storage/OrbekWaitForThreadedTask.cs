using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Work on a thread of its own, for which a routine waits. It ends for the routine even when it fails.</summary>
public sealed class OrbekWaitForThreadedTask : IPending
{
    private volatile bool isRunning = true;

    public OrbekWaitForThreadedTask(Action task) =>
        new Thread(() =>
        {
            try
            {
                task();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "OrbekWaitForThreadedTask");
            }
            finally
            {
                isRunning = false;
            }
        })
        {
            IsBackground = true,
        }.Start();

    public bool keepWaiting => isRunning;

    bool IPending.IsDone => !isRunning;
}
