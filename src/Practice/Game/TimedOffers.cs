using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>
/// Packages that the shop offers for some days, one at a time. Each stays away for a while once it has ended or was bought.
/// </summary>
internal static class TimedOffers
{
    private const string Feature = "gift_shop";
    private const int ForTime = 1;

    /// <summary>Those that still run.</summary>
    public static Reply List(Request request) =>
        Reply.Ok("gift_list", JsonData.NewArray(Running(request.Player)));

    /// <summary>Begins an offer that suits the player's level, unless one runs already.</summary>
    public static void Begin(Request request)
    {
        if (Running(request.Player).Count > 0)
            return;
        var level = JsonUtil.GetInt32(request.Player["role"], "level", 1);
        var own = request.Player[Feature];
        var next = own["next"];
        var row = request
            .Server.Tables.GiftShop()
            .GetItems()
            .Where(row => row.Type == ForTime && row.LevelMin <= level && level <= row.LevelMax)
            .Where(row => JsonUtil.GetInt64(next, Key(row.Id), 0) <= ServerTime.Now)
            .MinBy(row => JsonUtil.GetInt64(next, Key(row.Id), 0));
        if (row?.GiftInfo?.Members.FirstOrDefault().Key is not { } package)
            return;
        var end = ServerTime.Now + row.Time;
        var offer = new JsonData
        {
            ["id"] = row.Id,
            ["subid"] = int.Parse(package, CultureInfo.InvariantCulture),
            ["end_time"] = end,
        };
        (own["next"] ??= new JsonData())[Key(row.Id)] = end + row.TriggerColdTime;
        own["gift_list"] = JsonData.NewArray(offer);
        request.Changes.Tell(
            enumLuaOpCodeGame.M2C_GIFT_SHOP_NOTIFY_HOTSALES,
            new JsonData { ["gift"] = offer }
        );
    }

    /// <summary>Sells the package of a running offer; null when none of them has it.</summary>
    public static Reply? Buy(Request request, int gift)
    {
        var tables = request.Server.Tables;
        foreach (var offer in Running(request.Player))
        {
            var id = offer.Int("id");
            var row = tables.GiftShop().GetItem(id);
            var info = JsonUtil.GetJsonObject(row?.GiftInfo, Key(offer.Int("subid")));
            if (info.Int("giftId") != gift)
                continue;
            if (!Wallet.Pay(request, "diamond", info.Int("cost")))
                return Reply.Refuse(Refusal.Diamonds);
            var group = tables.GiftType().GetItem(gift)?.ItemGroup ?? 0;
            Rewards.GiveAndShow(
                request,
                JsonData.NewArray(
                    tables
                        .GiftData()
                        .GetListItem(group)!
                        .Values.Select(item => new JsonData
                        {
                            ["reward_type"] = item.Type,
                            ["reward_id"] = item.ItemId,
                            ["reward_num"] = item.Amount,
                        })
                )
            );
            request.Player[Feature]["gift_list"] = JsonData.NewArray(
                Running(request.Player).Where(other => other != offer)
            );
            request.Player[Feature]["next"]![Key(id)] = ServerTime.Now + row!.TriggerColdTime;
            return Reply.Ok();
        }
        return null;
    }

    private static List<JsonData> Running(Player player) =>
        [
            .. player[Feature]
                ["gift_list"]
                .Elements()
                .Where(offer => JsonUtil.GetInt64(offer, "end_time", 0) > ServerTime.Now),
        ];

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
