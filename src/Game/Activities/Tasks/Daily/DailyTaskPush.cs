using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Activities;

/// <summary>The server changed the tasks of the day.</summary>
public static class DailyTaskPush
{
    public static void OnDailyTask(JsonData? jsonObject)
    {
        DebugHelp.LogApp("DailyTask : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.dailyTaskDataMgr.Init(jsonObject);
    }
}
