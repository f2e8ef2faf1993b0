namespace Saltmere.Game.Guild;

/// <summary>The player's guild and its members.</summary>
public sealed class GuildDataManager() : DataManager("OnGuild");
