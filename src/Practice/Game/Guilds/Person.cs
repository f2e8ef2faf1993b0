using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Somebody who is in a guild or wants to be: a player of this machine, or a captain whom nobody plays.</summary>
internal sealed class Person
{
    /// <summary>Captains come so often a day, for so many seconds.</summary>
    private const int Visits = 3;
    private const int VisitLength = 20 * 60;

    private const int Day = 86400;

    private readonly GameServer server;
    private readonly Captain? captain;
    private readonly Player? player;

    private Person(GameServer server, int id)
    {
        (this.server, Id) = (server, id);
        captain = server.Captains.Find(id);
        player = captain == null ? server.Players.Find(id) : null;
    }

    public int Id { get; }

    /// <summary>Somebody on this machine plays him.</summary>
    public bool IsPlayed => player != null;

    /// <summary>The same for a number alone.</summary>
    public static bool IsPlayedBy(GameServer server, int id) => server.Captains.Find(id) == null;

    public string Name => captain?.Name ?? JsonUtil.GetString(Role, "nick", "")!;

    public int Head => captain?.Head ?? JsonUtil.GetInt32(Role, "head", 1);

    public int Level => captain?.Level ?? JsonUtil.GetInt32(Role, "level", 1);

    public long Prize => captain?.PrizeAt(ServerTime.Now) ?? JsonUtil.GetInt64(Role, "prize", 0);

    public long Power =>
        captain?.PowerAt(ServerTime.Now) ?? JsonUtil.GetInt64(Role, "fight_power", 0);

    public Player Port => captain == null ? player! : server.Captains.PortOf(captain);

    /// <summary>His connection, while he is in the game.</summary>
    public PlayerConnection? Connection => captain == null ? server.Find(Id) : null;

    private JsonData Role => player!["role"];

    /// <summary>Whether a number is a captain's or a player's.</summary>
    public static bool Exists(GameServer server, int id) =>
        server.Captains.Find(id) != null || server.Players.Find(id) is { HasCharacter: true };

    public static Person Of(GameServer server, int id) => new(server, id);

    /// <summary>When he came last, and when he left before or after that.</summary>
    public (long Came, long Left) Presence()
    {
        var now = ServerTime.Now;
        if (captain == null)
            return server.Find(Id) != null
                ? (now, now - VisitLength)
                : (0, JsonUtil.GetInt64(player!["pvp_island"], "seen", 0));
        var came = VisitsOf(Id, now - Day, now).Max();
        return (came, now < came + VisitLength ? came - 1 : came + VisitLength);
    }

    /// <summary>When a captain comes in the time after the first and up to the second moment.</summary>
    public static IEnumerable<long> VisitsOf(int captain, long after, long until)
    {
        const int pause = Day / Visits;
        // Everybody keeps hours of his own.
        var shift = captain * 7919L % pause;
        for (var time = after - (after - shift) % pause; time <= until; time += pause)
            if (time > after)
                yield return time;
    }
}
