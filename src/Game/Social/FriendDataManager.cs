namespace Saltmere.Game.Social;

/// <summary>The player's friends.</summary>
public sealed class FriendDataManager() : DataManager();
