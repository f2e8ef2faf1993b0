using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Who is in a guild: founding and joining, titles, and leaving.</summary>
internal sealed class Membership : IRouteGroup
{
    /// <summary>Templates of mails.</summary>
    private const int ExpelledMail = 15001;
    private const int EndedMail = 15005;
    private const int FirstGuildMail = 15006;
    private const int AcceptedMail = 17400;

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
        routes.AddChange(ProtocolRoute.GUILD_REVOKE_JOIN, Withdraw);
        routes.Add(ProtocolRoute.GUILD_APPLY_UNION_LIST, Applied);
        routes.AddChange(ProtocolRoute.GUILD_KICK_MEMBER, Expel);
        routes.AddChange(ProtocolRoute.GUILD_QUIT, Quit);
        routes.AddChange(ProtocolRoute.GUILD_DISMISS, Dismiss);
    }

    /// <summary>Takes somebody in, whoever decided on it.</summary>
    public static void Join(Request request, Guild guild, int person, long time = 0)
    {
        var hasWaited = guild.Applicants.Any(each => each.Id == person);
        foreach (var other in request.Server.Guilds.All)
            other.Refuse(person);
        var member = guild.Add(person, Titles.Lowest);
        // Whoever is in his first guild is welcomed with coins as soon as he comes.
        if (hasWaited && member.Person.IsPlayed && WasInGuild(member.Person.Port))
            Mailbox.Notify(request, member.Person.Port, AcceptedMail, guild.Name);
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
        if (role.Int("union_id") == (guild?.Id ?? 0))
            return;
        role["union_id"] = guild?.Id ?? 0;
        request.TellRole();
        TellStanding(request);
        if (guild == null || WasInGuild(request.Player))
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

    private static bool WasInGuild(Player player) =>
        JsonUtil.GetBool(player[Own], "rewarded", false);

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
                ("contribution", role.Int(GuildPurse.Points)),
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
        var level = JsonUtil.GetInt32(player["role"], "level", 1);
        if (level < guild.LevelNeeded)
            return Reply.Refuse(Refusal.Level, guild.LevelNeeded, level);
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

    private static Reply Withdraw(Request request) =>
        request.Server.Guilds.Find(request.Int("union_id"))?.Refuse(request.Player.Id) == true
            ? Reply.Ok()
            : Reply.Refuse(Refusal.NobodyThere);

    /// <summary>The guilds whose answer the player awaits.</summary>
    private static Reply Applied(Request request) =>
        Reply.Ok(
            "union_list",
            JsonData.NewArray(
                request
                    .Server.Guilds.All.Where(guild =>
                        guild.Applicants.Any(each => each.Id == request.Player.Id)
                    )
                    .Select(guild => guild.Describe())
            )
        );

    private static int Applicant(Request request) =>
        (int)JsonUtil.GetInt64(request.Data, "apply_cid", 0);

    /// <summary>The guild in which the player decides on members.</summary>
    private static Guild? Decided(Request request) =>
        GuildRights.Find(request, GuildPriviledgeType.MEMBER_MANAGE);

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

    private static Reply Expel(Request request)
    {
        var guild = Decided(request);
        if (Titles.Below(request, guild, "kick_cid") is not { } member)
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
        var player = request.Player;
        var wasPresident = guild.President!.Id == player.Id;
        guild.Remove(player.Id);
        WarWeek.Leave(request, guild, player.Id);
        player[Own]["left"] = ServerTime.Now;
        if (guild.Count == 0)
        {
            End(request, guild);
            Mailbox.Notify(request, player, EndedMail, guild.Name);
        }
        else
        {
            GuildNews.Note(request, guild, GuildEvent.Left, $"{player["role"]["nick"]}");
            if (wasPresident)
                Titles.Follow(request, guild);
            GuildNews.TellGroup(request, guild);
        }
        Arrive(request);
    }

    /// <summary>Ends a guild, whoever is in it.</summary>
    private static Reply Dismiss(Request request)
    {
        var guild = request.Server.Guilds.Of(request.Player);
        if (guild?.President!.Id != request.Player.Id)
            return Reply.Refuse(Refusal.Title);
        foreach (var member in guild.Members)
        {
            guild.Remove(member.Id);
            WarWeek.Leave(request, guild, member.Id);
            if (member.Person.IsPlayed)
                Mailbox.Notify(request, member.Person.Port, EndedMail, guild.Name);
        }
        request.Player[Own]["left"] = ServerTime.Now;
        End(request, guild);
        Arrive(request);
        return Reply.Ok();
    }

    private static void End(Request request, Guild guild)
    {
        request.Server.Guilds.Remove(guild);
        request.Changes.OnceSaved(() => WarReports.Delete(request.Server, guild.Id));
    }
}
