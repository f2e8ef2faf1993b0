using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Hands out what mines and wells have made since the player last came.</summary>
internal sealed class Mines : IRouteGroup
{
    private const int Hour = 3600;

    public void AddTo(Routes routes)
    {
        foreach (
            var route in new[]
            {
                ProtocolRoute.BUILDING_WELL_GAIN,
                ProtocolRoute.BUILDING_GOLDMINE_GAIN,
                ProtocolRoute.BUILDING_STEELMINE_GAIN,
                ProtocolRoute.BUILDING_ALUMINUMMINE_GAIN,
            }
        )
            routes.AddChange(route, CollectOne);
        routes.AddChange(ProtocolRoute.BUILDING_ONE_KEY_HARVEST, CollectAll);
    }

    private static Reply CollectOne(Request request)
    {
        if (
            Construction.Find(request) is not { } building
            || MinedResource.OfBuilding(building.Int("type")) is not { } resource
        )
            return Reply.Refuse("mine");
        return Reply.Ok("add_num", Collect(request, building, resource));
    }

    private static Reply CollectAll(Request request)
    {
        var result = new JsonData();
        foreach (var resource in MinedResource.All)
            result["add_" + resource.Member] = Construction
                .All(request.Player)
                .Where(building => building.Int("type") == resource.Building)
                .Sum(building => Collect(request, building, resource));
        return Reply.Ok(result);
    }

    /// <summary>What the stores can't take stays in the mine, which goes on as soon as it has room.</summary>
    private static long Collect(Request request, JsonData building, MinedResource resource)
    {
        var role = request.Player["role"];
        var owned = JsonUtil.GetInt64(role, resource.Member, 0);
        var room = PortSums.RoomFor(request, resource);
        long hourly = PortSums.Of(request).GetYield(resource.Building, building.Int("lv"));
        var made = MinedResource.Held(hourly, ServerTime.Now - building.Int("gain_time"));
        if (made == 0 || room == 0)
            return 0;
        var taken = Math.Min(made, room);
        building["gain_time"] = ServerTime.Now - (made - taken) * Hour / hourly;
        role[resource.Member] = owned + taken;
        request.TellRole();
        request.Tell(Inventory.Building, building);
        if (taken > 0)
        {
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_RECEIVE_RES, resource.Reward);
            if (resource.Reward == RewardType.OIL)
                Achievements.Count(request, OIL_COLLECTED);
        }
        return taken;
    }
}
