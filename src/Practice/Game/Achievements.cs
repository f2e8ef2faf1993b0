using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features;
using Saltmere.Practice.Game.Features.Activities;
using Saltmere.Practice.Game.Features.Port;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game;

/// <summary>How far a player is with the achievements, and which of them have paid.</summary>
internal static class Achievements
{
    private const int Finished = 10;
    private const int Rewarded = 20;

    /// <summary>Counts the levels researched in a tree.</summary>
    private const int ResearchedLevels = 70;

    /// <summary>Kinds of which the player's state tells by itself how far he is.</summary>
    private static readonly HashSet<int> read =
    [
        ACHIEVEMENT_SUBTYPE_FINISH_TASK,
        ACHIEVEMENT_SUBTYPE_ROLE_LEVE,
        ACHIEVEMENT_SUBTYPE_BUILD_LEV,
        ResearchedLevels,
        ACHIEVEMENT_SUBTYPE_SHIP_KIND,
        ACHIEVEMENT_SUBTYPE_CREATE_BUILD,
        GUIDE_ROLE_LEVEL,
        GUIDE_BUILD_LEVEL,
        ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH,
    ];

    /// <summary>Kinds that are counted as they happen, and that activities, tasks and the pass may ask for, too.</summary>
    private static readonly HashSet<int> counted =
    [
        ACHIEVEMENT_SUBTYPE_SHIP_KIND_QUALITY,
        ACHIEVEMENT_SUBTYPE_EQUIP_QUALITY,
        ACHIEVEMENT_SUBTYPE_ROB_SUCCESS,
        ACHIEVEMENT_SUBTYPE_CREATE_CAPTAIN,
        ACHIEVEMENT_SUBTYPE_RECEIVE_RES,
        ACHIEVEMENT_SUBTYPE_CREAT_SHIP,
        ACHIEVEMENT_SUBTYPE_CREAT_EQUIP,
        ACHIEVEMENT_SUBTYPE_CARBON_FINISH,
        ACHIEVEMENT_SUBTYPE_PVP_FINISH,
        ACHIEVEMENT_SUBTYPE_REPAIR,
        ACHIEVEMENT_SUBTYPE_DIAMOND_COST,
        IMPROVED,
        RECRUITED,
        ARENA_WON,
        RESEARCHED,
        BUILT,
        ISLAND_ATTACKED,
        FIGHT_WON,
        STAGE_OPENED,
        OIL_COLLECTED,
        BOUGHT,
        ARENA_FOUGHT,
    ];

    /// <summary>
    /// Counts what happened, for all who ask: achievements, tasks of the day, tasks for points and of the pass, and the
    /// goals of activities.
    /// </summary>
    /// <param name="one">What it happened to, with <paramref name="two"/>. It also counts where a goal says 0, which is anything.</param>
    public static void Count(Request request, int kind, int one = 0, int two = 0, int times = 1)
    {
        if (!counted.Contains(kind))
            throw new ArgumentOutOfRangeException(nameof(kind), kind, "Nothing asks for this kind");
        var activities = FollowedBy(request);
        foreach (var (first, second) in Counters(kind, one, two))
        {
            Raise(request, kind, first, second, times);
            if (activities.Contains((kind + ACTIVITY_GOALS, first, second)))
                Raise(request, kind + ACTIVITY_GOALS, first, second, times);
            PointTasks.Count(request, kind, first, second, times);
        }
        DailyTasks.Count(request, kind, times);
    }

    /// <summary>Tells the client how far it has come since it was told last, and what it has reached by that.</summary>
    public static void Update(Request request)
    {
        var player = request.Player;
        var reached = JsonData.NewArray();
        var activities = FollowedBy(request);
        foreach (
            var goal in request
                .Server.Tables.Achievement()
                .GetConfig()
                .Values.GroupBy(row => (row.Sub_type, row.Param1, row.Param2))
        )
        {
            var (kind, one, two) = goal.Key;
            var isOfActivity = kind > ACTIVITY_GOALS;
            if (isOfActivity && !activities.Contains(goal.Key))
                continue;
            var known = Number(player, kind, one, two);
            var number =
                InState(request, isOfActivity ? kind - ACTIVITY_GOALS : kind, one) ?? known;
            if (number != known)
            {
                Keep(player, kind, one, two, number);
                TellNumber(request, kind, one, two, number);
            }
            foreach (
                var row in goal.Where(row => number >= row.Num && StateOf(player, row.Id) == 0)
            )
            {
                SetState(player, row.Id, Finished);
                // Who was long past it when the lesson came needs none.
                if (!IsLesson(kind) || known > 0 || number == row.Num)
                    reached.Add(row.Id);
            }
        }
        if (reached.Items.Count > 0)
            request.Changes.Tell(
                enumLuaOpCodeGame.M2C_ACHIEVEMENT_FINISHED_MULTI,
                new JsonData { ["achievement_id_list"] = reached, ["uid"] = player.Id }
            );
    }

    /// <summary>Pays once for what is reached.</summary>
    public static void TakeReward(Request request)
    {
        var (player, id) = (request.Player, request.Int("achieve_id"));
        var reply = Routes.Change(
            request,
            _ =>
            {
                if (StateOf(player, id) != Finished || !IsPaying(request, id))
                    return Reply.Refuse(Refusal.NothingThere);
                SetState(player, id, Rewarded);
                ActivityRuns.Update(request);
                Rewards.GiveAndShow(
                    request,
                    request.Server.Tables.Achievement().GetItem(id)?.Rewards
                );
                return Reply.Ok();
            }
        );
        if (reply.IsOk)
            request.Connection.SendJson(
                (int)enumLuaOpCodeGame.M2C_ACHIEVEMENT_REWARD_GET,
                new JsonData { ["achieve_id"] = id, ["uid"] = player.Id }
            );
    }

    /// <summary>Counts what was reached of these and hasn't paid as paid, and answers its rewards.</summary>
    public static List<JsonData> TakeReached(Request request, IEnumerable<int> ids)
    {
        var rewards = new List<JsonData>();
        foreach (var id in ids.Where(id => StateOf(request.Player, id) == Finished))
        {
            SetState(request.Player, id, Rewarded);
            if (request.Server.Tables.Achievement().GetItem(id) is { } row)
            {
                rewards.AddRange(row.Rewards.Elements());
                // A client on its way in doesn't know the goal yet, and won't take its number once it does.
                var number = Number(request.Player, row.Sub_type, row.Param1, row.Param2);
                TellNumber(request, row.Sub_type, row.Param1, row.Param2, number);
            }
            request.Changes.Tell(
                enumLuaOpCodeGame.M2C_ACHIEVEMENT_REWARD_GET,
                new JsonData { ["achieve_id"] = id, ["uid"] = request.Player.Id }
            );
        }
        return rewards;
    }

    /// <summary>Whether a goal of this kind can ever be reached; a task's only if it is counted.</summary>
    public static bool CanReach(int kind, bool isTask = false) =>
        counted.Contains(kind) || !isTask && read.Contains(kind);

    public static bool HasPaid(Player player, int id) => StateOf(player, id) == Rewarded;

    /// <summary>Goals that begin anew: what was counted for them goes, and what they have paid.</summary>
    public static void Forget(Request request, IEnumerable<int> ids)
    {
        foreach (var id in ids)
        {
            if (request.Server.Tables.Achievement().GetItem(id) is not { } row)
                continue;
            request.Player["achievement"]["states"]!.Remove(Key(id));
            if (Number(request.Player, row.Sub_type, row.Param1, row.Param2) == 0)
                continue;
            Keep(request.Player, row.Sub_type, row.Param1, row.Param2, 0);
            TellNumber(request, row.Sub_type, row.Param1, row.Param2, 0);
        }
    }

    /// <summary>The goals of an activity pay as long as it stands open.</summary>
    private static bool IsPaying(Request request, int id)
    {
        var tables = request.Server.Tables;
        return tables.Achievement().GetItem(id) is not { Sub_type: > ACTIVITY_GOALS }
            || tables
                .ActivityMenu()
                .GetConfig()
                .Values.Any(row =>
                    row.AchievementList.Elements().Any(goal => goal.ToInt32() == id)
                    && ActivityRuns.IsPaying(request.Player, row)
                );
    }

    private static bool IsLesson(int kind) =>
        kind is >= GUIDE_ROLE_LEVEL and <= ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH;

    /// <summary>What the player's state tells by itself; null for all that is counted as it happens.</summary>
    private static int? InState(Request request, int kind, int one)
    {
        if (!read.Contains(kind))
            return null;
        var player = request.Player;
        var buildings = Construction.All(player).Where(each => each.Int("type") == one);
        return kind switch
        {
            ACHIEVEMENT_SUBTYPE_FINISH_TASK => Campaigns.IsCleared(player, one) ? 1 : 0,
            ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH => Campaigns.CountCleared(player),
            ACHIEVEMENT_SUBTYPE_ROLE_LEVE or GUIDE_ROLE_LEVEL => JsonUtil.GetInt32(
                player["role"],
                "level",
                1
            ),
            ACHIEVEMENT_SUBTYPE_BUILD_LEV or GUIDE_BUILD_LEVEL => buildings
                .Select(each => each.Int("lv"))
                .DefaultIfEmpty()
                .Max(),
            ACHIEVEMENT_SUBTYPE_CREATE_BUILD => buildings.Count(each => each.Int("lv") > 0),
            ResearchedLevels => Research.CountLevels(player, one),
            ACHIEVEMENT_SUBTYPE_SHIP_KIND => player["ship"]
                ["ship_list"]
                .Elements()
                .Count(ship =>
                    one == 0 || request.Server.Tables.Ship().GetItem(ship.Int("type"))?.Kind == one
                ),
            _ => throw new InvalidOperationException($"Nobody reads kind {kind}"),
        };
    }

    /// <summary>All that a goal may ask for where this happened. A better ship also counts where a plain one would do.</summary>
    private static IEnumerable<(int One, int Two)> Counters(int kind, int one, int two)
    {
        var isRanked =
            kind is ACHIEVEMENT_SUBTYPE_SHIP_KIND_QUALITY or ACHIEVEMENT_SUBTYPE_CREAT_SHIP;
        foreach (var first in one == 0 ? (int[])[0] : [one, 0])
        foreach (
            var second in isRanked ? Enumerable.Range(0, two + 1)
            : two == 0 ? [0]
            : [two, 0]
        )
            yield return (first, second);
    }

    /// <summary>What the goals of the player's activities count.</summary>
    private static HashSet<(int Kind, int One, int Two)> FollowedBy(Request request)
    {
        var tables = request.Server.Tables;
        return
        [
            .. tables
                .ActivityMenu()
                .GetConfig()
                .Values.Where(row => ActivityRuns.IsCounting(request.Player, row))
                .SelectMany(row => row.AchievementList.Elements())
                .Select(id => tables.Achievement().GetItem(id.ToInt32()))
                .OfType<ConfigItemAchievement>()
                .Select(row => (row.Sub_type, row.Param1, row.Param2)),
        ];
    }

    private static void Raise(Request request, int kind, int one, int two, int times)
    {
        var number = Number(request.Player, kind, one, two) + times;
        Keep(request.Player, kind, one, two, number);
        if (
            request
                .Server.Tables.Achievement()
                .GetConfig()
                .Values.Any(row => row.Sub_type == kind && row.Param1 == one && row.Param2 == two)
        )
            TellNumber(request, kind, one, two, number);
    }

    private static int Number(Player player, int kind, int one, int two) =>
        JsonUtil.GetInt32(player["achievement"]["progress"]![$"{kind}"]?[$"{one}"], $"{two}", 0);

    private static void Keep(Player player, int kind, int one, int two, int number)
    {
        var ofKind = player["achievement"]["progress"]![$"{kind}"] ??= new JsonData();
        (ofKind[$"{one}"] ??= new JsonData())[$"{two}"] = number;
    }

    private static void TellNumber(Request request, int kind, int one, int two, int number) =>
        request.Changes.Tell(
            enumLuaOpCodeGame.M2C_ACHIEVEMENT_CHANGED,
            new JsonData
            {
                ["eventType"] = kind,
                ["p1"] = one,
                ["p2"] = two,
                ["new_value"] = number,
                ["uid"] = request.Player.Id,
            }
        );

    private static int StateOf(Player player, int id) =>
        player["achievement"]["states"].Int(Key(id));

    private static void SetState(Player player, int id, int state) =>
        player["achievement"]["states"]![Key(id)] = state;

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
