using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Raises a guild's buildings and researches its technologies, one of each at a time; members hasten both.</summary>
internal sealed class GuildWorks : IRouteGroup
{
    private const string Today = "times";

    /// <summary>How often pieces of each quality come; later ones seldom.</summary>
    private static readonly int[] shares = [0, 12, 6, 3, 1];

    /// <summary>The role's member of each resource that hastens works.</summary>
    private static readonly Dictionary<int, string> resources = new()
    {
        [RewardType.GOLD] = "gold",
        [RewardType.STEEL] = "steel",
        [RewardType.OIL] = "oil",
        [RewardType.ALUMINUM] = "aluminum",
        [RewardType.DIAMOND] = "diamond",
    };

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.GUILD_GET_BUILD_LIST_INFO,
            request =>
                request.Server.Guilds.Of(request.Player) is { } guild
                    ? Reply.Ok(guild.DescribeBuildings())
                    : Reply.Refuse(Refusal.NoGuild)
        );
        routes.AddChange(
            ProtocolRoute.GUILD_UPGRADE,
            request => Raise(request, request.Int("build_id"))
        );
        routes.Add(ProtocolRoute.GUILD_BUILD_UPGRADE_ACCELERATE_LIST, Options);
        routes.AddChange(
            ProtocolRoute.GUILD_BUILDING_ACCELERATE,
            request => Hasten(request, request.Int("build_id"), isResearch: false)
        );
        routes.Add(ProtocolRoute.GUILD_TECHNOLOGY_GET_INFO, Technologies);
        routes.AddChange(
            ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH,
            request => Research(request, request.Int("technology_id"))
        );
        routes.Add(ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH_ACCELERATE_LIST, Options);
        routes.AddChange(
            ProtocolRoute.GUILD_TECHNOLOGY_ACCELERATE,
            request => Hasten(request, request.Int("technology_id"), isResearch: true)
        );
        routes.Dues.AddDay(request => request.Player["union"].Remove(Today));
    }

    /// <summary>The next level of a building with its price and duration; null when it can't be raised.</summary>
    public static (int Level, int Coins, int Seconds)? NextStep(Guild guild, int building)
    {
        var level = guild.LevelOf(building);
        // The price of a new building stands in the row of its first level.
        return
            guild.BuildingRow(building, level + 1) is { } next
            && next.NeedCommandPostLv <= guild.FortLevel
            && guild.BuildingRow(building, level) is { } present
            ? (level + 1, (level == 0 ? next : present).UpUnionCoin, present.UpTime)
            : null;
    }

    public static void Begin(
        Request request,
        Guild guild,
        int building,
        string by,
        (int Level, int Coins, int Seconds) step,
        long time
    )
    {
        guild.SetBuilding(building, step.Level - 1, time + step.Seconds);
        GuildNews.Note(
            request,
            guild,
            GuildEvent.WorkBegun,
            time,
            by,
            GuildNews.Number(building),
            GuildNews.Number(step.Level)
        );
        GuildNews.TellBuildings(request, guild);
    }

    /// <summary>What the guild could research now: known technologies with enough pieces, up to the centre's level.</summary>
    public static ConfigItemTechnologyUnion? Researchable(Guild guild, int technology)
    {
        var level = guild.LevelOfTechnology(technology);
        return
            level > 0
            && guild.TechnologyRow(technology, level) is { } row
            && level < row.LvMax
            && row.NeedPiece > 0
            && guild.PiecesOf(technology) >= row.NeedPiece
            && guild.LevelOf(GuildBuildType.RESEARCH_CENTER) >= row.BuildLv
            ? row
            : null;
    }

    public static void Begin(
        Request request,
        Guild guild,
        ConfigItemTechnologyUnion row,
        string by,
        long time
    )
    {
        guild.AddPieces(row.Id, -row.NeedPiece);
        guild.SetTechnology(row.Id, row.Level, time + row.UpTime);
        GuildNews.Note(
            request,
            guild,
            GuildEvent.ResearchBegun,
            time,
            by,
            GuildNews.Number(row.Id),
            GuildNews.Number(row.Level + 1)
        );
        GuildNews.TellTechnologies(request, guild);
    }

    /// <summary>Ends what is ready by then; answers whether there was anything.</summary>
    public static bool EndDue(Request request, Guild guild, long time)
    {
        var (site, subject) = (guild.Site, guild.Subject);
        var isRaised = site != 0 && guild.EndOf(site) <= time;
        var isKnown = subject != 0 && guild.EndOfTechnology(subject) <= time;
        if (isRaised)
        {
            var (level, end) = (guild.LevelOf(site) + 1, guild.EndOf(site));
            guild.SetBuilding(site, level, 0);
            guild.State["built"] = end;
            GuildNews.Note(
                request,
                guild,
                GuildEvent.BuildingRaised,
                end,
                GuildNews.Number(site),
                GuildNews.Number(level)
            );
            GuildNews.TellBuildings(request, guild);
        }
        if (isKnown)
        {
            var (level, end) = (
                guild.LevelOfTechnology(subject) + 1,
                guild.EndOfTechnology(subject)
            );
            guild.SetTechnology(subject, level, 0);
            guild.State["researched"] = end;
            GuildNews.Note(
                request,
                guild,
                GuildEvent.ResearchDone,
                end,
                GuildNews.Number(subject),
                GuildNews.Number(level)
            );
            GuildNews.TellTechnologies(request, guild);
        }
        return isRaised || isKnown;
    }

    /// <summary>Takes seconds off a work, and brings a piece of some technology.</summary>
    public static void Hasten(Request request, Guild guild, bool isResearch, int seconds)
    {
        var subject = isResearch ? guild.Subject : guild.Site;
        if (isResearch)
            guild.SetTechnology(
                subject,
                guild.LevelOfTechnology(subject),
                guild.EndOfTechnology(subject) - seconds
            );
        else
            guild.SetBuilding(subject, guild.LevelOf(subject), guild.EndOf(subject) - seconds);
        var wanted = request
            .Server.Tables.TechnologyUnion()
            .GetConfig()
            .Values.Select(levels => levels.GetValueOrDefault(0))
            .OfType<ConfigItemTechnologyUnion>()
            .Where(row => guild.LevelOfTechnology(row.Id) < row.LvMax)
            .ToList();
        if (wanted.Count > 0)
            guild.AddPieces(
                Lots.Draw(wanted, row => shares[Math.Clamp(row.Quality, 1, shares.Length - 1)]).Id,
                1
            );
    }

    internal static Reply Raise(Request request, int building)
    {
        var isNew = request.Server.Guilds.Of(request.Player)?.LevelOf(building) == 0;
        if (
            GuildRights.Find(
                request,
                isNew ? GuildPriviledgeType.CONSTRUCT_BUILD : GuildPriviledgeType.UPGRADE_BUILD
            )
            is not { } guild
        )
            return Reply.Refuse(Refusal.Title);
        if (guild.Site != 0)
            return Reply.Refuse(Refusal.Busy);
        if (NextStep(guild, building) is not { } step)
            return Reply.Refuse(Refusal.GuildFort);
        if (!GuildPurse.Pay(request, step.Coins))
            return Reply.Refuse(Refusal.GuildCoins);
        Begin(request, guild, building, $"{request.Player["role"]["nick"]}", step, ServerTime.Now);
        return Reply.Ok();
    }

    internal static Reply Research(Request request, int technology)
    {
        if (GuildRights.Find(request, GuildPriviledgeType.SKILL_STUDY) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        if (guild.Subject != 0)
            return Reply.Refuse(Refusal.Busy);
        if (Researchable(guild, technology) is not { } row)
            return Reply.Refuse(Refusal.ResearchCentre);
        if (!GuildPurse.Pay(request, row.UpUnionCoin))
            return Reply.Refuse(Refusal.GuildCoins);
        Begin(request, guild, row, $"{request.Player["role"]["nick"]}", ServerTime.Now);
        return Reply.Ok();
    }

    private static Reply Technologies(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        var (pieces, levels) = guild.DescribeTechnologies();
        return Reply.Ok(
            new JsonData
            {
                ["union_technology_piece_list"] = pieces,
                ["union_technology_list"] = new JsonData
                {
                    ["technology_industrial_revolution"] = levels,
                },
            }
        );
    }

    /// <summary>With which resources the player can hasten, and how often he has today.</summary>
    private static Reply Options(Request request) =>
        Reply.Ok(
            "times_list",
            JsonData.NewArray(
                request
                    .Server.Tables.UnionContribute()
                    .GetConfig()
                    .Keys.Select(resource => new JsonData
                    {
                        ["res_type"] = resource,
                        ["times"] = TimesOf(request.Player, resource),
                    })
            )
        );

    private static int TimesOf(Player player, int resource) =>
        player["union"][Today].Int($"{resource}");

    internal static Reply Hasten(Request request, int subject, bool isResearch)
    {
        var guild = request.Server.Guilds.Of(request.Player);
        if (guild == null || subject == 0 || subject != (isResearch ? guild.Subject : guild.Site))
            return Reply.Refuse(Refusal.WorkDone);
        return request.Data.Has("res_type")
            ? HastenForCoins(request, guild, isResearch)
            : HastenFromStores(request, guild, isResearch);
    }

    /// <summary>A member gives of his own, and earns coins.</summary>
    private static Reply HastenForCoins(Request request, Guild guild, bool isResearch)
    {
        var resource = request.Int("res_type");
        if (
            NextTime(request, resource) is not { } row
            || !resources.TryGetValue(resource, out var currency)
        )
            return Reply.Refuse(Refusal.NotOpenYet);
        if (!Wallet.Pay(request, currency, row.Cost))
            return Reply.Refuse(
                resource == RewardType.DIAMOND ? Refusal.Diamonds : Refusal.Resources
            );
        if (isResearch)
            GuildNews.Note(
                request,
                guild,
                GuildEvent.ResearchHastened,
                $"{request.Player["role"]["nick"]}",
                GuildNews.Number(guild.Subject)
            );
        GuildPurse.Gain(request, row.Reward);
        GuildPurse.Honour(request, row.Reward);
        return Hasten(request, guild, isResearch, row);
    }

    /// <summary>The first resource pays of which the guild has enough.</summary>
    private static Reply HastenFromStores(Request request, Guild guild, bool isResearch)
    {
        if (
            GuildRights.Find(
                request,
                isResearch ? GuildPriviledgeType.SKILL_STUDY : GuildPriviledgeType.UPGRADE_BUILD
            ) == null
        )
            return Reply.Refuse(Refusal.Title);
        return
            resources
                .Keys.Select(resource => NextTime(request, resource))
                .FirstOrDefault(row => row != null && GuildStores.Pay(guild, row.Id, row.Cost))
                is { } paid
            ? Hasten(request, guild, isResearch, paid)
            : Reply.Refuse(Refusal.Resources);
    }

    /// <summary>What the player's next speed-up of the day costs and brings; null when there is no more.</summary>
    private static ConfigItemUnionContribute? NextTime(Request request, int resource) =>
        request
            .Server.Tables.UnionContribute()
            .GetListItem(resource)
            ?.Values.FirstOrDefault(row => row.Times == TimesOf(request.Player, resource));

    private static Reply Hasten(
        Request request,
        Guild guild,
        bool isResearch,
        ConfigItemUnionContribute row
    )
    {
        Hasten(request, guild, isResearch, row.Addtime);
        if (!EndDue(request, guild, ServerTime.Now) && !isResearch)
            GuildNews.TellBuildings(request, guild);
        GuildNews.TellTechnologies(request, guild);
        var last = request
            .Server.Tables.UnionContribute()
            .GetListItem(row.Id)!
            .Values.Max(each => each.Times);
        var times = Math.Min(row.Times + 1, last);
        (request.Player["union"][Today] ??= new JsonData())[$"{row.Id}"] = times;
        return Reply.Ok(new JsonData { ["res_type"] = row.Id, ["times"] = times });
    }
}
