using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>A production that waits for the player's decision.</summary>
public sealed class BagUnfinishProductItemData
{
    public int ProductIndex;
    public int ProductId;
    public int ProductItemType;
    public int ProductType;

    public void Init(JsonData json)
    {
        ProductIndex = JsonUtil.GetInt32(json, "product_index", 0);
        ProductId = JsonUtil.GetInt32(json, "schedule_id", 0);
        ProductItemType = JsonUtil.GetInt32(json, "shedule_typ", 0);
        ProductType = JsonUtil.GetInt32(json, "productType", 0);
    }
}
