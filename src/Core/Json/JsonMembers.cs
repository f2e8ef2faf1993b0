/*
 * Stores an object's members in one list and finds them by name, with a scan up to eight members
 * and through a dictionary of positions above that. Find builds the dictionary at the first lookup
 * that needs it. Once built, it must hold the place of each name in the list, so code that changes
 * the list has to update it or drop it.
 */
using System.Runtime.InteropServices;

namespace Saltmere.Core.Json;

/// <summary>An object's members in their order. Most objects have few, and those need no index.</summary>
/// <param name="make">Answers for names that nobody has set.</param>
internal sealed class JsonMembers(int capacity, Func<string, JsonData?>? make = null)
{
    private const int FewMembers = 8;

    private readonly List<KeyValuePair<string, JsonData>> list = new(capacity);
    private Dictionary<string, int>? index;

    public int Count => list.Count;

    public IReadOnlyList<KeyValuePair<string, JsonData>> List => list;

    public JsonData? Get(string name) =>
        Find(name) is var at and >= 0 ? list[at].Value
        : make == null ? null
        : Make(name);

    /// <summary>Replaces the value of a name in its place, or appends it.</summary>
    public void Set(string name, JsonData value)
    {
        var at = Find(name);
        if (at >= 0)
        {
            list[at] = new(name, value);
            return;
        }
        list.Add(new(name, value));
        index?.Add(name, list.Count - 1);
    }

    public bool Remove(string name)
    {
        var at = Find(name);
        if (at < 0)
            return false;
        list.RemoveAt(at);
        // The members behind the removed one have moved up by one, so the stored positions no
        // longer hold.
        index = null;
        return true;
    }

    private JsonData? Make(string name)
    {
        var made = make!(name);
        // What was made is kept, and the next Get returns the same value; after a null, make is
        // asked again.
        if (made != null)
            Set(name, made);
        return made;
    }

    private int Find(string name)
    {
        if (list.Count > FewMembers)
            return (index ??= MakeIndex()).GetValueOrDefault(name, -1);
        var members = CollectionsMarshal.AsSpan(list);
        for (var i = 0; i < members.Length; i++)
            if (members[i].Key == name)
                return i;
        return -1;
    }

    private Dictionary<string, int> MakeIndex()
    {
        var made = new Dictionary<string, int>(list.Count * 2);
        // Add throws on a repeated name, so this relies on Set appending only names that Find
        // didn't see.
        for (var i = 0; i < list.Count; i++)
            made.Add(list[i].Key, i);
        return made;
    }
}
