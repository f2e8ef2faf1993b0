using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>The player's money and materials, by the names of the role's members. What it takes, it also tells.</summary>
internal static class Wallet
{
    /// <summary>Takes an amount, or nothing and false when there is less.</summary>
    public static bool Pay(Request request, string currency, long amount)
    {
        if (amount < 0 || Owned(request, currency) < amount)
            return false;
        Take(request, currency, amount);
        if (currency == "diamond" && amount > 0)
            Achievements.Count(
                request,
                ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_DIAMOND_COST,
                times: (int)amount
            );
        return true;
    }

    /// <summary>The same for resources. Diamonds pay for what is missing, at the price that the client showed.</summary>
    /// <param name="diamonds">What the action costs in diamonds anyway.</param>
    public static bool Pay(Request request, ResourceAmounts cost, long diamonds = 0)
    {
        if (Math.Min(Math.Min(cost.Gold, cost.Steel), Math.Min(cost.Oil, cost.Aluminum)) < 0)
            return false;
        var owned = new ResourceAmounts(
            Owned(request, "gold"),
            Owned(request, "steel"),
            Owned(request, "oil"),
            Owned(request, "aluminum")
        );
        var missing = request.Server.Tables.ResourceConversion().InDiamonds(cost, owned);
        if (diamonds < 0 || !Pay(request, "diamond", diamonds + missing))
            return false;
        Take(request, "gold", Math.Min(cost.Gold, owned.Gold));
        Take(request, "steel", Math.Min(cost.Steel, owned.Steel));
        Take(request, "oil", Math.Min(cost.Oil, owned.Oil));
        Take(request, "aluminum", Math.Min(cost.Aluminum, owned.Aluminum));
        return true;
    }

    /// <summary>The same for seconds that shall pass at once: stored time goes first, then diamonds.</summary>
    /// <param name="store">Where the role has time for such work.</param>
    public static bool PayTime(Request request, string store, long seconds)
    {
        var taken = Math.Min(seconds, Owned(request, store));
        var price = request
            .Server.Tables.ResourceConversion()
            .InDiamonds(ResourceType.TIME, seconds, taken);
        if (!Pay(request, "diamond", price))
            return false;
        Take(request, store, taken);
        return true;
    }

    /// <summary>
    /// Shortens a work that ends later. Stored time goes first and alone, and may not reach the end; without any,
    /// diamonds end it. Answers the new end and the time taken; null when the diamonds are missing.
    /// </summary>
    public static (int End, int Used)? Hurry(Request request, string store, int end)
    {
        var left = (int)Math.Max(end - ServerTime.Now, 0);
        var used = (int)Math.Min(left, Owned(request, store));
        if (used > 0)
            Take(request, store, used);
        else if (
            !Pay(
                request,
                "diamond",
                request.Server.Tables.ResourceConversion().InDiamonds(ResourceType.TIME, left)
            )
        )
            return null;
        return (used == 0 ? end - left : end - used, used);
    }

    public static void Gain(Request request, string currency, long amount) =>
        Take(request, currency, -amount);

    private static long Owned(Request request, string currency) =>
        JsonUtil.GetInt64(request.Player["role"], currency, 0);

    private static void Take(Request request, string currency, long amount)
    {
        request.Player["role"][currency] = Owned(request, currency) - amount;
        request.TellRole();
    }
}
