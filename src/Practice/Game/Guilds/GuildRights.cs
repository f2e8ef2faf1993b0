using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Data.GuildPriviledgeType;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// What the holders of each title may do. The president may do everything, and decides what the others may; until he does, the usual
/// rules hold.
/// </summary>
internal sealed class GuildRights : IRouteGroup
{
    private const string Rights = "rights";
    private const string Shares = "shares";

    /// <summary>The lowest title that usually has each right.</summary>
    private static readonly Dictionary<int, int> usual = new()
    {
        [TRANSFER] = GuildPosition.President,
        [EDIT_BASIC_INFO] = GuildPosition.VicePresident,
        [SET_PERMISSION] = GuildPosition.President,
        [SET_RES_PERCENT] = GuildPosition.President,
        [EDIT_BULLETIN] = GuildPosition.VicePresident,
        [MEMBER_MANAGE] = GuildPosition.VicePresident,
        [START_FIGHT] = Titles.Lowest,
        [CONSTRUCT_BUILD] = GuildPosition.Cadre,
        [UPGRADE_BUILD] = GuildPosition.Cadre,
        [CHANGE_BUILD] = GuildPosition.Cadre,
        [COLLECT_RES] = Titles.Lowest,
        [SKILL_STUDY] = GuildPosition.Cadre,
        [FORMATION_SET] = GuildPosition.Cadre,
    };

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_PERMISSION_LIST, SetRights);
        routes.AddChange(ProtocolRoute.GUILD_RES_PERCENT, SetShares);
        routes.AddChange(ProtocolRoute.GUILD_PRIVILEGE_SETTING, SetAttackers);
    }

    /// <summary>The player's guild, if his title has a right there.</summary>
    public static Guild? Find(Request request, int right) =>
        request.Server.Guilds.Of(request.Player) is { } guild
        && Of(guild, guild.Find(request.Player.Id)!.Title).Contains(right)
            ? guild
            : null;

    /// <summary>An entry for each title, the president's first.</summary>
    public static JsonData Describe(Guild guild) =>
        JsonData.NewArray(
            Enumerable
                .Range(GuildPosition.President, Titles.Lowest)
                .Select(title => new JsonData
                {
                    ["res_percent"] = guild.Part(Shares).Int($"{title}"),
                    ["permission_list"] = ToList(Of(guild, title)),
                })
        );

    private static IReadOnlyList<int> Of(Guild guild, int title) =>
        title != GuildPosition.President && guild.Part(Rights)[$"{title}"] is { } chosen
            ? [.. chosen.Items.Select(right => right.ToInt32())]
            : [.. usual.Where(each => title <= each.Value).Select(each => each.Key)];

    private static void Set(Guild guild, int title, IEnumerable<int> rights) =>
        guild.Part(Rights)[$"{title}"] = ToList(rights);

    private static JsonData ToList(IEnumerable<int> numbers) =>
        JsonData.NewArray(numbers.Select(number => (JsonData)number));

    /// <summary>Nobody gives what he doesn't have, nor to those beside or above him.</summary>
    private static Reply SetRights(Request request)
    {
        if (Find(request, SET_PERMISSION) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        var own = guild.Find(request.Player.Id)!.Title;
        var title = request.Int("position");
        var rights = Numbers(request, "permission_list").Distinct().ToList();
        if (title <= own || title > Titles.Lowest || rights.Except(Of(guild, own)).Any())
            return Reply.Refuse(Refusal.Title);
        Set(guild, title, rights);
        GuildNews.TellGroup(request, guild);
        return Reply.Ok();
    }

    private static Reply SetShares(Request request) =>
        Find(request, SET_RES_PERCENT) is { } guild
            ? SetShares(request, guild, "res_percent_list")
            : Reply.Refuse(Refusal.Title);

    /// <summary>Percents for the titles from the president's on.</summary>
    private static Reply SetShares(Request request, Guild guild, string list)
    {
        var shares = Numbers(request, list);
        if (shares.Count > Titles.Lowest || shares.Any(share => share is < 0 or > 100))
            return Reply.Refuse("percent");
        foreach (var (at, share) in shares.Index())
            guild.Part(Shares)[$"{at + GuildPosition.President}"] = share;
        GuildNews.TellGroup(request, guild);
        return Reply.Ok();
    }

    /// <summary>Names the titles that may begin attacks, and the shares of all.</summary>
    private static Reply SetAttackers(Request request)
    {
        if (Find(request, SET_PERMISSION) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        var attackers = Numbers(request, "attack_limit");
        for (var title = guild.Find(request.Player.Id)!.Title + 1; title <= Titles.Lowest; title++)
            Set(
                guild,
                title,
                Of(guild, title)
                    .Where(right => right != START_FIGHT)
                    .Concat(attackers.Contains(title) ? [START_FIGHT] : [])
            );
        return SetShares(request, guild, "profit_percent");
    }

    private static List<int> Numbers(Request request, string list) =>
        [.. JsonUtil.GetValues(request.Data, list).Select(each => each.ToInt32())];
}
