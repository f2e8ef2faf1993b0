using Saltmere.Core.Json;

namespace Saltmere.Game.Campaigns;

/// <summary>Who cleared a stage with the weakest fleet.</summary>
public sealed class TopPlayerData(JsonData json)
{
    public int avatar = JsonUtil.GetInt32(json, "avatar", 0);
    public string player_name = JsonUtil.GetString(json, "player_name", "")!;
    public int fight_power = JsonUtil.GetInt32(json, "fight_power", 0);
}
