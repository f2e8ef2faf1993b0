using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>Shows the map and the fights, and takes what members choose for their defence.</summary>
internal sealed class WarLists : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_STRONGHOLD_LIST, WarRequest.Order(Map, isWar: false));
        routes.AddChange(
            ProtocolRoute.GUILD_GET_MY_STRONGHOLD_LIST,
            WarRequest.Order(
                order =>
                    Reply.Ok(
                        "stronghold_list",
                        JsonData.NewArray(
                            order
                                .War.Holds.Where(hold => hold.Owner == WarSide.Own)
                                .Select(hold => (JsonData)hold.Id)
                        )
                    ),
                isWar: false
            )
        );
        routes.AddChange(
            ProtocolRoute.GUILD_STRONGHOLD_FORMATION_SET,
            WarRequest.Order(SetFormation)
        );
        routes.AddChange(ProtocolRoute.GUILD_REPORT_INFO, WarRequest.Order(Reports, isWar: false));
        routes.AddChange(ProtocolRoute.GUILD_REPORT_REMOVE, WarRequest.Order(Hide, isWar: false));
        routes.Add(ProtocolRoute.GUILD_REPORT_READ, request => Report(request, isReplay: false));
        routes.Add(ProtocolRoute.UNION_REPORT_REPLAY, request => Report(request, isReplay: true));
        routes.AddChange(ProtocolRoute.UNION_GETSHIPHANDLER_GETINFO, Choices);
        routes.AddChange(
            ProtocolRoute.UNION_BUILDING_PORT_SET_FLEET,
            request =>
                Choose(
                    request,
                    Defences.ToTeam(request.Int("fleet_type")),
                    (defences, team) => defences.ChoosePort(team)
                )
        );
        routes.AddChange(
            ProtocolRoute.UNION_BUILDING_AIRPORT_SET_FORMATION,
            request =>
                Choose(
                    request,
                    Defences.ToTeam(request.Int("formation_type")),
                    (defences, team) => defences.ChooseAirport(team)
                )
        );
        routes.AddChange(
            ProtocolRoute.UNION_BUILDING_GUM_PLATFORM_SET_ATK_TYPE,
            request =>
                Choose(
                    request,
                    Defences.IsBattery(request.Int("build_id"))
                    && request.Int("attack_type") is >= 1 and <= 3 and var target
                        ? target
                        : null,
                    (defences, type) => defences.ChooseTarget(request.Int("build_id"), type)
                )
        );
    }

    /// <summary>The strongholds that are asked for, or all, and how the war stands.</summary>
    private static Reply Map(WarRequest order)
    {
        var war = order.War;
        var wanted = JsonUtil
            .GetValues(order.Request.Data, "stronghold_list")
            .Select(id => id.ToInt32())
            .ToHashSet();
        return Reply.Ok(
            new JsonData
            {
                ["stronghold_list"] = JsonData.NewArray(
                    war.Holds.Where(hold => wanted.Count == 0 || wanted.Contains(hold.Id))
                        .Select(hold => Describe(order, hold))
                ),
                ["war"] = new JsonData
                {
                    ["union_id"] = war.EnemyId,
                    ["name"] = war.EnemyName,
                    ["is_on"] = war.IsOn,
                    ["begin_time"] = war.Begin,
                    ["end_time"] = war.Until,
                    ["winner"] = war.Winner switch
                    {
                        WarSide.Own => war.Guild.Id,
                        WarSide.Enemy => war.EnemyId,
                        _ => 0,
                    },
                    ["hurt"] = WarPay.Of(war, order.Uid),
                    ["coin"] = WarPay.Earned(war, order.Uid).Coins,
                },
            }
        );
    }

    private static JsonData Describe(WarRequest order, Stronghold hold)
    {
        var (war, news) = (order.War, order.Course.News);
        var corps = war.Corps.Where(each => each.At == hold.Id).ToList();
        var fleets = war.Fleets.Where(fleet => fleet.Corps == 0).ToList();
        var lying = war.Guards(hold).Where(fleet => fleet.Corps == 0).ToList();
        return new JsonData
        {
            ["stronghold_id"] = hold.Id,
            ["union_id"] = news.UnionOf(hold.Owner),
            ["badge"] =
                order.Request.Server.Guilds.Find(news.UnionOf(hold.Owner))?.Int("badge") ?? 0,
            ["corps_num"] = corps.Count,
            ["formation"] = hold.Formation,
            ["build_list"] = JsonData.NewArray(hold.Building.Count == 0 ? [] : [hold.Building]),
            ["is_capital"] = hold.Id is WarMap.Capital or WarMap.EnemyCapital,
            // What attackers would meet, garrison and fleets together.
            ["fight_power"] = order.Course.Fights.PowerOf(hold, ServerTime.Now),
            ["corps_list"] = JsonData.NewArray(corps.Select(news.DescribeWay)),
            ["corps_attack_list"] = JsonData.NewArray(
                war.Corps.Where(each => each.Status == UnitStatus.ATTACK && each.Target == hold.Id)
                    .Select(news.DescribeWay)
            ),
            ["corps_move_list"] = JsonData.NewArray(
                war.Corps.Where(each =>
                        each.Status is UnitStatus.MOVE or UnitStatus.BACK && each.Target == hold.Id
                    )
                    .Select(news.DescribeWay)
            ),
            ["def_fleet_list"] = JsonData.NewArray(
                lying.Where(fleet => fleet.Status == UnitStatus.DEF).Select(news.Describe)
            ),
            ["fleet_list"] = JsonData.NewArray(
                lying.Where(fleet => fleet.Status != UnitStatus.DEF).Select(news.Describe)
            ),
            ["fleet_move_list"] = JsonData.NewArray(
                fleets
                    .Where(fleet => fleet.IsUnderWay && fleet.Target == hold.Id)
                    .Select(news.Describe)
            ),
        };
    }

    private static Reply SetFormation(WarRequest order)
    {
        if (GuildRights.Find(order.Request, GuildPriviledgeType.FORMATION_SET) == null)
            return Reply.Refuse(Refusal.Title);
        if (order.War.Hold(order.Request.Int("stronghold_id")) is not { Owner: WarSide.Own } hold)
            return Reply.Refuse("stronghold");
        hold.Formation = order.Request.Int("formation_type");
        return Reply.Ok();
    }

    /// <summary>The fights of which the guild's log still tells, without those that the player has put away.</summary>
    private static Reply Reports(WarRequest order)
    {
        var hidden = WarReports.Hidden(order.War, order.Uid);
        return Reply.Ok(
            "report_list",
            JsonData.NewArray(
                GuildNews
                    .Fights(order.War.Guild)
                    .Where(fight => !hidden.Contains(fight["report_id"]!.ToInt32()))
            )
        );
    }

    /// <summary>Others keep the report.</summary>
    private static Reply Hide(WarRequest order)
    {
        var report = order.Request.Int("report_id");
        var known = GuildNews.Fights(order.War.Guild).Select(each => each["report_id"]!.ToInt32());
        var hidden = WarReports.Hidden(order.War, order.Uid);
        if (hidden.Contains(report) || !known.Contains(report))
            return Reply.Refuse(Refusal.ReportGone);
        WarReports.Hide(order.War, order.Uid, [.. hidden.Intersect(known), report]);
        return Reply.Ok();
    }

    /// <summary>How a fight ended, or all that it takes to see it again.</summary>
    private static Reply Report(Request request, bool isReplay)
    {
        if (
            request.Server.Guilds.Of(request.Player) is not { } guild
            || WarReports.Find(request.Server, guild.Id, request.Int("report_id")) is not { } found
        )
            return Reply.Refuse(Refusal.ReportGone);
        if (!isReplay)
        {
            found.Remove("forces");
            found.Remove("seed");
        }
        return Reply.Ok("report", found);
    }

    /// <summary>Tells what is chosen; a request that names a ship team chooses it first.</summary>
    private static Reply Choices(Request request)
    {
        if (request.Data.Has("fleet_index"))
        {
            var reply = Choose(
                request,
                Defences.ToTeam(request.Int("fleet_index")),
                (defences, team) => defences.ChoosePort(team)
            );
            if (!reply.IsOk)
                return reply;
        }
        return request.Server.Guilds.Of(request.Player) is { } guild
            ? Reply.Ok(new Defences(request.Server.Tables, guild).Describe())
            : Reply.Refuse(Refusal.NoGuild);
    }

    private static Reply Choose(Request request, int? choice, Action<Defences, int> choose)
    {
        if (GuildRights.Find(request, GuildPriviledgeType.FORMATION_SET) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        if (choice == null)
            return Reply.Refuse("choice");
        choose(new Defences(request.Server.Tables, guild), choice.Value);
        return Reply.Ok();
    }
}
