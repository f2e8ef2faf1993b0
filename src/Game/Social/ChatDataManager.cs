using Saltmere.Core.Json;

namespace Saltmere.Game.Social;

/// <summary>What was said last.</summary>
public sealed class ChatDataManager() : DataManager()
{
    private const int Kept = 100;

    /// <summary>The guild's messages, the oldest first.</summary>
    public List<JsonData> Messages { get; } = [];

    public void AddChatData(JsonData? message)
    {
        if (message == null)
            return;
        if (Messages.Count >= Kept)
            Messages.RemoveAt(0);
        Messages.Add(message);
    }
}
