/*
 * Draws about a thousand times from each chest, workshop group and group of recruit boxes, and
 * hands one line of percentages for each to Kept.Compare. OpenChests, Produce and Recruit set
 * ServerDice.Shared to a Random with a fixed seed, draw, and leave the counting to Tell. The dice
 * are shared, so the draws of one line must be finished before the next line sets its seed; Tell
 * sees to that by reading its whole sequence before it returns.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>What comes of a thousand draws of each kind, always with the same dice.</summary>
public sealed class KeptDrawsTests : IDisposable
{
    /// <summary>
    /// Tell divides by 10 to get percent, which fits 1000 draws only: change both together.
    /// </summary>
    private const int Draws = 1000;

    /// <summary>Of the dock and the factory.</summary>
    private const int Level = 13;

    /// <summary>Of ships.</summary>
    private const int Kinds = 9;

    private readonly WindowGame game = new();
    private readonly GameServer server;

    public KeptDrawsTests()
    {
        WindowGame.LoadTables();
        // The tables are loaded before this, as the server is handed the ConfigManager here.
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Chance_gives_what_it_gave()
    {
        var tables = server.Tables;
        // The spreads run one after the other, each to its end, so seeds and draws don't mix. Of
        // the recruit boxes that share a CardGroup only the one with the highest CardNum is tried.
        Kept.Compare(
            "Answers/Draws",
            [
                .. tables
                    .ChestType()
                    .GetConfig()
                    .Keys.Select(type => Tell($"Chest {type}", OpenChests(tables, type))),
                .. Produce(
                    tables,
                    "Ship",
                    Workshop.Ships,
                    type => tables.Ship().GetItem(type)!.Quality
                ),
                .. Produce(
                    tables,
                    "Gun",
                    Workshop.Guns,
                    type => tables.Gun().GetItem(type)!.Quality
                ),
                .. Produce(
                    tables,
                    "Plane",
                    Workshop.Planes,
                    type => tables.Plane().GetItem(type)!.Quality
                ),
                .. Produce(
                    tables,
                    "Equipment",
                    Workshop.Equipment,
                    type => tables.Equip().GetItem(type)!.Quality
                ),
                .. tables
                    .RecruitBox()
                    .GetConfig()
                    .Values.GroupBy(box => box.CardGroup)
                    .Select(boxes => Recruit(boxes.MaxBy(box => box.CardNum)!)),
            ]
        );
    }

    private static IEnumerable<string> OpenChests(ConfigManager tables, int type)
    {
        // The seed is set at the call, but the draws happen only when the result is read. It has
        // to be read at once and only once: a second reading would go on with the dice where the
        // first stopped.
        ServerDice.Shared = new Random(type);
        // Each draw opens one chest and counts the first reward of it.
        return Enumerable
            .Range(0, Draws)
            .Select(_ => Chests.Open(tables, type, 1)[0]!)
            .Select(reward =>
                $"{reward["reward_num"]} of {reward["reward_type"]}/{reward["reward_id"]}"
            );
    }

    /// <summary>The more the player adds, the better it gets.</summary>
    private static IEnumerable<string> Produce(
        ConfigManager tables,
        string name,
        Workshop shop,
        Func<int, int> quality
    )
    {
        // A shop of type 0 is tried with the kinds 1 to 9, another with its own type alone. Kinds
        // without a recipe or without groups give no line.
        foreach (var kind in shop.Type == 0 ? Enumerable.Range(1, Kinds) : [shop.Type])
            if (shop.Recipe(tables, Level, kind) is { Groups: { } groups })
                foreach (var (steps, group) in groups.Items.Index())
                {
                    // The place of the group in the list, from 0, is both the seed and the number
                    // in the label: the third group is drawn with seed 2 and told as "2 extra".
                    ServerDice.Shared = new Random(steps);
                    // Made into a list once, as the same lots serve all the draws below.
                    var lots = shop.Group(tables, group.ToInt32())!.ToList();
                    // Tell has used up the draws before the line is yielded, so the next seed
                    // can't come between them.
                    yield return Tell(
                        $"{name} of kind {kind}, {steps} extra",
                        Enumerable
                            .Range(0, Draws)
                            .Select(_ =>
                                $"quality {quality(Lots.Draw(lots, each => each.Share).Item)}"
                            )
                    );
                }
    }

    /// <summary>A new player pays for all of them, and has few things to keep.</summary>
    private string Recruit(ConfigItemRecruitBox box)
    {
        // Seed, player and name all follow from the box: box 3 has seed 3, player 1003 and "Anna
        // 3". So no box goes on with the player of another.
        ServerDice.Shared = new Random(box.Id);
        var player = server.Players.Get(1000 + box.Id);
        player.Change(() =>
        {
            new NewPlayer(server.Tables).Create(player, $"Anna {box.Id}", 1);
            return Reply.Ok();
        });
        var came = new List<string>();
        while (came.Count < Draws)
        {
            // Done before each order and not just once, because money is spent and sailors pile up
            // over the rounds.
            player["role"]["diamond"] = 100_000;
            player["sailor"]["sailor_list"] = JsonData.NewArray();
            // The draw goes through the server as an order, so it must be accepted: the lines
            // below count on a result with a "recruit_list".
            var (reply, _) = Counter.Say(
                server,
                player.Id,
                new Saying(ProtocolRoute.SAILOR_RECRUIT, new JsonData { ["box_id"] = box.Id })
            );
            // One order can bring several recruits; with ten in each reply the loop takes 100
            // rounds. Only job type 1 is looked up for its quality.
            came.AddRange(
                reply.Result!["recruit_list"]!.Items.Select(each =>
                    each.Int("job_type") == 1
                        ? $"sailor of quality {server.Tables.Sailor().GetItem(each.Int("sailor_type"))?.Quality}"
                        : "captain"
                )
            );
        }
        return Tell($"Recruits of box {box.Id}", came);
    }

    /// <summary>
    /// With 237 of 1000 draws alike the line says "23.7 %", with 40 it says "4 %". Ordinal order
    /// and the invariant format keep the line the same under any culture.
    /// </summary>
    private static string Tell(string name, IEnumerable<string> drawn) =>
        $"{name}: "
        + string.Join(
            ", ",
            drawn
                .GroupBy(each => each)
                .OrderBy(each => each.Key, StringComparer.Ordinal)
                .Select(each =>
                    FormattableString.Invariant($"{each.Count() / 10.0:0.#} % {each.Key}")
                )
        );
}
