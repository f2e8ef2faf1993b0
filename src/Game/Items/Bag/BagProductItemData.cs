using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>Something that the arms factory makes.</summary>
public sealed class BagProductItemData
{
    /// <summary>The factory's slot.</summary>
    public int ProductIndex;

    public int ProductId;

    /// <summary>The Id of its row.</summary>
    public int ProductType;

    /// <summary>In server seconds.</summary>
    public int ProductEndTime;

    /// <summary>See <see cref="Core.Data.BagType"/>.</summary>
    public int bag_type;

    public void Init(JsonData json, string idStrName, int bag_type)
    {
        ProductId = JsonUtil.GetInt32(json, idStrName, ProductId);
        ProductIndex = JsonUtil.GetInt32(json, "product_index", ProductIndex);
        ProductType = JsonUtil.GetInt32(json, "type", ProductType);
        ProductEndTime = JsonUtil.GetInt32(json, "product_end_time", ProductEndTime);
        this.bag_type = bag_type;
    }
}
