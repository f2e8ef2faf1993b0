using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Activities;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>A step of the battle pass, as its tables and the client's lists have it.</summary>
internal sealed record PassStep(int Id, int Kind, int Stars, int Type)
{
    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Null for other goals.</summary>
    public static PassStep? Of(Goal goal) =>
        goal.Kind switch
        {
            GoalKind.PassOfDay when Tables.activeDayTasks().GetItem(goal.Id) is { } row => new(
                row.Id,
                row.Sub_type,
                row.Reward,
                BattlePassTaskInfo.Daily
            ),
            GoalKind.PassOfWeek when Tables.activeWeekTasks().GetItem(goal.Id) is { } row => new(
                row.Id,
                row.Sub_type,
                row.Reward,
                BattlePassTaskInfo.Weekly
            ),
            _ => null,
        };

    /// <summary>The chain in which it stands, if that is offered today.</summary>
    public ConfigItemactiveTaskList? Chain
    {
        get
        {
            var role = DataPool.Instance.roleDataMgr;
            return (
                Type == BattlePassTaskInfo.Daily
                    ? role.BattlePassTaskDailyList
                    : role.BattlePassTaskWeekList
            )
                .Select(id => Tables.activeTaskList().GetItem(id)!)
                .FirstOrDefault(chain => StepsOf(chain).Contains(Id));
        }
    }

    /// <summary>Whether all steps before it have paid, and this one hasn't.</summary>
    public bool IsNext
    {
        get
        {
            var paid = DataPool.Instance.activityDataMgr.GetFinishedTaskidList();
            return Chain is { } chain
                && StepsOf(chain).FirstOrDefault(id => !paid.Contains(id)) == Id;
        }
    }

    /// <summary>What the client has counted for it; the steps before have used up their part.</summary>
    public int Count =>
        DataPool
            .Instance.activityDataMgr.GettaskInfoList()
            .Find(info => info.subtype == Kind && info.taskType == Type)
            ?.num
        ?? 0;

    private static IEnumerable<int> StepsOf(ConfigItemactiveTaskList chain) =>
        chain.Task.Elements().Select(id => id.ToInt32());
}
