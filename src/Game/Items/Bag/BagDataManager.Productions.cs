using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Items;

/// <content>What the arms factory makes, and what it could begin with.</content>
public sealed partial class BagDataManager
{
    public List<BagProductItemData> ListProductItem { get; } = [];

    /// <summary>Productions that wait for the player's decision.</summary>
    public List<BagUnfinishProductItemData> UnfinishListProduct { get; } = [];

    /// <summary>The gun, piece of equipment and plane whose production began last; 0 for none since the login.</summary>
    public int NewGunID { get; set; }

    public int NewEquipID { get; set; }

    public int NewPlaneID { get; set; }

    /// <summary>Productions were waiting for a decision already when the player logged in.</summary>
    public bool isHaveUnfinishEvent { get; set; }

    /// <summary>How many productions are under way.</summary>
    public int GetMainQueueNum() =>
        ListProductItem.Count(item => item.ProductEndTime > TimeSync.Instance.GetServerTime());

    public BagProductItemData? GetProductByIndex(int index) =>
        ListProductItem.ElementAtOrDefault(index);

    /// <param name="productIndex">A slot of the factory.</param>
    public BagProductItemData? GetProductByIndexData(int productIndex) =>
        ListProductItem.Find(item => item.ProductIndex == productIndex);

    public BagProductItemData? GetProductItemDataByIdAndBagType(int productId, int bag_type) =>
        ListProductItem.Find(item => item.ProductId == productId && item.bag_type == bag_type);

    /// <summary>The kind of what is being made; <see cref="BagType.Type.None"/> when it isn't.</summary>
    public int GetArmsProduceType(int produceId) =>
        GetProductItemDataById(produceId)?.bag_type ?? BagType.Type.None;

    public BagProductItemData? GetProductItemDataById(int productId) =>
        ListProductItem.Find(item => item.ProductId == productId);

    public int GetProductType(int productId) => GetProductItemDataById(productId)?.ProductType ?? 0;

    /// <param name="notCreateScheduleProductId">0 for the newest of the kind.</param>
    public BagProductItemData? GetProductItemDataWithScheduleProductId(
        int bag_type,
        int notCreateScheduleProductId
    ) =>
        IdOrNewest(bag_type, notCreateScheduleProductId) is { } id
            ? GetProductItemDataByIdAndBagType(id, bag_type)
            : null;

    public BagUnfinishProductItemData? GetUnfinishSchedule(int produc_index) =>
        UnfinishListProduct.Find(item => item.ProductIndex == produc_index);

    public BagUnfinishProductItemData? GetUnfinishProductItemData(int ProductId, int bag_type) =>
        UnfinishListProduct.Find(item =>
            item.ProductId == ProductId && item.ProductType == bag_type
        );

    public BagUnfinishProductItemData? GetUnfinishItemData(
        int bag_type,
        int notCreateScheduleProductId
    ) =>
        IdOrNewest(bag_type, notCreateScheduleProductId) is { } id
            ? GetUnfinishProductItemData(id, bag_type)
            : null;

    public void RemoveProduct(int id, int bag_type) =>
        ListProductItem.RemoveAll(item => item.ProductId == id && item.bag_type == bag_type);

    public void RefreshProduect(int id, int bag_type) => RemoveProduct(id, bag_type);

    /// <summary>Puts a production in the place of what is known of it.</summary>
    public void RefreshlistProductData(
        BagProductItemData data,
        JsonData jsonData,
        string idStrName,
        int bag_type
    )
    {
        ListProductItem.RemoveAll(item => item.ProductId == data.ProductId);
        AddProduct(jsonData, idStrName, bag_type);
    }

    public void RemoveUnfinishSchedule(int schedule_id) =>
        UnfinishListProduct.RemoveAll(item => item.ProductId == schedule_id);

    private int? IdOrNewest(int bag_type, int id) =>
        bag_type switch
        {
            BagType.Type.Equip => id != 0 ? id : NewEquipID,
            BagType.Type.Gun => id != 0 ? id : NewGunID,
            BagType.Type.Plane => id != 0 ? id : NewPlaneID,
            _ => null,
        };

    private void TakeProductions(JsonData? json, int bag_type, string list, string idName)
    {
        foreach (var sent in JsonUtil.GetValues(json, list))
        {
            var id = JsonUtil.GetInt32(sent, idName, 0);
            if (JsonUtil.GetBool(sent, "del", false))
                RemoveProduct(id, bag_type);
            else if (GetProductItemDataByIdAndBagType(id, bag_type) is { } known)
                RefreshlistProductData(known, sent, idName, bag_type);
            else
            {
                AddProduct(sent, idName, bag_type);
                if (IsInit)
                    SetNewest(bag_type, id);
            }
        }
    }

    private void AddProduct(JsonData json, string idName, int bag_type)
    {
        var product = new BagProductItemData();
        product.Init(json, idName, bag_type);
        ListProductItem.Add(product);
    }

    private void SetNewest(int bag_type, int id)
    {
        if (bag_type == BagType.Type.Equip)
            NewEquipID = id;
        else if (bag_type == BagType.Type.Gun)
            NewGunID = id;
        else
            NewPlaneID = id;
    }

    private void TakeUnfinished(IReadOnlyList<JsonData> sent)
    {
        foreach (var json in sent)
        {
            var id = JsonUtil.GetInt32(json, "schedule_id", 0);
            if (JsonUtil.GetBool(json, "del", false))
            {
                RemoveUnfinishSchedule(id);
                isHaveUnfinishEvent = false;
            }
            else if (UnfinishListProduct.Find(item => item.ProductId == id) is { } known)
                known.Init(json);
            else
            {
                var added = new BagUnfinishProductItemData();
                added.Init(json);
                UnfinishListProduct.Add(added);
                isHaveUnfinishEvent |= isGetinfoInit == 1;
            }
        }
    }
}
