using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>How the war stands, as the map tells it.</summary>
public sealed class GuildWarState(JsonData? data)
{
    /// <summary>The other guild; 0 before the first war.</summary>
    public int EnemyId = JsonUtil.GetInt32(data, "union_id", 0);
    public string EnemyName = JsonUtil.GetString(data, "name", "")!;

    /// <summary>From Monday until its end.</summary>
    public bool IsOn = JsonUtil.GetBool(data, "is_on", false);

    /// <summary>When attacks begin.</summary>
    public int BeginTime = JsonUtil.GetInt32(data, "begin_time", 0);
    public int EndTime = JsonUtil.GetInt32(data, "end_time", 0);

    /// <summary>The guild that has won the last one.</summary>
    public int Winner = JsonUtil.GetInt32(data, "winner", 0);

    /// <summary>The damage that the player's fleets have done, and the coins that he gets for it.</summary>
    public int Hurt = JsonUtil.GetInt32(data, "hurt", 0);
    public int Coin = JsonUtil.GetInt32(data, "coin", 0);
}
