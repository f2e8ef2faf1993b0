using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nobody pays twice, or an amount that he hasn't seen.</summary>
internal sealed partial class PricesAreSeen : PlayRule
{
    /// <summary>Seconds that a payment may be under way.</summary>
    private const double Longest = 40;

    /// <summary>The price of time sinks meanwhile.</summary>
    private const double MostSaved = 0.1;

    private static readonly string[] Currencies =
    [
        "diamond",
        "gold",
        "steel",
        "oil",
        "aluminum",
        "medal",
        "material",
    ];

    private readonly Queue<(double Time, HashSet<(long Number, int Unit)> Amounts)> seen = new();
    private readonly Dictionary<string, long> owned = [];

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (FindPlayer(game)?["role"] is not { } role)
            yield break;
        BeforeAct(game);
        while (seen.Peek().Time < Clock.Now - Longest)
            seen.Dequeue();
        foreach (var currency in Currencies)
        {
            var left = JsonUtil.GetInt64(role, currency, 0);
            var paid = owned.GetValueOrDefault(currency) - left;
            owned[currency] = left;
            if (paid > 0 && !seen.Any(each => each.Amounts.Any(amount => IsPrice(amount, paid))))
                yield return $"He paid {paid} {currency} unseen";
        }
    }

    public override void BeforeAct(WholeGame game) =>
        seen.Enqueue((Clock.Now, Read(game.Core.World)));

    private static bool IsPrice((long Number, int Unit) shown, long paid) =>
        shown.Number >= paid / shown.Unit
        && shown.Number <= paid / shown.Unit + Math.Ceiling(paid * MostSaved / shown.Unit);

    private static HashSet<(long, int)> Read(World world) =>
        [
            .. from label in world.FindAll<Label>()
            from Match amount in Amount().Matches(label.Text)
            let digits = Separator().Replace(amount.Value, "")
            where digits.Length < 19
            select (long.Parse(digits), amount.Value[^1] == 'K' ? 1000 : 1),
        ];

    [GeneratedRegex(@"\d+([.,\s]\d{3})*K?")]
    private static partial Regex Amount();

    [GeneratedRegex(@"\D")]
    private static partial Regex Separator();
}
