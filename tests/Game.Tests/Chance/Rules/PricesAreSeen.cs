using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nobody pays diamonds twice, or a number that he hasn't seen.</summary>
internal sealed partial class PricesAreSeen : PlayRule
{
    /// <summary>Seconds that a payment may be under way.</summary>
    private const double Longest = 40;

    private readonly Queue<(double Time, HashSet<long> Numbers)> seen = new();
    private long owned;

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (FindPlayer(game)?["role"] is not { } role)
            yield break;
        var paid = owned - JsonUtil.GetInt64(role, "diamond", 0);
        owned -= paid;
        while (seen.TryPeek(out var first) && first.Time < Clock.Now - Longest)
            seen.Dequeue();
        if (paid > 0 && !seen.Any(each => each.Numbers.Contains(paid)))
            yield return $"He paid {paid} diamonds unseen";
        seen.Enqueue((Clock.Now, Read(game.Core.World)));
    }

    private static HashSet<long> Read(World world) =>
        [
            .. from label in world.FindAll<Label>()
            from Match number in Number().Matches(label.Text)
            select long.TryParse(Separator().Replace(number.Value, ""), out var value) ? value : 0,
        ];

    [GeneratedRegex(@"\d+([.,\s]\d{3})*")]
    private static partial Regex Number();

    [GeneratedRegex(@"\D")]
    private static partial Regex Separator();
}
