using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// Resources that members give to their guild. Who hastens a work without naming a resource of his own takes them. Neither buildings
/// nor strongholds bring any.
/// </summary>
internal sealed class GuildStores : IRouteGroup
{
    private const string Stores = "stores";

    /// <summary>The role's member of each resource, which the guild's stores have, too.</summary>
    private static readonly Dictionary<int, string> names = new()
    {
        [RewardType.GOLD] = "gold",
        [RewardType.OIL] = "oil",
        [RewardType.STEEL] = "steel",
        [RewardType.ALUMINUM] = "aluminum",
    };

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_RES_DONATE, Donate);
        routes.Add(
            ProtocolRoute.GUILD_GET_STRONGHOLD_RES,
            _ =>
            {
                var nothing = new JsonData();
                foreach (var name in names.Values)
                    nothing[name] = 0;
                return Reply.Ok(nothing);
            }
        );
        foreach (
            var route in (string[])
                [
                    ProtocolRoute.GUILD_GET_GOLD_FROM_BUILD,
                    ProtocolRoute.GUILD_GET_OIL_FROM_BUILD,
                    ProtocolRoute.GUILD_GET_STEEL_FROM_BUILD,
                    ProtocolRoute.GUILD_GET_ALUMINUM_FROM_BUILD,
                    ProtocolRoute.GUILD_RECEIVE_STRONGHOLD_RES,
                    ProtocolRoute.GUILD_RECEIVE_RES,
                ]
        )
            routes.Add(route, _ => Reply.Refuse(Refusal.NothingThere));
    }

    public static void Describe(Guild guild, JsonData into)
    {
        foreach (var name in names.Values)
            into[name] = Owned(guild, name);
    }

    /// <summary>Takes a resource, or nothing and false when there is less.</summary>
    public static bool Pay(Guild guild, int resource, int amount)
    {
        if (!names.TryGetValue(resource, out var name) || Owned(guild, name) < amount)
            return false;
        guild.Part(Stores)[name] = Owned(guild, name) - amount;
        return true;
    }

    private static int Owned(Guild guild, string name) => guild.Part(Stores).Int(name);

    private static Reply Donate(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        foreach (var name in names.Values)
        {
            var gift = request.Int(name);
            // Clients read the stores as numbers of 32 bits.
            if (gift > int.MaxValue - Owned(guild, name))
                return Reply.Refuse(Refusal.StoresFull);
            if (!Wallet.Pay(request, name, gift))
                return Reply.Refuse(Refusal.Resources);
            guild.Part(Stores)[name] = Owned(guild, name) + gift;
        }
        return Reply.Ok();
    }
}
