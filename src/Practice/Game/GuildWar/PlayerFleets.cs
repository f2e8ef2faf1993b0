using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>
/// Ships that players have sent to their guild's war. A fight may be worked out while their owner is away: what it did to them waits in
/// the guild's book until his own state is changed.
/// </summary>
internal static class PlayerFleets
{
    private const string WoundList = "wounds";

    /// <summary>The hit points that a fight left to a ship, of which her owner's state doesn't know yet.</summary>
    public static int? WoundOf(WarState war, int uid, int ship) =>
        war.Part(WoundList)[$"{uid}"]?[$"{ship}"]?.ToInt32();

    public static void Wound(WarState war, int uid, int ship, int hp)
    {
        var all = war.Part(WoundList);
        if (!all.Has($"{uid}"))
            all[$"{uid}"] = new JsonData();
        all[$"{uid}"]![$"{ship}"] = hp;
    }

    public static void Forget(WarState war, int uid) => war.Part(WoundList).Remove($"{uid}");

    /// <summary>Brings the player's ships in line with the war, and lets go of them when he has left his guild.</summary>
    public static void Settle(Request request, WarState? war)
    {
        var player = request.Player;
        if (war?.Part(WoundList)[$"{player.Id}"] is { } wounds)
        {
            // Ships in the dock don't fight: whose repair is over was hit after it.
            Repairs.EndDue(request);
            foreach (var (id, hp) in wounds.Members)
                if (Inventory.Find(player, Inventory.Ship, id) is { } ship)
                {
                    ship["hp"] = Math.Min(hp.ToInt32(), ship.Int("hp"));
                    request.Tell(Inventory.Ship, ship);
                }
            war.Part(WoundList).Remove($"{player.Id}");
        }
        var used =
            war?.Fleets.Where(fleet => fleet.Uid == player.Id)
                .SelectMany(fleet => fleet.Ships)
                .ToHashSet()
            ?? [];
        foreach (var ship in player["ship"]["ship_list"].Elements())
            if (Fleets.SetUse(ship, ShipUse.GuildFleet, used.Contains(ship.Int("ship_id"))))
                request.Tell(Inventory.Ship, ship);
    }
}
