using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Answers;

/// <summary>What somebody says to the server: the route, or the number of a message, and the words as JSON.</summary>
internal sealed record Saying(string Route, JsonData Body)
{
    /// <summary>In place of an order, so many seconds pass.</summary>
    private const string Waiting = "wait";

    /// <summary>0 for an order.</summary>
    public int Seconds => Route == Waiting ? Body.Int("seconds") : 0;

    /// <summary>Whether it is a numbered message, which has no reply of its own.</summary>
    public bool IsMessage => char.IsAsciiDigit(Route[0]);

    /// <summary>In place of an order, some units of the player's fight sink.</summary>
    public bool IsSinking => Route == "sink";

    public static Saying Wait(int seconds) => new(Waiting, new JsonData { ["seconds"] = seconds });

    public static Saying Parse(string line)
    {
        var end = line.IndexOf(' ');
        return new Saying(line[..end], JsonData.Parse(line[end..]));
    }

    public override string ToString() => $"{Route} {Body.ToJson()}";
}

/// <summary>An order with all that has to come first, in a line: "fetch {"id":5} after wait {"seconds":60} after build {"id":5}".</summary>
internal sealed record Errand(Saying Order, IReadOnlyList<Saying> First)
{
    private const string After = " after ";

    public static Errand Parse(string line)
    {
        var sayings = line.Split(After).Select(Saying.Parse).ToList();
        return new Errand(sayings[0], [.. sayings.Skip(1).Reverse()]);
    }

    public override string ToString() => string.Join(After, First.Reverse().Prepend(Order));
}
