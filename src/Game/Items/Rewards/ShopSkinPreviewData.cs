using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>The ship that an offer of the shop contains, with her paint and what she carries.</summary>
public sealed class ShopSkinPreviewData
{
    public int ShipType;
    public int SkinId;

    /// <summary>Types of guns, the main ones first.</summary>
    public List<int> MainGunList = [];

    public List<int> PlaneList = [];

    /// <summary>The paint's id in the player's bag; 0 for what the shop offers.</summary>
    public int OwnSkinId;

    /// <summary>A paint of the player's on a ship that can wear it, if there is one on one of his own.</summary>
    public static ShopSkinPreviewData? Of(BagShipSkinItemData paint)
    {
        var hulls = DataPool
            .Instance.shipDataMgr.ListShipItem.Select(ship => ship.ShipConfig)
            .Concat(ConfigManager.GetInstance().Ship().GetItems());
        var hull = hulls.FirstOrDefault(row =>
            row?.ShipSkin.Elements().Any(type => type.ToInt32() == paint.TypeId) == true
        );
        return hull == null
            ? null
            : new ShopSkinPreviewData
            {
                ShipType = hull.Id,
                SkinId = paint.TypeId,
                OwnSkinId = paint.SkinId,
                MainGunList =
                [
                    .. hull
                        .InitMainGun.Elements()
                        .Select(gun => JsonUtil.GetInt32(gun, "gun_type", 0)),
                ],
            };
    }

    public void Init(GiftData? data)
    {
        var secondary = new List<int>();
        foreach (var item in data?.giftItemData?.Values.ToList() ?? [])
            switch (item.Type)
            {
                case RewardType.SHIP:
                    ShipType = item.ItemId;
                    break;
                case RewardType.PLANE:
                    PlaneList.Add(item.ItemId);
                    break;
                case RewardType.GUNS:
                    PlaceOf(item.ItemId, secondary)?.Add(item.ItemId);
                    break;
                case RewardType.SHIPSKIN:
                    SkinId = item.ItemId;
                    break;
            }
        MainGunList.AddRange(secondary);
    }

    private List<int>? PlaceOf(int gun, List<int> secondary)
    {
        if (ConfigGunService.Instance.GetGunInfo(gun) is { } row)
            return row.GunPosition switch
            {
                1 => MainGunList,
                3 => secondary,
                _ => null,
            };
        DebugHelp.LogApp("ShopSkinPreviewData gun data error:{0}", gun);
        return null;
    }
}
