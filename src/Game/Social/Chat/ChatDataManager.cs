using Saltmere.Core.Json;

namespace Saltmere.Game.Social;

/// <summary>What was said in the guild since the login, the oldest first. The time stands where nobody spoke for a while.</summary>
public sealed class ChatDataManager
{
    private const int MaxSize = 100;
    private const int TimeInterval = 300;

    private int LastTime;

    public List<ChatItemData> ChatDataList { get; } = [];

    public int LastMessageTime => LastTime;

    public void AddChatData(JsonData? message)
    {
        if (message == null)
            return;
        var line = new ChatItemData();
        line.Init(message);
        if (line.Time - LastTime >= TimeInterval)
            AddTimeData(line.Time);
        LastTime = line.Time;
        Add(line);
    }

    public ChatItemData? GetLastChatData() => ChatDataList.LastOrDefault();

    public void CheckChatCount()
    {
        if (ChatDataList.Count >= MaxSize)
            ChatDataList.RemoveAt(0);
    }

    public void AddTimeData(int time)
    {
        var line = new ChatItemData();
        line.InitTimeData(time);
        Add(line);
    }

    private void Add(ChatItemData line)
    {
        CheckChatCount();
        ChatDataList.Add(line);
    }
}
