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
}
