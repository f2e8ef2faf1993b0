using Saltmere.Core.Events;
using Saltmere.Core.Json;

namespace Saltmere.Game;

/// <summary>Base of the managers that hold a part of the player's data; windows observe the feature named here.</summary>
public abstract class DataManager(string? feature = null)
{
    /// <summary>What the server sent last.</summary>
    public JsonData Data { get; private set; } = new();

    /// <summary>Takes the server's data over and tells the observers when all of it is in.</summary>
    public void Init(JsonData? jo)
    {
        if (jo != null)
            Read(jo);
        if (feature != null)
            PushEventNotifyCenter.Instance.FireChangeEvent(feature);
    }

    protected virtual void Read(JsonData jo) => Data = jo;

    /// <summary>Takes over only the members that came.</summary>
    protected void Merge(JsonData? jo)
    {
        foreach (var (name, value) in jo?.Members ?? [])
            Data[name] = value;
    }
}

/// <summary>The parts of a long list that came ahead of its reply, in which they take the list's own place.</summary>
public sealed class ListAhead(string member)
{
    private readonly List<JsonData> waiting = [];

    public void Add(JsonData item) => waiting.Add(item);

    public void PutInto(JsonData jo)
    {
        if (waiting.Count == 0)
            return;
        jo[member] = JsonData.NewArray(waiting);
        waiting.Clear();
    }
}
