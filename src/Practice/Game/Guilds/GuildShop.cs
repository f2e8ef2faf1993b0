using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// Sells ships, arms and crew for guild coins, others each day. A higher main fort brings better ones, but ships and arms are
/// always of a class that is of use to the player.
/// </summary>
internal sealed class GuildShop : IRouteGroup
{
    private const string Own = "union_shop";
    private const string Offers = "unionshop_commodity_list";
    private const string Until = "unionshop_refresh_time";
    private const string Left = "remain_num";

    /// <summary>How many offers each page of the shop has.</summary>
    private const int OnEachPage = 6;

    private const int Crew = 3;

    /// <summary>How far ships and arms may be below the player's best.</summary>
    private const int Below = 2;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.UNION_SHOP_GET_INFO, request => Open(request) ?? Reply.Ok());
        routes.AddChange(ProtocolRoute.UNION_SHOP_REFRESH, Refresh);
        foreach (
            var route in new[]
            {
                ProtocolRoute.UNION_SHOP_BUY,
                ProtocolRoute.UNION_SHOP_BUY_SHIP,
                ProtocolRoute.UNION_SHOP_BUY_EQUIP,
                ProtocolRoute.UNION_SHOP_BUY_CREW,
            }
        )
            routes.AddChange(route, Buy);
        routes.Dues.AddDay(request =>
        {
            request.Player[Own] = new JsonData();
            if (request.Server.Guilds.Of(request.Player) != null)
                Tell(request);
        });
    }

    /// <summary>Tells a member what the shop has for him.</summary>
    public static void Tell(Request request)
    {
        if (!request.Player[Own].Has(Offers))
            Draw(request);
        request.Changes.Tell(ProtocolEvent.ON_UNION_SHOP_CHANGE, request.Player[Own]);
    }

    private static void Draw(Request request)
    {
        var fort = request.Server.Guilds.Of(request.Player)?.FortLevel ?? 0;
        var own = ClassOf(request);
        var offers = JsonData.NewArray();
        foreach (
            var page in request
                .Server.Tables.UnionShop()
                .GetConfig()
                .Values.Where(row =>
                    row.Tab == Crew
                        ? row.Unlock <= fort
                        : row.Unlock <= Math.Max(fort, own) && row.Unlock >= own - Below
                )
                .GroupBy(row => row.Tab)
        )
        {
            var left = page.ToList();
            for (var i = 0; i < OnEachPage && left.Count > 0; i++)
            {
                var row = Lots.Draw(left, each => each.Ratio);
                left.Remove(row);
                offers.Add(new JsonData { ["id"] = row.Id, [Left] = 1 });
            }
        }
        request.Player[Own] = new JsonData { [Offers] = offers, [Until] = ServerDay.Midnight };
    }

    /// <summary>The highest class among the ships that the player has or could build.</summary>
    private static int ClassOf(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var dock = Construction
            .All(player)
            .Where(building => building.Int("type") == BUILD_TYPE.DOCK)
            .Select(building => building.Int("lv"))
            .DefaultIfEmpty()
            .Max();
        var built = tables.ShipProductPoint().GetListItem(dock)?.Values.ToList() ?? [];
        return player[Inventory.Ship.Feature]
            [Inventory.Ship.List]
            .Elements()
            .Select(ship => ship.Int("type"))
            .Concat(built.SelectMany(row => row.Item.Elements()).Select(id => id.ToInt32()))
            .Select(type => tables.Ship().GetItem(type)?.Level ?? 0)
            .DefaultIfEmpty()
            .Max();
    }

    /// <summary>Answers why the player can't shop here; null when he can.</summary>
    private static Reply? Open(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) == null)
            return Reply.Refuse(Refusal.NoGuild);
        Tell(request);
        return null;
    }

    private static Reply Refresh(Request request)
    {
        if (Open(request) is { } refusal)
            return refusal;
        if (!Wallet.Pay(request, "diamond", Const.UNION_STORE_RESET_COST))
            return Reply.Refuse(Refusal.Diamonds);
        Draw(request);
        Tell(request);
        return Reply.Ok();
    }

    private static Reply Buy(Request request)
    {
        if (Open(request) is { } refusal)
            return refusal;
        var id = request.Int("buy_id");
        var offer = request
            .Player[Own][Offers]
            .Elements()
            .FirstOrDefault(each => each.Int("id") == id);
        if (offer == null || request.Server.Tables.UnionShop().GetItem(id) is not { } row)
            return Reply.Refuse(Refusal.OfferGone);
        if (offer.Int(Left) <= 0)
            return Reply.Refuse(Refusal.Taken);
        var goods = row.Commodity.Elements().ToList();
        foreach (var one in goods)
            if (WorkshopOf(one.Int("reward_type"))?.FindFull(request) is { } full)
                return Reply.Refuse(full);
        if (!GuildPurse.Pay(request, row.Cost))
            return Reply.Refuse(Refusal.GuildCoins);
        offer[Left] = 0;
        Rewards.Give(request, JsonData.NewArray(goods));
        return Reply.Ok();
    }

    /// <summary>Who makes such things knows whether there is room for them.</summary>
    private static Workshop? WorkshopOf(int reward) =>
        reward switch
        {
            RewardType.SHIP => Workshop.Ships,
            RewardType.GUNS or RewardType.PLANE or RewardType.EQUIP => Workshop.Guns,
            _ => null,
        };
}
