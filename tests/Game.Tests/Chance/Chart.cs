namespace Saltmere.Game.Tests.Chance;

/// <summary>Where somebody has been, and which taps led him there.</summary>
internal sealed class Chart
{
    private readonly Dictionary<string, SortedDictionary<string, string>> ways = [];

    /// <summary>How often something was done at each place, which is a scene and a window.</summary>
    public SortedDictionary<string, int> Places { get; } = new(StringComparer.Ordinal);

    public void Count(string place) => Places[place] = Places.GetValueOrDefault(place) + 1;

    /// <summary>Notes where a tap led. It may lead elsewhere next time, as whatever closes a window does.</summary>
    public void Learn(string from, string tap, string to)
    {
        if (!ways.TryGetValue(from, out var taps))
            ways[from] = taps = new(StringComparer.Ordinal);
        taps[tap] = to;
    }

    /// <summary>Any scene that can be reached, and there the window where least was done.</summary>
    public string FindGoal(string from, Random random)
    {
        var scenes = FindBack(from)
            .Keys.GroupBy(place => place.Split(' ')[0])
            .OrderBy(scene => scene.Key, StringComparer.Ordinal)
            .ToList();
        return scenes[random.Next(scenes.Count)].MinBy(Places.GetValueOrDefault)!;
    }

    /// <summary>The first tap on the shortest way between two places; null where none is known.</summary>
    public string? FindTap(string from, string to)
    {
        var back = FindBack(from);
        if (from == to || !back.ContainsKey(to))
            return null;
        while (back[to] != from)
            to = back[to];
        return ways[from].First(way => way.Value == to).Key;
    }

    /// <summary>Forgets a tap that isn't to be had any more.</summary>
    public void Forget(string from, string tap) => ways[from].Remove(tap);

    /// <summary>All places that can be reached, each with the one before it.</summary>
    private Dictionary<string, string> FindBack(string from)
    {
        var back = new Dictionary<string, string> { [from] = from };
        var open = new Queue<string>([from]);
        while (open.TryDequeue(out var place))
            if (ways.TryGetValue(place, out var taps))
                foreach (var next in taps.Values)
                    if (back.TryAdd(next, place))
                        open.Enqueue(next);
        return back;
    }
}
