using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Work on a thread of its own, for which a routine waits. It ends for the routine even when it fails.</summary>
public sealed class OrbekWaitForThreadedTask(Action task) : IPending
{
    private readonly Task work = SideWork.Run(() =>
    {
        try
        {
            task();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "OrbekWaitForThreadedTask");
        }
    });

    public bool keepWaiting => !work.IsCompleted;

    bool IPending.IsDone => work.IsCompleted;
}
