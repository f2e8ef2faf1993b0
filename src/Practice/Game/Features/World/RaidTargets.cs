using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>Whose ports lie within a player's reach, and what a raid there would bring.</summary>
internal sealed class RaidTargets : IRouteGroup
{
    /// <summary>Clients count down from the last change of ports to the next one.</summary>
    private const int Day = 86400;

    /// <summary>Whom the player has sent away since midnight.</summary>
    private const string Sent = "pvp_sent_list";

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.PVP_ISLAND,
            request => Reply.Ok("pvp_island", List(request))
        );
        routes.AddChange(ProtocolRoute.PVP_REFRESH, Refresh);
        routes.Add(ProtocolRoute.PVP_RES_PREVIEW, Preview);
        routes.Add(
            ProtocolRoute.PVP_DETECT,
            request =>
                PortAt(request) is { } port
                    ? Reply.Ok(port.Describe())
                    : Reply.Refuse(Refusal.NobodyThere)
        );
    }

    /// <summary>The offered ports; each day others come.</summary>
    public static JsonData List(Request request)
    {
        var own = request.Player["pvp_island"];
        var refreshed = ServerDay.Midnight - Day;
        if (own.Int("pvp_refresh_time") != refreshed)
        {
            own["pvp_refresh_time"] = refreshed;
            own["pvp_manual_refresh_count"] = 0;
            own["pvp_island_list"] = JsonData.NewArray();
            own[Sent] = JsonData.NewArray();
        }
        var places = Seas.Open(request).SelectMany(sea => FightItems.Ids(sea.PvpIslandList));
        foreach (var place in places)
            if (Find(request, place) == null && Choose(request) is { } port)
                own["pvp_island_list"]!.Add(Describe(place, port));
        // Those who play here grow, and may be safe by now.
        foreach (var offered in own["pvp_island_list"]!.Items)
            if (Opponents.Find(request.Server, EnemyOf(offered)) is { HasAccount: true } port)
                Take(offered, Describe(offered.Int("pvp_island_id"), port));
        return own;
    }

    /// <summary>Those who are offered now.</summary>
    public static IEnumerable<GuardedPort> Offered(Request request) =>
        JsonUtil
            .GetValues(List(request), "pvp_island_list")
            .Select(each => Opponents.Find(request.Server, EnemyOf(each)))
            .OfType<GuardedPort>();

    /// <summary>The port at the place that a request names.</summary>
    public static GuardedPort? PortAt(Request request) =>
        Find(request, request.Int("pvp_island_id")) is { } offered
            ? Opponents.Find(request.Server, EnemyOf(offered))
            : null;

    /// <summary>What there is to take. Raided stores fill again within ten hours.</summary>
    public static JsonData Loot(Request request, GuardedPort port, int stars)
    {
        if (port.HasAccount)
            return Plunder.Of(request.Server, port, stars);
        var raided = request.Player["pvp_island"]["raided"];
        var since = ServerTime.Now - raided.Int($"{port.Owner.Id}");
        return Plunder.Of(
            request.Server,
            port,
            stars,
            Math.Min(1, since / (double)Const.RESOURCES_MAX_TIME)
        );
    }

    private static int EnemyOf(JsonData offered) => offered.Int("enemy_id");

    private static JsonData? Find(Request request, int place) =>
        JsonUtil
            .GetValues(request.Player["pvp_island"], "pvp_island_list")
            .FirstOrDefault(each => each.Int("pvp_island_id") == place);

    /// <summary>Nobody who is offered already; whom he has sent away only when there is no other.</summary>
    private static GuardedPort? Choose(Request request)
    {
        var own = request.Player["pvp_island"];
        var offered = JsonUtil.GetValues(own, "pvp_island_list").Select(EnemyOf).ToHashSet();
        var sent = JsonUtil.GetValues(own, Sent).Select(id => id.ToInt32());
        return Opponents.Choose(request, offered.Union(sent).ToHashSet())
            ?? Opponents.Choose(request, offered);
    }

    private static JsonData Describe(int place, GuardedPort port) =>
        new()
        {
            ["pvp_island_id"] = place,
            ["pvp_island_type"] = place,
            ["enemy_id"] = port.Owner.Id,
            ["enemy_name"] = port.Name,
            ["enemy_lv"] = port.Level,
            ["is_in_protect"] = port.ProtectedUntil > ServerTime.Now,
            ["enemy_island_type"] = port.Owner["building"]["island_list"]?[0]?["type"],
            ["protect_time"] = port.ProtectedUntil,
        };

    private static void Take(JsonData target, JsonData from)
    {
        foreach (var (name, value) in from.Members)
            target[name] = value;
    }

    /// <summary>Puts another into a place, the first time a day for nothing.</summary>
    private static Reply Refresh(Request request)
    {
        var own = List(request);
        var place = request.Int("island_id");
        if (Find(request, place) is not { } offered)
            return Reply.Refuse(Refusal.NobodyThere);
        var count = own.Int("pvp_manual_refresh_count");
        if (request.Int("is_refresh_all") == 0)
        {
            var price = Math.Min(count * Const.PVP_REFRESH_BASE_COST, Const.PVP_REFRESH_MAX_COST);
            if (!Wallet.Pay(request, "diamond", price))
                return Reply.Refuse(Refusal.Diamonds);
            own[Sent]!.Add(EnemyOf(offered));
            if (Choose(request) is not { } other)
                return Reply.Refuse(Refusal.NobodyThere);
            own["pvp_manual_refresh_count"] = ++count;
            Take(offered, Describe(place, other));
        }
        var answer = new JsonData
        {
            ["pvp_manual_refresh_count"] = count,
            ["pvp_refresh_time"] = own["pvp_refresh_time"],
        };
        Take(answer, offered);
        return Reply.Ok(answer);
    }

    private static Reply Preview(Request request) =>
        PortAt(request) is { } port
            ? Reply.Ok(
                new JsonData
                {
                    ["reward_list"] = Loot(request, port, Const.PVP_START_MAX_NUM),
                    ["fight_power"] = port.Power,
                }
            )
            : Reply.Refuse(Refusal.NobodyThere);
}
