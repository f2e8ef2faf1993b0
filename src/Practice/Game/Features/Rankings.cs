using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Ranks the players of this machine by trophies, fight power and the power of their ships.</summary>
internal sealed class Rankings : IRouteGroup
{
    private const int Page = 20;

    public void AddTo(Routes routes)
    {
        routes.Add(ProtocolRoute.USER_PRIZE_RANK, request => Rank(request, Prize));
        routes.Add(ProtocolRoute.USER_PRIZE_RANK_LIST, request => List(request, Prize));
        routes.Add(ProtocolRoute.USER_FIGHT_POWER_RANK, request => Rank(request, FightPower));
        routes.Add(ProtocolRoute.USER_FIGHT_POWER_RANK_LIST, request => List(request, FightPower));
        routes.Add(
            ProtocolRoute.USER_SHIP_POWER_RANK,
            request => Rank(request, ShipPower(request))
        );
        routes.Add(
            ProtocolRoute.USER_SHIP_POWER_RANK_LIST,
            request => List(request, ShipPower(request))
        );
        routes.Add(ProtocolRoute.USER_ROLE_GET_RANK_INFO, GetRole);
    }

    private static long Prize(Player player) => JsonUtil.GetInt64(player["role"], "prize", 0);

    private static long FightPower(Player player) =>
        JsonUtil.GetInt64(player["role"], "fight_power", 0);

    private static Func<Player, long> ShipPower(Request request)
    {
        var type = request.Int("ship_type") - 1;
        return player =>
            player["role"]["ship_fight_power"]?[type] is { } power
            && long.TryParse(power.ToString(), out var number)
                ? number
                : 0;
    }

    private static List<Player> Ordered(Request request, Func<Player, long> by) =>
        [.. request.Server.Players.All.OrderByDescending(by).ThenBy(player => player.Id)];

    private static Reply Rank(Request request, Func<Player, long> by)
    {
        var rank = Ordered(request, by).IndexOf(request.Player) + 1;
        return Reply.Ok(new JsonData { ["my_rank"] = rank, ["max_rank"] = rank });
    }

    private static Reply List(Request request, Func<Player, long> by)
    {
        var size = request.Int("pagenum") is > 0 and <= 100 and var given ? given : Page;
        return Reply.Ok(
            "rank_list",
            JsonData.NewArray(
                Ordered(request, by)
                    .Skip(Math.Max(request.Int("index"), 0))
                    .Take(size)
                    .Select(Describe)
            )
        );
    }

    private static Reply GetRole(Request request)
    {
        var uid = JsonUtil.GetInt64(request.Data, "uid", 0);
        return request.Server.Players.All.FirstOrDefault(player => player.Id == uid) is { } found
            ? Reply.Ok(Describe(found))
            : Reply.Refuse("player");
    }

    private static JsonData Describe(Player player)
    {
        var role = player["role"];
        return new JsonData
        {
            ["uid"] = player.Id,
            ["name"] = role["nick"],
            ["level"] = role["level"],
            ["head"] = role["head"],
            ["prize"] = role["prize"],
            ["fight_power"] = role["fight_power"],
            ["ship_fight_power"] = role["ship_fight_power"],
            ["protect_end_time"] = role["protect_end_time"],
            ["total_ship_num"] = player["ship"]["ship_list"]!.Count,
        };
    }
}
