using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers what the shop's offers hold.</summary>
public sealed class ConfigGiftShopService
{
    private static ConfigGiftShopService? s_ConfigGiftShopService;

    public static ConfigGiftShopService Instance
    {
        get => s_ConfigGiftShopService ??= new();
        set { }
    }

    /// <summary>What one package of an offer is; 0 and null for one that the game doesn't know.</summary>
    /// <param name="subid">Its place among the offer's packages.</param>
    public void GetGifData(
        int id,
        int subid,
        out int giftId,
        out int worth,
        out int cost,
        out ConfigItemGiftType? data
    )
    {
        var info = JsonUtil.GetJsonObject(RowOf(id)?.GiftInfo, $"{subid}");
        giftId = JsonUtil.GetInt32(info, "giftId", 0);
        worth = JsonUtil.GetInt32(info, "worth", 0);
        cost = JsonUtil.GetInt32(info, "cost", 0);
        data = ConfigManager.GetInstance().GiftType().GetItem(giftId);
    }

    /// <summary>The kind of an offer; 0 for one that the game doesn't know.</summary>
    public int GetGiftGroup(int id) => RowOf(id)?.Type ?? 0;

    private static ConfigItemGiftShop? RowOf(int id) =>
        ConfigManager.GetInstance().GiftShop().GetItem(id);
}
