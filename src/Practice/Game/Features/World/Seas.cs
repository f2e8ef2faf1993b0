using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>The seas of the world map that a player has opened by his campaigns.</summary>
internal static class Seas
{
    public static IEnumerable<ConfigItemFog> Open(Request request) =>
        Open(request.Server.Tables, request.Player);

    public static IEnumerable<ConfigItemFog> Open(ConfigManager tables, Player player)
    {
        var open = player["carbon"]
            ["carbon_list"]
            .Elements()
            .Select(stage => tables.Carbon().GetItem(stage.Int("carbon_id")))
            .SelectMany(stage => FightItems.Ids(stage?.OpenFogList))
            .ToHashSet();
        return tables.Fog().GetConfig().Values.Where(sea => open.Contains(sea.Id));
    }
}
