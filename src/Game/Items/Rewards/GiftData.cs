using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.Items;

/// <summary>A gift package that the shop offers, and what is in it.</summary>
/// <param name="id">The offer's row.</param>
/// <param name="subid">Its place among the offer's packages.</param>
/// <param name="endTime">In server seconds.</param>
public sealed class GiftData(
    int id,
    int subid,
    int giftid,
    int worth,
    int cost,
    ConfigItemGiftType giftType,
    int endTime
)
{
    public int id = id;
    public int subid = subid;
    public int giftid = giftid;
    public int worth = worth;
    public int cost = cost;
    public int endTime = endTime;
    public ConfigItemGiftType giftType = giftType;

    /// <summary>The part of the shop that shows it.</summary>
    public Component? subTab;

    public ConfigItemGiftShop? giftShop = ConfigManager.GetInstance().GiftShop().GetItem(id);

    public OrderedDictionary<int, ConfigItemGiftData>? giftItemData = ConfigManager
        .GetInstance()
        .GiftData()
        .GetListItem(giftType.ItemGroup);

    public void SetSubTab(Component tab) => subTab = tab;
}
