using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Arenas;
using Saltmere.Practice.Game.Features.World;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>
/// Warns a player whose refitted ship has put her port, or a fleet in which she sails, over its limit. The warning stands
/// until he has read it.
/// </summary>
internal sealed class TonnageAlarms : IRouteGroup
{
    private const string Alarms = "tonnage_overload_alarm";
    private const int OfPort = 1;
    private const int OfIsland = 2;
    private const int OfArena = 3;
    private const int OfFleet = 5;
    private const int WithNumber = 2;

    private static readonly int[] names =
    [
        Language.FLEET_TEAM_ONE,
        Language.FLEET_TEAM_TWO,
        Language.FLEET_TEAM_THREE,
    ];

    public void AddTo(Routes routes) =>
        routes.AddChange(ProtocolRoute.FLEET_READ_ALARM_MSG, Forget);

    public static void Check(Request request, JsonData ship)
    {
        var (id, player) = (ship["ship_id"]!.ToInt32(), request.Player);
        if (IsUsed(ShipUse.Port))
        {
            var port = player["building"]
                ["build_list"]
                .Elements()
                .FirstOrDefault(building => Stations.Ids(building, Stations.Ships).Contains(id));
            if (port != null)
                Warn(
                    request,
                    OfPort,
                    port["build_id"]!.ToInt32(),
                    Language.MILITARYPORT_TITLE,
                    Stations.OverloadOf(
                        request,
                        port,
                        Stations.Ids(port, Stations.Ships).Where(each => each != 0)
                    )
                );
        }
        if (
            IsUsed(ShipUse.ResourceIsland)
            && SeaIsland.Open(request).FirstOrDefault(each => each.IsOwn) is { } island
        )
            Warn(
                request,
                OfIsland,
                island.Row.Id,
                Language.RESOURCE_FLEET_DES,
                Fleets.OverloadOf(request, ResourceIslands.Guard(player))
            );
        foreach (var (at, name) in names.Index())
            if (
                Fleets.ShipsOf(player, at + 1) is var fleet
                && fleet.Exists(each => each.Ship["ship_id"]!.ToInt32() == id)
            )
                Warn(request, OfFleet, at + 1, name, Fleets.OverloadOf(request, fleet));
        if (IsUsed(ShipUse.Arena))
            Warn(
                request,
                OfArena,
                0,
                Language.SERVER_DEF_FLEET_ARENA,
                ArenaOwnFleets.OverloadOf(request)
            );

        bool IsUsed(ShipUse use) => ship["use_status"]!.Items[(int)use].ToBoolean();
    }

    private static void Warn(Request request, int fleetType, int place, int name, int overload)
    {
        var others = Others(request, fleetType, place);
        if (overload > 0)
        {
            var alarm = new JsonData
            {
                ["msg_type"] = WithNumber,
                ["fleet_type"] = fleetType,
                ["object_id"] = place,
                ["event_id"] = place,
                ["param_list"] = JsonData.NewArray(name, overload),
            };
            others.Add(alarm);
            request.Changes.Tell(
                enumLuaOpCodeGame.M2C_FLEET_TONNAGE_ALARM_INFO,
                new JsonData { [Alarms] = alarm }
            );
        }
        request.Player["role"][Alarms] = JsonData.NewArray(others);
    }

    private static Reply Forget(Request request)
    {
        request.Player["role"][Alarms] = JsonData.NewArray(
            Others(request, request.Int("fleet_type"), request.Int("event_id"))
        );
        return Reply.Ok();
    }

    private static List<JsonData> Others(Request request, int fleetType, int eventId) =>
        [
            .. request
                .Player["role"][Alarms]
                .Elements()
                .Where(alarm =>
                    alarm.Int("fleet_type") != fleetType || alarm.Int("event_id") != eventId
                ),
        ];
}
