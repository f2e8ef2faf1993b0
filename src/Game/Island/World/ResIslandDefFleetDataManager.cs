using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>A ship that guards an island of the player's.</summary>
public sealed class ResIslandDefFleetItemData
{
    public int ShipId { get; private set; }

    /// <summary>Its row.</summary>
    public int shipType { get; private set; }

    /// <summary>Its place in the formation.</summary>
    public int FleetPost { get; private set; }

    public void Init(JsonData? data)
    {
        ShipId = JsonUtil.GetInt32(data, "ship_id", 0);
        shipType = JsonUtil.GetInt32(data, "type", 0);
        FleetPost = JsonUtil.GetInt32(data, "position", 0);
    }
}

/// <summary>The fleet that guards an island of the player's, as the server told it last.</summary>
public sealed class ResIslandDefFleetDataManager : Singleton<ResIslandDefFleetDataManager>
{
    private ResIslandDefFleetDataManager() { }

    /// <summary>The row of the island that is asked about.</summary>
    public int ResIslandType { get; set; }

    public List<ResIslandDefFleetItemData> listDefFleet { get; } = [];

    /// <summary>What all of them weigh.</summary>
    public int GetResIslandDefFleetCost() =>
        listDefFleet.Sum(ship => ShipDataInfoManager.Instance.GetNowShipLoad(ship.ShipId));

    /// <param name="click">Called once the fleet is known.</param>
    public void InitInfo(Action? click)
    {
        listDefFleet.Clear();
        new ResIslandRequest
        {
            OnSuccess = reply =>
            {
                if (JsonUtil.GetJsonArray(reply.JsonObject, "ship_data_list") == null)
                    return;
                listDefFleet.Clear();
                foreach (var sent in JsonUtil.GetValues(reply.JsonObject, "ship_data_list"))
                {
                    listDefFleet.Add(new ResIslandDefFleetItemData());
                    listDefFleet[^1].Init(sent);
                }
                click?.Invoke();
            },
        }.GetResIslandFleetInfo(ResIslandType);
    }
}
