using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>
/// Counts beside the game what the words of each goal ask for, and holds it against what the client shows.
/// </summary>
internal sealed class Ledger
{
    private readonly Deeds deeds;
    private readonly Dictionary<Goal, int> counts = [];

    public Ledger(Deeds deeds)
    {
        this.deeds = deeds;
        Goals =
        [
            .. Goal.All()
                .Select(goal =>
                    (
                        goal,
                        Wish.Read(goal.Words, SystemLanguage.English)
                            ?? throw new InvalidOperationException($"What does {goal} ask for?")
                    )
                ),
        ];
        deeds.OnDone = Note;
    }

    /// <summary>All goals with what they ask for.</summary>
    public IReadOnlyList<(Goal Goal, Wish Wish)> Goals { get; }

    /// <summary>What was done, for messages.</summary>
    public List<Done> Past { get; } = [];

    private static DataPool Data => DataPool.Instance;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>A day or a week begins, or an activity: for these goals nothing has happened yet.</summary>
    public void Forget(params GoalKind[] kinds)
    {
        foreach (var goal in counts.Keys.Where(goal => kinds.Contains(goal.Kind)).ToList())
            counts.Remove(goal);
    }

    /// <summary>A step of the pass has paid, and used up what was counted for it and the others of its chain.</summary>
    public void Use(Goal step, Wish wish)
    {
        foreach (var (goal, other) in Goals)
            if (goal.Kind == step.Kind && other with { Number = 0 } == wish with { Number = 0 })
                counts[goal] = counts.GetValueOrDefault(goal) - step.Number;
    }

    /// <summary>How far the player is by the words.</summary>
    public int Count(Goal goal, Wish wish)
    {
        var count =
            wish.Meaning.State == State.None ? counts.GetValueOrDefault(goal) : Present(wish);
        return goal.Kind == GoalKind.TaskOfDay ? Math.Min(count, goal.Number) : count;
    }

    /// <summary>What the client shows of a goal; null where it shows none at the moment.</summary>
    public static int? Shown(Goal goal) =>
        goal.Kind switch
        {
            GoalKind.Achievement => Data.achievementDataMgr.GetItemData(goal.Id)?.Number ?? 0,
            GoalKind.TaskOfDay => Data.dailyTaskDataMgr.GetCurentTaskItemData(goal.Id)?.Progress,
            GoalKind.TaskForPoints => Data
                .activityDataMgr.ActivityDic.GetValueOrDefault(goal.Id)
                ?.Number,
            GoalKind.Activity => ActivityOf(goal) is { } activity
            && ActivityGoals.StateOf(activity.Id) is 1 or 3
            && !ActivityGoals.IsToJoin(activity)
                ? Data.achievementDataMgr.GetActivityItemData(goal.Id)?.Number ?? 0
                : null,
            _ => PassStep.Of(goal)!.Count,
        };

    /// <summary>Whether the client has a goal before the player that comes and goes, and that hasn't paid.</summary>
    public static bool IsOffered(Goal goal) =>
        goal.Kind != GoalKind.Achievement
        && (PassStep.Of(goal)?.IsNext ?? Shown(goal) != null && StatusOf(goal) != 2);

    /// <summary>0 open, 1 reached, 2 paid.</summary>
    public static int StatusOf(Goal goal) =>
        goal.Kind switch
        {
            GoalKind.Achievement => Data.achievementDataMgr.GetItemData(goal.Id)?.Status ?? 0,
            GoalKind.Activity => Data.achievementDataMgr.GetActivityItemData(goal.Id)?.Status ?? 0,
            GoalKind.TaskOfDay => Data.dailyTaskDataMgr.GetCurentTaskItemData(goal.Id) is { } task
                ? task.IsFinished
                    ? 1
                    : 0
                : 2,
            GoalKind.TaskForPoints => Data.activityDataMgr.ActivityDic.GetValueOrDefault(
                goal.Id
            )?.Status
                ?? 0,
            _ => Data.activityDataMgr.GetFinishedTaskidList().Contains(goal.Id) ? 2
            : PassStep.Of(goal)!.Count >= goal.Number ? 1
            : 0,
        };

    public static ConfigItemActivityMenu? ActivityOf(Goal goal) =>
        Tables
            .ActivityMenu()
            .GetItems()
            .FirstOrDefault(row =>
                row.AchievementList.Elements().Any(id => id.ToInt32() == goal.Id)
            );

    private void Note(Done[] done)
    {
        Past.AddRange(done);
        foreach (var (goal, wish) in Goals)
            // Between two runs of an activity nothing counts, and the next one begins anew.
            if (goal.Kind == GoalKind.Activity && Shown(goal) == null)
                counts.Remove(goal);
            else if (done.Sum(wish.Count) is not 0 and var times)
                counts[goal] = counts.GetValueOrDefault(goal) + times;
        Check(string.Join(", ", Past.TakeLast(5)));
    }

    /// <summary>Fails when a goal shows another number than its words would.</summary>
    public void Check(string after)
    {
        var wrong = Goals
            .Select(each =>
                (each.Goal, Shown: Shown(each.Goal), Right: Count(each.Goal, each.Wish))
            )
            .Where(each => each.Shown != null && each.Shown != each.Right)
            .Select(each => $"{each.Goal} shows {each.Shown}, not {each.Right}")
            .ToList();
        Assert.True(wrong.Count == 0, $"{string.Join('\n', wrong)}\nafter {after}");
    }

    /// <summary>Read from what the player has.</summary>
    private int Present(Wish wish)
    {
        var player = deeds.Player;
        var buildings = player["building"]["build_list"]!
            .Items.Where(each => each.Int("type") == wish.Thing)
            .Select(each => each.Int("lv"))
            .ToList();
        var stages = player["carbon"]["carbon_list"]!
            .Items.Select(each => each.Int("carbon_id"))
            .ToHashSet();
        return wish.Meaning.State switch
        {
            State.Level => buildings.DefaultIfEmpty().Max(),
            State.Buildings => buildings.Count(level => level > 0),
            State.Role => player["role"].Int("level"),
            State.Ships => player["ship"]["ship_list"]!.Count,
            State.Researched => (
                player["technology_info"][
                    TechnologyType.GetKey(TechnologyType.OfShip(wish.Thing))
                ]?.Members
                ?? []
            ).Sum(each => each.Value.Int("lv")),
            State.Island => FightItems
                .Ids(Tables.CarbonUi().GetItem(wish.Thing)!.CarbonOrder)
                .All(stages.Contains)
                ? 1
                : 0,
            _ => stages.Contains(10101) ? 1 : 0,
        };
    }
}
