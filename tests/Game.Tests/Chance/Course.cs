namespace Saltmere.Game.Tests.Chance;

/// <summary>What was done for an order.</summary>
/// <param name="doors">What has opened the place where it was given, and what the one before.</param>
/// <param name="deeds">What was done there, the last of which has given it.</param>
internal sealed class Course(List<string> doors, List<string> deeds)
{
    private const int MostTrials = 3;

    private int trial;

    /// <summary>What has given the order; null if it came by itself.</summary>
    public string? Last => deeds.LastOrDefault();

    /// <summary>What to do one after the other: not all of it was needed, and the least is tried first.</summary>
    public List<string> Steps =>
        trial switch
        {
            0 => [.. doors.Take(1), .. deeds.TakeLast(1)],
            1 => [.. doors.Take(1), .. deeds],
            _ => [.. doors.AsEnumerable().Reverse(), .. deeds],
        };

    /// <summary>Nothing has come of these steps; false when there are no others.</summary>
    public bool TryMore() => (trial = (trial + 1) % MostTrials) > 0;
}
