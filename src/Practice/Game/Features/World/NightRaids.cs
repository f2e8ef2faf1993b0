using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>
/// What happened while a player was away, worked out when he comes back. However long that was, a rival came to his
/// port once and once to an island of his. What counts is how well he guards, held against the rival's own port.
/// </summary>
internal static class NightRaids
{
    private const string Seen = "seen";

    /// <summary>The member with the last raider's id.</summary>
    private const string Last = "raider";

    /// <summary>From so many of those who are as strong as the player one comes.</summary>
    private const int Near = 3;

    /// <summary>Seconds since a raid, at most, when the player hears of it.</summary>
    private const int Latest = 12 * 3600;

    private const int MostStars = 3;

    private const int NotePause = 3600;

    /// <summary>Notes that the player is here, or was until now.</summary>
    public static void Note(Player player) => player["pvp_island"][Seen] = ServerTime.Now;

    /// <summary>The same now and then, for the case that nobody hears him leave.</summary>
    public static void NoteHourly(Player player)
    {
        if (ServerTime.Now - JsonUtil.GetInt64(player["pvp_island"], Seen, 0) >= NotePause)
            Note(player);
    }

    public static void WorkOut(Request request)
    {
        var player = request.Player;
        var safe = Math.Max(
            JsonUtil.GetInt64(player["pvp_island"], Seen, ServerTime.Now),
            JsonUtil.GetInt64(player["role"], "protect_end_time", 0)
        );
        Note(player);
        var open = ServerTime.Now - safe - Plunder.Peace;
        if (open < 0)
            return;
        if (Choose(request) is not { } raider)
            return;
        Repairs.EndDue(request);
        player["pvp_island"][Last] = raider.Owner.Id;
        var time = ServerTime.Now - Math.Min(open, Latest);
        DefendIsland(request, raider, time);
        DefendPort(request, raider, time);
    }

    /// <summary>As strong as the raider, and nothing is lost; from there on each third less costs a star.</summary>
    public static int Stars(long guard, long raider) =>
        guard >= raider ? 0
        : guard * 3 >= raider * 2 ? 1
        : guard * 3 >= raider ? 2
        : MostStars;

    /// <summary>Nobody comes twice in a row, unless he is the only one.</summary>
    private static GuardedPort? Choose(Request request)
    {
        var power = PowerOf(request.Player);
        var last = request.Player["pvp_island"].Int(Last);
        var near = RaidTargets
            .Offered(request)
            .Where(port => !port.HasAccount)
            .OrderBy(port => Math.Abs(PowerOf(port.Owner) - power))
            .Take(Near)
            .ToArray();
        var others = Array.FindAll(near, port => port.Owner.Id != last);
        return near.Length == 0
            ? null
            : ServerDice.Shared.GetItems(others.Length == 0 ? near : others, 1)[0];
    }

    private static long PowerOf(Player player) =>
        JsonUtil.GetInt64(player["role"], "fight_power", 0);

    private static void DefendPort(Request request, GuardedPort raider, long time)
    {
        var (server, player) = (request.Server, request.Player);
        var port = new GuardedPort(server, player);
        var stars = Stars(port.Power, raider.FleetPower);
        var loot = Plunder.Of(server, port, stars);
        Plunder.KeepTrophiesTo(player, loot);
        var prize = Plunder.PrizeIn(loot);
        if (stars > 0)
            Plunder.TakeFrom(player, loot);
        else
            player["role"]["prize"] =
                JsonUtil.GetInt64(player["role"], "prize", 0) - (prize = -Plunder.Prize);
        var ships = new FightShips(server.Tables);
        Tell(request, raider, port.Defend(ships), ships, stars, time, loot, prize);
    }

    private static void DefendIsland(Request request, GuardedPort raider, long time)
    {
        var own = SeaIsland.Open(request).Where(each => each.IsOwn).ToArray();
        if (own.Length == 0)
            return;
        var island = ServerDice.Shared.GetItems(own, 1)[0];
        var ships = new FightShips(request.Server.Tables);
        var guard = island.Guard(ships, ResourceIslands.Guard(request.Player));
        var power =
            guard.Ships.Sum(ship => JsonUtil.GetInt64(ship, "fight_power", 0))
            + (island.Garrison?.BuildPower ?? 0);
        var stars = Stars(power, raider.FleetPower);
        var loot = JsonData.NewArray();
        if (stars > 0)
        {
            var hourly = PortSums.Of(request).GetYield(island.Row);
            if (MinedResource.Held(hourly, time - island.Emptied) is > 0 and var yield)
                loot.Add(
                    new JsonData { ["reward_type"] = island.Row.ResType, ["reward_num"] = yield }
                );
            island.GiveTo(raider);
            Plunder.GivePeace(request.Player);
        }
        Tell(request, raider, guard, ships, stars, time, loot, 0, island.Row.Id);
    }

    /// <summary>Reports a battle that nobody saw: the more stars, the more of the guard and the fewer raiders sank.</summary>
    private static void Tell(
        Request request,
        GuardedPort raider,
        FightSide guard,
        FightShips ships,
        int stars,
        long time,
        JsonData loot,
        int prize,
        int island = 0
    )
    {
        var fleet = new FightSide(isEnemy: false);
        fleet.AddGroup(0, 0, raider.Line(ships));
        var lost = Part(fleet.Units, MostStars - stars)
            .Concat(Part(guard.Units.OrderByDescending(unit => unit.Kind), stars))
            .ToHashSet();
        Mailbox.Report(
            request,
            new BattleReport(
                new BattleSide(raider.Owner, prize, Losses.OfShips(fleet, lost), HasAccount: false)
                {
                    Power = Losses.PowerOf(fleet),
                },
                new BattleSide(request.Player, -prize, Losses.OfShips(guard, lost))
                {
                    Power = Losses.PowerOf(guard),
                }
            )
            {
                Island = island,
                IsVictory = stars > 0,
                Stars = stars,
                Loot = loot,
                Defences = Losses.OfBuildings(guard, lost),
                Time = time,
            }
        );

        static IEnumerable<int> Part(IEnumerable<FightUnit> units, int thirds)
        {
            var all = units.Select(unit => unit.Uid).ToList();
            return all.Take(all.Count * thirds / MostStars);
        }
    }
}
