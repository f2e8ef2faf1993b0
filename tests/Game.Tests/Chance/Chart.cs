namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// What somebody has done, and what came of it: what he could do next, or an order that his server carried out.
/// </summary>
internal sealed class Chart
{
    /// <summary>Of so many times, more than one has to bring something: much comes by itself meanwhile.</summary>
    private const int Chance = 3;

    /// <summary>Of more acts than that no way is sure enough to be taken.</summary>
    private const int FarthestWay = 20;

    /// <summary>After so many acts it sets out for the same order again.</summary>
    private const int Pause = 1800;

    /// <summary>What was begun and left goes on after so many.</summary>
    private const int Interval = 100;

    /// <summary>These end the name of a deed that isn't a tap.</summary>
    public const string Held = " held";
    public const string Dragged = " dragged";

    /// <summary>How often each thing was done or came about, or as if it had been.</summary>
    private readonly SortedDictionary<string, int> deeds = new(StringComparer.Ordinal);

    /// <summary>How often something was there after something else was done.</summary>
    private readonly Dictionary<string, Dictionary<string, int>> causes = [];

    /// <summary>The window in which each thing was seen last.</summary>
    private readonly Dictionary<string, string> homes = [];

    /// <summary>How often anything new was there after it.</summary>
    private readonly Dictionary<string, int> fruits = [];

    /// <summary>Acts that count as if they had been done in a window, as what is there can't be reached.</summary>
    private readonly Dictionary<string, int> shunned = [];

    private readonly SortedDictionary<string, Order> orders = new(StringComparer.Ordinal);

    /// <summary>How many orders were carried out by it.</summary>
    private readonly Dictionary<string, int> yields = [];

    /// <summary>How often each order was carried out.</summary>
    public IEnumerable<(string Order, int Count)> Orders =>
        orders.Select(order => (order.Key, order.Value.Count));

    /// <summary>How often something was done in each window.</summary>
    public SortedDictionary<string, int> Visits { get; } = new(StringComparer.Ordinal);

    public void Count(string window) => Visits[window] = Visits.GetValueOrDefault(window) + 1;

    /// <summary>How often something was done, wherever it was.</summary>
    public int CountOf(string deed) => deeds.GetValueOrDefault(deed);

    public void Do(string deed) => deeds[deed] = CountOf(deed) + 1;

    /// <summary>Somebody sets out for an order, or for a deed.</summary>
    public void SetOut(string goal, int now)
    {
        if (orders.TryGetValue(goal, out var order))
            order.Due = now + order.Pause;
    }

    /// <summary>Something has come between.</summary>
    public void PutOff(string goal, int now)
    {
        if (orders.TryGetValue(goal, out var order))
            order.Due = now + Interval;
    }

    /// <summary>It couldn't be done: the next try comes after twice as long.</summary>
    public void GiveUp(string goal, int now)
    {
        if (orders.TryGetValue(goal, out var order))
        {
            order.Due = now + (order.Pause *= 2);
            return;
        }
        deeds[goal] = CountOf(goal) * 2 + 1;
        if (homes.TryGetValue(goal, out var home))
            shunned[home] = shunned.GetValueOrDefault(home) + ActsIn(home) + 1;
    }

    public void See(string thing, string window) => homes[thing] = window;

    public string? HomeOf(string thing) => homes.GetValueOrDefault(thing);

    /// <summary>What a deed is done with.</summary>
    public static string ThingOf(string deed) =>
        deed.EndsWith(Held) ? deed[..^Held.Length]
        : deed.EndsWith(Dragged) ? deed[..^Dragged.Length]
        : deed;

    /// <summary>Notes what wasn't there before something was done.</summary>
    /// <param name="isFirst">Whether that has brought nothing else yet.</param>
    public void Bring(string deed, IEnumerable<string> news, bool isFirst)
    {
        if (isFirst)
            fruits[deed] = fruits.GetValueOrDefault(deed) + 1;
        foreach (var each in news)
        {
            deeds.TryAdd(each, 0);
            if (!causes.TryGetValue(each, out var known))
                causes[each] = known = [];
            known[deed] = known.GetValueOrDefault(deed) + 1;
        }
    }

    /// <summary>An order was carried out.</summary>
    public void Accept(string order, Course course, int now)
    {
        if (!orders.TryGetValue(order, out var known))
            orders[order] = known = new Order { Course = course };
        if (course.Last is { } deed)
        {
            yields[deed] = yields.GetValueOrDefault(deed) + 1;
            if (known.Pause > Pause || known.Course.Last == null)
                known.Course = course;
        }
        known.Count++;
        known.Pause = Pause;
        known.Due = now + Pause;
    }

    /// <summary>What to do one after the other for a goal.</summary>
    public Course CourseTo(string goal) =>
        orders.TryGetValue(goal, out var order) ? order.Course : new Course([], [goal]);

    /// <summary>How often it was done without an order that came of it.</summary>
    public int VanityOf(string deed) => CountOf(deed) - yields.GetValueOrDefault(deed);

    /// <summary>Whether it mostly leads nowhere, as what closes a window does.</summary>
    public bool IsBarren(string deed) =>
        CountOf(deed) > 1 && fruits.GetValueOrDefault(deed) * Chance <= CountOf(deed);

    /// <summary>
    /// Mostly an order that is due, best one that is at hand and else the one that is due for longest; or what was done least
    /// in the window that is known least.
    /// </summary>
    /// <param name="now">In acts.</param>
    /// <param name="isAtHand">Whether a deed could be done at once.</param>
    public string? FindGoal(Random random, int now, Func<string, bool> isAtHand)
    {
        var due = orders.Where(order => order.Value.Course.Last != null && order.Value.Due <= now);
        if (random.Next(3) > 0 && due.Any())
            return due.MinBy(order =>
                (!isAtHand(order.Value.Course.Steps[0]), order.Value.Due)
            ).Key;
        return homes
            .ToLookup(home => home.Value, home => home.Key)
            .MinBy(window => ActsIn(window.Key))
            ?.MinBy(thing => (CountOf(thing), random.Next()));
    }

    private int ActsIn(string window) =>
        Visits.GetValueOrDefault(window) + shunned.GetValueOrDefault(window);

    /// <summary>What to do now so that a goal comes about with the fewest acts; null where nothing is known to help.</summary>
    public string? FindNext(string goal, Func<string, bool> isPossible)
    {
        var costs = new Dictionary<string, double> { [goal] = 0 };
        var open = new PriorityQueue<string, double>([(goal, 0)]);
        while (open.TryDequeue(out var deed, out var cost))
        {
            if (isPossible(deed))
                return deed;
            if (cost > costs[deed])
                continue;
            foreach (var (cause, count) in causes.GetValueOrDefault(ThingOf(deed)) ?? [])
            {
                // It takes so many tries, or more where few were made.
                var sum = cost + (CountOf(cause) + 1) / (double)count;
                if (sum > FarthestWay || sum >= costs.GetValueOrDefault(cause, double.MaxValue))
                    continue;
                costs[cause] = sum;
                open.Enqueue(cause, sum);
            }
        }
        return null;
    }

    private sealed class Order
    {
        public required Course Course { get; set; }
        public int Count { get; set; }
        public int Pause { get; set; }
        public int Due { get; set; }
    }
}
