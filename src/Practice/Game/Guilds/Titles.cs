using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Who holds which title in a guild, and how it passes from one president to the next.</summary>
internal sealed class Titles : IRouteGroup
{
    public const int Lowest = GuildPosition.OldMember;

    /// <summary>Templates of mails.</summary>
    private const int PromotedMail = 15002;
    private const int DemotedMail = 15003;
    private const int PresidentMail = 15004;

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.GUILD_UP_PROFESSIONAL_TITLE,
            request => Give(request, "cid", title => title - 1)
        );
        routes.AddChange(
            ProtocolRoute.GUILD_DOWN_PROFESSIONAL_TITLE,
            request => Give(request, "cid", title => title + 1)
        );
        routes.AddChange(
            ProtocolRoute.GUILD_SET_POSITION,
            request => Give(request, "set_uid", _ => request.Int("position"))
        );
        routes.AddChange(ProtocolRoute.GUILD_TRANSFER, HandOver);
        routes.AddChange(ProtocolRoute.GUILD_RETIRE, Retire);
    }

    /// <summary>The member whom the player may promote, demote or expel: he has to stand above him.</summary>
    public static GuildMember? Below(Request request, Guild? guild, string id) =>
        guild?.Find(IdIn(request, id)) is { } member
        && member.Title > guild.Find(request.Player.Id)!.Title
            ? member
            : null;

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
        Note(request, guild, member, by, isHigher, time);
        if (!member.Person.IsPlayed)
            return;
        Mailbox.Notify(
            request,
            member.Person.Port,
            isHigher ? PromotedMail : DemotedMail,
            guild.Name
        );
        TellHolder(request, member);
    }

    /// <param name="former">Who has given up presiding, if he is still a member.</param>
    public static void Follow(Request request, Guild guild, int former = 0) =>
        Preside(request, guild, guild.FindSuccessor(former)!);

    private static int IdIn(Request request, string name) =>
        (int)JsonUtil.GetInt64(request.Data, name, 0);

    private static string NameOf(Request request) => $"{request.Player["role"]["nick"]}";

    private static Reply Give(Request request, string id, Func<int, int> choose)
    {
        var guild = GuildRights.Find(request, GuildPriviledgeType.MEMBER_MANAGE);
        if (Below(request, guild, id) is not { } member)
            return Reply.Refuse(Refusal.Title);
        var (before, title) = (member.Title, choose(member.Title));
        if (title > Lowest || title <= guild!.Find(request.Player.Id)!.Title)
            return Reply.Refuse(Refusal.Title);
        if (title == before)
            return Reply.Ok();
        if (!guild.HasRoomAt(title))
            return Reply.Refuse(Refusal.TitleFull);
        member.Title = title;
        Tell(request, guild, member, NameOf(request), title < before, 0);
        return Reply.Ok();
    }

    /// <summary>President and member change places, so no title gets too many holders.</summary>
    private static Reply HandOver(Request request)
    {
        var guild = GuildRights.Find(request, GuildPriviledgeType.TRANSFER);
        if (guild?.Find(request.Player.Id) is not { Title: GuildPosition.President } own)
            return Reply.Refuse(Refusal.Title);
        if (guild.Find(IdIn(request, "set_uid")) is not { } next || next.Id == own.Id)
            return Reply.Refuse(Refusal.NobodyThere);
        own.Title = next.Title;
        TellHolder(request, own);
        Preside(request, guild, next);
        Note(request, guild, next, NameOf(request), isHigher: true, 0);
        return Reply.Ok();
    }

    /// <summary>Lays down a title, and stays as a plain member.</summary>
    private static Reply Retire(Request request)
    {
        var guild = request.Server.Guilds.Of(request.Player);
        if (guild?.Find(request.Player.Id) is not { Title: < Lowest } own)
            return Reply.Refuse(Refusal.NoTitle);
        if (guild.Count == 1)
            return Reply.Refuse(Refusal.NobodyThere);
        var wasPresident = own.Title == GuildPosition.President;
        own.Title = Lowest;
        TellHolder(request, own);
        Note(request, guild, own, NameOf(request), isHigher: false, 0);
        if (wasPresident)
            Follow(request, guild, own.Id);
        return Reply.Ok();
    }

    private static void Preside(Request request, Guild guild, GuildMember next)
    {
        next.Title = GuildPosition.President;
        TellHolder(request, next);
        foreach (var member in guild.Members)
            if (member.Person.IsPlayed)
                Mailbox.Notify(request, member.Person.Port, PresidentMail, next.Person.Name);
    }

    private static void Note(
        Request request,
        Guild guild,
        GuildMember member,
        string by,
        bool isHigher,
        long time
    ) =>
        GuildNews.Note(
            request,
            guild,
            isHigher ? GuildEvent.Promoted : GuildEvent.Demoted,
            time,
            by,
            member.Person.Name,
            GuildNews.Number(member.Title)
        );

    private static void TellHolder(Request request, GuildMember member)
    {
        if (member.Id == request.Player.Id)
            Membership.TellStanding(request);
        else if (member.Person.Connection is { } connection)
            request.Changes.OnceSaved(() =>
                connection.Push(
                    ProtocolEvent.ON_GUILD_CHANGED,
                    new JsonData { ["position"] = member.Title }
                )
            );
    }
}
