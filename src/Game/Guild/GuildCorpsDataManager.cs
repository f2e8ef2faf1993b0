namespace Saltmere.Game.Guild;

/// <summary>The guild's corps.</summary>
public sealed class GuildCorpsDataManager() : DataManager();
