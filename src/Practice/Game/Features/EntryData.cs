using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Guilds;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>What a client loads right after it has entered, one feature after another.</summary>
internal sealed class EntryData : IRouteGroup
{
    /// <summary>Longer lists go ahead of their reply in parts of this length, so that no packet grows too big.</summary>
    private const int LongestList = 100;

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.USER_ROLE_INFO,
            request =>
            {
                GuildTalk.Recall(request);
                return Reply.Ok("role", request.Player["role"]);
            }
        );
        Give(routes, ProtocolRoute.USER_CARBON_INFO, "carbon");
        Give(routes, ProtocolRoute.MAIL_GETINFO, "mail");
        Give(routes, ProtocolRoute.SHOP_GET_INFO, "role_shop");
        Give(routes, ProtocolRoute.USER_FLEET_INFO, "fleet");
        Give(routes, ProtocolRoute.USER_CAPTAIN_INFO, "captain");
        Give(routes, ProtocolRoute.USER_SAILOR_INFO, "sailor");
        Give(routes, ProtocolRoute.SKILL_GET_INFO, "skill_list");
        Give(routes, ProtocolRoute.USER_DAILY_TASK, "daily_task");
        Give(routes, ProtocolRoute.TECHNOLOGY_GET_INFO, "technology_info");
        Give(
            routes,
            ProtocolRoute.USER_SHIP_INFO,
            "ship",
            (
                "ship_list",
                M2C_USER_SHIP_INFO_SHIP_LIST,
                part => new JsonData { ["ship_list"] = part }
            )
        );
        Give(
            routes,
            ProtocolRoute.USER_BUILD_INFO,
            "building",
            (
                "build_list",
                M2C_USER_BUILD_INFO_BUILD_LIST,
                part => new JsonData { ["building"] = new JsonData { ["build_list"] = part } }
            )
        );
        Give(
            routes,
            ProtocolRoute.USER_BAG_INFO,
            "bag",
            ("plane_list", M2C_USER_PLANE_INFO_PLANE_LIST, Bag),
            ("gun_list", M2C_USER_GUN_INFO_GUN_LIST, Bag),
            ("equip_list", M2C_USER_EQUIP_INFO_EQUIP_LIST, Bag)
        );
    }

    private static JsonData Bag(JsonData part) => new() { ["bag_list"] = part };

    private static void Give(
        Routes routes,
        string route,
        string feature,
        params (string List, enumLuaOpCodeGame Opcode, Func<JsonData, JsonData> Body)[] longLists
    ) =>
        routes.Add(
            route,
            request =>
            {
                var part = request.Player[feature];
                foreach (var (list, opcode, body) in longLists)
                {
                    var items = JsonUtil.GetJsonList(part, list) ?? [];
                    if (items.Count <= LongestList)
                        continue;
                    foreach (var chunk in items.Chunk(LongestList))
                        request.Connection.SendJson((int)opcode, body(JsonData.NewArray(chunk)));
                    part = Without(part, list);
                }
                return Reply.Ok(feature, part);
            }
        );

    private static JsonData Without(JsonData part, string list)
    {
        var rest = new JsonData();
        foreach (var (name, value) in part.Members)
            rest[name] = name == list ? JsonData.NewArray() : value;
        return rest;
    }
}
