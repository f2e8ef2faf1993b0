/*
 * Holds the unfinished routines and advances them in two passes, one for those that wait for the
 * frame's end and one for the others. Stopped routines stay listed until the pass at the frame's
 * end removes them.
 */
namespace Saltmere.Engine;

/// <summary>Steps all running routines once a frame, in the order in which they began.</summary>
internal sealed class RoutineRunner
{
    private readonly List<Routine> running = [];

    public void Start(Routine routine)
    {
        routine.Advance();
        if (!routine.IsDone)
            running.Add(routine);
    }

    public void Run(bool atFrameEnd)
    {
        // Routines started during the pass land behind count and aren't stepped by it. StopAll
        // removes nothing, so the indexes hold.
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var routine = running[i];
            if (routine.WaitsForFrameEnd == atFrameEnd)
                routine.Advance();
        }
        if (atFrameEnd)
            running.RemoveAll(static routine => routine.IsDone);
    }

    public void StopAll(Component owner)
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].Owner == owner)
                running[i].Stop();
    }

    public void StopAll(SceneObject owner)
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].Owner.Object == owner)
                running[i].Stop();
    }
}
