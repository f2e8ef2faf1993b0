namespace Saltmere.Game.Social;

/// <summary>What was said in the chat.</summary>
public sealed class ChatDataManager() : DataManager();
