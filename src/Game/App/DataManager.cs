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
}
