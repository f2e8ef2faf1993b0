using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>
/// Nobody pays an amount that he hasn't seen, nor a second time before he knows of the first; and where a sign stands beside
/// it, it is that of what he pays in.
/// </summary>
internal sealed partial class PricesAreSeen : PlayRule
{
    /// <summary>Seconds that a payment may be under way: the game gives one up after a minute.</summary>
    private const double Longest = 60;

    /// <summary>The price of time sinks meanwhile.</summary>
    private const double MostSaved = 0.1;

    /// <summary>All that the server takes for something, by its names there.</summary>
    public static readonly Dictionary<string, Func<RoleDataManager, long>> Currencies = new()
    {
        ["diamond"] = role => role.Diamond,
        ["gold"] = role => role.Gold,
        ["steel"] = role => role.Steel,
        ["oil"] = role => role.Oil,
        ["aluminum"] = role => role.Aluminum,
        ["medal"] = role => role.Medal,
        ["material"] = role => role.ModifyMaterialsNum,
    };

    /// <summary>Parts of the names of their pictures.</summary>
    private static readonly Dictionary<string, string> signs = new()
    {
        ["Diamond"] = "diamond",
        ["Gold"] = "gold",
        ["Steel"] = "steel",
        ["Oil"] = "oil",
        ["Alumin"] = "aluminum",
        ["Medal"] = "medal",
    };

    private readonly Queue<Sight> seen = new();
    private readonly Dictionary<string, long> owned = [];
    private readonly List<Payment> payments = [];
    private readonly List<Payment> earlier = [];

    private double time;
    private bool wasAway;

    public override void AfterStep(WholeGame game)
    {
        // Raiders took from him while he was away.
        wasAway = ServerTime.Now > time + Longest || wasAway && game.Scene == GameScenes.Login;
        time = ServerTime.Now;
        if (FindPlayer(game)?["role"] is not { } role)
            return;
        foreach (var currency in Currencies.Keys)
        {
            var before = owned.GetValueOrDefault(currency);
            owned[currency] = JsonUtil.GetInt64(role, currency, 0);
            if (owned[currency] < before && !wasAway)
                payments.Add(new(Clock.Now, currency, before, before - owned[currency]));
        }
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        BeforeAct(game);
        while (seen.Peek().Time < Clock.Now - Longest)
            seen.Dequeue();
        earlier.RemoveAll(payment => payment.Time < Clock.Now - Longest);
        foreach (var payment in payments)
        {
            if (!seen.Any(sight => sight.Amounts.Any(amount => IsShown(payment, amount, sight))))
                yield return $"He paid {payment.Paid} {payment.Currency} unseen";
            earlier.Add(payment);
        }
        payments.Clear();
    }

    public override void BeforeAct(WholeGame game)
    {
        // Nothing has changed since he looked after his last act.
        if (seen.LastOrDefault()?.Time == Clock.Now)
            return;
        seen.Enqueue(
            new Sight(
                Clock.Now,
                Read(game.Core.World),
                game.Core.World.FindAll<Button>().Exists(button => button.Repeats),
                Currencies.ToDictionary(
                    pair => pair.Key,
                    pair => pair.Value(DataPool.Instance.roleDataMgr)
                )
            )
        );
    }

    private bool IsShown(Payment payment, Amount amount, Sight sight) =>
        IsPrice(amount, payment)
        && (
            sight.Repeats
            // What has come in since he may not know yet.
            || sight.Owned[payment.Currency] <= payment.Before
            || !earlier.Exists(other => IsPrice(amount, other))
        );

    private static bool IsPrice(Amount shown, Payment payment) =>
        (shown.Sign ?? payment.Currency) == payment.Currency
        && shown.Number >= payment.Paid / shown.Unit
        && shown.Number
            <= payment.Paid / shown.Unit + Math.Ceiling(payment.Paid * MostSaved / shown.Unit);

    private static HashSet<Amount> Read(World world) =>
        [
            .. from label in world.FindAll<Label>()
            from Match amount in Number().Matches(label.Text)
            let digits = Separator().Replace(amount.Value, "")
            where digits.Length < 19
            from sign in FindSigns(label.Object).DefaultIfEmpty()
            select new Amount(long.Parse(digits), amount.Value[^1] == 'K' ? 1000 : 1, sign),
        ];

    /// <summary>Of the pictures around a text.</summary>
    private static IEnumerable<string> FindSigns(SceneObject text) =>
        from place in text.Parent is { } parent
            ? [parent, .. parent.Children]
            : Array.Empty<SceneObject>()
        let picture = place.Get<Image>()?.Sprite?.Name
        where picture != null
        from sign in signs
        where picture.Contains(sign.Key)
        select sign.Value;

    [GeneratedRegex(@"\d+([.,\s]\d{3})*K?")]
    private static partial Regex Number();

    [GeneratedRegex(@"\D")]
    private static partial Regex Separator();

    private sealed record Payment(double Time, string Currency, long Before, long Paid);

    /// <param name="Sign">What it is an amount of; null where no picture says it.</param>
    private sealed record Amount(long Number, int Unit, string? Sign);

    /// <summary>What the player had before him, and what he believed to own.</summary>
    /// <param name="Repeats">Whether a button was there that is meant to be tapped on and on.</param>
    private sealed record Sight(
        double Time,
        HashSet<Amount> Amounts,
        bool Repeats,
        Dictionary<string, long> Owned
    );
}
