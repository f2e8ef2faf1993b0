using Saltmere.Game.Tests.Road;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>
/// Nothing that happens is an error, but for what a bad line brings and what is logged of any logout; and the game asks its server
/// nothing that makes no sense there.
/// </summary>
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
        // A second way, tapped while the port's buttons fade for the first one.
        "OnExit is playing",
        // A mail that went as it was opened.
        "this.data is null",
    ];

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        var faults = game.Core.Lines.FindAll(line =>
            line.StartsWith("Error: ") && !Expected.Any(line.Contains)
            || line.Contains(PlayerConnection.Senseless)
        );
        game.Core.Lines.Clear();
        return faults;
    }
}
