using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>What a guild is called and says of itself, and whom it takes.</summary>
internal sealed partial class GuildSettings : IRouteGroup
{
    private const int ShortestName = 3;
    private const int CodeLength = 3;

    private static readonly string[] numbers =
    [
        "badge",
        "language",
        "prize_limit",
        "is_check",
        "join_need_lv",
    ];

    /// <summary>What a guild has to say.</summary>
    private static readonly string[] bulletins = ["des", "slogan", "notification"];

    [GeneratedRegex("^[A-Za-z0-9]+$")]
    private static partial Regex LettersAndDigits { get; }

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.GUILD_CHECK_GUILDNAME,
            request => Check(request, request.Text("union_name"), null)
        );
        routes.Add(
            ProtocolRoute.GUILD_CHECK_GUILDCODE,
            request => Check(request, null, request.Text("code_name"))
        );
        routes.AddChange(ProtocolRoute.GUILD_SET_BASIC_INFO, Set);
    }

    /// <summary>Why a guild can't have a name or a code; null when it can. Its own ones are free for it.</summary>
    public static Refusal? FindFault(Request request, Guild? own, string? name, string? code)
    {
        if (
            name != null
            && (
                name.Length < ShortestName
                || name.Length > Const.UNION_NAME_MAX
                || !PlayerStore.IsNameFit(name)
            )
        )
            return Refusal.UnfitName;
        if (code != null && (code.Length != CodeLength || !LettersAndDigits.IsMatch(code)))
            return Refusal.UnfitName;
        return request
            .Server.Guilds.All.Where(guild => guild.Id != own?.Id)
            .Any(guild => IsSame(guild.Name, name) || IsSame(guild.Code, code))
            ? Refusal.NameTaken
            : null;
    }

    /// <summary>Whether the tables know what was chosen.</summary>
    public static bool AreRows(Request request, Guild guild) =>
        request.Server.Tables.UnionIcon().GetItem(guild.Int("badge")) != null
        && request.Server.Tables.UnionLanguage().GetItem(guild.Language) != null
        && request.Server.Tables.UnionCupLimit().GetItem(guild.Int("prize_limit")) != null;

    private static bool IsSame(string one, string? other) =>
        string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    private static Reply Check(Request request, string? name, string? code) =>
        FindFault(request, request.Server.Guilds.Of(request.Player), name, code) is { } fault
            ? Reply.Refuse(fault)
            : Reply.Ok();

    /// <summary>Takes one setting; each has a request of its own.</summary>
    private static Reply Set(Request request)
    {
        var nick = $"{request.Player["role"]["nick"]}";
        var isNews = bulletins.Any(request.Data.Has);
        if (
            GuildRights.Find(
                request,
                isNews ? GuildPriviledgeType.EDIT_BULLETIN : GuildPriviledgeType.EDIT_BASIC_INFO
            )
            is not { } guild
        )
            return Reply.Refuse(Refusal.Title);
        var name = JsonUtil.GetString(request.Data, "name", null);
        var code = JsonUtil.GetString(request.Data, "code_name", null);
        if (FindFault(request, guild, name, code) is { } fault)
            return Reply.Refuse(fault);
        if (name != null)
        {
            if (name != guild.Name)
                GuildNews.Note(request, guild, GuildEvent.Renamed, nick, guild.Name, name);
            guild.State["name"] = name;
        }
        if (code != null)
            guild.State["code_name"] = code;
        foreach (var member in numbers)
            if (request.Data.Has(member))
                guild.State[member] = request.Int(member);
        if (!AreRows(request, guild))
            return Reply.Refuse("setting");
        if (request.Data.Has("badge"))
            GuildNews.Note(request, guild, GuildEvent.BadgeChanged, nick);
        if (request.Data.Has("des"))
            guild.State["des"] = Cut(request.Text("des"));
        if (request.Data.Has("slogan"))
        {
            guild.State["slogan"] = Cut(request.Text("slogan"));
            GuildNews.Note(request, guild, GuildEvent.SloganChanged, nick);
        }
        if (request.Data.Has("notification"))
        {
            guild.State["notification"] = new JsonData
            {
                ["content"] = Cut(request.Text("notification")),
                ["time"] = ServerTime.Now,
            };
            GuildNews.Note(request, guild, GuildEvent.NoticeChanged, nick);
        }
        GuildNews.TellGroup(request, guild);
        return Reply.Ok();
    }

    private static string Cut(string text) =>
        text.Length <= Const.UNION_ANNOUCEMENT_MAX ? text : text[..Const.UNION_ANNOUCEMENT_MAX];
}
