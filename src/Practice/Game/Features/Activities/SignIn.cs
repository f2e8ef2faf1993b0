using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features.Activities;

/// <summary>
/// A reward for each day on which the player signs in. A cycle has 30 days, from its first one on; then comes the next group of
/// rewards.
/// </summary>
internal sealed class SignIn : IRouteGroup
{
    private const int Days = 30;

    /// <summary>Missed days that a player may make up for in a cycle.</summary>
    private const int MostAdded = 3;

    private const string Own = "sign_in";
    private const string Group = "group_id";
    private const string Signed = "checkin_count";

    /// <summary>When the cycle's first day was signed, and when the last one that was today; 0 for never.</summary>
    private const string First = "first_time";
    private const string Last = "last_time";
    private const string SignedOn = "last_day";
    private const string Added = "added";

    /// <summary>The date that the client goes by.</summary>
    private const string Told = "told_day";

    private static int Today => ServerDay.Today.DayNumber;

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.DAILYCHECKSIGN_GETINFO_HANDLER,
            request => Reply.Ok(Info(request))
        );
        routes.AddChange(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER, Sign);
        routes.Dues.AddDay(BeginDay);
        routes.Dues.Add(TellDate);
    }

    private static void BeginDay(Request request)
    {
        var own = request.Player[Own];
        if (DayOf(own, First) != 0 && Today >= DayOf(own, First) + Days)
        {
            own[Group] = GroupAfter(request, own.Int(Group));
            own[Signed] = own[First] = own[Added] = 0;
        }
    }

    /// <summary>Where the clock was set back, dates come that begin no new day.</summary>
    private static void TellDate(Request request)
    {
        var own = request.Player[Own];
        if (own.Int(Told) == Today)
            return;
        own[Told] = Today;
        Tell(request);
    }

    /// <summary>Signs today, or else a day that was missed.</summary>
    private static Reply Sign(Request request)
    {
        var own = request.Player[Own];
        var isToday = !HasSigned(request);
        if (!isToday && Missed(own) == 0)
            return Reply.Refuse(Refusal.Taken);
        var (group, day) = (GroupOf(request), own.Int(Signed) + 1);
        var row = request
            .Server.Tables.DailyCheckIn()
            .GetConfig()
            .Values.FirstOrDefault(row => row.Group == group && row.Day == day);
        if (row == null)
            return Reply.Refuse(Refusal.NothingThere);
        own[Group] = group;
        own[Signed] = day;
        if (DayOf(own, First) == 0)
            own[First] = ServerTime.Now;
        if (isToday)
            (own[Last], own[SignedOn]) = (ServerTime.Now, Dues.DayOf(request.Player));
        else
            own[Added] = own.Int(Added) + 1;
        Rewards.GiveAndShow(request, row.Reward);
        Tell(request);
        return Reply.Ok(Info(request));
    }

    private static JsonData Info(Request request)
    {
        var own = request.Player[Own];
        return new JsonData
        {
            [Group] = GroupOf(request),
            [Signed] = own.Int(Signed),
            ["today_ischeckin"] = HasSigned(request) ? 1 : 0,
            ["add_checkin_count"] = Missed(own),
        };
    }

    /// <summary>Whether he has today, or on another date before the clock was set back.</summary>
    private static bool HasSigned(Request request)
    {
        var own = request.Player[Own];
        return DayOf(own, Last) == Today
            || own.Has(SignedOn) && own.Int(SignedOn) == Dues.DayOf(request.Player);
    }

    private static void Tell(Request request) =>
        request.Changes.Tell(ProtocolEvent.ON_SIGN_CHANGE, Info(request));

    /// <summary>How many days before today the player may still make up for.</summary>
    private static int Missed(JsonData own)
    {
        if (DayOf(own, First) == 0)
            return 0;
        var signedBefore = own.Int(Signed) - (DayOf(own, Last) == Today ? 1 : 0);
        return Math.Clamp(Today - DayOf(own, First) - signedBefore, 0, MostAdded - own.Int(Added));
    }

    private static int GroupOf(Request request) =>
        request.Player[Own].Int(Group) is not 0 and var group ? group : GroupAfter(request, 0);

    /// <summary>After the last one comes the first.</summary>
    private static int GroupAfter(Request request, int group)
    {
        var groups = request
            .Server.Tables.DailyCheckIn()
            .GetConfig()
            .Values.Select(row => row.Group)
            .Distinct()
            .Order()
            .ToArray();
        return groups.FirstOrDefault(next => next > group, groups.FirstOrDefault());
    }

    private static int DayOf(JsonData own, string name) =>
        JsonUtil.GetInt64(own, name, 0) is not 0 and var time ? ServerDay.Of(time).DayNumber : 0;
}
