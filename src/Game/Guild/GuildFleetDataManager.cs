namespace Saltmere.Game.Guild;

/// <summary>The fleets that serve the guild.</summary>
public sealed class GuildFleetDataManager() : DataManager();
