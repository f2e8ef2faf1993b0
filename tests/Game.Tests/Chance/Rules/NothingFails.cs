using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nothing that happens is an error, but for what a bad line brings.</summary>
internal sealed class NothingFails : PlayRule
{
    private static readonly string[] Expected =
    [
        "interval limited",
        "pkg skipped",
        "OnAbort.",
        "OnNotConnectYet",
        "Ping Echo Expired",
        "Request response error",
        "Handle_OnPlayerLogout begin",
        "There is no log to upload",
    ];

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        var faults = game.Core.Lines.FindAll(line =>
            line.StartsWith("Error: ") && !Expected.Any(line.Contains)
        );
        game.Core.Lines.Clear();
        return faults;
    }
}
