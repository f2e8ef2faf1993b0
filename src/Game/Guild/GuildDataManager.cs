using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The player's guild and its members.</summary>
public sealed class GuildDataManager()
    : DataManager(ProtocolFeature.OnGuild, scripts => scripts.CB_OnGuildChange)
{
    /// <summary>The kind of the newest entry in the guild's log.</summary>
    public int NewLogType { get; private set; }

    /// <summary>The player's own coins of the guild.</summary>
    public int UnionCoin => JsonUtil.GetInt32(Data, "union_coin", 0);

    /// <summary>Whether the server has told of the guild since the login.</summary>
    public bool IsGetInfo { get; private set; }

    public void InitBaseInfo(JsonData? jo)
    {
        Merge(jo);
        IsGetInfo = true;
    }

    public void UpdateBuild(JsonData? jo) => Merge(jo);

    public void getNewLog(int logType) => NewLogType = logType;
}
