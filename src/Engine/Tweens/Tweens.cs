namespace Saltmere.Engine;

/// <summary>All running tweens, moved once a frame in the order in which they were made.</summary>
internal sealed class Tweens
{
    private readonly List<Tween> running = [];

    public void Add(Tween tween) => running.Add(tween);

    public void Run()
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var tween = running[i];
            try
            {
                tween.Step();
            }
            catch (Exception failure)
            {
                tween.Stop();
                Log.Exception(failure, $"{tween.GetType().Name} of {tween.Target}");
            }
        }
        running.RemoveAll(static tween => tween.IsDone);
    }

    public void StopAll(SceneObject target, bool below)
    {
        foreach (var tween in running)
            for (var at = tween.Target; at != null; at = below ? at.Parent : null)
                if (at == target)
                    tween.Stop();
    }

    public bool IsRunning(SceneObject target)
    {
        foreach (var tween in running)
            if (!tween.IsDone && tween.Target == target)
                return true;
        return false;
    }

    public void GiveWay(Tween newer)
    {
        foreach (var tween in running)
            if (tween.GivesWayTo(newer))
                tween.Stop();
    }
}
