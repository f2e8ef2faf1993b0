using System.Net;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Features.Activities;

namespace Saltmere.Practice.Accounts;

/// <summary>Which activities run now and which comes next, in the language of this machine's game.</summary>
internal static class NewsPage
{
    public static string Title => Text(Language.NEWS_TITLE);

    public static string Write(ConfigManager tables, DateOnly today)
    {
        var activities = tables.ActivityMenu().GetConfig().Values;
        var lines = new List<string>();
        foreach (var activity in activities.Where(row => row.Time > 0))
            if (ActivityRuns.DayOf(activity, today) is { } day)
                lines.Add(
                    Line(
                        day < activity.Time / 86400
                            ? Language.NEWS_THIS_WEEK
                            : Language.NEWS_LAST_DAY,
                        activity.Name
                    )
                );
        var monday = ServerDay.MondayOf(today).AddDays(7);
        foreach (var activity in activities.Where(row => row.Time > 0))
            if (ActivityRuns.DayOf(activity, monday) == 0)
                lines.Add(Line(Language.NEWS_NEXT_WEEK, activity.Name));
        var always = activities.Where(row => row.Time == 0).Select(row => row.Name).ToArray();
        if (always.Length > 0)
            lines.Add(Line(Language.NEWS_ALWAYS, string.Join(", ", always)));
        return string.Join("\n  ", lines);
    }

    private static string Line(int text, string name) =>
        $"<p>{WebUtility.HtmlEncode(Spelling.Fill(Text(text), name))}</p>";

    private static string Text(int id) => OrbekCore.Instance.GetLocalization()?.GetString(id) ?? "";
}
