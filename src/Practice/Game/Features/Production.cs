using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features.Port;
using static Saltmere.Core.Net.Protocol.ProtocolRoute;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// Makes ships in the dock and arms in the factory. A paid production draws what it could become; the player has it made
/// or gives it up, and takes or sells it when its time is over.
/// </summary>
internal sealed class Production : IRouteGroup
{
    private const int MostSteps = 5;

    /// <summary>The end of a production that waits for the player's decision.</summary>
    private const int Undecided = -1;

    private const string StoredTime = "military_accelerate_time";

    private static readonly string[] resources = ["gold", "steel", "oil", "aluminum"];

    public void AddTo(Routes routes)
    {
        Add(
            Workshop.Ships,
            (SHIP_PRODUCT, SHIP_BEGINPRODUCT, SHIP_REMOVEPRODUCT),
            (SHIP_DIRECT_PRODUCT, SHIP_PRODUCT_RECEIVE, SHIP_SELL_NO_RECEIVE)
        );
        Add(
            Workshop.Equipment,
            (BAG_EQUIP_PRODUCT, BAG_EQUIP_BEGIN_PRODUCT, BAG_EQUIP_REMOVE_PORDUCT),
            (BAG_EQUIP_DIRECT_PRODUCT, BAG_EQUIP_RECEIVE, BAG_EQUIP_NOT_RECEIVE_SELL)
        );
        Add(
            Workshop.Guns,
            (BAG_GUN_PRODUCT, BAG_GUN_BEGINPRODUCT, BAG_GUN_REMOVEPRODUCT),
            (BAG_GUN_DIRECT_PRODUCT, BAG_GUN_RECEIVE, BAG_GUN_NOT_RECEIVE_SELL)
        );
        Add(
            Workshop.Planes,
            (BAG_PLANE_PRODUCT, BAG_PLANE_BEGINPRODUCT, BAG_PLANE_REMOVEPRODUCT),
            (BAG_PLANE_DIRECT_PRODUCT, BAG_PLANE_RECEIVE, BAG_PLANE_NOT_RECEIVE_SELL)
        );

        void Add(
            Workshop shop,
            (string Draw, string Begin, string GiveUp) before,
            (string Hurry, string Take, string Sell) after
        )
        {
            routes.AddChange(before.Draw, request => Draw(request, shop));
            routes.AddChange(before.Begin, request => Begin(request, shop));
            routes.AddChange(before.GiveUp, request => GiveUp(request, shop));
            routes.AddChange(after.Hurry, request => Hurry(request, shop));
            routes.AddChange(after.Take, request => Take(request, shop));
            routes.AddChange(after.Sell, request => Sell(request, shop));
        }
    }

    private static Reply Draw(Request request, Workshop shop)
    {
        var (tables, player, slot) = (
            request.Server.Tables,
            request.Player,
            request.Int("product_index")
        );
        var kind = shop.Type == 0 ? request.Int("product_type") : shop.Type;
        if (
            shop.Recipe(tables, Construction.LevelOf(player, shop.Building), kind) is not { } recipe
        )
            return Reply.Refuse(Refusal.Factory);
        if (slot < 1 || slot > (tables.Queue().GetListItem(shop.Queue)?.Count ?? 0))
            return Reply.Refuse("slot");
        if (shop.IsTaken(player, slot))
            return Reply.Refuse(Refusal.Busy);
        if (Price(request, shop, recipe) is not var (cost, steps))
            return Reply.Refuse("steps");
        if (!Wallet.Pay(request, cost))
            return Reply.Refuse(Refusal.Diamonds);
        var id = player.NextId();
        var (item, _) = Lots.Draw(
            shop.Group(tables, recipe.Groups![steps]!.ToInt32())!.ToList(),
            each => each.Share
        );
        Add(
            shop.Running,
            new JsonData
            {
                [shop.Running.Id] = id,
                ["product_index"] = slot,
                ["type"] = item,
                ["product_end_time"] = Undecided,
            }
        );
        Add(
            shop.Drawn,
            new JsonData
            {
                [shop.Drawn.Id] = id,
                ["product_index"] = slot,
                ["shedule_typ"] = item,
                ["productType"] = kind,
            }
        );
        return Reply.Ok();

        void Add(Kind list, JsonData record)
        {
            player[list.Feature][list.List]!.Add(record);
            request.Tell(list, record);
        }
    }

    /// <summary>Only steps that cost something count. Null for steps that no client offers.</summary>
    private static (ResourceAmounts Cost, int Steps)? Price(
        Request request,
        Workshop shop,
        Recipe recipe
    )
    {
        var (amounts, steps) = (new long[resources.Length], 0);
        foreach (var (place, resource) in resources.Index())
        {
            // Clients shorten this one name.
            var name = resource == "aluminum" ? "alum" : resource;
            var (count, more) = (
                request.Int(name + shop.Extra),
                JsonUtil.GetInt64(recipe.Add, resource, 0)
            );
            if (count is < 0 or > MostSteps || (count > 0 && more == 0))
                return null;
            steps += count;
            amounts[place] = JsonUtil.GetInt64(recipe.Need, resource, 0) + more * count;
        }
        return steps > MostSteps
            ? null
            : (new ResourceAmounts(amounts[0], amounts[1], amounts[2], amounts[3]), steps);
    }

    private static Reply Begin(Request request, Workshop shop)
    {
        if (Decide(request, shop) is not { } product)
            return Reply.Refuse(Refusal.NothingThere);
        var seconds = shop.Item(request.Server.Tables, TypeOf(product))?.Seconds ?? 0;
        product["product_end_time"] = ServerTime.Now + seconds;
        request.Tell(shop.Running, product);
        return Reply.Ok();
    }

    /// <summary>The price is gone.</summary>
    private static Reply GiveUp(Request request, Workshop shop)
    {
        if (Decide(request, shop) is not { } product)
            return Reply.Refuse(Refusal.NothingThere);
        Inventory.Remove(request, shop.Running, product);
        return Reply.Ok();
    }

    /// <summary>Ends the wait for a decision; answers the production that it is about.</summary>
    private static JsonData? Decide(Request request, Workshop shop)
    {
        var id = request.Int($"{shop.Name}_schedule_id");
        if (
            Inventory.Find(request.Player, shop.Running, id) is not { } product
            || Inventory.Find(request.Player, shop.Drawn, id) is not { } draw
        )
            return null;
        Inventory.Remove(request, shop.Drawn, draw);
        return product;
    }

    private static Reply Hurry(Request request, Workshop shop)
    {
        if (Find(request, shop) is not { } product || EndOf(product) <= ServerTime.Now)
            return Reply.Refuse(Refusal.NothingThere);
        if (Wallet.Hurry(request, StoredTime, EndOf(product)) is not { } hurried)
            return Reply.Refuse(Refusal.Diamonds);
        // The client's clock may be behind, and 0 is over for everyone.
        product["product_end_time"] = hurried.End <= ServerTime.Now ? 0 : hurried.End;
        request.Tell(shop.Running, product);
        return Reply.Ok("accelerate_time_used", hurried.Used);
    }

    private static Reply Take(Request request, Workshop shop)
    {
        if (FindFinished(request, shop) is not { } product)
            return Reply.Refuse(Refusal.NothingThere);
        if (shop.FindFull(request) is { } full)
            return Reply.Refuse(full);
        Inventory.Remove(request, shop.Running, product);
        shop.Deliver(request, TypeOf(product));
        return Reply.Ok();
    }

    private static Reply Sell(Request request, Workshop shop)
    {
        if (FindFinished(request, shop) is not { } product)
            return Reply.Refuse(Refusal.NothingThere);
        Inventory.Remove(request, shop.Running, product);
        var worth = shop.Item(request.Server.Tables, TypeOf(product))?.Worth;
        foreach (var (resource, amount) in worth?.Members ?? [])
            Wallet.Gain(request, resource, amount.ToInt64());
        return Reply.Ok();
    }

    private static JsonData? Find(Request request, Workshop shop) =>
        Inventory.Find(request.Player, shop.Running, request.Int(shop.Running.Id));

    private static JsonData? FindFinished(Request request, Workshop shop) =>
        Find(request, shop) is { } product
        && EndOf(product) is var end and not Undecided
        && ServerTime.HasCome(end)
            ? product
            : null;

    private static int EndOf(JsonData product) => product.Int("product_end_time");

    private static int TypeOf(JsonData product) => product.Int("type");
}
