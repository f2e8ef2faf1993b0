using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>The cards that a player has bought: resources, peace and heavier fleets, each once he uses it.</summary>
internal static class ShopCards
{
    private const int Protection = 5;
    private const int Tonnage = 6;

    public static Reply Buy(Request request)
    {
        var id = request.Int("card_id");
        if (request.Server.Tables.RoleShop().GetItem(id) is not { } offer)
            return TimedOffers.Buy(request, id) ?? Reply.Refuse("card");
        if (!Wallet.Pay(request, "diamond", offer.DiamondCost))
            return Reply.Refuse(Refusal.Diamonds);
        var card = Find(request.Player, offer.Id);
        if (card == null)
            Cards(request.Player).Add(card = new JsonData { ["card_id"] = offer.Id });
        card["num"] = card.Int("num") + 1;
        return Changed(request);
    }

    public static Reply Use(Request request)
    {
        var card = Find(request.Player, request.Int("card_id"));
        if (
            card.Int("num") < 1
            || request.Server.Tables.RoleShop().GetItem(request.Int("card_id")) is not { } offer
        )
            return Reply.Refuse(Refusal.NothingThere);
        card!["num"] = card.Int("num") - 1;
        foreach (var (resource, amount) in offer.ResAdd?.Members ?? [])
            Wallet.Gain(request, resource, amount.ToInt64());
        if (offer.CardType == Protection)
            return Protect(request, offer.Time * 60L, card);
        return offer.CardType == Tonnage
            ? Strengthen(request, card, offer.Time * 60L)
            : Changed(request);
    }

    /// <summary>Who attacks, gives up his peace.</summary>
    public static void EndProtection(Request request)
    {
        request.Player["role"]["protect_end_time"] = 0;
        var isChanged = false;
        foreach (var card in InForce(request, Protection))
        {
            card["end_time"] = ServerTime.Now;
            isChanged = true;
        }
        if (isChanged)
            Changed(request);
    }

    /// <summary>Peace goes on from where it would have ended; all its cards then end together.</summary>
    /// <param name="used">A card that brings it.</param>
    public static Reply Protect(Request request, long seconds, JsonData? used = null)
    {
        var role = request.Player["role"];
        if (
            ServerTime.Extend(JsonUtil.GetInt64(role, "protect_end_time", 0), seconds)
            is not { } end
        )
            return Reply.Refuse(Refusal.LongEnough);
        role["protect_end_time"] = end;
        foreach (var card in InForce(request, Protection))
            card["end_time"] = end;
        used?["end_time"] = end;
        request.TellRole();
        return Changed(request);
    }

    /// <summary>Of several only the first in the shop counts, so the others go on after it: each lasts as long as was paid for.</summary>
    private static Reply Strengthen(Request request, JsonData card, long seconds)
    {
        var shop = request.Player["role_shop"];
        var end = JsonUtil.GetInt64(shop, "tonnage_card_end_time", 0);
        if (ServerTime.Extend(end, seconds) == null)
            return Reply.Refuse(Refusal.LongEnough);
        if (end <= ServerTime.Now)
            shop["tonnage_card_start_time"] = ServerTime.Now;
        var places = request.Server.Tables.RoleShop().GetItems().Select(row => row.Id).ToList();
        var after = InForce(request, Tonnage)
            .ToLookup(other => places.IndexOf(IdOf(other)) > places.IndexOf(IdOf(card)));
        card["end_time"] = after[false].Select(EndOf).Append(ServerTime.Now).Max() + seconds;
        foreach (var other in after[true])
            other["end_time"] = EndOf(other) + seconds;
        shop["tonnage_card_end_time"] = after[true].Append(card).Max(EndOf);
        return Changed(request);
    }

    private static List<JsonData> InForce(Request request, int type) =>
        [
            .. Cards(request.Player)
                .Items.Where(card =>
                    EndOf(card) > ServerTime.Now
                    && request.Server.Tables.RoleShop().GetItem(IdOf(card))?.CardType == type
                ),
        ];

    private static JsonData? Find(Player player, int id) =>
        Cards(player).Items.FirstOrDefault(card => IdOf(card) == id);

    private static int IdOf(JsonData card) => card.Int("card_id");

    private static long EndOf(JsonData card) => JsonUtil.GetInt64(card, "end_time", 0);

    private static JsonData Cards(Player player) => player["role_shop"]["roleshop_card_list"]!;

    private static Reply Changed(Request request)
    {
        request.Changes.Tell(ProtocolEvent.ON_ROLE_SHOP_CHANGE, request.Player["role_shop"]);
        return Reply.Ok();
    }
}
