using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features.Activities;

/// <summary>
/// Activities that run in turn, a few weeks long, and those that always do. One without an end is over once all its goals have
/// paid.
/// </summary>
internal sealed class ActivityRuns : IRouteGroup
{
    private const int Day = 86400;

    /// <summary>So many days after a Monday, all begins anew.</summary>
    private const int Cycle = 28;

    private const int Closed = 0;
    private const int Running = 1;
    private const int Collecting = 2;
    private const int Joined = 3;

    private const string States = "activity_menu_state";

    /// <summary>On which days the runs of each activity began.</summary>
    private const string Runs = "activity_runs";
    private const string Entered = "activity_joined";

    public void AddTo(Routes routes)
    {
        routes.Add(
            C2M_GET_ACTIVITY_MENU_STATE,
            M2C_GET_ACTIVITY_MENU_STATE,
            request => Menu(request.Player)
        );
        routes.Hear(C2M_PAY_JOIN_ACTIVITY, request => Routes.Change(request, Join));
        routes.Dues.Add(Update);
    }

    /// <summary>Whether what the player does counts for an activity's goals. Who has to join it, must have.</summary>
    public static bool IsCounting(Player player, ConfigItemActivityMenu activity) =>
        StateOf(player, activity) is var state
        && (state == Joined || state == Running && activity.Cost == 0);

    /// <summary>Whether the goals of an activity still pay.</summary>
    public static bool IsPaying(Player player, ConfigItemActivityMenu activity) =>
        IsCounting(player, activity) || StateOf(player, activity) == Collecting;

    /// <summary>On which day of its run an activity is, from 0; null between two runs. Those without an end always are on their first.</summary>
    public static int? DayOf(ConfigItemActivityMenu activity, DateOnly today)
    {
        if (activity.Time == 0)
            return 0;
        var day = today.DayNumber % Cycle - activity.StartTime / Day;
        return day >= 0 && day < (activity.Time + activity.GetRewardTime) / Day ? day : null;
    }

    /// <summary>Tells the client when one of them begins or ends.</summary>
    public static void Update(Request request)
    {
        var own = request.Player["activity"];
        var isChanged = false;
        foreach (var activity in request.Server.Tables.ActivityMenu().GetConfig().Values)
        {
            var day = DayOf(activity, ServerDay.Today);
            if (activity.Time > 0 && day is { } begun)
                BeginRun(request, activity, ServerDay.Today.DayNumber - begun);
            else if (day == null)
                SendLeft(request, activity);
            var state =
                day == null || activity.Time == 0 && HasPaidAll(request.Player, activity) ? Closed
                : activity.Time > 0 && day >= activity.Time / Day ? Collecting
                : own[Entered]?.Has(Key(activity.Id)) == true ? Joined
                : Running;
            if (
                own[States]?.Has(Key(activity.Id)) == true
                && StateOf(request.Player, activity) == state
            )
                continue;
            (own[States] ??= new JsonData())[Key(activity.Id)] = state;
            isChanged = true;
        }
        if (isChanged)
            request.Changes.Tell(M2C_GET_ACTIVITY_MENU_STATE, Menu(request.Player));
    }

    /// <summary>Forgets what the last run has brought.</summary>
    private static void BeginRun(Request request, ConfigItemActivityMenu activity, int day)
    {
        var runs = request.Player["activity"][Runs] ??= new JsonData();
        if (!Dues.IsFirst(runs, Key(activity.Id), day))
            return;
        SendLeft(request, activity);
        Achievements.Forget(request, Goals(activity));
    }

    /// <summary>Pays what was reached while the activity stood open, as far as the player hasn't collected it.</summary>
    private static void SendLeft(Request request, ConfigItemActivityMenu activity)
    {
        if (IsPaying(request.Player, activity))
            Leftovers.Send(
                request,
                nameof(Language.ACTIVITY_CALENDAR),
                Achievements.TakeReached(request, Goals(activity))
            );
    }

    private static Reply Join(Request request)
    {
        var id = request.Int("activity_id");
        if (
            request.Server.Tables.ActivityMenu().GetItem(id) is not { Cost: > 0 } activity
            || StateOf(request.Player, activity) != Running
        )
            return Reply.Refuse(Refusal.NothingThere);
        if (!Wallet.Pay(request, "diamond", activity.Cost))
            return Reply.Refuse(Refusal.Diamonds);
        (request.Player["activity"][Entered] ??= new JsonData())[Key(id)] = 1;
        Update(request);
        return Reply.Ok();
    }

    private static bool HasPaidAll(Player player, ConfigItemActivityMenu activity) =>
        activity.AchievementList?.Count > 0
        && Goals(activity).All(goal => Achievements.HasPaid(player, goal));

    private static IEnumerable<int> Goals(ConfigItemActivityMenu activity) =>
        activity.AchievementList.Elements().Select(id => id.ToInt32());

    private static int StateOf(Player player, ConfigItemActivityMenu activity) =>
        JsonUtil.GetInt32(player["activity"][States], Key(activity.Id), Closed);

    private static JsonData Menu(Player player) =>
        new() { [States] = player["activity"][States] ?? new JsonData() };

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
