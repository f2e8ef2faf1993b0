/*
 * Sells month cards and ship skins, hands out the cards' daily rewards, and registers the routes
 * of ShopCards and TimedOffers. Purchases go through Sell, which counts the successful ones as an
 * achievement. The month cards lie in the player's role; whatever changes them ends in Changed,
 * which tells the client. FollowClock runs among the dues and keeps the dates of the last rewards
 * from lying ahead of the server's day.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Month cards with their daily rewards, cards, and ship skins.</summary>
internal sealed class Shop : IRouteGroup
{
    /// <summary>
    /// Year, month and day in fixed widths sort as text in the order of time, which the comparison
    /// in FollowClock relies on.
    /// </summary>
    private const string Day = "yyyy-MM-dd";

    /// <summary>The player's day on which a card gave its reward last.</summary>
    private const string ReceivedOn = "receive_day";

    private static string Today => ServerDay.Today.ToString(Day, CultureInfo.InvariantCulture);

    public void AddTo(Routes routes)
    {
        Sell(routes, ProtocolRoute.USER_SHOP_BUY_MONTH_CARD, BuyMonthCard);
        routes.AddChange(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD, ReceiveDailyRewards);
        Sell(routes, ProtocolRoute.USER_SHOP_BUY_SHIPSKIN, BuySkin);
        Sell(routes, ProtocolRoute.SHOP_BUY_CARD, ShopCards.Buy);
        routes.AddChange(ProtocolRoute.SHOP_USE_CARD, ShopCards.Use);
        routes.Add(ProtocolRoute.SHOP_GIFT_GET_ITEM_LIST, TimedOffers.List);
        routes.Dues.Add(TimedOffers.Begin);
        routes.Dues.Add(FollowClock);
    }

    /// <summary>
    /// Wraps a purchase so that it counts only when its reply is Ok. Using a card is registered
    /// without this, as nothing is bought there.
    /// </summary>
    private static void Sell(Routes routes, string route, Func<Request, Reply> sell) =>
        routes.AddChange(
            route,
            request =>
            {
                var reply = sell(request);
                if (reply.IsOk)
                    Achievements.Count(request, ACHIEVEMENT_SUBTYPE.BOUGHT);
                return reply;
            }
        );

    private static Reply BuyMonthCard(Request request)
    {
        var type = request.Int("card_type");
        if (request.Server.Tables.MonthlyCard().GetItem(type) is not { } offer)
            return Reply.Refuse("card");
        var cards = Cards(request.Player);
        var card = cards.Items.FirstOrDefault(each => each.Int("card_id") == type);
        // Without a card yet, the end counts as 0. A null result means that the card can't be
        // extended, which is found out before anything is paid.
        var end = ServerTime.Extend(JsonUtil.GetInt64(card, "end_time", 0), offer.Time * 60L);
        if (end == null)
            return Reply.Refuse(Refusal.LongEnough);
        if (!Wallet.Pay(request, "diamond", offer.Cost))
            return Reply.Refuse(Refusal.Diamonds);
        // The early date lies before any present day, so it doesn't hold back the first daily
        // reward. A renewed card keeps its own date and gives no second reward on the same day.
        if (card == null)
            cards.Add(card = new JsonData { ["card_id"] = type, ["receive_date"] = "1970-01-01" });
        card["buy_time"] = ServerTime.Now;
        card["end_time"] = end.Value;
        // This reward comes once with each purchase, apart from the daily ones.
        Rewards.Give(request, RewardType.DIAMOND, 0, offer.Reward);
        return Changed(request);
    }

    private static Reply ReceiveDailyRewards(Request request)
    {
        var (today, day) = (Today, Dues.DayOf(request.Player));
        // The two flags tell the refusals apart: Taken when a running card has given its reward
        // already, NothingThere when no card runs.
        var isValid = false;
        var isGiven = false;
        foreach (var card in Cards(request.Player).Items)
        {
            if (JsonUtil.GetInt64(card, "end_time", 0) <= ServerTime.Now)
                continue;
            isValid = true;
            // Either mark is enough to hold the reward back. FollowClock may change the date but
            // leaves the player's day alone, so moving the date doesn't open a second reward on
            // the same day.
            if (
                JsonUtil.GetString(card, "receive_date", "") == today
                || card.Int(ReceivedOn) == day
            )
                continue;
            (card["receive_date"], card[ReceivedOn]) = (today, day);
            isGiven = true;
            var type = card.Int("card_id");
            Rewards.GiveAndShow(
                request,
                request.Server.Tables.MonthlyCard().GetItem(type)?.DailyReward
            );
        }
        // One reward given is enough for success, even if another card had given its own before.
        return isGiven
            ? Changed(request)
            : Reply.Refuse(isValid ? Refusal.Taken : Refusal.NothingThere);
    }

    /// <summary>Clients offer the next reward on a later day than the last; the clock may have been set back since.</summary>
    private static void FollowClock(Request request)
    {
        var isChanged = false;
        // With a mark on day 10 and the clock put back to day 5, the mark becomes 5, so it holds
        // the reward back until day 6 and not until day 11.
        foreach (var card in Cards(request.Player).Items)
            if (string.CompareOrdinal(JsonUtil.GetString(card, "receive_date", ""), Today) > 0)
            {
                card["receive_date"] = Today;
                isChanged = true;
            }
        // Told only after a real change, since this runs with the dues and not at the client's
        // wish.
        if (isChanged)
            Changed(request);
    }

    private static Reply BuySkin(Request request)
    {
        var type = request.Int("skin_type");
        if (request.Server.Tables.ShipSkin().GetItem(type) is not { } skin)
            return Reply.Refuse("skin");
        // A skin can be owned once; this is checked before payment, so that a second purchase
        // costs nothing.
        if (Inventory.Find(request.Player, Inventory.Skin, type) != null)
            return Reply.Refuse(Refusal.Taken);
        if (!Wallet.Pay(request, "diamond", skin.DiamondCost))
            return Reply.Refuse(Refusal.Diamonds);
        Rewards.Give(request, RewardType.SHIPSKIN, type, 1);
        return Reply.Ok();
    }

    /// <summary>
    /// The list in the player's own record, so what callers add or set there changes the player.
    /// </summary>
    private static JsonData Cards(Player player) => player["role"]["month_card_list"]!;

    /// <summary>
    /// The list is sent by itself and then again with the role, of which it is a part.
    /// </summary>
    private static Reply Changed(Request request)
    {
        request.Changes.TellValue(
            ProtocolEvent.ON_MONTH_CARD_CHANGE,
            "month_card_list",
            Cards(request.Player)
        );
        request.TellRole();
        return Reply.Ok();
    }
}
