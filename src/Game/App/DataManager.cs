using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>Base of the managers that hold a part of the player's data.</summary>
/// <param name="feature">What windows observe to hear of changes.</param>
/// <param name="entryPoint">The scripts' function that hears of them too.</param>
public abstract class DataManager(
    string? feature = null,
    Func<HotLua_FunctionList, LuaFunction?>? entryPoint = null
)
{
    /// <summary>What the server sent last.</summary>
    public JsonData Data { get; private set; } = new();

    /// <summary>Takes the server's data over and tells the observers when all of it is in.</summary>
    public void Init(JsonData? jo)
    {
        if (jo != null)
            Read(jo);
        Tell();
    }

    /// <summary>Tells of a change. A manager whose notice scripts know by a name lets it go through that.</summary>
    protected virtual void Tell()
    {
        if (feature != null)
            PushEventNotifyCenter.Instance.FireChangeEvent(feature);
        entryPoint?.Invoke(HotLua_FunctionList.Instance).Tell();
    }

    protected virtual void Read(JsonData jo) => Data = jo;

    /// <summary>
    /// Takes over only the members that came. Of the lists named here only those entries came that are new, have
    /// changed or, marked "del", are gone; each is known by its id.
    /// </summary>
    protected void Merge(JsonData? jo, params ReadOnlySpan<(string Name, string Id)> lists)
    {
        foreach (var (name, value) in jo?.Members ?? [])
        {
            var id = "";
            foreach (var list in lists)
                if (list.Name == name)
                    id = list.Id;
            Data[name] = id == "" ? value : MergeList(Data[name], value, id);
        }
    }

    private static JsonData MergeList(JsonData? known, JsonData sent, string id)
    {
        var entries = new OrderedDictionary<int, JsonData>();
        foreach (var entry in known?.Items ?? [])
            entries[JsonUtil.GetInt32(entry, id, 0)] = entry;
        foreach (var entry in sent.Items)
        {
            var key = JsonUtil.GetInt32(entry, id, 0);
            if (JsonUtil.GetBool(entry, "del", false))
                entries.Remove(key);
            else if (!entries.TryAdd(key, entry))
                foreach (var (name, value) in entry.Members)
                    entries[key][name] = value;
        }
        return JsonData.NewArray(entries.Values);
    }
}

/// <summary>Lists of which the server sends only what is new, has changed or, marked "del", is gone.</summary>
public static class SentChanges
{
    /// <summary>Takes the changes over.</summary>
    /// <param name="idName">The member that has an entry's id.</param>
    /// <returns>What is new.</returns>
    public static List<T> Take<T>(
        this List<T> own,
        IEnumerable<JsonData> sent,
        string idName,
        Func<T, int> idOf,
        Action<T, JsonData> read
    )
        where T : class, new()
    {
        var added = new List<T>();
        foreach (var entry in sent)
        {
            var id = JsonUtil.GetInt32(entry, idName, 0);
            var item = own.Find(each => idOf(each) == id);
            if (JsonUtil.GetBool(entry, "del", false))
            {
                own.Remove(item!);
                continue;
            }
            if (item == null)
            {
                own.Add(item = new T());
                added.Add(item);
            }
            read(item, entry);
        }
        return added;
    }
}

/// <summary>The parts of a long list that came ahead of its reply, in which they take the list's own place.</summary>
public sealed class ListAhead(string member)
{
    private readonly List<JsonData> waiting = [];

    public void Add(JsonData item) => waiting.Add(item);

    /// <summary>The list: the parts, or what came with the reply where there are none.</summary>
    public IReadOnlyList<JsonData> Take(JsonData? jo)
    {
        if (waiting.Count == 0)
            return JsonUtil.GetValues(jo, member);
        JsonData[] parts = [.. waiting];
        waiting.Clear();
        return parts;
    }
}
