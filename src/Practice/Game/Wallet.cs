using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>The player's money and materials, by the names of the role's members.</summary>
internal static class Wallet
{
    /// <summary>Takes an amount, or nothing and false when there is less.</summary>
    public static bool Pay(Player player, string currency, long amount)
    {
        var role = player["role"];
        var owned = JsonUtil.GetInt64(role, currency, 0);
        if (amount < 0 || owned < amount)
            return false;
        role[currency] = owned - amount;
        return true;
    }

    /// <summary>The same for seconds that shall pass at once: stored time goes first, then diamonds.</summary>
    /// <param name="store">Where the role has time for such work.</param>
    public static bool PayTime(Player player, string store, long seconds)
    {
        var role = player["role"];
        var stored = JsonUtil.GetInt64(role, store, 0);
        var taken = Math.Min(seconds, stored);
        var price =
            seconds == taken
                ? 0
                : Const.UNIT_TIME_COST_DIAMOND * ((seconds - taken) / Const.DIAMOND_UNIT_TIME + 1);
        if (!Pay(player, "diamond", price))
            return false;
        role[store] = stored - taken;
        return true;
    }
}
