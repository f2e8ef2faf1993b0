using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>The guild's corps.</summary>
public sealed class GuildCorpsDataManager() : DataManager()
{
    /// <summary>The player's own corps; 0 without one.</summary>
    public int ID => JsonUtil.GetInt32(Data, "id", 0);
}
