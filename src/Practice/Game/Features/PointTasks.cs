using System.Globalization;
using Saltmere.Core.Json;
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

    private static readonly string[] Points =
    [
        "daily_activity",
        "weekly_activity",
        "current_first_login_commandpost_lv",
        "daily_activity_reward_get_state",
        "weekly_activity_reward_get_state",
    ];

    private static readonly string[] Counts = ["finish_list", "finish_list_weekly", OfDay, OfWeek];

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
            var number = JsonUtil.GetInt32(ofFirst, Key(two), 0) + times;
            ofFirst[Key(two)] = number;
            return number;
        }
    }

    /// <summary>Gives points to the day and the week.</summary>
    public static void Gain(Request request, int points)
    {
        var own = request.Player["activity"];
        foreach (var name in (string[])["daily_activity", "weekly_activity"])
            own[name] = JsonUtil.GetInt32(own, name, 0) + points;
        request.Changes.Tell(M2C_ACTIVE_TASK_INFO_GET, Part(request, Points));
    }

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
