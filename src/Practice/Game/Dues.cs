using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// What time has brought to a player: works that have ended, a new day, a new week. It is settled at each ping, at logins and
/// ahead of all requests that change him, and the client hears of it. A feature adds its part where it names its routes.
/// </summary>
public sealed class Dues
{
    private const string Own = "dues";

    /// <summary>Of the days and weeks that have begun, so many are known.</summary>
    private const int Remembered = 60;

    private readonly List<Action<Request>> days = [];
    private readonly List<Action<Request>> weeks = [];
    private readonly List<Action<Request>> ends = [];

    /// <summary>Called often: ends what is due by now, and does nothing otherwise.</summary>
    public void Add(Action<Request> end) => ends.Add(end);

    /// <summary>Called when the player's day begins, once, however long he was away.</summary>
    public void AddDay(Action<Request> begin) => days.Add(begin);

    /// <summary>Called when his week begins, ahead of the day.</summary>
    public void AddWeek(Action<Request> begin) => weeks.Add(begin);

    /// <summary>
    /// The number of the day that began last. What a player gets once a day goes by it: when the clock is set a day ahead and
    /// back, the date changes, but no new day begins.
    /// </summary>
    public static int DayOf(Player player) =>
        JsonUtil.GetValues(player[Own], "days").LastOrDefault()?.ToInt32()
        ?? JsonUtil.GetInt32(player[Own], "day", 0);

    /// <summary>To be called within a change of the player; those of <see cref="Routes.AddChange"/> begin with it.</summary>
    public static void Settle(Request request)
    {
        var dues = request.Server.Routes.Dues;
        Begin(request, "week", ServerDay.Monday, dues.weeks);
        Begin(request, "day", ServerDay.Today, dues.days);
        foreach (var end in dues.ends)
            end(request);
    }

    private static void Begin(
        Request request,
        string name,
        DateOnly now,
        List<Action<Request>> features
    )
    {
        var own = request.Player[Own];
        var (last, today) = (JsonUtil.GetInt32(own, name, 0), now.DayNumber);
        if (last == today)
            return;
        own[name] = today;
        var begun = JsonUtil.GetValues(own, name + "s");
        // The clock was set back, or has come again to where it was before.
        if (today < last || begun.Any(day => day.ToInt32() == today))
            return;
        own[name + "s"] = JsonData.NewArray(begun.TakeLast(Remembered - 1).Append(today));
        foreach (var begin in features)
            begin(request);
    }
}
