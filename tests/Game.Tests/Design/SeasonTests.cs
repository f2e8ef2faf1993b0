/*
 * Plays a whole season of the battle pass against a real GameServer in the same process, by
 * calling its route handlers directly and moving ServerTime.Ahead instead of waiting. Each day
 * Grow sets the player's buildings, then Visit harvests, works the yards, counts fights and lets
 * Collect take every reward that is due. Ask and Tell send requests as a client would, while
 * Change alters the player's data directly for what is not played out here. The test checks on
 * which days the last level and the higher pass are reached, and that the next season starts
 * afresh.
 */
using System.Net.Sockets;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features;
using Xunit.Abstractions;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Somebody who looks in four times a day lives through a season of the battle pass, with the shipped tables: he empties his
/// mines and fills his yards each time, and wins three fights and a raid a day.
/// </summary>
public sealed class SeasonTests : IDisposable
{
    private const int Day = 86400;
    /// <summary>
    /// Tied to the clock in the test: four visits of Day / 8 and the night of Day / 2 make exactly
    /// one day. With another number the days would drift.
    /// </summary>
    private const int Visits = 4;
    /// <summary>
    /// The length in days, and also the level that counts as the last one.
    /// </summary>
    private const int Season = 30;

    /// <summary>The state of a goal whose reward waits.</summary>
    private const int Reached = 10;

    /// <summary>Where his command post stands when the pass opens to him, and when its first season ends.</summary>
    private const int FirstPost = 5;
    private const int LastPost = 21;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;
    private readonly GameServer server;
    private readonly Player player;
    private readonly PlayerConnection connection;

    public SeasonTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        player = server.Players.Get(1);
        // Nobody reads what it sends.
        connection = new PlayerConnection(server, new Socket(SocketType.Stream, ProtocolType.Tcp));
    }

    /// <summary>
    /// Looked up at each use, so that it shows the present state even if a request puts a new
    /// object in its place.
    /// </summary>
    private JsonData Pass => player["battle_pass_info"];

    private int Level => Int(Pass, "battle_pass_level");

    private int Tickets => Int(player["role"], "ticket");

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose()
    {
        // The offset is static, so left as it is it would put later tests weeks ahead.
        ServerTime.Ahead = 0;
        connection.Close();
        server.Dispose();
        game.Dispose();
    }

    /// <summary>The output shows each day: <c>dotnet test --logger "console;verbosity=detailed"</c>.</summary>
    /// <param name="weekday">On which day of its week the season begins.</param>
    [Theory]
    [InlineData(3)]
    public void An_everyday_player_reaches_the_last_level_in_the_last_week(int weekday)
    {
        // The season begins 28,800 seconds, or eight hours, into its first day. The visits then
        // fall at 8, 11, 14 and 17 o'clock, and the half day after the last step at 20 o'clock
        // leads to 8 o'clock again.
        ServerTime.Ahead =
            ServerDay.BeginOf(ServerDay.Monday.AddDays(7 + weekday)) + Day / 3 - ServerTime.Now;
        player.Change(() =>
        {
            new NewPlayer(Tables).Create(player, "Anna", 1);
            return Reply.Ok();
        });
        // Zero means not yet reached. It lies outside both ranges checked below, so never getting
        // there fails the test too.
        var (top, higher) = (0, 0);
        for (var day = 1; day <= Season; day++)
        {
            // The post rises evenly in whole levels: day 1 gives 5, day 3 gives 5 + 16 * 2 / 29 =
            // 6, and day 30 gives 21.
            Grow(FirstPost + (LastPost - FirstPost) * (day - 1) / (Season - 1));
            for (var visit = 0; visit < Visits; visit++)
            {
                Visit(visit);
                ServerTime.Ahead += Day / 8;
            }
            top = top == 0 && Level == Season ? day : top;
            // He tries once a day until the server agrees; after that the first condition keeps
            // him from asking again.
            if (higher == 0 && Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP))
                higher = day;
            output.WriteLine(
                $"day {day}: level {Level} and {Int(Pass, "battle_pass_star")} stars, {Tickets} tickets"
                    + (higher == day ? ", buys the higher pass" : "")
            );
            ServerTime.Ahead += Day / 2;
        }
        Assert.InRange(top, 23, 28);
        Assert.InRange(higher, 10, 20);

        // The clock now stands at the morning of day 31, so this visit belongs to the second
        // season. The level has to be low again and the higher pass gone.
        Grow(LastPost);
        Visit(0);
        Assert.Equal((2, 0), (Int(Pass, "batte_pass_season_id"), Int(Pass, "battle_pass_vip")));
        Assert.InRange(Level, 1, 3);
    }

    /// <summary>All buildings that he may have stand at the command post's level.</summary>
    private void Grow(int post) =>
        Change(_ =>
        {
            // The role has twice the level of the post, and the same number decides below how many
            // buildings and which stages he has.
            player["role"]["level"] = 2 * post;
            // The list is built anew and replaces the old one, so nothing that the server noted on
            // a building outlasts the day. The ids are the type times 100 plus a running number:
            // the third building of type 12 would be 1203. Each gain_time lies half a day back,
            // which leaves something to harvest on the first visit.
            var list = JsonData.NewArray();
            foreach (var building in Tables.Build().GetConfig().Keys)
                for (
                    var i = ConfigRoleLevelService.Instance.GetMayCreateBuildNum(
                        2 * post,
                        building
                    );
                    i > 0;
                    i--
                )
                    list.Add(
                        new JsonData
                        {
                            ["build_id"] = building * 100 + i,
                            ["type"] = building,
                            ["lv"] = post,
                            ["up_end_time"] = 0,
                            ["gain_time"] = ServerTime.Now - Day / 2,
                        }
                    );
            player["building"]["build_list"] = list;
            // Every stage that his level allows goes into the list without being fought.
            player["carbon"]["carbon_list"] = JsonData.NewArray(
                Tables
                    .Carbon()
                    .GetConfig()
                    .Values.Where(stage => stage.NeedRoleLv <= 2 * post && stage.Id < 900000)
                    .Select(stage => new JsonData { ["carbon_id"] = stage.Id })
            );
        });

    /// <summary>
    /// Collect has to come last, so that what this visit counted can be paid out at once. Refusals
    /// along the way are ignored, because a yard may well have nothing ready.
    /// </summary>
    private void Visit(int visit)
    {
        Ask(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER);
        Ask(ProtocolRoute.BUILDING_ONE_KEY_HARVEST);
        Work(
            "ship",
            (
                ProtocolRoute.SHIP_PRODUCT_RECEIVE,
                ProtocolRoute.SHIP_PRODUCT,
                ProtocolRoute.SHIP_BEGINPRODUCT
            )
        );
        Work(
            "gun",
            (
                ProtocolRoute.BAG_GUN_RECEIVE,
                ProtocolRoute.BAG_GUN_PRODUCT,
                ProtocolRoute.BAG_GUN_BEGINPRODUCT
            )
        );
        Change(request =>
        {
            // What he makes, he also gives away.
            Keep("ship", "ship_list");
            foreach (var arms in (string[])["gun_list", "equip_list", "plane_list"])
                Keep("bag", arms);
            // Each visit counts one fight won. The first visit of the day adds the raid and its
            // repairs, the other three a finished stage each.
            Achievements.Count(request, FIGHT_WON);
            if (visit > 0)
            {
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE_CARBON_FINISH);
                return;
            }
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_ROB_SUCCESS);
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_PVP_FINISH);
            // A raid costs some paint.
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_REPAIR, times: 3);
        });
        Collect();
    }

    /// <summary>Takes what is ready in a yard, and begins anew in all its places.</summary>
    private void Work(string thing, (string Take, string Draw, string Begin) routes)
    {
        // Ships and guns keep their drawn but not yet begun products under different features and
        // names.
        var (feature, drawn) =
            thing == "ship"
                ? ("ship", "prepare_to_create_ship_shedule")
                : ("bag", "unfinish_schedule_list");
        // Copied first, since taking a product may change the list that is being walked through.
        // The same goes for the drawn ones below.
        foreach (var product in player[feature][$"{thing}_schedule_list"].Elements().ToArray())
            Ask(routes.Take, ($"{thing}_id", product[$"{thing}_id"]!));
        for (var slot = 1; slot <= 3; slot++)
            Ask(routes.Draw, ("product_index", slot), ("product_type", 4));
        // The two yards shape these entries differently: where there is no schedule_id, the value
        // of the first member serves as the id.
        foreach (var draw in player[feature][drawn].Elements().ToArray())
            Ask(
                routes.Begin,
                ($"{thing}_schedule_id", draw["schedule_id"] ?? draw.Members.First().Value)
            );
    }

    /// <summary>Collects stars, the rewards of the pass, and those of the week's activity.</summary>
    private void Collect()
    {
        foreach (var list in (string[])["battle_pass_tasklist", "battle_pass_tasklist_weekly"])
        foreach (var id in Pass[list].Elements())
        {
            var chain = Tables.activeTaskList().GetItem(id.ToInt32())!;
            var isOfWeek = chain.TaskType == 2;
            // The steps of a chain are tried in order. Paid ones are skipped, and the first that
            // stays unpaid after asking ends the chain: if step 2 of 3 is not reached yet, step 3
            // is not asked for. Tell returns nothing, so HasPaid has to show whether it worked.
            foreach (var step in chain.Task!.Items)
            {
                if (PointTasks.HasPaid(player, step.ToInt32(), isOfWeek))
                    continue;
                Tell(
                    enumLuaOpCodeGame.C2M_ACTIVE_TASK_REWARD_GET,
                    ("activetask_id", step),
                    ("activetasklist_id", chain.Id),
                    ("task_type", chain.TaskType)
                );
                if (!PointTasks.HasPaid(player, step.ToInt32(), isOfWeek))
                    break;
            }
        }
        // Reward ids are put together from season, bracket and level: season 2 with a bplv of 3
        // gives 23, and its level 4 is reward 23004. The same number is the key under which a
        // taken reward is noted.
        var season = Int(Pass, "batte_pass_season_id") * 10 + Int(Pass, "batte_pass_season_bplv");
        // Level is read again on each round, so a level gained from a reward is still collected
        // here.
        for (var level = 1; level <= Level; level++)
            if (!Pass["batte_pass_reward_get_state"]!.Has($"{season * 1000 + level}"))
                Ask(
                    ProtocolRoute.BATTLE_PASS_GET_REWARD,
                    ("reward_id", season * 1000 + level),
                    ("reward_type", 1)
                );
        // Only activities with a Time above zero count, and of their goals only those that wait
        // for their reward at this moment.
        foreach (
            var goal in Tables
                .ActivityMenu()
                .GetConfig()
                .Values.Where(activity => activity.Time > 0)
                .SelectMany(activity => activity.AchievementList!.Items)
                .Where(goal => Int(player["achievement"]["states"]!, $"{goal}") == Reached)
        )
            Tell(enumLuaOpCodeGame.C2M_ACHIEVEMENT_REWARD_GET, ("achieve_id", goal));
    }

    /// <summary>
    /// Keeps the stores small over the many visits: 20 entries stay as they are, 21 are cut to the
    /// first ten.
    /// </summary>
    private void Keep(string feature, string list)
    {
        if (player[feature][list]!.Count > 20)
            player[feature][list] = JsonData.NewArray(player[feature][list]!.Items.Take(10));
    }

    /// <summary>
    /// Goes through Routes.Change to get a request, which Achievements.Count needs, and answers Ok
    /// whatever the change did.
    /// </summary>
    private void Change(Action<Request> change) =>
        Routes.Change(
            Make("", []),
            request =>
            {
                change(request);
                return Reply.Ok();
            }
        );

    /// <summary>
    /// Tells whether the server agreed. Only the purchase of the higher pass looks at the answer.
    /// </summary>
    private bool Ask(string route, params (string Name, JsonData Value)[] data) =>
        server.Routes.Find(route)!(Make(route, data)).IsOk;

    /// <summary>
    /// For messages that are found by number instead of by route name. The reply is dropped, so a
    /// caller who needs the outcome must look at the player's data.
    /// </summary>
    private void Tell(enumLuaOpCodeGame message, params (string Name, JsonData Value)[] data) =>
        server.Routes.Find((int)message)!(Make("", data));

    private Request Make(string route, (string Name, JsonData Value)[] data)
    {
        var body = new JsonData();
        foreach (var (name, value) in data)
            body[name] = value;
        return new Request(player, route, body, connection, server);
    }

    /// <summary>
    /// Falls back to zero, so that a goal without a state yet does not count as reached.
    /// </summary>
    private static int Int(JsonData own, string name) => JsonUtil.GetInt32(own, name, 0);
}
