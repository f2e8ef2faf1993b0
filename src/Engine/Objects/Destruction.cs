namespace Saltmere.Engine;

/// <summary>Objects and components that end with the frame, or after a delay of game time.</summary>
internal sealed class Destruction
{
    private readonly List<(object Target, double Due)> delayed = [];
    private readonly List<object> now = [];

    public void Add(object target, float delay)
    {
        if (delay > 0)
        {
            delayed.Add((target, Clock.Now + delay));
            return;
        }
        if (target is SceneObject { IsDoomed: false } doomed)
            doomed.Doom();
        now.Add(target);
    }

    public void Run()
    {
        for (var i = 0; i < delayed.Count; i++)
        {
            if (delayed[i].Due > Clock.Now)
                continue;
            now.Add(delayed[i].Target);
            delayed.RemoveAt(i--);
        }
        // A destroy step may doom further objects; they end in this frame too.
        for (var i = 0; i < now.Count; i++)
        {
            if (now[i] is SceneObject target)
                target.DestroyNow();
            else
                ((Component)now[i]).DestroyNow();
        }
        now.Clear();
    }
}
