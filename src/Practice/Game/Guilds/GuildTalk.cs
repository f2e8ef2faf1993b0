using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>What the members of a guild write to each other.</summary>
internal sealed class GuildTalk : IRouteGroup
{
    private const string Lines = "chat";
    private const string AnswerAt = "answer_at";
    private const string Answered = "answered";

    /// <summary>As much as the form lets players write, in bytes.</summary>
    private const int Longest = 153;

    private const int Quickest = 10;
    private const int Slowest = 40;
    private const int AnswerPause = 60;

    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.UNION_CHAT_SEND_MSG, Say);

    /// <summary>The last lines, for somebody who comes into the game. Before his role he couldn't tell his own.</summary>
    public static void Recall(Request request)
    {
        try
        {
            if (request.Server.Guilds.Of(request.Player) is { } guild)
                foreach (var line in guild.State[Lines].Elements())
                    request.Changes.Tell(M2C_UNION_CHAT_NEW_MSG, Message(line));
        }
        // He comes into the game without them.
        catch (Exception failure)
        {
            Log.Exception(failure, "Practice server, the talk of a guild");
        }
    }

    /// <summary>A member whom nobody plays says something that comes to his mind.</summary>
    public static void Remark(Request request, Guild guild, GuildMember member, long time) =>
        Add(request, guild, member, Pick(guild, "talk"), time);

    /// <summary>Somebody answers what a player has written.</summary>
    public static void Answer(Request request, Guild guild)
    {
        var time = JsonUtil.GetInt64(guild.State, AnswerAt, 0);
        if (time == 0 || time > ServerTime.Now)
            return;
        guild.State[AnswerAt] = 0;
        guild.State[Answered] = time;
        var present = guild.Members.Where(member => !member.Person.IsPlayed).ToArray();
        if (present.Length > 0)
            Add(
                request,
                guild,
                ServerDice.Shared.GetItems(present, 1)[0],
                Pick(guild, "answers", request.Player["role"]["nick"]),
                time
            );
    }

    private static Reply Say(Request request)
    {
        var text = request.Text("chat_msg");
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        // Blanks come as wider characters than they were typed.
        if (
            text.Trim() == ""
            || System.Text.Encoding.UTF8.GetByteCount(text.Replace('\u00a0', ' ')) > Longest
        )
            return Reply.Refuse("length");
        var own = request.Player["union"];
        if (ServerTime.Now - JsonUtil.GetInt64(own, "said", 0) < Const.CHAT_CDTIME)
            return Reply.Refuse(Refusal.TooFast);
        own["said"] = ServerTime.Now;
        Add(
            request,
            guild,
            guild.Find(request.Player.Id)!,
            text,
            ServerTime.Now,
            GuildNews.Number(request.Connection.Account)
        );
        var earliest = JsonUtil.GetInt64(guild.State, Answered, 0) + AnswerPause;
        if (JsonUtil.GetInt64(guild.State, AnswerAt, 0) == 0)
            guild.State[AnswerAt] = Math.Max(
                earliest,
                ServerTime.Now + ServerDice.Shared.Next(Quickest, Slowest)
            );
        return Reply.Ok();
    }

    /// <param name="account">By which others can report him; captains have none.</param>
    private static void Add(
        Request request,
        Guild guild,
        GuildMember member,
        string text,
        long time,
        string account = ""
    )
    {
        if (text == "")
            return;
        var line = new JsonData
        {
            ["time"] = time,
            ["union_professional_title"] = member.Title,
            ["msg"] = text,
            ["nick"] = member.Person.Name,
            ["lv"] = member.Person.Level,
            ["cid"] = member.Id,
            ["orbekid"] = account,
            ["head"] = member.Person.Head,
            ["msg_type"] = 0,
        };
        guild.State[Lines] = JsonData.NewArray(
            guild.State[Lines].Elements().Append(line).TakeLast(Const.GUILD_CHAT_SAVECOUNT)
        );
        GuildNews.Send(request, guild, M2C_UNION_CHAT_NEW_MSG, Message(line));
    }

    private static JsonData Message(JsonData line) => new() { ["chat_msg"] = line };

    /// <summary>Something that nobody has said of late, as long as there is any.</summary>
    private static string Pick(Guild guild, string kind, JsonData? name = null)
    {
        var lines = FirstGuilds
            .Words(guild.Language, kind)
            .Select(line => string.Format(CultureInfo.InvariantCulture, line.ToString(), name))
            .ToList();
        var said = guild.State[Lines].Elements().Select(line => line["msg"]?.ToString());
        var fresh = lines.Except(said).OfType<string>().ToList();
        if (fresh.Count > 0)
            lines = fresh;
        return lines.Count == 0 ? "" : lines[ServerDice.Shared.Next(lines.Count)];
    }
}
