/*
 * Works out only the extra amount, not the raised total, by following each unexpired card of the
 * player through its table row to its buffs and adding up the percentages of the wanted type.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>What the player's month cards add to a value.</summary>
internal static class MonthCards
{
    /// <summary>Each card's share is rounded by itself, as clients count it.</summary>
    public static long Bonus(Request request, int buffType, long value)
    {
        // A card or buff without a table row adds nothing, as null never equals buffType. Rounding
        // is done per buff, halves to the even number, before summing: two buffs of 25 on a value
        // of 10 give 2 + 2 = 4, not 5.
        var tables = request.Server.Tables;
        return (long)
            request
                .Player["role"]["month_card_list"]
                .Elements()
                .Where(card => JsonUtil.GetInt64(card, "end_time", 0) > ServerTime.Now)
                .SelectMany(card =>
                    tables
                        .MonthlyCard()
                        .GetItem(JsonUtil.GetInt32(card, "card_id", 0))
                        ?.ServiceBuff.Elements()
                    ?? []
                )
                .Select(buff => tables.MonthlyCardBuff().GetItem(buff.ToInt32()))
                .Where(buff => buff?.BuffType == buffType)
                .Sum(buff => MathF.Round(value * (buff!.AttrValue / 100f)));
    }
}
