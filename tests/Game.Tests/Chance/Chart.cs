namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// What somebody has seen and done at each place, which is a scene, a window and a question, and where it led him.
/// </summary>
internal sealed class Chart
{
    /// <summary>Of so many taps one has to lead somewhere to be a way there.</summary>
    private const int Rarity = 5;

    /// <summary>Of so many, more than one has to bring something about: much comes about by itself meanwhile.</summary>
    private const int Chance = 3;

    /// <summary>What was seen at a place, and how often a tap on it led where.</summary>
    private readonly Dictionary<string, SortedDictionary<string, Dictionary<string, int>>> places =
    [];

    private readonly Dictionary<string, int> deeds = [];

    /// <summary>How often something came about by a thing.</summary>
    private readonly Dictionary<string, int> fruits = [];

    /// <summary>How often something was done in each window.</summary>
    public SortedDictionary<string, int> Visits { get; } = new(StringComparer.Ordinal);

    public void Count(string window) => Visits[window] = Visits.GetValueOrDefault(window) + 1;

    /// <summary>How often something was done with a thing, wherever it was.</summary>
    public int CountOf(string thing) => deeds.GetValueOrDefault(thing);

    public void Do(string thing) => deeds[thing] = CountOf(thing) + 1;

    public void Reap(string thing) => fruits[thing] = fruits.GetValueOrDefault(thing) + 1;

    /// <summary>Notes that there is something to do.</summary>
    public void See(string place, string thing) => WaysOf(place, thing);

    /// <summary>Notes where a tap led. It may lead elsewhere next time, as whatever closes a window does.</summary>
    public void Learn(string from, string thing, string to)
    {
        var ways = WaysOf(from, thing);
        ways[to] = ways.GetValueOrDefault(to) + 1;
    }

    /// <summary>Whether a thing was ever used at a place.</summary>
    public bool Knows(string place, string thing) => WaysOf(place, thing).Count > 0;

    /// <summary>Whether a tap on a thing mostly leads back there, and brings nothing about.</summary>
    public bool IsWayOut(string from, string thing, string back) =>
        ShareOf(WaysOf(from, thing), back) * 2 > 1 && !IsFruitful((from, thing));

    /// <summary>
    /// What was done least of all that can be reached, or half of the time of what lies in any one scene, as in a fight.
    /// </summary>
    public (string Place, string Thing)? FindGoal(string from, Random random)
    {
        var known = FindBack(from, _ => false)
            .Keys.Where(places.ContainsKey)
            .SelectMany(place => places[place].Keys.Select(thing => (Place: place, Thing: thing)))
            .ToList();
        if (random.Next(2) == 0 && known.Count > 0)
        {
            var scenes = known.Select(SceneOf).Distinct().ToList();
            var scene = scenes[random.Next(scenes.Count)];
            known = known.FindAll(each => SceneOf(each) == scene);
        }
        var least = known.ToLookup(each => CountOf(each.Thing)).MinBy(same => same.Key);
        return least == null ? null : random.GetItems([.. least], 1)[0];
    }

    /// <summary>The first tap on the shortest way between two places; null where none is known.</summary>
    /// <param name="isClosed">Taps that aren't possible now.</param>
    public string? FindTap(
        string from,
        string to,
        Func<(string Place, string Thing), bool> isClosed
    )
    {
        var back = FindBack(from, isClosed);
        if (from == to || !back.ContainsKey(to))
            return null;
        while (back[to] != from)
            to = back[to];
        return places[from]
            .Where(thing => !isClosed((from, thing.Key)))
            .MaxBy(thing => ShareOf(thing.Value, to))
            .Key;
    }

    private static string SceneOf((string Place, string Thing) what) => what.Place.Split(' ')[0];

    private bool IsFruitful((string Place, string Thing) what) =>
        fruits.GetValueOrDefault(what.Thing) * Chance > CountOf(what.Thing);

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
    private Dictionary<string, string> FindBack(
        string from,
        Func<(string Place, string Thing), bool> isClosed
    )
    {
        var back = new Dictionary<string, string> { [from] = from };
        var open = new Queue<string>([from]);
        while (open.TryDequeue(out var place))
            foreach (var (thing, ways) in places.GetValueOrDefault(place) ?? [])
                if (!isClosed((place, thing)))
                    foreach (var next in ways.Keys)
                        if (ShareOf(ways, next) * Rarity >= 1 && back.TryAdd(next, place))
                            open.Enqueue(next);
        return back;
    }
}
