using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Arenas;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// Ranks the captains and the players of this machine by trophies, fight power and the power of their best ships. Namesakes
/// have their rival's ships, so of the captains only the rivals are in the lists of ships.
/// </summary>
internal sealed class Rankings : IRouteGroup
{
    private const int Page = 20;
    private const int LongestPage = 100;

    private static readonly Ranking Trophies = new(
        "max_prize_rank",
        player => JsonUtil.GetInt64(player["role"], "prize", 0),
        server => server.Captains.All.Select(each => (each, (long)each.PrizeAt(ServerTime.Now)))
    );

    private static readonly Ranking FightPower = new(
        "max_fight_power_rank",
        player => JsonUtil.GetInt64(player["role"], "fight_power", 0),
        server => server.Captains.All.Select(each => (each, each.PowerAt(ServerTime.Now)))
    );

    public void AddTo(Routes routes)
    {
        Add(ProtocolRoute.USER_PRIZE_RANK, ProtocolRoute.USER_PRIZE_RANK_LIST, _ => Trophies);
        Add(
            ProtocolRoute.USER_FIGHT_POWER_RANK,
            ProtocolRoute.USER_FIGHT_POWER_RANK_LIST,
            _ => FightPower
        );
        Add(ProtocolRoute.USER_SHIP_POWER_RANK, ProtocolRoute.USER_SHIP_POWER_RANK_LIST, OfShips);
        routes.Add(ProtocolRoute.USER_ROLE_GET_RANK_INFO, GetRole);

        void Add(string place, string list, Func<Request, Ranking> by)
        {
            routes.Add(place, request => TellPlace(request, by(request)));
            routes.Add(list, request => TellPage(request, by(request)));
        }
    }

    private static Ranking OfShips(Request request)
    {
        var kind = Math.Max(request.Int("ship_type"), 1);
        return new(
            "max_ship_power_rank",
            Best,
            server =>
                server
                    .Captains.All.Where(each => each.Id == each.Rival)
                    .Select(each => (each, Best(server.Captains.PortOf(each)))),
            kind
        );

        long Best(Player player) =>
            player["role"]["ship_fight_power"].Elements().ElementAtOrDefault(kind - 1)?.ToInt32()
            ?? 0;
    }

    private static Reply TellPlace(Request request, Ranking by)
    {
        var place = by.Order(request.Server).FindIndex(each => each.Id == request.Player.Id) + 1;
        var best = by.BestOf(request.Player);
        if (place > 0 && (best == 0 || place < best))
        {
            best = place;
            request.Change(() =>
            {
                by.KeepBest(request.Player, place);
                request.TellRole();
                return Reply.Ok();
            });
        }
        return Reply.Ok(new JsonData { ["my_rank"] = place, ["max_rank"] = best });
    }

    private static Reply TellPage(Request request, Ranking by)
    {
        var size = request.Int("pagenum") is > 0 and <= LongestPage and var given ? given : Page;
        return Reply.Ok(
            "rank_list",
            JsonData.NewArray(
                by.Order(request.Server)
                    .Skip(Math.Max(request.Int("index"), 0) * size)
                    .Take(size)
                    .Select(each => Describe(request.Server, each.Id))
            )
        );
    }

    private static Reply GetRole(Request request)
    {
        var (server, id) = (request.Server, request.Int("uid"));
        return server.Captains.Find(id) != null || server.Players.Get(id).HasCharacter
            ? Reply.Ok("role", Describe(server, id))
            : Reply.Refuse(Refusal.NobodyThere);
    }

    /// <summary>Lists of ships have the best of each kind; -1 is the power of a kind without ships.</summary>
    private static JsonData Describe(GameServer server, int id)
    {
        var captain = server.Captains.Find(id);
        var player = captain == null ? server.Players.Get(id) : server.Captains.PortOf(captain);
        var role = player["role"];
        var guild = server.Guilds.Of(id);
        var best = new Shipyard(server.Tables).GetStrongest(player);
        var (prize, power) =
            captain == null
                ? (role["prize"], role["fight_power"])
                : (captain.PrizeAt(ServerTime.Now), captain.PowerAt(ServerTime.Now));
        var arena =
            captain == null
                ? new ArenaPlace(Number("arena_section"), Number("arena_rankings"))
                : server.Arena.SectionOf(server.Arena.PlaceOf(server.Arena.NumberOf(id)));
        return new JsonData
        {
            ["uid"] = id,
            ["name"] = captain?.Name ?? role["nick"],
            ["level"] = role["level"],
            ["head"] = captain?.Head ?? role["head"],
            ["prize"] = prize,
            ["fight_power"] = power,
            ["ship_fight_power"] = OfShips(ship => JsonUtil.GetInt32(ship, "fight_power", -1)),
            ["ship_id_list"] = OfShips(ship => ship.Int("ship_id")),
            ["ship_type_list"] = OfShips(ship => ship.Int("type")),
            ["ship_name_list"] = OfShips(ship => JsonUtil.GetString(ship, "name", "")),
            ["protect_end_time"] = role["protect_end_time"],
            ["total_ship_num"] = captain?.ShipCount ?? player["ship"]["ship_list"]!.Count,
            ["arena_section"] = arena.Section,
            ["arena_rankings"] = arena.Number,
            ["union_name"] = guild?.Name ?? "",
            ["code_name"] = guild?.Code ?? "",
        };

        int Number(string name) => role.Int(name);
        JsonData OfShips(Func<JsonData?, JsonData> value) => JsonData.NewArray(best.Select(value));
    }

    /// <summary>What a list goes by. Who has no ship of a kind has no place among them.</summary>
    /// <param name="Best">The role's member with the best place that the player ever had.</param>
    /// <param name="Kind">Of the ships; 0 where all count.</param>
    private sealed record Ranking(
        string Best,
        Func<Player, long> OfPlayer,
        Func<GameServer, IEnumerable<(Captain Captain, long Value)>> OfCaptains,
        int Kind = 0
    )
    {
        public List<(int Id, long Value)> Order(GameServer server) =>
            [
                .. OfCaptains(server)
                    .Select(each => (each.Captain.Id, each.Value))
                    .Concat(server.Players.All.Select(player => (player.Id, OfPlayer(player))))
                    .Where(each => Kind == 0 || each.Item2 > 0)
                    .OrderByDescending(each => each.Item2)
                    .ThenBy(each => each.Id),
            ];

        public int BestOf(Player player) =>
            Kind == 0
                ? player["role"].Int(Best)
                : player["role"][Best].Elements().ElementAtOrDefault(Kind - 1)?.ToInt32() ?? 0;

        public void KeepBest(Player player, int place)
        {
            if (Kind == 0)
                player["role"][Best] = place;
            else
                player["role"][Best] = JsonData.NewArray(
                    player["role"]
                        [Best]
                        .Elements()
                        .Select((best, at) => at == Kind - 1 ? place : best)
                );
        }
    }
}
