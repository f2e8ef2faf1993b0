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

    /// <summary>The rivals have their places among those who play here.</summary>
    private static List<Player> Ordered(Request request, Func<Player, long> by)
    {
        var rivals = request.Server.Rivals;
        return
        [
            .. request
                .Server.Players.All.Concat(rivals.Ids.Select(id => rivals.Find(id)!))
                .OrderByDescending(by)
                .ThenBy(player => player.Id),
        ];
    }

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
                    .Select(player => Describe(request, player))
            )
        );
    }

    private static Reply GetRole(Request request) =>
        Opponents.Find(request.Server, request.Int("uid")) is { } found
            ? Reply.Ok("role", Describe(request, found.Owner))
            : Reply.Refuse("player");

    /// <summary>Lists of ships have the best of each kind; -1 is the power of a kind without ships.</summary>
    private static JsonData Describe(Request request, Player player)
    {
        var role = player["role"];
        var guild = request.Server.Guilds.Of(player);
        var best = new Shipyard(request.Server.Tables).GetStrongest(player);
        return new JsonData
        {
            ["uid"] = player.Id,
            ["name"] = role["nick"],
            ["level"] = role["level"],
            ["head"] = role["head"],
            ["prize"] = role["prize"],
            ["fight_power"] = role["fight_power"],
            ["ship_fight_power"] = OfShips(ship => JsonUtil.GetInt32(ship, "fight_power", -1)),
            ["ship_id_list"] = OfShips(ship => JsonUtil.GetInt32(ship, "ship_id", 0)),
            ["ship_type_list"] = OfShips(ship => JsonUtil.GetInt32(ship, "type", 0)),
            ["ship_name_list"] = OfShips(ship => JsonUtil.GetString(ship, "name", "")),
            ["protect_end_time"] = role["protect_end_time"],
            ["total_ship_num"] = player["ship"]["ship_list"]!.Count,
            ["arena_section"] = JsonUtil.GetInt32(role, "arena_section", 0),
            ["arena_rankings"] = JsonUtil.GetInt32(role, "arena_rankings", 0),
            ["union_name"] = guild?.Name ?? "",
            ["code_name"] = guild?.Code ?? "",
        };

        JsonData OfShips(Func<JsonData?, JsonData> value) => JsonData.NewArray(best.Select(value));
    }
}
