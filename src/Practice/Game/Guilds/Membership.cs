using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Who is in a guild: founding and joining, titles, and leaving.</summary>
internal sealed class Membership : IRouteGroup
{
    /// <summary>Those up to this title decide on members.</summary>
    private const int Deciding = GuildPosition.VicePresident;
    public const int Lowest = GuildPosition.OldMember;

    /// <summary>Templates of mails.</summary>
    private const int ExpelledMail = 15001;
    private const int PromotedMail = 15002;
    private const int DemotedMail = 15003;
    private const int PresidentMail = 15004;
    private const int EndedMail = 15005;
    private const int FirstGuildMail = 15006;

    private const string Own = "union";

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_CREATE, Found);
        routes.AddChange(ProtocolRoute.GUILD_APPLY_JOIN, Apply);
        routes.AddChange(
            ProtocolRoute.GUILD_ENTRY_ACCEPT,
            request => Accept(request, Applicant(request))
        );
        routes.AddChange(
            ProtocolRoute.GUILD_REFUSE,
            request => Refuse(request, Applicant(request))
        );
        routes.AddChange(ProtocolRoute.GUILD_ENTRY_ACCEPT_ALL, AcceptAll);
        routes.AddChange(ProtocolRoute.GUILD_REFUSE_ALL, RefuseAll);
        routes.AddChange(ProtocolRoute.GUILD_UP_PROFESSIONAL_TITLE, request => Raise(request, -1));
        routes.AddChange(ProtocolRoute.GUILD_DOWN_PROFESSIONAL_TITLE, request => Raise(request, 1));
        routes.AddChange(ProtocolRoute.GUILD_KICK_MEMBER, Expel);
        routes.AddChange(ProtocolRoute.GUILD_QUIT, Quit);
    }

    /// <summary>Takes somebody in, whoever decided on it.</summary>
    public static void Join(Request request, Guild guild, int person, long time = 0)
    {
        foreach (var other in request.Server.Guilds.All)
            other.Refuse(person);
        var member = guild.Add(person, Lowest);
        GuildNews.Note(request, guild, GuildEvent.Joined, time, member.Person.Name);
        GuildNews.TellGroup(request, guild);
        if (person == request.Player.Id)
            Arrive(request);
    }

    /// <summary>
    /// The player's own data follow what the guilds' book says: others may have taken him in or expelled him meanwhile.
    /// </summary>
    public static void Arrive(Request request)
    {
        var role = request.Player["role"];
        var guild = request.Server.Guilds.Of(request.Player);
        if (JsonUtil.GetInt32(role, "union_id", 0) == (guild?.Id ?? 0))
            return;
        role["union_id"] = guild?.Id ?? 0;
        request.TellRole();
        TellStanding(request);
        if (guild == null || JsonUtil.GetBool(request.Player[Own], "rewarded", false))
            return;
        request.Player[Own]["rewarded"] = true;
        Mailbox.Give(
            request,
            request.Player,
            FirstGuildMail,
            JsonData.NewArray(
                new JsonData
                {
                    ["reward_type"] = RewardType.UNIONCOIN,
                    ["reward_id"] = 0,
                    ["reward_num"] = Const.UNION_FRIST_JOIN_REWARD,
                }
            ),
            guild.Name
        );
    }

    /// <summary>Tells a player what he is and has in his guild.</summary>
    public static void TellStanding(Request request)
    {
        var member = request.Server.Guilds.Of(request.Player)?.Find(request.Player.Id);
        var role = request.Player["role"];
        foreach (
            var (name, value) in new[]
            {
                ("position", member?.Title ?? GuildPosition.NotMember),
                ("attack_num", member?.Attacks ?? 0),
                ("victory_num", member?.Victories ?? 0),
                (GuildPurse.Coins, GuildPurse.Owned(request.Player)),
                ("contribution", JsonUtil.GetInt32(role, GuildPurse.Points, 0)),
            }
        )
            request.Changes.TellValue(ProtocolEvent.ON_GUILD_CHANGED, name, value);
    }

    private static Reply Found(Request request)
    {
        var (player, book) = (request.Player, request.Server.Guilds);
        var (name, code) = (request.Text("name"), request.Text("code"));
        if (book.Of(player) != null)
            return Reply.Refuse(Refusal.InGuild);
        if (GuildSettings.FindFault(request, null, name, code) is { } fault)
            return Reply.Refuse(fault);
        if (!Wallet.Pay(request, "diamond", Const.UNION_CREATE_NEED_DIAMOND))
            return Reply.Refuse(Refusal.Diamonds);
        var guild = book.Add(name, code, request.Int("badge"), request.Int("language"));
        guild.State["is_check"] = request.Int("is_check") == 0 ? 0 : 1;
        guild.State["prize_limit"] = request.Int("prize_limit");
        if (!GuildSettings.AreRows(request, guild))
            return Reply.Refuse("setting");
        guild.SetBuilding(GuildBuildType.MAIN_FORT, 1, 0);
        foreach (var other in book.All)
            other.Refuse(player.Id);
        guild.Add(player.Id, GuildPosition.President);
        GuildNews.Note(request, guild, GuildEvent.Founded, $"{player["role"]["nick"]}");
        GuildLife.Begin(guild);
        Arrive(request);
        return Reply.Ok();
    }

    private static Reply Apply(Request request)
    {
        var (player, book) = (request.Player, request.Server.Guilds);
        if (book.Find(request.Int("union_id")) is not { } guild)
            return Reply.Refuse(Refusal.GuildGone);
        if (book.Of(player) != null)
            return Reply.Refuse(Refusal.InGuild);
        if (guild.IsFull)
            return Reply.Refuse(Refusal.GuildFull);
        if (JsonUtil.GetInt64(player["role"], "prize", 0) < guild.CupsNeeded)
            return Reply.Refuse(Refusal.FewTrophies);
        var left = JsonUtil.GetInt64(player[Own], "left", 0);
        if (ServerTime.Now - left < Const.UNION_REJOIN_COLDTIME)
            return Reply.Refuse(Refusal.JustLeft);
        if (!guild.IsReviewed)
        {
            GuildLife.Begin(guild);
            Join(request, guild, player.Id);
        }
        else
            guild.Apply(player.Id, ServerTime.Now);
        return Reply.Ok("is_join", !guild.IsReviewed);
    }

    private static int Applicant(Request request) =>
        (int)JsonUtil.GetInt64(request.Data, "apply_cid", 0);

    /// <summary>The guild in which the player decides on members.</summary>
    private static Guild? Decided(Request request) =>
        request.Server.Guilds.Of(request.Player) is { } guild
        && guild.Find(request.Player.Id)!.Title <= Deciding
            ? guild
            : null;

    private static Reply Accept(Request request, int person)
    {
        if (Decided(request) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        if (guild.Applicants.All(each => each.Id != person))
            return Reply.Refuse(Refusal.NobodyThere);
        if (guild.IsFull)
            return Reply.Refuse(Refusal.GuildFull);
        GuildNews.Note(
            request,
            guild,
            GuildEvent.Accepted,
            $"{request.Player["role"]["nick"]}",
            Person.Of(request.Server, person).Name
        );
        Join(request, guild, person);
        return Reply.Ok();
    }

    private static Reply Refuse(Request request, int person) =>
        Decided(request) is not { } guild ? Reply.Refuse(Refusal.Title)
        : guild.Refuse(person) ? Reply.Ok()
        : Reply.Refuse(Refusal.NobodyThere);

    /// <summary>As many as there is room for, those first who came first.</summary>
    private static Reply AcceptAll(Request request)
    {
        if (Decided(request) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        if (guild.IsFull)
            return Reply.Refuse(Refusal.GuildFull);
        foreach (var (person, _) in guild.Applicants)
            if (!guild.IsFull)
                Accept(request, person);
        return RefuseAll(request);
    }

    private static Reply RefuseAll(Request request)
    {
        if (Decided(request) is not { } guild)
            return Reply.Refuse(Refusal.Title);
        foreach (var (person, _) in guild.Applicants)
            guild.Refuse(person);
        return Reply.Ok();
    }

    /// <summary>The member whom the player may promote, demote or expel: he has to stand above him.</summary>
    private static GuildMember? Below(Request request, Guild? guild, string id) =>
        guild?.Find((int)JsonUtil.GetInt64(request.Data, id, 0)) is { } member
        && member.Title > guild.Find(request.Player.Id)!.Title
            ? member
            : null;

    /// <param name="steps">-1 is a step up.</param>
    private static Reply Raise(Request request, int steps)
    {
        var guild = Decided(request);
        if (Below(request, guild, "cid") is not { } member)
            return Reply.Refuse(Refusal.Title);
        var title = member.Title + steps;
        if (title > Lowest || title <= guild!.Find(request.Player.Id)!.Title)
            return Reply.Refuse(Refusal.Title);
        if (!guild.HasRoomAt(title))
            return Reply.Refuse(Refusal.TitleFull);
        member.Title = title;
        Tell(request, guild, member, $"{request.Player["role"]["nick"]}", steps < 0, 0);
        return Reply.Ok();
    }

    /// <summary>Notes a new title, and writes to its holder.</summary>
    public static void Tell(
        Request request,
        Guild guild,
        GuildMember member,
        string by,
        bool isHigher,
        long time
    )
    {
        var title = GuildNews.Number(member.Title);
        GuildNews.Note(
            request,
            guild,
            isHigher ? GuildEvent.Promoted : GuildEvent.Demoted,
            time,
            by,
            member.Person.Name,
            title
        );
        if (!member.Person.IsPlayed)
            return;
        Mailbox.Notify(
            request,
            member.Person.Port,
            isHigher ? PromotedMail : DemotedMail,
            guild.Name
        );
        TellTitle(request, member);
    }

    private static void TellTitle(Request request, GuildMember member)
    {
        if (member.Id == request.Player.Id)
            TellStanding(request);
        else if (member.Person.Connection is { } connection)
            request.Changes.OnceSaved(() =>
                connection.Push(
                    ProtocolEvent.ON_GUILD_CHANGED,
                    new JsonData { ["position"] = member.Title }
                )
            );
    }

    private static Reply Expel(Request request)
    {
        var guild = Decided(request);
        if (Below(request, guild, "kick_cid") is not { } member)
            return Reply.Refuse(Refusal.Title);
        guild!.Remove(member.Id);
        WarWeek.Leave(request, guild, member.Id);
        GuildNews.Note(
            request,
            guild,
            GuildEvent.Expelled,
            $"{request.Player["role"]["nick"]}",
            member.Person.Name
        );
        GuildNews.TellGroup(request, guild);
        if (member.Person.IsPlayed)
            Mailbox.Notify(request, member.Person.Port, ExpelledMail, guild.Name);
        return Reply.Ok();
    }

    private static Reply Quit(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        Leave(request, guild);
        return Reply.Ok();
    }

    /// <summary>Takes the player out of all guilds' lists.</summary>
    public static void Forget(Request request)
    {
        foreach (var guild in request.Server.Guilds.All)
            guild.Refuse(request.Player.Id);
        if (request.Server.Guilds.Of(request.Player) is { } own)
            Leave(request, own);
    }

    private static void Leave(Request request, Guild guild)
    {
        var (player, book) = (request.Player, request.Server.Guilds);
        var wasPresident = guild.President!.Id == player.Id;
        guild.Remove(player.Id);
        WarWeek.Leave(request, guild, player.Id);
        player[Own]["left"] = ServerTime.Now;
        if (guild.Count == 0)
        {
            book.Remove(guild);
            Mailbox.Notify(request, player, EndedMail, guild.Name);
        }
        else
        {
            GuildNews.Note(request, guild, GuildEvent.Left, $"{player["role"]["nick"]}");
            if (wasPresident)
                Follow(request, guild);
            GuildNews.TellGroup(request, guild);
        }
        Arrive(request);
    }

    private static void Follow(Request request, Guild guild)
    {
        var next = guild.Successor!;
        next.Title = GuildPosition.President;
        TellTitle(request, next);
        foreach (var member in guild.Members)
            if (member.Person.IsPlayed)
                Mailbox.Notify(request, member.Person.Port, PresidentMail, next.Person.Name);
    }
}
