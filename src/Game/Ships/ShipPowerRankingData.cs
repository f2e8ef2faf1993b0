using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>A player in the ranking of ships, with the best one of each kind.</summary>
public sealed class ShipPowerRankingData
{
    public int Uid;
    public List<JsonData> ListShipName = [];
    public List<JsonData> ListShipPower = [];
    public List<int> ShipTypeList = [];
    public int Lv;
    public string Name = "";
    public int ProtectEndTime;
    public int LastLoginTime;

    /// <summary>The short name of his guild.</summary>
    public string UnionCode = "";

    /// <summary>0 where the ranking names no ship of the kind.</summary>
    public long GetShipPower(int iShipType) =>
        ListShipPower.ElementAtOrDefault(Math.Max(iShipType - 1, 0))?.ToInt64() ?? 0;

    public string GetShipName(int iShipType) =>
        ListShipName.ElementAtOrDefault(Math.Max(iShipType - 1, 0))?.ToString() ?? "";
}
