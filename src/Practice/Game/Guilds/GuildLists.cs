using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Tells of guilds, their members and their log.</summary>
internal sealed class GuildLists : IRouteGroup
{
    private const int StrongestShips = 4;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_INFO, Info);
        routes.Add(ProtocolRoute.GUILD_JOINLIST, Offer);
        routes.Add(ProtocolRoute.GUILD_QUERY, Search);
        routes.Add(ProtocolRoute.GUILD_GET_DETAIL_INFO, Detail);
        routes.Add(
            ProtocolRoute.GUILD_GET_OWN_DETAIL_INFO,
            request =>
                request.Server.Guilds.Of(request.Player) is { } guild
                    ? Reply.Ok("union_info", guild.DescribeInFull())
                    : Reply.Refuse(Refusal.NoGuild)
        );
        routes.Add(ProtocolRoute.GUILD_RANK_LIST, Rank);
        routes.Add(ProtocolRoute.GUILD_MEMBERLIST_GET, Members);
        routes.Add(ProtocolRoute.GUILD_GET_MEMBER_DETAIL_INFO, Member);
        routes.Add(ProtocolRoute.GUILD_APPLY_LIST, Applicants);
        routes.Add(ProtocolRoute.UNION_LOG_GET_DOMAIN_LOGLIST, request => Log(request, 1));
        routes.Add(ProtocolRoute.UNION_LOG_GET_MEMBER_LOGLIST, request => Log(request, 2));
        routes.Add(
            ProtocolRoute.UNION_LOG_GET_LOGLIST_BY_MSGID,
            request => Log(request, request.Int("log_type"))
        );
    }

    private static Reply Info(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        Membership.TellStanding(request);
        GuildShop.Tell(request);
        var info = guild.DescribeToMembers();
        info[GuildPurse.Coins] = GuildPurse.Owned(request.Player);
        return Reply.Ok("union", info);
    }

    /// <summary>A page of the guilds that have room: first those that would take him, and of them the nearest in power.</summary>
    private static Reply Offer(Request request)
    {
        var own = Person.Of(request.Server, request.Player.Id).Power;
        var cups = JsonUtil.GetInt64(request.Player["role"], "prize", 0);
        var level = JsonUtil.GetInt32(request.Player["role"], "level", 1);
        var open = request
            .Server.Guilds.All.Where(guild => !guild.IsFull)
            .OrderBy(guild => guild.CupsNeeded > cups || guild.LevelNeeded > level)
            .ThenBy(guild => Math.Abs(guild.Power / guild.Count - own))
            .ToList();
        var page = Math.Clamp(request.Int("page"), 0, Const.UNION_LIST_MAX_PAGE);
        var begin = page * Const.UNION_LIST_SHOW_NUM_EVERY_PAGE;
        return Reply.Ok(
            new JsonData
            {
                ["union_list"] = Describe(open.Skip(begin)),
                ["is_last_page"] = open.Count <= begin + Const.UNION_LIST_SHOW_NUM_EVERY_PAGE,
            }
        );
    }

    private static Reply Search(Request request)
    {
        var name = request.Text("name");
        return Reply.Ok(
            "union_list",
            Describe(
                request.Server.Guilds.All.Where(guild =>
                    guild.Name.Contains(name, StringComparison.OrdinalIgnoreCase)
                    || guild.Code.Equals(name, StringComparison.OrdinalIgnoreCase)
                )
            )
        );
    }

    /// <summary>The strongest first.</summary>
    private static Reply Rank(Request request) =>
        Reply.Ok(
            "union_list",
            JsonData.NewArray(
                request
                    .Server.Guilds.All.Select(guild => guild.Describe())
                    .OrderByDescending(info => JsonUtil.GetInt64(info, "fight_power", 0))
                    .Take(Const.UNION_RANKING_LIST_MAX)
            )
        );

    private static JsonData Describe(IEnumerable<Guild> guilds) =>
        JsonData.NewArray(
            guilds.Take(Const.UNION_LIST_SHOW_NUM_EVERY_PAGE).Select(guild => guild.Describe())
        );

    private static Reply Detail(Request request) =>
        request.Server.Guilds.Find(request.Int("union_id")) is { } guild
            ? Reply.Ok(
                new JsonData { ["union_info"] = guild.Describe(), ["member_list"] = Ordered(guild) }
            )
            : Reply.Refuse(Refusal.GuildGone);

    private static Reply Members(Request request) =>
        request.Server.Guilds.Of(request.Player) is { } guild && guild.Id == request.Int("union_id")
            ? Reply.Ok(
                new JsonData
                {
                    ["my_info"] = guild.Find(request.Player.Id)!.Describe(),
                    ["member_list"] = Ordered(guild),
                    ["max_member_num"] = Const.UNION_INIT_MEMBER_NUM,
                }
            )
            : Reply.Refuse(Refusal.NoGuild);

    private static JsonData Ordered(Guild guild) =>
        JsonData.NewArray(
            guild
                .Members.OrderBy(member => member.Title)
                .ThenByDescending(member => member.Person.Power)
                .Select(member => member.Describe())
        );

    private static Reply Member(Request request)
    {
        var id = (int)JsonUtil.GetInt64(request.Data, "cid", 0);
        if (request.Server.Guilds.Of(request.Player)?.Find(id)?.Person is not { } person)
            return Reply.Refuse(Refusal.NobodyThere);
        var ships = person.Port["ship"]["ship_list"].Elements().ToList();
        return Reply.Ok(
            "member_detail",
            new JsonData
            {
                ["nick"] = person.Name,
                ["prize"] = person.Prize,
                ["fight_power"] = person.Power,
                ["ship_num"] = ships.Count,
                ["head"] = person.Head,
                ["ship_info"] = JsonData.NewArray(
                    ships
                        .Select(ship => JsonUtil.GetInt64(ship, "fight_power", 0))
                        .OrderDescending()
                        .Take(StrongestShips)
                        .Select(power => new JsonData { ["fight_power"] = power })
                ),
            }
        );
    }

    /// <summary>Everybody who opens the list of members asks; those who don't decide get an empty list.</summary>
    private static Reply Applicants(Request request)
    {
        var guild = GuildRights.Find(request, GuildPriviledgeType.MEMBER_MANAGE);
        return Reply.Ok(
            "apply_list",
            JsonData.NewArray(
                (guild?.Applicants ?? [])
                    .Select(each => Person.Of(request.Server, each.Id))
                    .Select(person => new JsonData
                    {
                        ["cid"] = person.Id,
                        ["name"] = person.Name,
                        ["prize"] = person.Prize,
                        ["fight_power"] = person.Power,
                        ["head"] = person.Head,
                    })
            )
        );
    }

    private static Reply Log(Request request, int page)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        var before = request.Data.Has("msgid") ? request.Int("msgid") : int.MaxValue;
        var count = request.Int(request.Data.Has("msgid") ? "log_num" : "item_num");
        return Reply.Ok(
            GuildNews.Read(
                request,
                guild,
                page,
                Math.Clamp(count, 1, Const.UNION_LOG_SAVE_NUM),
                before
            )
        );
    }
}
