using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>A ship is marked as used just as long as somebody has her, and has those aboard who think so.</summary>
public sealed class ShipsServeWhereTheyAre : ServerRule
{
    protected override IEnumerable<string> FindBroken(GameServer server) =>
        from player in server.Players.All
        // Others may change his guild while he is away.
        let guild = server.Find(player.Id) == null ? null : server.Guilds.Of(player)
        from fault in FindBroken(player, guild == null ? null : new WarState(guild))
        select $"player {player.Id}: {fault}";

    private static IEnumerable<string> FindBroken(Player player, WarState? war)
    {
        var fleets = player["fleet"]["fleet_list"]!
            .Items.SelectMany(fleet => fleet["ship_list"]!.Items)
            .Select(berth => berth.Int("ship_id"))
            .ToHashSet();
        var away = (player["role"]["expedition_base_list"]?.Items ?? [])
            .SelectMany(each =>
                each["expedition_fleet"]!.Items.Select(ship =>
                    (Ship: ship.ToInt32(), Base: each.Int("base_id"))
                )
            )
            .ToList();
        var ships = player["ship"]["ship_list"]!.Items.ToDictionary(ship => ship.Int("ship_id"));
        var atWar = war
            ?.Fleets.Where(fleet => fleet.Uid == player.Id)
            .SelectMany(fleet => fleet.Ships)
            .ToHashSet();
        foreach (var (ship, home) in away)
            if (ships.GetValueOrDefault(ship).Int("expedition_base") != home)
                yield return $"ship {ship} isn't on the expedition from {home}";
        foreach (var (id, ship) in ships)
        {
            if (Fleets.IsUsed(ship, ShipUse.Fleet) != fleets.Contains(id))
                yield return $"ship {id} is marked {ship["use_status"]}, and in a fleet: {fleets.Contains(id)}";
            if (atWar != null && Fleets.IsUsed(ship, ShipUse.GuildFleet) != atWar.Contains(id))
                yield return $"ship {id} is marked {ship["use_status"]}, and at war: {atWar.Contains(id)}";
            if (ship.Int("expedition_base") is not 0 and var home && !away.Contains((id, home)))
                yield return $"ship {id} never comes back from {home}";
            if (ship.Int("hp") < 0 || ship.Int("hp") > ship.Int("total_hp"))
                yield return $"ship {id} has {ship["hp"]} hit points of {ship["total_hp"]}";
        }
        foreach (var ship in atWar ?? [])
            if (!ships.ContainsKey(ship))
                yield return $"the lost ship {ship} is at war";
        foreach (var kind in Inventory.Carried)
        foreach (var thing in player[kind.Feature][kind.List]!.Items)
            if (
                thing.Int(kind.UsedBy) is not 0 and var user
                && !(
                    ships.GetValueOrDefault(user) is { } ship
                    && IsAboard(ship, thing[kind.Id]!.ToString())
                )
            )
                yield return $"{kind.Id} {thing[kind.Id]} isn't aboard {user}";
    }

    private static bool IsAboard(JsonData ship, string id) =>
        ship.Members.Any(member =>
            member.Value.IsArray
                ? member.Value.Items.Any(item =>
                    item.ToString() == id || item.Members.Any(each => each.Value.ToString() == id)
                )
                : member.Key == "captain" && member.Value.ToString() == id
        );
}
