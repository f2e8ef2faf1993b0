namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// What somebody has brought about: the orders that his server has carried out, and the steps by which he came to give
/// them.
/// </summary>
internal sealed class Feats
{
    private const int Remembered = 5;

    /// <summary>A way to what was refused counts for so many steps more.</summary>
    private const int Refusal = Remembered;

    /// <summary>After so many steps he may set out for the same again.</summary>
    private const int Pause = 800;

    private readonly List<Step> steps = [];
    private readonly SortedDictionary<string, Feat> feats = new(StringComparer.Ordinal);
    private int taken;

    /// <summary>What he has set out for, and how.</summary>
    private (Feat Feat, List<Step> Way)? goal;

    /// <summary>How often each order was carried out.</summary>
    public IEnumerable<(string Order, int Count)> Counts =>
        from feat in feats
        where feat.Value.Count > 0
        select (feat.Key, feat.Value.Count);

    public void Take(Step step)
    {
        taken++;
        if (steps.Count == Remembered)
            steps.RemoveAt(0);
        steps.Add(step);
    }

    /// <summary>An order goes out; whether anything comes of it isn't known yet.</summary>
    public void Order(string order)
    {
        if (!feats.TryGetValue(order, out var feat))
            feats[order] = feat = new Feat();
        feat.Last = goal?.Feat == feat ? goal.Value.Way : [.. steps];
        feat.Learn(feat.Last.Count + Refusal);
    }

    public void Accept(string order)
    {
        if (!feats.TryGetValue(order, out var feat))
            return;
        feat.Count++;
        feat.Time = taken;
        feat.Learn(feat.Last.Count);
    }

    /// <summary>
    /// The steps to what he has brought about or tried longest ago; none if all of it was of late. Half of the time he leaves out
    /// the first ones: where it comes about all the same, that is the better way.
    /// </summary>
    public List<Step> SetOut(Random random)
    {
        var feat = feats
            .Values.Where(each => each.Way.Count > 0 && each.Time + Pause < taken)
            .MinBy(each => each.Time);
        if (feat == null)
            return [];
        feat.Time = taken;
        feat.Cost++;
        var way = feat.Way[(random.Next(2) * random.Next(feat.Way.Count))..];
        goal = (feat, way);
        return [.. way];
    }

    /// <summary>What comes about from now on isn't what he had set out for.</summary>
    public void Arrive() => goal = null;

    private sealed class Feat
    {
        public int Count { get; set; }

        /// <summary>After how many steps he has done it last, or set out for it.</summary>
        public int Time { get; set; }

        /// <summary>The steps before the last such order.</summary>
        public List<Step> Last { get; set; } = [];

        /// <summary>The best ones that are known.</summary>
        public List<Step> Way { get; private set; } = [];

        /// <summary>Their number, and more each time that he has tried them. No better way costs more.</summary>
        public int Cost { get; set; } = int.MaxValue;

        public void Learn(int cost)
        {
            if (cost <= Cost && Last.Count > 0)
                (Way, Cost) = (Last, cost);
        }
    }
}
