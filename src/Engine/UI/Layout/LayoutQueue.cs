namespace Saltmere.Engine;

/// <summary>
/// What has to be laid out before the frame is drawn. Sizes that follow from content are settled from the
/// innermost outward, then groups place their children from the outermost inward.
/// </summary>
internal sealed class LayoutQueue
{
    /// <summary>Only objects whose sizes depend on each other in a circle need more.</summary>
    private const int MostRounds = 64;

    private readonly List<(SizeFitter Fitter, int Depth)> fitters = [];
    private readonly List<(LayoutGroup Group, int Depth)> groups = [];
    private readonly List<(SizeFitter Fitter, int Depth)> fittersNow = [];
    private readonly List<(LayoutGroup Group, int Depth)> groupsNow = [];

    public void Add(SizeFitter fitter)
    {
        if (fitter.IsQueued)
            return;
        fitter.IsQueued = true;
        fitters.Add((fitter, DepthOf(fitter.Object)));
    }

    public void Add(LayoutGroup group)
    {
        if (group.IsQueued)
            return;
        group.IsQueued = true;
        groups.Add((group, DepthOf(group.Object)));
    }

    public void Run()
    {
        for (var round = 0; round < MostRounds && fitters.Count + groups.Count > 0; round++)
            if (fitters.Count > 0)
                Fit();
            else
                Arrange();
        if (fitters.Count + groups.Count > 0)
            Log.Warning(
                $"Layout doesn't settle: {(fitters.Count > 0 ? fitters[0].Fitter : groups[0].Group)}"
            );
    }

    private static int DepthOf(SceneObject at)
    {
        var depth = 0;
        for (var above = at.Parent; above != null; above = above.Parent)
            depth++;
        return depth;
    }

    /// <summary>Fits the deepest ones; those around them follow in the next round, once each.</summary>
    private void Fit()
    {
        var deepest = 0;
        foreach (var (_, depth) in fitters)
            deepest = Math.Max(deepest, depth);
        fittersNow.Clear();
        for (var i = fitters.Count - 1; i >= 0; i--)
        {
            if (fitters[i].Depth < deepest)
                continue;
            fittersNow.Add(fitters[i]);
            fitters.RemoveAt(i);
        }
        foreach (var (fitter, _) in fittersNow)
        {
            if (fitter.IsActiveAndEnabled)
                Guarded.Run(fitter.Fit, "Layout");
            // Only now, so that its own change of size doesn't queue it again.
            fitter.IsQueued = false;
        }
    }

    private void Arrange()
    {
        var outermost = int.MaxValue;
        foreach (var (_, depth) in groups)
            outermost = Math.Min(outermost, depth);
        groupsNow.Clear();
        for (var i = groups.Count - 1; i >= 0; i--)
        {
            if (groups[i].Depth > outermost)
                continue;
            groupsNow.Add(groups[i]);
            groups.RemoveAt(i);
        }
        foreach (var (group, _) in groupsNow)
        {
            group.IsQueued = false;
            if (group.IsActiveAndEnabled)
                Guarded.Run(group.ArrangeNow, "Layout");
        }
    }
}
