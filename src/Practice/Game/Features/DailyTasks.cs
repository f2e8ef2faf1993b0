using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>The tasks of the day.</summary>
internal static class DailyTasks
{
    private const string Offered = "current_task_list";

    /// <summary>Counts for the offered tasks of a kind.</summary>
    public static void Count(Request request, int kind, int times)
    {
        foreach (var task in request.Player["daily_task"][Offered].Elements())
        {
            var (done, all) = (Int(task, "progress"), Int(task, "total_progress"));
            if (
                done >= all
                || request.Server.Tables.DailyTask().GetItem(Int(task, "task_id"))?.Type != kind
            )
                continue;
            task["progress"] = Math.Min(done + times, all);
            request.Changes.Tell(ProtocolEvent.ON_DAILY_TASK_CHANGE, Offered, task);
        }
    }

    private static int Int(JsonData task, string name) => JsonUtil.GetInt32(task, name, 0);
}
