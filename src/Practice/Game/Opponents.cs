using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game;

/// <summary>
/// Whom a player meets on the world map: the rivals, and who else plays on this machine, while he is away and nothing
/// protects him.
/// </summary>
internal static class Opponents
{
    /// <summary>From so many of the nearest in level one is drawn.</summary>
    private const int Near = 3;

    /// <summary>Null for a number that nobody has.</summary>
    public static GuardedPort? Find(GameServer server, int id) =>
        server.Rivals.Find(id) is { } rival ? new GuardedPort(server, rival)
        : server.Players.Find(id) is { HasCharacter: true } player ? new GuardedPort(server, player)
        : null;

    /// <summary>One of the nearest in level; no more than some power apart, unless nobody is so near.</summary>
    public static GuardedPort? Choose(
        Request request,
        IReadOnlySet<int> butNot,
        bool rivalsOnly = false
    )
    {
        var (server, own) = (request.Server, request.Player);
        var (level, power) = (Number(own, "level"), Number(own, "fight_power"));
        var away = server
            .Players.All.Where(player => !rivalsOnly && player != own && IsOpen(server, player))
            .Select(player => (player.Id, Level: Number(player, "level")));
        var others = server
            .Rivals.Ids.Select(id => (Id: id, Level: (long)Rivals.LevelOf(id)))
            .Concat(away)
            .Where(other => !butNot.Contains(other.Id))
            .OrderBy(other => Math.Abs(other.Level - level))
            .ToList();
        var near = others
            .TakeWhile(other => Math.Abs(other.Level - level) <= Const.PVP_LEVEL_INTERVAL_VALUE)
            .Select(other => Find(server, other.Id)!)
            .Where(port =>
                Math.Abs(Number(port.Owner, "fight_power") - power)
                <= Const.PVP_FIGHT_POWER_INTERVAL_VALUE
            )
            .Take(Near)
            .ToArray();
        if (near.Length == 0)
            near = [.. others.Take(Near).Select(other => Find(server, other.Id)!)];
        return near.Length == 0 ? null : ServerDice.Shared.GetItems(near, 1)[0];
    }

    /// <summary>Whether his port may be raided.</summary>
    public static bool IsOpen(GameServer server, Player player) =>
        server.Find(player.Id) == null
        && Number(player, "protect_end_time") <= ServerTime.Now
        && Features.World.Seas.Open(server.Tables, player).Any();

    private static long Number(Player player, string name) =>
        JsonUtil.GetInt64(player["role"], name, 0);
}
