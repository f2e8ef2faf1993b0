namespace Saltmere.Game.Tests.Chance;

/// <summary>Where somebody is, and what has led him there.</summary>
internal sealed class Whereabouts
{
    private readonly Dictionary<string, Arrival> arrivals = [];
    private readonly HashSet<(string Deed, string Place)> doors = [];

    public string Here { get; private set; } = "";

    /// <summary>The act after which he came here; what he has opened above and closed again doesn't count.</summary>
    public int Since => arrivals.TryGetValue(Here, out var arrival) ? arrival.Act : 0;

    /// <summary>What has opened this place, then the one from which he came, and so on.</summary>
    public IEnumerable<string> Doors
    {
        get
        {
            for (
                var place = Here;
                arrivals.TryGetValue(place, out var arrival) && arrival.Door != null;
                place = arrival.Origin
            )
                yield return arrival.Door;
        }
    }

    /// <summary>He has come to another place; false if that is on the way back.</summary>
    /// <param name="deeds">What he did last, and what before that.</param>
    public bool Come(string place, (string? Last, string? Before) deeds, int now)
    {
        var from = Here;
        Here = place;
        if (IsOnWayTo(from))
            return false;
        arrivals[place] = new Arrival(from, FindDoor(deeds.Last, deeds.Before), now);
        return true;
    }

    private bool IsOnWayTo(string place)
    {
        while (arrivals.TryGetValue(place, out var arrival))
            if ((place = arrival.Origin) == Here)
                return true;
        return false;
    }

    /// <summary>Some doors open slowly: what has led here before may have done so again.</summary>
    private string? FindDoor(string? last, string? before)
    {
        if (last == null)
            return null;
        if (!doors.Contains((last, Here)) && before != null && doors.Contains((before, Here)))
            return before;
        doors.Add((last, Here));
        return last;
    }

    private sealed record Arrival(string Origin, string? Door, int Act);
}
