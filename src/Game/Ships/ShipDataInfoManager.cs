using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <summary>What windows ask about a ship's values. All of them come from <see cref="ShipWorth"/>.</summary>
public sealed class ShipDataInfoManager : SingletonMono<ShipDataInfoManager>
{
    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    /// <summary>The hit points that are left, in per cent; 100 when there is no such ship.</summary>
    public int GetShipHpLoss(int shipId) =>
        Ships.GetShipItemData(shipId) is { } ship ? Repairs.GetLeft(ship.Hp, ship.TotalHp) : 100;

    /// <summary>Whether she isn't whole.</summary>
    public bool IsDamage(int shipId) => GetShipHpLoss(shipId) < 100;

    public string GetShipHpLossString(int shipId)
    {
        var left = GetShipHpLoss(shipId);
        return $"<color=#{(left > 99 ? "E5FFFDFF" : "FFE7DCFF")}>{Spelling.Percent(left)}</color>";
    }

    /// <summary>Seconds.</summary>
    public int GetShipRepairTime(int shipId) =>
        Ships.GetShipItemData(shipId) is { ShipConfig: { } row } ship
            ? Repairs.GetTime(row, ship.Hp, ship.TotalHp)
            : 0;

    /// <summary>Null when there is no such ship.</summary>
    public JsonData? GetShipRepairCost(int shipId) =>
        Ships.GetShipItemData(shipId) is { ShipConfig: { } row } ship
            ? Repairs.GetCost(row, ship.Hp, ship.TotalHp)
            : null;

    /// <summary>What repairing several ships costs together.</summary>
    public JsonData GetShipRepairCost(List<int> listData) =>
        Repairs.Add(listData.Select(GetShipRepairCost).OfType<JsonData>());

    public int GetShipHp(int shipId) => GetTotal(shipId).Hp;

    public int GetShipDef(int shipId) => GetTotal(shipId).Armor;

    public int GetOnlySeaAttack(int shipId) => GetTotal(shipId).SeaAttack;

    public int GetAirAttack(int shipId) => GetTotal(shipId).AirAttack;

    public int GetTorpedoPower(int shipId) => GetTotal(shipId).TorpedoAttack;

    public int GetRadar(int shipId) => GetTotal(shipId).Radar;

    public int GetSpeed(int shipId) => GetTotal(shipId).Speed;

    /// <summary>What the dock's ship can carry by her hull and crew. Windows add what else does.</summary>
    public int GetMaxShipCost(int shipId) =>
        ShipWorth.Instance.Get(Ships.GetDockShipItemData(shipId)) is { } values
            ? values.Hull.Load + values.Crew.Load
            : 0;

    /// <summary>What a ship carries, with her own weight.</summary>
    public int GetNowShipLoad(ShipItemData? data) => ShipWorth.Instance.Get(data)?.CarriedLoad ?? 0;

    public int GetNowShipLoad(int shipId) => GetNowShipLoad(Ships.GetShipItemData(shipId));

    public int GetDockShipLoadEX(int shipId) => GetNowShipLoad(Ships.GetDockShipItemData(shipId));

    /// <summary>What a ship is worth in a fight.</summary>
    public int GetShipPower(ShipItemData? data) =>
        ShipWorth.Instance.Get(data)?.Total.FightPower ?? 0;

    public int GetShipPower(int shipId) => GetShipPower(Ships.GetShipItemData(shipId));

    public List<int> GetShipIdList(int iShipType) =>
        Ships.GetShipDataList(iShipType).ConvertAll(ship => ship.ShipId);

    /// <summary>Whether she is bound to a port or an island; also true when there is no such ship.</summary>
    public bool IsShipUse(int shipId) => IsShipUse(Ships.GetShipItemData(shipId));

    public bool IsShipUse(ShipItemData? data) =>
        data == null || data.IsUse(ShipUseType.PORT_USE) || data.IsUse(ShipUseType.RES_ISLAND_USE);

    /// <summary>Whether a ship carries planes or anything that hits ships.</summary>
    public bool IsAssembleEquip(int shipId)
    {
        if (Ships.GetShipItemData(shipId) is not { } ship)
            return false;
        var bag = DataPool.Instance.bagDataMgr;
        return ship.PlaneList.Count > 0
            || ship.EquipList.Exists(id =>
                ConfigEquipService.Instance.GetEquipInfo(bag.GetEquipType(id))
                    is { EquipType: BagType.EquipType.Torpedo }
            )
            || ship.MainGunIdList.Concat(ship.SecondaryGunList)
                .Any(id =>
                    ConfigGunService.Instance.GetGunInfo(bag.GetGunType(id))
                        is { AttackType: GunType.OnlySea or GunType.Multiple }
                );
    }

    private static ShipNumbers GetTotal(int shipId) =>
        ShipWorth.Instance.Get(Ships.GetShipItemData(shipId))?.Total ?? default;
}
