using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Features.Activities;
using Saltmere.Practice.Game.Features.Port;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// Tasks that pay in points, and what the day and the week have brought: these counts also are those of the battle
/// pass.
/// </summary>
internal sealed class PointTasks : IRouteGroup
{
    private const string OfDay = "detail_list";
    private const string OfWeek = "detail_list_weekly";
    private const string Paid = "finish_list";
    private const string PaidOfWeek = "finish_list_weekly";
    private const string DayPoints = "daily_activity";
    private const string WeekPoints = "weekly_activity";
    private const string DayBoxes = "daily_activity_reward_get_state";
    private const string WeekBoxes = "weekly_activity_reward_get_state";

    /// <summary>The command post's level at the day's first login; it chooses the tasks and how many points a box needs.</summary>
    private const string Group = "current_first_login_commandpost_lv";

    private const int PaidState = 20;
    private const int HighestGroup = 30;

    private static readonly string[] Points = [DayPoints, WeekPoints, Group, DayBoxes, WeekBoxes];

    private static readonly string[] Counts = [Paid, PaidOfWeek, OfDay, OfWeek];

    public void AddTo(Routes routes)
    {
        routes.Add(
            C2M_ACTIVE_TASK_INFO_GET,
            M2C_ACTIVE_TASK_INFO_GET,
            request => Part(request, Points)
        );
        routes.Add(
            C2M_ACTIVE_TASK_DETAIL_QUERY,
            M2C_ACTIVE_TASK_DETAIL_QUERY,
            request => Part(request, Counts)
        );
        routes.Add(
            C2M_ACTIVE_TASK_FINISHED_QUERY,
            M2C_ACTIVE_TASK_FINISHED_QUERY,
            _ => new JsonData()
        );
        routes.Hear(
            C2M_ACTIVE_TASK_REWARD_GET,
            request =>
                Routes.Change(
                    request,
                    request.Int("task_type") == 0 ? Collect : BattlePass.TakeStars
                )
        );
        routes.Hear(
            C2M_DAILY_ACTIVITY_REWARD_GET,
            request => Routes.Change(request, change => OpenBox(change, isOfDay: true))
        );
        routes.Hear(
            C2M_WEEK_ACTIVITY_REWARD_GET,
            request => Routes.Change(request, change => OpenBox(change, isOfDay: false))
        );
        routes.Dues.AddWeek(request =>
        {
            BattlePass.PayReached(request, isOfWeek: true);
            // The last day's points belong to the week, too.
            CollectAll(request);
            SendBoxes(request, isOfDay: false);
            Clear(request, WeekPoints, WeekBoxes, PaidOfWeek, OfWeek);
            BattlePass.Offer(request, isOfWeek: true);
        });
        routes.Dues.AddDay(BeginDay);
    }

    /// <summary>Counts for the day and the week, if a task asks for it: clients tell these counts apart by their kind alone.</summary>
    public static void Count(Request request, int kind, int one, int two, int times)
    {
        if (!IsAsked(request, kind, one, two))
            return;
        request.Changes.Tell(
            M2C_ACTIVE_TASK_CHANGED,
            new JsonData
            {
                ["eventType"] = kind,
                ["p1"] = one,
                ["p2"] = two,
                ["new_value"] = Raise(OfDay),
                ["new_value_weekly"] = Raise(OfWeek),
                ["uid"] = request.Player.Id,
            }
        );

        int Raise(string list)
        {
            var counts = request.Player["activity"][list]!;
            var ofKind = counts[Key(kind)] ??= new JsonData();
            var ofFirst = ofKind[Key(one)] ??= new JsonData();
            var number = ofFirst.Int(Key(two)) + times;
            ofFirst[Key(two)] = number;
            return number;
        }
    }

    /// <summary>Gives points to the day and the week.</summary>
    public static void Gain(Request request, int points)
    {
        var own = request.Player["activity"];
        foreach (var name in (string[])[DayPoints, WeekPoints])
            own[name] = own.Int(name) + points;
        request.Changes.Tell(M2C_ACTIVE_TASK_INFO_GET, Part(request, Points));
    }

    /// <summary>What the day or the week has brought of something, all of it.</summary>
    public static int Counted(Player player, (int Kind, int One, int Two) counter, bool isOfWeek) =>
        JsonUtil.GetInt32(
            player["activity"][isOfWeek ? OfWeek : OfDay]![Key(counter.Kind)]?[Key(counter.One)],
            Key(counter.Two),
            0
        );

    public static IEnumerable<int> AllPaid(Player player, bool isOfWeek) =>
        player["activity"][isOfWeek ? PaidOfWeek : Paid]!.Members.Select(task =>
            int.Parse(task.Key, CultureInfo.InvariantCulture)
        );

    public static bool HasPaid(Player player, int id, bool isOfWeek) =>
        player["activity"][isOfWeek ? PaidOfWeek : Paid]!.Has(Key(id));

    public static void SetPaid(Player player, int id, bool isOfWeek) =>
        player["activity"][isOfWeek ? PaidOfWeek : Paid]![Key(id)] = PaidState;

    private static void BeginDay(Request request)
    {
        BattlePass.PayReached(request, isOfWeek: false);
        CollectAll(request);
        SendBoxes(request, isOfDay: true);
        Clear(request, DayPoints, DayBoxes, Paid, OfDay);
        BattlePass.Offer(request, isOfWeek: false);
        BattlePass.Tell(request);
        request.Player["activity"][Group] = Construction.LevelOf(
            request.Player,
            BUILD_TYPE.COMMAND_POST
        );
        request.Changes.Tell(M2C_RESET_ACTIVITY_INFO, new JsonData());
        request.Changes.Tell(M2C_ACTIVE_TASK_INFO_GET, Part(request, Points));
        request.Changes.Tell(M2C_ACTIVE_TASK_DETAIL_QUERY, Part(request, Counts));
    }

    private static void Clear(
        Request request,
        string points,
        string boxes,
        string paid,
        string counts
    )
    {
        var own = request.Player["activity"];
        own[points] = 0;
        own[boxes] = JsonData.NewArray(own[boxes].Elements().Select(_ => (JsonData)0));
        own[paid] = new JsonData();
        own[counts] = new JsonData();
    }

    /// <summary>A finished task pays its points once.</summary>
    private static Reply Collect(Request request)
    {
        var id = request.Int("activetask_id");
        if (
            request.Server.Tables.ActiveTask().GetItem(id) is not { } task
            || !IsToCollect(request.Player, task)
        )
            return Reply.Refuse(Refusal.NothingThere);
        SetPaid(request.Player, id, isOfWeek: false);
        request.Changes.Tell(
            M2C_ACTIVE_TASK_REWARD_GET,
            new JsonData { ["activetask_id"] = id, ["uid"] = request.Player.Id }
        );
        Rewards.Give(request, task.Rewards);
        return Reply.Ok();
    }

    /// <summary>Collects the points of all that is done; to be called ahead of <see cref="SendBoxes"/>.</summary>
    private static void CollectAll(Request request)
    {
        foreach (var task in request.Server.Tables.ActiveTask().GetConfig().Values)
            if (IsToCollect(request.Player, task))
            {
                SetPaid(request.Player, task.Id, isOfWeek: false);
                Rewards.Give(request, task.Rewards);
            }
    }

    private static bool IsToCollect(Player player, ConfigItemActiveTask task) =>
        task.HeadquarterLv == player["activity"].Int(Group)
        && !HasPaid(player, task.Id, isOfWeek: false)
        && Counted(player, (task.Sub_type, task.Param1, task.Param2), isOfWeek: false) >= task.Num;

    private static Reply OpenBox(Request request, bool isOfDay)
    {
        var number = request.Int("reward_index");
        if (FindBox(request, number, isOfDay) is not var (score, rewards))
            return Reply.Refuse(Refusal.NothingThere);
        if (PointsOf(request, isOfDay) < score)
            return Reply.Refuse(Refusal.NotOpenYet);
        var (own, boxes) = (request.Player["activity"], isOfDay ? DayBoxes : WeekBoxes);
        own[boxes] = JsonData.NewArray(
            own[boxes].Elements().Select((state, at) => at == number - 1 ? 1 : state)
        );
        request.Changes.Tell(
            isOfDay ? M2C_DAILY_ACTIVITY_REWARD_GET : M2C_WEEK_ACTIVITY_REWARD_GET,
            new JsonData { ["index"] = number }
        );
        Rewards.GiveAndShow(request, rewards);
        return Reply.Ok();
    }

    /// <summary>Sends what was earned and not opened; to be called ahead of <see cref="Clear"/>.</summary>
    private static void SendBoxes(Request request, bool isOfDay)
    {
        var count = request.Player["activity"][isOfDay ? DayBoxes : WeekBoxes].Elements().Count;
        for (var number = 1; number <= count; number++)
            if (
                FindBox(request, number, isOfDay) is var (score, rewards)
                && PointsOf(request, isOfDay) >= score
            )
                Leftovers.Send(request, nameof(Language.TASKS_FOR_POINTS), rewards.Elements());
    }

    /// <summary>
    /// The points that a box asks for, and what the present level of the command post puts into it; null when it was opened
    /// or isn't there.
    /// </summary>
    private static (int Score, JsonData? Rewards)? FindBox(
        Request request,
        int number,
        bool isOfDay
    )
    {
        var own = request.Player["activity"];
        var level = Construction.LevelOf(request.Player, BUILD_TYPE.COMMAND_POST);
        var taken = own[isOfDay ? DayBoxes : WeekBoxes].Elements();
        return
            number >= 1
            && number <= taken.Count
            && taken[number - 1].ToInt32() == 0
            && Box(own.Int(Group)) is { } asked
            && Box(Math.Min(level, HighestGroup)) is { } held
            ? (asked.Int("score"), held["reward"])
            : null;

        JsonData? Box(int group) =>
            request.Server.Tables.ActiveTaskGroup().GetItem(group) is not { } row ? null
            : isOfDay ? row.OfDay(number - 1)
            : row.OfWeek(number - 1);
    }

    private static int PointsOf(Request request, bool isOfDay) =>
        request.Player["activity"].Int(isOfDay ? DayPoints : WeekPoints);

    private static bool IsAsked(Request request, int kind, int one, int two)
    {
        var tables = request.Server.Tables;
        return tables
                .ActiveTask()
                .GetConfig()
                .Values.Any(row => (row.Sub_type, row.Param1, row.Param2) == (kind, one, two))
            || tables
                .activeDayTasks()
                .GetConfig()
                .Values.Any(row => (row.Sub_type, row.Param1, row.Param2) == (kind, one, two))
            || tables
                .activeWeekTasks()
                .GetConfig()
                .Values.Any(row => (row.Sub_type, row.Param1, row.Param2) == (kind, one, two));
    }

    private static JsonData Part(Request request, string[] names)
    {
        var part = new JsonData();
        foreach (var name in names)
            part[name] = request.Player["activity"][name];
        return part;
    }

    private static string Key(int number) => number.ToString(CultureInfo.InvariantCulture);
}
