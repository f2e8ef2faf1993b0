/*
 * Runs callbacks inside a try block and logs what they throw, so that one failure doesn't keep
 * later callbacks from running.
 */
namespace Saltmere.Engine;

/// <summary>Runs callbacks so that a failing one is logged and the caller's loop goes on.</summary>
public static class Guarded
{
    public static bool Run(Action action, string context)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, context);
            return false;
        }
    }

    public static void Run<T>(Action<T>? action, T argument, string context)
    {
        if (action == null)
            return;
        // Calling the delegate as a whole would end at the first listener that throws; taken one
        // by one, the rest still get their turn.
        foreach (var each in Delegate.EnumerateInvocationList(action))
        {
            try
            {
                each(argument);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, context);
            }
        }
    }

    public static void RunAll(Action? actions, string context)
    {
        if (actions == null)
            return;
        // Each single action goes to the overload that returns a bool; that result is dropped
        // here.
        foreach (var each in Delegate.EnumerateInvocationList(actions))
            Run(each, context);
    }
}
