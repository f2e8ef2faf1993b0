using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Features.Port;
using Saltmere.Practice.Game.Features.World;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// The tasks of the day. Each day brings others, as far as there are enough, and so many of them pay; then the rest goes.
/// </summary>
internal sealed class DailyTasks : IRouteGroup
{
    private const string Own = "daily_task";
    private const string Offered = "current_task_list";
    private const string Completed = "complete_task_list";

    /// <summary>The building without which nothing of a kind can be done.</summary>
    private static readonly Dictionary<int, int> needed = new()
    {
        [ACHIEVEMENT_SUBTYPE_CREAT_SHIP] = BUILD_TYPE.DOCK,
        [ACHIEVEMENT_SUBTYPE_REPAIR] = BUILD_TYPE.DOCK,
        [ACHIEVEMENT_SUBTYPE_CREAT_EQUIP] = BUILD_TYPE.ARSENAL,
        [RESEARCHED] = BUILD_TYPE.TECHNOLOGY_CENTER,
        [OIL_COLLECTED] = BUILD_TYPE.WELL,
    };

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.DAILY_TASK_REWARD_GET, Collect);
        routes.Dues.AddDay(BeginDay);
    }

    /// <summary>Counts for the offered tasks of a kind.</summary>
    public static void Count(Request request, int kind, int times)
    {
        foreach (var task in request.Player[Own][Offered].Elements())
        {
            var (done, all) = (task.Int("progress"), task.Int("total_progress"));
            if (done >= all || Row(request, task)?.Type != kind)
                continue;
            task["progress"] = Math.Min(done + times, all);
            request.Changes.Tell(ProtocolEvent.ON_DAILY_TASK_CHANGE, Offered, task);
        }
    }

    private static void BeginDay(Request request)
    {
        var own = request.Player[Own];
        var before = own[Offered]
            .Elements()
            .Select(task => task.Int("task_id"))
            .Concat(own[Completed].Elements().Select(id => id.ToInt32()))
            .ToHashSet();
        Leftovers.Send(
            request,
            nameof(Language.DAILY_TASKS),
            own[Offered]
                .Elements()
                .Where(IsDone)
                .Take(Const.DAILY_TASK_REWARD_NUM - own[Completed].Elements().Count)
                .SelectMany(task => RewardsOf(request, task.Int("task_id")))
        );
        RemoveAll(request);
        own[Completed] = JsonData.NewArray();
        TellCompleted(request);
        var level = JsonUtil.GetInt32(request.Player["role"], "level", 1);
        var possible = request
            .Server.Tables.DailyTask()
            .GetConfig()
            .Values.Where(row => row.NeedRoleLevel <= level && CanDo(request, row.Type))
            .ToArray();
        ServerDice.Shared.Shuffle(possible);
        // Tasks for points ask for some of it every day.
        var post = Construction.LevelOf(request.Player, BUILD_TYPE.COMMAND_POST);
        var asked = request
            .Server.Tables.ActiveTask()
            .GetConfig()
            .Values.Where(row => row.HeadquarterLv == post)
            .Select(row => row.Sub_type)
            .ToHashSet();
        foreach (
            var row in possible
                .OrderBy(row => before.Contains(row.Id))
                .ThenBy(row => asked.Contains(row.Type))
                .Take(Const.DAILY_TASK_RANDOM_NUM)
                .OrderBy(row => before.Contains(row.Id))
                .ThenBy(row => row.Id)
        )
        {
            var task = new JsonData
            {
                ["task_id"] = row.Id,
                ["progress"] = 0,
                ["total_progress"] = row.Value,
            };
            own[Offered]!.Add(task);
            request.Changes.Tell(ProtocolEvent.ON_DAILY_TASK_CHANGE, Offered, task);
        }
    }

    /// <summary>Whether the port has what a kind of task needs.</summary>
    internal static bool CanDo(Request request, int kind) =>
        kind is ACHIEVEMENT_SUBTYPE_PVP_FINISH or ISLAND_ATTACKED
            ? Seas.Open(request).Any()
            : !needed.TryGetValue(kind, out var building)
                || Construction.LevelOf(request.Player, building) > 0;

    private static Reply Collect(Request request)
    {
        var own = request.Player[Own];
        var id = request.Int("daily_task_id");
        var task = own[Offered].Elements().FirstOrDefault(each => each.Int("task_id") == id);
        if (task == null || !IsDone(task))
            return Reply.Refuse(Refusal.NothingThere);
        Rewards.Give(request, JsonData.NewArray(RewardsOf(request, id)));
        own[Completed]!.Add(id);
        TellCompleted(request);
        if (own[Completed]!.Count >= Const.DAILY_TASK_REWARD_NUM)
            RemoveAll(request);
        else
        {
            own[Offered] = JsonData.NewArray(own[Offered].Elements().Where(each => each != task));
            TellGone(request, task);
        }
        return Reply.Ok();
    }

    private static bool IsDone(JsonData task) => task.Int("progress") >= task.Int("total_progress");

    private static IEnumerable<JsonData> RewardsOf(Request request, int task) =>
        request
            .Server.Tables.DailyTaskReward()
            .GetListItem(task)
            ?.Values.Select(reward => new JsonData
            {
                ["reward_type"] = reward.RewardType,
                ["reward_id"] = reward.RewardId,
                ["reward_num"] = reward.RewardNum,
            })
        ?? [];

    private static void RemoveAll(Request request)
    {
        foreach (var task in request.Player[Own][Offered].Elements())
            TellGone(request, task);
        request.Player[Own][Offered] = JsonData.NewArray();
    }

    private static void TellCompleted(Request request) =>
        request.Changes.TellValue(
            ProtocolEvent.ON_DAILY_TASK_CHANGE,
            Completed,
            request.Player[Own][Completed]!
        );

    private static void TellGone(Request request, JsonData task) =>
        request.Changes.Tell(
            ProtocolEvent.ON_DAILY_TASK_CHANGE,
            Offered,
            new JsonData { ["task_id"] = task["task_id"], ["del"] = true }
        );

    private static ConfigItemDailyTask? Row(Request request, JsonData task) =>
        request.Server.Tables.DailyTask().GetItem(task.Int("task_id"));
}
