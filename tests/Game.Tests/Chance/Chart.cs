namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// What somebody has seen and done at each place, which is a scene, a window and a question, and where it led him.
/// </summary>
internal sealed class Chart
{
    /// <summary>Of so many taps one has to lead somewhere to be a way there.</summary>
    private const int Rarity = 5;

    /// <summary>What was seen at a place, and how often a tap on it led where.</summary>
    private readonly Dictionary<string, SortedDictionary<string, Dictionary<string, int>>> places =
    [];

    private readonly Dictionary<string, int> deeds = [];

    /// <summary>How often something was done in each window.</summary>
    public SortedDictionary<string, int> Visits { get; } = new(StringComparer.Ordinal);

    public void Count(string window) => Visits[window] = Visits.GetValueOrDefault(window) + 1;

    /// <summary>How often something was done with a thing, wherever it was.</summary>
    public int CountOf(string thing) => deeds.GetValueOrDefault(thing);

    public void Do(string thing, int times = 1) => deeds[thing] = CountOf(thing) + times;

    /// <summary>Notes that there is something to do.</summary>
    public void See(string place, string thing) => WaysOf(place, thing);

    /// <summary>Notes where a tap led. It may lead elsewhere next time, as whatever closes a window does.</summary>
    public void Learn(string from, string thing, string to)
    {
        var ways = WaysOf(from, thing);
        ways[to] = ways.GetValueOrDefault(to) + 1;
    }

    /// <summary>What was done least of all that can be reached, half of the time in one scene only: some have little to do.</summary>
    public (string Place, string Thing)? FindGoal(string from, Random random)
    {
        var known = FindBack(from).Keys.Where(places.ContainsKey).ToList();
        var scenes = known.Select(SceneOf).Distinct().ToList();
        if (scenes.Count > 0 && random.Next(2) == 0)
        {
            var scene = scenes[random.Next(scenes.Count)];
            known.RemoveAll(place => SceneOf(place) != scene);
        }
        var things = known
            .SelectMany(place => places[place].Keys.Select(thing => (Place: place, Thing: thing)))
            .ToLookup(each => CountOf(each.Thing));
        return things.Count == 0
            ? null
            : random.GetItems([.. things.MinBy(same => same.Key)!], 1)[0];
    }

    /// <summary>The first tap on the shortest way between two places; null where none is known.</summary>
    public string? FindTap(string from, string to)
    {
        var back = FindBack(from);
        if (from == to || !back.ContainsKey(to))
            return null;
        while (back[to] != from)
            to = back[to];
        return places[from].MaxBy(thing => ShareOf(thing.Value, to)).Key;
    }

    private static string SceneOf(string place) => place.Split(' ')[0];

    private static double ShareOf(Dictionary<string, int> ways, string to) =>
        ways.GetValueOrDefault(to) / (double)Math.Max(ways.Values.Sum(), 1);

    private Dictionary<string, int> WaysOf(string place, string thing)
    {
        if (!places.TryGetValue(place, out var things))
            places[place] = things = new(StringComparer.Ordinal);
        if (!things.TryGetValue(thing, out var ways))
            things[thing] = ways = [];
        return ways;
    }

    /// <summary>All places that can be reached, each with the one before it.</summary>
    private Dictionary<string, string> FindBack(string from)
    {
        var back = new Dictionary<string, string> { [from] = from };
        var open = new Queue<string>([from]);
        while (open.TryDequeue(out var place))
            foreach (var (_, ways) in places.GetValueOrDefault(place) ?? [])
            foreach (var next in ways.Keys)
                if (ShareOf(ways, next) * Rarity >= 1 && back.TryAdd(next, place))
                    open.Enqueue(next);
        return back;
    }
}
