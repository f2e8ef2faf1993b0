using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Activities;

/// <summary>The activities as the player has them: which of them run, and how far he is with their goals.</summary>
internal static class ActivityGoals
{
    // The pages that rows of the table name.
    public const string FirstPurchase = "FirstPay";
    public const string SignIn = "Sign";
    public const string Gifts = "OnlineReward";
    public const string Growth = "Growth";

    /// <summary>The server's number for an activity that is over or hasn't begun, and for one that the player has joined.</summary>
    private const int Closed = 0;
    private const int Joined = 3;

    /// <summary>The number for one on its last day.</summary>
    private const int Collecting = 2;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Those that are open, as they are listed.</summary>
    public static IEnumerable<ConfigItemActivityMenu> Open =>
        Tables
            .ActivityMenu()
            .GetConfig()
            .Values.Where(row => StateOf(row.Id) != Closed)
            .OrderBy(row => row.ListSort);

    public static int StateOf(int activity) =>
        DataPool.Instance.activityDataMgr.activityMenuState.GetValueOrDefault(activity);

    /// <summary>Whether an activity has ended, and rewards can still be collected.</summary>
    public static bool IsOnlyPaying(int activity) => StateOf(activity) == Collecting;

    /// <summary>Whether the player must pay to join, and hasn't.</summary>
    public static bool IsToJoin(ConfigItemActivityMenu activity) =>
        activity.Cost > 0 && StateOf(activity.Id) is not (Closed or Joined);

    public static IEnumerable<ConfigItemAchievement> Of(ConfigItemActivityMenu? activity) =>
        (activity?.AchievementList)
            .Elements()
            .Select(id => ConfigAchievementService.Instance.GetAchievement(id.ToInt32()))
            .OfType<ConfigItemAchievement>();

    public static (int Status, int Number) ProgressOf(ConfigItemAchievement goal)
    {
        var known = DataPool.Instance.achievementDataMgr.GetActivityItemData(goal.Id);
        return (known?.Status ?? 0, known is { Status: not 0 } ? goal.Num : known?.Number ?? 0);
    }

    /// <summary>How many rewards wait in an activity.</summary>
    public static int CountWaiting(ConfigItemActivityMenu activity) =>
        activity.FunctionEvent switch
        {
            SignIn => DataPool.Instance.signDataMgr.Today_Ischeckin == 0 ? 1 : 0,
            Gifts => CountGifts(),
            _ => IsToJoin(activity) ? 0 : Of(activity).Count(goal => ProgressOf(goal).Status == 1),
        };

    private static int CountGifts()
    {
        var center = UIActivityCenter.Instance;
        var taken = center.reward_list.Elements();
        return Tables
            .OnlineReward()
            .GetConfig()
            .Values.Count(gift =>
                gift.Day <= center.GetOnlineTime()
                && taken.ElementAtOrDefault(gift.Id - 1)?.ToString() != "1"
            );
    }
}
