using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice.Game;

/// <summary>
/// What time has brought to a player: works that have ended, a new day, a new week. It is settled at each ping, at logins and
/// ahead of all requests that change him, in a change of its own, and the client hears of it. A feature adds its part where it
/// names its routes. What one of them does wrong is logged and left for the next time; the others and the player go on.
/// </summary>
public sealed class Dues
{
    private const string Own = "dues";

    /// <summary>Of the days, weeks and the like that have begun, so many are known.</summary>
    private const int Remembered = 60;

    /// <summary>Those of a day or a week that failed when it began.</summary>
    private const string Left = "left";

    /// <summary>With this the log tells of one that failed.</summary>
    internal const string Fault = "Practice server, left for the next time, player";

    private readonly HashSet<(int Player, string Due, string Fault)> logged = [];

    /// <summary>In the order in which they are settled, for each time.</summary>
    internal List<Due> All { get; } = [];

    /// <summary>Called often: ends what is due by now, and does nothing otherwise.</summary>
    public void Add(Action<Request> end) => Add(DueTime.Often, end);

    /// <summary>Called when the player's day begins, once, however long he was away.</summary>
    public void AddDay(Action<Request> begin) => Add(DueTime.Day, begin);

    /// <summary>Called when his week begins, ahead of the day.</summary>
    public void AddWeek(Action<Request> begin) => Add(DueTime.Week, begin);

    /// <summary>
    /// The number of the day that began last. What a player gets once a day goes by it: when the clock is set a day ahead and
    /// back, the date changes, but no new day begins.
    /// </summary>
    public static int DayOf(Player player) =>
        JsonUtil.GetValues(player[Own], "days").LastOrDefault()?.ToInt32()
        ?? player[Own].Int("day");

    /// <summary>
    /// Whether something begins that the player hasn't had before, and then it is known in this list of his. Its number follows
    /// from the date, and clocks are set ahead and back.
    /// </summary>
    public static bool IsFirst(JsonData own, string list, int number)
    {
        // Of activities only the last run was known once.
        var begun = own[list] is { IsArray: false } last ? [last] : JsonUtil.GetValues(own, list);
        if (begun.Any(each => each.ToInt32() == number))
            return false;
        own[list] = JsonData.NewArray(begun.TakeLast(Remembered - 1).Append(number));
        return true;
    }

    /// <summary>Called at his login, behind all others.</summary>
    public void AddArrival(Action<Request> arrive) => Add(DueTime.Arrival, arrive);

    /// <summary>Not to be called within a change; those of <see cref="Routes.AddChange"/> begin with it.</summary>
    public static void Settle(Request request, bool isArrival = false)
    {
        var dues = request.Server.Routes.Dues;
        var failed = new List<Due>();
        while (dues.Settle(request, isArrival, failed) is { } fault)
            failed.Add(fault);
    }

    /// <summary>Answers the one that has failed, and then nothing is changed; null once all others are through.</summary>
    private Due? Settle(Request request, bool isArrival, List<Due> failed)
    {
        Due? present = null;
        try
        {
            request.Change(() =>
            {
                foreach (var due in Open(request.Player[Own], isArrival).Except(failed))
                {
                    present = due;
                    due.Settle(request);
                }
                present = null;
                Leave(request.Player[Own], failed);
                return Reply.Ok();
            });
        }
        catch (Exception failure)
        {
            var fault = (request.Player.Id, present?.Name ?? "", failure.Message);
            if (logged.Add(fault))
                Log.Exception(failure, $"{Fault} {request.Player.Id}: {present?.Name}");
        }
        return present;
    }

    private IEnumerable<Due> Open(JsonData own, bool isArrival)
    {
        var left = JsonUtil.GetValues(own, Left).Select(name => $"{name}").ToHashSet();
        return
        [
            .. Begin(DueTime.Week, "week", ServerDay.Monday),
            .. Begin(DueTime.Day, "day", ServerDay.Today),
            .. All.Where(due =>
                due.Time == DueTime.Often || isArrival && due.Time == DueTime.Arrival
            ),
        ];

        IEnumerable<Due> Begin(DueTime time, string name, DateOnly now)
        {
            var isNew = IsNew(own, name, now.DayNumber);
            return All.Where(due => due.Time == time && (isNew || left.Contains(due.Name)));
        }
    }

    /// <summary>Not when the clock was set back, nor when it comes again to where it was before.</summary>
    private static bool IsNew(JsonData own, string name, int now)
    {
        var last = own.Int(name);
        own[name] = now;
        return now > last && IsFirst(own, name + "s", now);
    }

    private static void Leave(JsonData own, List<Due> failed)
    {
        var left = failed.Where(due => due.Time is DueTime.Week or DueTime.Day).ToList();
        if (left.Count > 0)
            own[Left] = JsonData.NewArray(left.Select(due => (JsonData)due.Name));
        else
            own.Remove(Left);
    }

    private void Add(DueTime time, Action<Request> settle)
    {
        var feature = settle.Method.DeclaringType!;
        while (feature.DeclaringType != null)
            feature = feature.DeclaringType;
        All.Add(new Due(time, $"{feature.Name}, {time}", settle));
    }
}

internal enum DueTime
{
    Week,
    Day,
    Often,
    Arrival,
}

/// <param name="Name">Tells features apart, in the log and in players' files.</param>
internal sealed record Due(DueTime Time, string Name, Action<Request> Settle);
