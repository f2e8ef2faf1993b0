using System.Text.RegularExpressions;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>What a play by chance has come upon: each kind of fault once, with the last orders before it.</summary>
internal sealed partial class Findings
{
    private const int Remembered = 15;
    private const int Longest = 1500;
    private const double Unknown = 0.4;

    /// <summary>What was accepted no more often is still worth asking for again.</summary>
    private const int Rare = 20;

    private readonly Queue<string> trail = [];
    private readonly SortedDictionary<string, (int Count, string First)> faults = [];
    private readonly SortedDictionary<string, (int Accepted, int Refused)> routes = [];

    /// <summary>How often, and what was said last.</summary>
    private readonly SortedDictionary<
        (string Route, string Reason),
        (int Count, string Last)
    > refusals = [];

    /// <summary>What was of use in orders, for <see cref="Hints"/>.</summary>
    public Luck Luck { get; } = new();

    /// <summary>Of the play that goes on.</summary>
    public int Seed { get; set; }

    public IEnumerable<string> Faults =>
        faults.Select(fault => $"{fault.Value.Count} times: {fault.Value.First}");

    /// <summary>The routes of which none was ever accepted, with all that stood against them.</summary>
    public IEnumerable<string> NeverAccepted =>
        from route in routes
        where route.Value.Accepted == 0
        let reasons = from refusal in refusals
        where refusal.Key.Route == route.Key
        select $"\n    {refusal.Value.Count} times {refusal.Key.Reason}: {refusal.Value.Last}"
        select $"{route.Key}{string.Concat(reasons)}";

    /// <summary>The share of orders that were accepted. What never was is worth more tries than most.</summary>
    public double ShareOf(string route) =>
        routes.TryGetValue(route, out var known)
            ? known.Accepted == 0
                ? Unknown
                : (known.Accepted + 1.0) / (known.Accepted + known.Refused + 2)
            : 1;

    /// <summary>Whether there is still much to see behind a route.</summary>
    public bool IsRare(string route) => routes.GetValueOrDefault(route).Accepted < Rare;

    public override string ToString() =>
        $"{routes.Values.Sum(route => route.Accepted + route.Refused)} orders, {routes.Values.Sum(route => route.Accepted)} accepted, {faults.Count} kinds of faults";

    public void Tell(string act)
    {
        if (trail.Count == Remembered)
            trail.Dequeue();
        trail.Enqueue(Cut(act));
    }

    public void Add(string fault)
    {
        var kind = Number().Replace(fault.Split('\n')[0], "#");
        var first = faults.TryGetValue(kind, out var known)
            ? known.First
            : $"{fault}\n    with seed {Seed}, after\n    {string.Join("\n    ", trail)}";
        faults[kind] = (known.Count + 1, first);
    }

    public void Count(Order order, Reply reply)
    {
        var (accepted, refused) = routes.GetValueOrDefault(order.Route);
        routes[order.Route] = reply.IsOk ? (accepted + 1, refused) : (accepted, refused + 1);
        if (reply.IsOk)
            return;
        var refusal = (order.Route, Describe(reply));
        refusals[refusal] = (
            refusals.GetValueOrDefault(refusal).Count + 1,
            Cut(order.Body.ToJson())
        );
    }

    private static string Describe(Reply refusal) => $"{(Refusal)refusal.Code} {refusal.Error}";

    private static string Cut(string text) => text.Length > Longest ? text[..Longest] : text;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
