using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Answers what a type of ship is. All answers go through <see cref="GetShipInfo"/>, which scripts may replace.</summary>
public sealed class ConfigShipService
{
    private static ConfigShipService? s_ConfigShipService;

    public static ConfigShipService Instance
    {
        get => s_ConfigShipService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemShip> GetConfig() =>
        ConfigManager.GetInstance().Ship().GetConfig();

    public ConfigItemShip? GetShipInfo(int shipType) =>
        ConfigManager.GetInstance().Ship().GetItem(shipType);

    public int GetFightCapacity(int id) => GetShipInfo(id)?.FightCapacity ?? 0;

    public int GetQuality(int id) => GetShipInfo(id)?.Quality ?? 0;

    public int GetLevel(int id) => GetShipInfo(id)?.Level ?? 0;

    /// <summary>What the ship itself weighs, to which its arms are added.</summary>
    public int GetLoad(int shipType) => GetShipInfo(shipType)?.Weight ?? 0;

    public string GetShipName(int shipTypeId) => GetShipInfo(shipTypeId)?.ShipName ?? "";

    public string GetShipDes(int shipTypeId) => GetShipInfo(shipTypeId)?.ShipDes ?? "";

    public int GetShipType(int id) => GetShipInfo(id)?.Kind ?? 0;

    /// <summary>What the ship takes of its fleet's cost.</summary>
    public int GetShipCost(int shipType) => GetShipInfo(shipType)?.Cost ?? 0;

    /// <summary>The first member of the repair costs, when it is an object.</summary>
    public JsonData? GetRepairCostRes(int shipId) =>
        GetShipInfo(shipId)?.RepairCostRes?[0] is { IsObject: true } first ? first : null;

    public int GetInitShipPower(int shipType) => 0;

    /// <summary>What producing a ship takes at a level of the dock; null when the level can't produce it.</summary>
    public ConfigItemShipProductPoint? GetShipPrductData(int buildLv, int shipType) =>
        ConfigManager
            .GetInstance()
            .ShipProductPoint()
            .GetListItem(buildLv)
            .FirstWith(shipType, row => row.ShipType);
}
