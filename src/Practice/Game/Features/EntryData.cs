using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>What a client loads right after it has entered, one feature after another.</summary>
internal sealed class EntryData : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        Give(routes, ProtocolRoute.USER_ROLE_INFO, "role");
        Give(routes, ProtocolRoute.USER_CARBON_INFO, "carbon", "carbon_list");
        Give(routes, ProtocolRoute.USER_BUILD_INFO, "building", "island_list", "build_list");
        Give(routes, ProtocolRoute.MAIL_GETINFO, "mail");
        Give(routes, ProtocolRoute.SHOP_GET_INFO, "role_shop", "roleshop_card_list");
        Give(routes, ProtocolRoute.USER_SHIP_INFO, "ship", "ship_list");
        Give(routes, ProtocolRoute.USER_FLEET_INFO, "fleet", "fleet_list");
        Give(routes, ProtocolRoute.USER_BAG_INFO, "bag", "gun_list", "equip_list", "plane_list");
        Give(routes, ProtocolRoute.USER_CAPTAIN_INFO, "captain", "captain_list");
        Give(routes, ProtocolRoute.USER_SAILOR_INFO, "sailor", "sailor_list");
        Give(
            routes,
            ProtocolRoute.USER_DAILY_TASK,
            "daily_task",
            "complete_task_list",
            "current_task_list"
        );
        routes.Add(ProtocolRoute.CLI_SYNC_SERVER_TIME, _ => Reply.Ok("server_time", ServerTime));
    }

    private static long ServerTime => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Answers a feature's part of the state under its name, with the lists that clients count on.</summary>
    private static void Give(Routes routes, string route, string feature, params string[] lists) =>
        routes.Add(
            route,
            request =>
            {
                var part = request.Player[feature];
                foreach (var list in lists)
                    part[list] ??= JsonData.NewArray();
                return Reply.Ok(feature, part);
            }
        );
}
