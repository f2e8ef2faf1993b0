using Saltmere.Core.Data.Services;
using Saltmere.Core.Ships;
using Saltmere.Core.Time;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <summary>What windows ask about ships. Those of the dock answer for the ship that it shows, also another player's.</summary>
public sealed partial class ShipDataManager
{
    private readonly List<int> shipTypeList = [];

    private readonly List<int> allEquipLists = [];

    private List<ShipItemData> Shown =>
        DockSceneParams.Instance.isEnemy ? ListEnemyShipIten : ListShipItem;

    public ShipItemData? GetShipItemData(int shipId) =>
        ListShipItem.Find(ship => ship.ShipId == shipId);

    public ShipItemData? GetShipDataByShipId(int id) => GetShipItemData(id);

    public ShipItemData? GetShipDataByCaptainID(int CaptainID) =>
        ListShipItem.Find(ship => ship.Captain == CaptainID);

    public ShipItemData? GetShipByIndex(int index) => ListShipItem.ElementAtOrDefault(index);

    public List<int> ListShipId() => ListShipItem.ConvertAll(ship => ship.ShipId);

    /// <summary>The ships of a kind; for all kinds the list itself.</summary>
    public List<ShipItemData> GetShipDataList(int iShipType) =>
        iShipType == ShipType.All
            ? ListShipItem
            : ListShipItem.FindAll(ship => ship.ShipConfig?.Kind == iShipType);

    public void GetShipData(List<MilitaryPortShipData> list, int iShipType) =>
        List(list, iShipType, _ => true);

    /// <summary>The same without ships that guard a resource island.</summary>
    public void GetMilitaryPortShipData(List<MilitaryPortShipData> list, int iShipType) =>
        List(list, iShipType, ship => !ship.IsUse(ShipUseType.RES_ISLAND_USE));

    /// <summary>Whether anything but the arena needs the ship.</summary>
    public bool IsShipUse(int shipId) =>
        GetShipItemData(shipId) is { } ship
        && (
            ship.IsUse(ShipUseType.FLEET_USE)
            || ship.IsUse(ShipUseType.UNION_FLEET_USE)
            || ship.IsUse(ShipUseType.RES_ISLAND_USE)
            || ship.IsUse(ShipUseType.PORT_USE)
        );

    public bool IsSkin(int shipId) =>
        GetShipItemData(shipId) is { } ship && ship.GetSkinData().SkinTypeId != 0;

    public int GetSkinEndTime(int shipId) => GetShipItemData(shipId)?.GetSkinData().EndTime ?? 0;

    public List<ShipGunItemData>? GetMainGunItemList(int shipId) =>
        GetShipItemData(shipId)?.MainGunList;

    public List<int>? GetSecondaryGunList(int shipId) => GetShipItemData(shipId)?.SecondaryGunList;

    public List<int>? GetEquipList(int shipId) => GetShipItemData(shipId)?.EquipList;

    public List<int>? GetTurbineList(int shipId) => GetShipItemData(shipId)?.TurbineList;

    public ShipItemData? GetDockShipItemData(int shipId) =>
        Shown.Find(ship => ship.ShipId == shipId);

    public string GetShipName(int shipId) => GetDockShipItemData(shipId)?.Name ?? "";

    public int GetFightPower(int shipId) => GetDockShipItemData(shipId)?.FightPower ?? 0;

    public int GetShipType(int shipId) => GetDockShipItemData(shipId)?.Type ?? 0;

    public int GetShipSkinTypeId(int shipId) =>
        GetDockShipItemData(shipId)?.GetSkinData().SkinTypeId ?? 0;

    public int GetCaptianId(int shipId) => GetDockShipItemData(shipId)?.Captain ?? 0;

    public List<int>? GetSailorList(int shipId) => GetDockShipItemData(shipId)?.SailorList;

    public List<int>? GetPlaneList(int shipId) => GetDockShipItemData(shipId)?.PlaneList;

    /// <summary>Ships that are still being built.</summary>
    public int GetMainQueueNum() =>
        ListShipProductItem.Count(product => product.EndTime > TimeSync.Instance.GetServerTime());

    public ShipProductItemData? GetPreciseShipProductItemData(int shipId) =>
        ListShipProductItem.Find(product => product.ShipId == shipId);

    public int GetProductTypeId(int productId) =>
        GetPreciseShipProductItemData(productId)?.shipType ?? 0;

    public int GetShipProductById(int index) => GetShiProductByItemData(index)?.ShipId ?? 0;

    public ShipProductItemData? GetShiProductByItemData(int index) =>
        ListShipProductItem.ElementAtOrDefault(index);

    public ShipProductItemData? GetShipProductByIndex(int producIndex) =>
        ListShipProductItem.Find(product => product.ProducIndex == producIndex);

    public int GetShipProductEndTime(int shipId) =>
        GetPreciseShipProductItemData(shipId)?.EndTime ?? 0;

    public BagUnfinishProductItemData? GetUnfinishShipProductItemData(int product_index) =>
        UnfinishProduct.Find(product => product.ProductIndex == product_index);

    /// <summary>
    /// The row ids of a ship's class, whose four qualities follow each other; the next call overwrites the answer.
    /// </summary>
    public List<int> GetQuality(int EquipeType, int quality)
    {
        allEquipLists.Clear();
        allEquipLists.AddRange(Improvable.ClassOf(EquipeType, quality));
        return allEquipLists;
    }

    /// <summary>Whether there is another ship of its class that can be given for its modification.</summary>
    public bool CanModifyShip(ShipItemData shipItemData)
    {
        shipTypeList.Clear();
        shipTypeList.AddRange(
            GetQuality(shipItemData.Type, ConfigShipService.Instance.GetQuality(shipItemData.Type))
        );
        return ListShipItem.Exists(ship =>
            !ship.IsUse()
            && shipTypeList.Contains(ship.Type)
            && ship.ShipId != shipItemData.ShipId
            && !ship.IsLock
        );
    }

    private void List(
        List<MilitaryPortShipData> list,
        int iShipType,
        Predicate<ShipItemData> condition
    )
    {
        list.Clear();
        foreach (var ship in GetShipDataList(iShipType))
        {
            if (!condition(ship))
                continue;
            var shown = new MilitaryPortShipData();
            shown.Init(ship, ship.ShipConfig);
            list.Add(shown);
        }
    }
}
