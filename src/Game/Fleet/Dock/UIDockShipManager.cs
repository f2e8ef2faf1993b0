using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>What the dock's lists ask about ships; here it is the lost hit points that count.</summary>
public sealed class UIDockShipManager : SingletonMono<UIDockShipManager>
{
    /// <summary>Called when a countdown on a ship's cell reaches the end of her repair.</summary>
    public Action? OnShipRepairEndEvent { get; set; }

    private static ShipDataInfoManager Values => ShipDataInfoManager.Instance;

    public override void OnAwake() => OnShipRepairEndEvent = null;

    /// <summary>In per cent.</summary>
    public int GetShipHpLoss(int shipId) => 100 - Values.GetShipHpLoss(shipId);

    public int GetShipRepairTime(int shipId) => Values.GetShipRepairTime(shipId);

    public JsonData? GetShipRepairCost(int shipId) => Values.GetShipRepairCost(shipId);

    public string GetShipHpLossString(int shipId)
    {
        var loss = GetShipHpLoss(shipId);
        var color = loss switch
        {
            < 60 => "FFFFFFFF",
            < 90 => "FFFF00FF",
            _ => "FF0000FF",
        };
        return $"<color=#{color}>{Spelling.Percent(loss)}</color>";
    }

    /// <summary>What her guns and torpedoes alone are worth.</summary>
    public int GetShipPower(int shipId)
    {
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is not { } ship)
            return 0;
        var bag = DataPool.Instance.bagDataMgr;
        return ship.MainGunList.Select(gun => gun.GunId)
                .Concat(ship.SecondaryGunList)
                .Sum(id => ConfigGunService.Instance.GetGunInfo(bag.GetGunType(id))?.Power ?? 0)
            + ship.EquipList.Sum(id =>
                ConfigEquipService.Instance.GetEquipInfo(bag.GetEquipType(id))
                    is { EquipType: BagType.EquipType.Torpedo } torpedo
                    ? torpedo.Power
                    : 0
            );
    }
}
