using System.Collections;

namespace Saltmere.Tests;

/// <summary>What was logged on any thread. Who goes through it sees the lines that were there when he began.</summary>
public sealed class LogLines : IReadOnlyList<string>
{
    private readonly List<string> lines = [];

    public int Count => Copy().Count;

    public string this[int index] => Copy()[index];

    public void Add(string line)
    {
        lock (lines)
            lines.Add(line);
    }

    public void Clear()
    {
        lock (lines)
            lines.Clear();
    }

    public bool Exists(Predicate<string> match) => Copy().Exists(match);

    public List<string> FindAll(Predicate<string> match) => Copy().FindAll(match);

    public IEnumerator<string> GetEnumerator() => Copy().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private List<string> Copy()
    {
        lock (lines)
            return [.. lines];
    }
}
