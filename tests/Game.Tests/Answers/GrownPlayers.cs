using Microsoft.Extensions.Time.Testing;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Game.Tests.Answers;

/// <summary>
/// Three players in the midst of their game, always the same ones at the same moment: Anna leads a guild, Ben is in it, and Cleo has
/// just begun. Whoever wants to see what an order changes gets a server that finds all of it as it was.
/// </summary>
public sealed class GrownPlayers : IDisposable
{
    public const int Anna = 1001;
    public const int Ben = 1002;
    public const int Cleo = 1003;

    private const int Hour = 3600;

    /// <summary>Between their settling and the orders.</summary>
    private const int Hours = 30;

    /// <summary>Of those that stand beside each other he has one.</summary>
    private const string BensRights =
        """union.setHandler.setPermission {"position":5,"permission_list":[2,5,8,10,12]}""";

    private const int Riches = 150_000;
    private const int Oil = 37_500;
    private const int Coins = 5_000;

    /// <summary>Enough for some boxes of the day and the week.</summary>
    private const int Points = 400;

    /// <summary>A captain with so many has several skills.</summary>
    private const int Stars = 4;
    private const int Chips = 100;

    /// <summary>Of each tree.</summary>
    private const int Technologies = 4;
    private const int NewStage = 10704;

    private readonly WindowGame game = new();
    private readonly Dictionary<string, byte[]> files = [];
    private readonly string folder;
    private FakeTimeProvider calendar = new();
    private GameServer? server;

    public GrownPlayers()
    {
        WindowGame.LoadTables();
        folder = Path.Combine(game.Core.Folder, "players");
        Populate(Open());
        server!.Dispose();
        server = null;
        foreach (var file in Directory.GetFiles(folder))
            files.Add(file, File.ReadAllBytes(file));
        Begin = calendar.GetUtcNow();
    }

    /// <summary>A Wednesday at noon, and later the moment at which all of them are settled.</summary>
    private DateTimeOffset Begin { get; } = new(new DateTime(2026, 6, 17, 12, 0, 0));

    /// <summary>Set where nothing was changed since the last beginning: it serves once more.</summary>
    public bool IsUntouched { get; set; }

    /// <summary>Begins anew, and has Anna do something first.</summary>
    internal GameServer Open(params IEnumerable<Saying> first)
    {
        if (!IsUntouched || server == null)
            server = Restore();
        IsUntouched = false;
        calendar = new FakeTimeProvider(Begin);
        calendar.SetLocalTimeZone(TimeZoneInfo.Local);
        ServerTime.Clock = calendar;
        ServerDice.Shared = new Random(1);
        foreach (var saying in first)
            if (saying.Seconds > 0)
            {
                // Whoever does something first doesn't turn the luck of all others.
                ServerDice.Shared = new Random(2);
                Wait(saying.Seconds);
                Settle(server);
            }
            else
                Counter.Say(server, Anna, saying);
        return server;
    }

    private GameServer Restore()
    {
        server?.Dispose();
        // To write over files takes longer.
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        foreach (var (file, content) in files)
            File.WriteAllBytes(file, content);
        return new GameServer(new PlayerStore(folder), 0, ConfigManager.GetInstance());
    }

    /// <summary>Has all players come back, to whatever was due meanwhile.</summary>
    public static void Settle(GameServer server)
    {
        foreach (var player in server.Players.All)
            Dues.Settle(new Request(player, "", new JsonData(), null!, server), isArrival: true);
    }

    public void Wait(long seconds) => calendar.Advance(TimeSpan.FromSeconds(seconds));

    public void Dispose()
    {
        server?.Dispose();
        game.Dispose();
    }

    private void Populate(GameServer server)
    {
        var settlers = new Settlers(server);
        var random = new Random(1);
        Player[] players = [Come(Anna, "Anna", 25), Come(Ben, "Ben", 12), Come(Cleo, "Cleo", 1)];
        Settlers.Unite(server, players[..2]);
        Settlers.Raise(server, players[0], random);
        foreach (var player in players[..2])
        {
            Settlers.Enrich(server, player, random);
            Number(player, 3000);
            Settlers.Equip(server, player, 3);
            Settlers.Muster(server, player);
        }
        Counter.Say(server, Anna, Saying.Parse(BensRights));
        for (var hours = 0; hours < Hours; hours += 6)
        {
            Wait(6 * Hour);
            Settle(server);
        }
        foreach (var player in players)
            Finish(new Request(player, "", new JsonData(), null!, server));
        Settle(server);

        Player Come(int id, string name, int level)
        {
            var player = server.Players.Get(id);
            player.Change(() =>
            {
                new NewPlayer(server.Tables).Create(player, name, 1);
                return Reply.Ok();
            });
            Number(player, 1000);
            if (level > 1)
                settlers.Settle(player, level, random);
            Number(player, 2000);
            Dues.Settle(new Request(player, "", new JsonData(), null!, server), isArrival: true);
            return player;
        }
    }

    /// <summary>What comes next begins with a number of its own, so that one thing more before it changes none of them.</summary>
    private static void Number(Player player, int next) =>
        player.Change(() =>
        {
            player.State["last_id"] = next;
            return Reply.Ok();
        });

    /// <summary>
    /// Has something of each kind come his way, so that orders find what they need: money and room for more, people, technologies and
    /// points, damaged ships, a free place in the port and a stage that nobody has won yet.
    /// </summary>
    private static void Finish(Request request) =>
        request.Change(() =>
        {
            var (player, tables) = (request.Player, request.Server.Tables);
            var role = player["role"];
            foreach (var name in (string[])["gold", "steel", "aluminum"])
                role[name] = Riches;
            (role["oil"], role["union_coin"], role["protect_end_time"]) = (Oil, Coins, 0);
            foreach (var type in tables.Captain().GetConfig().Keys.Take(3))
                Rewards.Give(request, RewardType.CAPTAIN, type, 1);
            foreach (var type in tables.Sailor().GetConfig().Keys.Take(6))
                Rewards.Give(request, RewardType.SAILOR, type, 1);
            var captain = player["captain"]["captain_list"]![0]!;
            (captain["star"], captain["chip"]) = (Stars, Chips);
            new CaptainSkills(tables).Teach(captain);
            for (var tree = TechnologyType.Tactics + 1; tree <= TechnologyType.Chaser; tree++)
                foreach (var levels in TechnologyTrees.GetAll(tables, tree).Take(Technologies))
                    Research.Give(request, tree, levels.Key, 1);
            player["online"]["seconds"] = 3 * Hour;
            player["activity"]["daily_activity"] = player["activity"]["weekly_activity"] = Points;
            foreach (var ship in player["ship"]["ship_list"]!.Items)
                ship["hp"] = ship.Int("total_hp") * 3 / 4;
            var islands = player["building"]["island_list"]!.Items;
            player["building"]["island_list"] = JsonData.NewArray(islands.SkipLast(2));
            var buildings = player["building"]["build_list"]!.Items;
            var wells = buildings.Where(each => each.Int("type") == BUILD_TYPE.WELL);
            player["building"]["build_list"] = JsonData.NewArray(buildings.Except(wells.Skip(1)));
            var stages = player["carbon"]["carbon_list"]!.Items;
            player["carbon"]["carbon_list"] = JsonData.NewArray(
                stages.Where(each => each.Int("carbon_id") != NewStage)
            );
            return Reply.Ok();
        });
}
