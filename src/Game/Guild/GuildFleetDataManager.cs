using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>The fleets that serve the guild.</summary>
public sealed class GuildFleetDataManager() : DataManager()
{
    public void InitUpdate(JsonData? jo) => Init(jo);

    /// <summary>The corps that the player's fleets belong to.</summary>
    public IEnumerable<int> GetCorpsIds() =>
        (JsonUtil.GetJsonList(Data, "fleet_list") ?? [])
            .Select(fleet => JsonUtil.GetInt32(fleet, "corps_id", 0))
            .Where(id => id != 0);
}
