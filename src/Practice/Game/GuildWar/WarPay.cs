using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>What members get for the damage that their fleets did, once the war is over.</summary>
internal static class WarPay
{
    private const string Done = "done";
    private const string Attacks = "attacks";

    /// <summary>Coins for each attack, whatever it did, and for one that was won.</summary>
    private const int Fought = 20;
    private const int Won = 50;

    /// <summary>Here guilds themselves kept once what they owed.</summary>
    private const string Owed = "owed";

    public static void Add(WarState war, int uid, long damage) =>
        war.Part(Done)[$"{uid}"] = Of(war, uid) + damage;

    /// <summary>The damage that a member has done in this war.</summary>
    public static long Of(WarState war, int uid) => JsonUtil.GetInt64(war.Part(Done), $"{uid}", 0);

    /// <summary>A member's fleet was in an attack.</summary>
    public static void CountAttack(WarState war, int uid, bool isVictory) =>
        war.Part(Attacks)[$"{uid}"] = ForAttacks(war, uid) + (isVictory ? Won : Fought);

    /// <summary>What a member gets when it ends as it stands now.</summary>
    public static (int Coins, int Points) Earned(WarState war, int uid)
    {
        var (coins, points) = Worth(Of(war, uid), war.Winner == WarSide.Own);
        return (coins + ForAttacks(war, uid), points + ForAttacks(war, uid));
    }

    /// <summary>The war is over; each member gets his share when he comes. Answers who has fought, and his coins.</summary>
    public static List<(int Uid, int Coins)> End(GameServer server, WarState war) =>
        [
            .. war.Part(Done)
                .Keys.Select(uid => int.Parse(uid, CultureInfo.InvariantCulture))
                .ToList()
                .Select(uid => (uid, Owe(server, war, uid))),
        ];

    /// <summary>Somebody leaves before the end; he gets what is sure. Answers his coins.</summary>
    public static int Leave(GameServer server, WarState war, int uid)
    {
        var coins = war.IsOn ? Owe(server, war, uid) : 0;
        war.Part(Done).Remove($"{uid}");
        war.Part(Attacks).Remove($"{uid}");
        return coins;
    }

    public static void Clear(WarState war)
    {
        foreach (var name in (string[])[Done, Attacks])
        foreach (var uid in war.Part(name).Keys)
            war.Part(name).Remove(uid);
    }

    /// <summary>Gives the player what wars have earned him.</summary>
    public static void Settle(Request request, WarState? war)
    {
        Pay(request, request.Server.Guilds.Debts);
        if (war != null)
            Pay(request, war.Part(Owed));
    }

    private static int ForAttacks(WarState war, int uid) => war.Part(Attacks).Int($"{uid}");

    /// <summary>What a damage is worth.</summary>
    private static (int Coins, int Points) Worth(long damage, bool isVictory) =>
        isVictory
            ? (
                (int)(damage / Const.UNION_COIN_WAR_VICTORY),
                (int)(damage / Const.UNION_CONTRIBUTION_WAR_VICTORY)
            )
            : (
                (int)(damage / Const.UNION_COIN_WAR_DEFEAT),
                (int)(damage / Const.UNION_CONTRIBUTION_WAR_DEFEAT)
            );

    private static int Owe(GameServer server, WarState war, int uid)
    {
        var (coins, points) = Earned(war, uid);
        var debts = server.Guilds.Debts;
        debts[$"{uid}"] = new JsonData
        {
            ["coins"] = coins + debts[$"{uid}"].Int("coins"),
            ["points"] = points + debts[$"{uid}"].Int("points"),
        };
        return coins;
    }

    private static void Pay(Request request, JsonData debts)
    {
        if (debts[$"{request.Player.Id}"] is not { } owed)
            return;
        debts.Remove($"{request.Player.Id}");
        GuildPurse.Gain(request, owed.Int("coins"));
        GuildPurse.Honour(request, owed.Int("points"));
    }
}
