namespace Saltmere.Game.Campaigns;

/// <summary>The player's place and fights in the arena.</summary>
public sealed class ArenaDataManager() : DataManager();
