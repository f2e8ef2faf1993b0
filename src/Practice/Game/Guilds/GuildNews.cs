using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Tells the members what has become of their guild, and writes its log.</summary>
internal static class GuildNews
{
    private const string Log = "log";

    public static void TellGroup(Request request, Guild guild) =>
        Tell(request, guild, ProtocolEvent.ON_GUILD_GROUP_CHANGED, guild.DescribeToMembers);

    public static void TellBuildings(Request request, Guild guild) =>
        Tell(request, guild, ProtocolEvent.ON_GUILD_BUILD_CHANGED, guild.DescribeBuildings);

    public static void TellTechnologies(Request request, Guild guild) =>
        Tell(
            request,
            guild,
            ProtocolEvent.ON_UNION_TECH_CHANGE,
            () =>
            {
                var (pieces, levels) = guild.DescribeTechnologies();
                return new JsonData
                {
                    ["technology_piece_list"] = pieces,
                    ["technology_industrial_revolution"] = levels,
                };
            }
        );

    /// <summary>Writes a line of the log, whose kind and values the table of log lines knows.</summary>
    /// <param name="time">When it happened; 0 for now.</param>
    public static void Note(
        Request request,
        Guild guild,
        GuildEvent kind,
        long time,
        params string[] values
    )
    {
        if (time == 0)
            time = ServerTime.Now;
        var entries = (guild.State[Log]?.Items ?? []).ToList();
        var id = entries.Count == 0 ? 1 : entries[^1].Int("id") + 1;
        // What came due while nobody played is worked out one feature after the other, but read by its time.
        var place = entries.Count;
        for (; place > 0 && JsonUtil.GetInt64(entries[place - 1], "time", 0) > time; place--)
            (entries[place - 1]["id"], id) = (id, entries[place - 1].Int("id"));
        entries.Insert(
            place,
            new JsonData
            {
                ["id"] = id,
                ["log_event_id"] = (int)kind,
                ["param_list"] = JsonData.NewArray(values.Select(value => (JsonData)value)),
                ["time"] = time,
            }
        );
        guild.State[Log] = JsonData.NewArray(entries.TakeLast(Const.UNION_LOG_SAVE_NUM));
        Send(
            request,
            guild,
            M2C_GuildLog_ReceiveLog,
            new JsonData { ["log_type"] = PageOf(request.Server, (int)kind) }
        );
    }

    public static void Note(
        Request request,
        Guild guild,
        GuildEvent kind,
        params string[] values
    ) => Note(request, guild, kind, 0, values);

    /// <summary>Up to so many lines of a page of the log before one of them, the newest first.</summary>
    public static JsonData Read(Request request, Guild guild, int page, int count, int before)
    {
        var lines = (guild.State[Log]?.Items ?? [])
            .Where(line =>
                PageOf(request.Server, line.Int("log_event_id")) == page && line.Int("id") < before
            )
            .Reverse()
            .ToList();
        var shown = lines.Take(count).ToList();
        return new JsonData
        {
            ["log_list"] = JsonData.NewArray(shown),
            ["is_last_page"] = lines.Count <= count,
            ["start_msgid"] = shown.Count == 0 ? 0 : shown[^1]["id"],
        };
    }

    /// <summary>The fights of which the log tells, the newest first.</summary>
    public static IEnumerable<JsonData> Fights(Guild guild) =>
        from line in (guild.State[Log]?.Items ?? []).Reverse()
        let kind = (GuildEvent)line.Int("log_event_id")
        where kind is GuildEvent.BattleWon or GuildEvent.BattleLost
        let values = JsonUtil.GetValues(line, "param_list")
        select new JsonData
        {
            ["report_id"] = int.Parse(values[2].ToString(), CultureInfo.InvariantCulture),
            ["stronghold"] = int.Parse(values[1].ToString(), CultureInfo.InvariantCulture),
            ["name"] = values[0],
            ["victory"] = kind == GuildEvent.BattleWon,
            ["time"] = line["time"],
        };

    /// <summary>Sends a numbered message to each member who is in the game.</summary>
    public static void Send(
        Request request,
        Guild guild,
        enumLuaOpCodeGame message,
        JsonData body
    ) =>
        Reach(
            request,
            guild,
            () => request.Changes.Tell(message, body),
            connection => connection.SendJson((int)message, body)
        );

    public static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static void Tell(Request request, Guild guild, string push, Func<JsonData> describe)
    {
        var state = describe();
        Reach(
            request,
            guild,
            () => request.Changes.Tell(push, state),
            connection => connection.Push(push, state)
        );
    }

    /// <summary>Others hear of it once the change is on the disk.</summary>
    private static void Reach(
        Request request,
        Guild guild,
        Action tellOwn,
        Action<PlayerConnection> tellOther
    )
    {
        foreach (var member in guild.Members)
            if (member.Id == request.Player.Id)
                tellOwn();
            else if (member.Person.Connection is { } connection)
                request.Changes.OnceSaved(() => tellOther(connection));
    }

    private static int PageOf(GameServer server, int kind) =>
        server.Tables.UnionLog().GetItem(kind)?.Type ?? 0;
}

/// <summary>What the log tells: rows of its table.</summary>
internal enum GuildEvent
{
    WorkBegun = 1,
    Renamed = 2,
    BuildingRaised = 3,
    Accepted = 4,
    ResearchBegun = 5,
    ResearchHastened = 6,
    ResearchDone = 7,
    Founded = 8,
    Joined = 9,
    Left = 10,
    BadgeChanged = 11,
    SloganChanged = 12,
    NoticeChanged = 13,
    Expelled = 14,
    Promoted = 15,
    Demoted = 16,
    BattleWon = 17,
    BattleLost = 18,
    WarBegun = 19,
}
