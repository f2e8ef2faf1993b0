using Saltmere.Core.Json;

namespace Saltmere.Practice;

/// <summary>
/// Brings a state back to the present whose clock ran ahead for a while. What was still to come stays as far off as it was;
/// what had come is now, but for what was paid to last: that lasts again until its own end.
/// </summary>
internal static class ClockSetBack
{
    /// <summary>Seconds; a clock is corrected by a few now and then.</summary>
    private const int Tolerance = 60;

    /// <summary>No count of anything gets so high, and what is higher is no time.</summary>
    private const long Farthest = 4_200_000_000;

    private static readonly string[] paid =
    [
        "end_time",
        "protect_end_time",
        "tonnage_card_end_time",
    ];

    /// <param name="savedAt">By the clock as it was then.</param>
    public static void Mend(JsonData state, long savedAt)
    {
        if (savedAt - ServerTime.Now > Tolerance)
            Mend(state, savedAt, ServerTime.Now);
    }

    private static void Mend(JsonData at, long savedAt, long now)
    {
        foreach (var item in at.IsArray ? at.Items : [])
            Mend(item, savedAt, now);
        foreach (var (name, value) in at.Members.ToArray())
            if (value.Kind != JsonKind.Integer)
                Mend(value, savedAt, now);
            else if (value.ToInt64() is var time && time > savedAt && time < Farthest)
                at[name] = now + time - savedAt;
            else if (time > now && time <= savedAt && !paid.Contains(name))
                at[name] = now;
    }
}
