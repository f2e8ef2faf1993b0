using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>What a player has earned in guilds: coins to spend, and points that only grow. Both stay his when he leaves.</summary>
internal static class GuildPurse
{
    public const string Coins = "union_coin";
    public const string Points = "union_point";

    public static int Owned(Player player) => player["role"].Int(Coins);

    /// <summary>Takes coins, or nothing and false when there are less.</summary>
    public static bool Pay(Request request, int amount)
    {
        if (amount < 0 || Owned(request.Player) < amount)
            return false;
        Gain(request, -amount);
        return true;
    }

    public static void Gain(Request request, int amount)
    {
        var coins = Math.Min(Owned(request.Player) + amount, Const.UNION_COIN_MAXLIMIT);
        request.Player["role"][Coins] = coins;
        request.Changes.TellValue(ProtocolEvent.ON_GUILD_CHANGED, Coins, coins);
    }

    /// <summary>Points for what he did; his guild counts them too.</summary>
    public static void Honour(Request request, int points)
    {
        Wallet.Gain(request, Points, points);
        request.Server.Guilds.Of(request.Player)?.Find(request.Player.Id)?.Contribute(points);
        request.Changes.TellValue(
            ProtocolEvent.ON_GUILD_CHANGED,
            "contribution",
            request.Player["role"][Points]!
        );
    }
}
