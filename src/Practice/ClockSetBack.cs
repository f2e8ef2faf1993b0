using Saltmere.Core.Json;

namespace Saltmere.Practice;

/// <summary>
/// Brings a state along when the clock is set back, be it that it ran ahead before or that it is behind now. What was still to
/// come stays as far off as it was, and what had come is now. But what was paid to last keeps its own end: no change of the
/// clock takes any of it away.
/// </summary>
internal static class ClockSetBack
{
    /// <summary>Seconds; a clock is corrected by a few now and then.</summary>
    private const int Tolerance = 60;

    /// <summary>September 2001. A clock may begin at 1970, but nothing was saved then: what is lower counts something.</summary>
    private const long Earliest = 1_000_000_000;

    /// <summary>No count of anything gets so high, and what is higher is no time.</summary>
    private const long Farthest = 4_200_000_000;

    /// <summary>Packages that the shop offers for some days: their "end_time" is no purchase's.</summary>
    private const string Offers = "gift_list";

    private static readonly string[] paid =
    [
        "end_time",
        "protect_end_time",
        "tonnage_card_start_time",
        "tonnage_card_end_time",
        "season_end",
    ];

    /// <param name="savedAt">By the clock as it was then.</param>
    public static void Mend(JsonData state, long savedAt)
    {
        if (savedAt - ServerTime.Now > Tolerance)
            Mend(state, savedAt, ServerTime.Now);
    }

    private static void Mend(JsonData at, long savedAt, long now, bool isOffer = false)
    {
        foreach (var item in at.IsArray ? at.Items : [])
            Mend(item, savedAt, now, isOffer);
        foreach (var (name, value) in at.Members.ToArray())
            if (value.Kind != JsonKind.Integer)
                Mend(value, savedAt, now, name == Offers);
            else if (
                value.ToInt64() is var time
                && (time <= now || time is < Earliest or >= Farthest)
            )
                continue;
            else if (time > savedAt && (isOffer || !paid.Contains(name)))
                at[name] = now + time - savedAt;
            else if (time <= savedAt && !paid.Contains(name))
                at[name] = now;
    }
}
