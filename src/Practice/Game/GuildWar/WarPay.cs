using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>What members get for the damage that their fleets did, once the war is over.</summary>
internal static class WarPay
{
    private const string Done = "done";
    private const string Owed = "owed";

    public static void Add(WarState war, int uid, long damage) =>
        war.Part(Done)[$"{uid}"] = Of(war, uid) + damage;

    /// <summary>The damage that a member has done in this war.</summary>
    public static long Of(WarState war, int uid) => JsonUtil.GetInt64(war.Part(Done), $"{uid}", 0);

    /// <summary>What a damage is worth.</summary>
    public static (int Coins, int Points) Worth(long damage, bool isVictory) =>
        isVictory
            ? (
                (int)(damage / Const.UNION_COIN_WAR_VICTORY),
                (int)(damage / Const.UNION_CONTRIBUTION_WAR_VICTORY)
            )
            : (
                (int)(damage / Const.UNION_COIN_WAR_DEFEAT),
                (int)(damage / Const.UNION_CONTRIBUTION_WAR_DEFEAT)
            );

    /// <summary>The war is over; each member gets his share when he comes. Answers who has fought, and his coins.</summary>
    public static List<(int Uid, int Coins)> End(WarState war)
    {
        var shares = new List<(int, int)>();
        foreach (var (uid, damage) in war.Part(Done).Members)
        {
            var (coins, points) = Worth(damage.ToInt64(), war.Winner == WarSide.Own);
            var owed = war.Part(Owed)[uid];
            war.Part(Owed)[uid] = new JsonData
            {
                ["coins"] = coins + JsonUtil.GetInt32(owed, "coins", 0),
                ["points"] = points + JsonUtil.GetInt32(owed, "points", 0),
            };
            shares.Add((int.Parse(uid, CultureInfo.InvariantCulture), coins));
        }
        return shares;
    }

    public static void Clear(WarState war)
    {
        foreach (var uid in war.Part(Done).Keys)
            war.Part(Done).Remove(uid);
    }

    public static void Settle(Request request, WarState war)
    {
        var uid = $"{request.Player.Id}";
        if (war.Part(Owed)[uid] is not { } owed)
            return;
        war.Part(Owed).Remove(uid);
        GuildPurse.Gain(request, JsonUtil.GetInt32(owed, "coins", 0));
        GuildPurse.Honour(request, JsonUtil.GetInt32(owed, "points", 0));
    }
}
