/*
 * Holds one fleet and its ships as read from JSON. Ships from the server and ships added by the
 * client both pass through Add and FleetShipItemData.Init, which also notes each ship as used in
 * ShipBeenUsedManager.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>A ship in a fleet.</summary>
public sealed class FleetShipItemData
{
    public int FleetShipId;
    public int FleetPosition;
    public int FleetShipType;

    public void Init(JsonData jsonFleetItem)
    {
        // A missing key leaves the field as it is, which is 0 in a new record.
        FleetShipId = JsonUtil.GetInt32(jsonFleetItem, "ship_id", FleetShipId);
        FleetPosition = JsonUtil.GetInt32(jsonFleetItem, "position", FleetPosition);
        FleetShipType = JsonUtil.GetInt32(jsonFleetItem, "type", FleetShipType);
        ShipBeenUsedManager.Instance.AddShipBeenUsedShip(FleetShipId);
    }
}

/// <summary>A fleet; its ships are null until the server has told them.</summary>
public sealed class FleetItemData
{
    public List<FleetShipItemData>? ListFleetItmeShip { get; private set; }

    public void Init(JsonData jsonShipList)
    {
        // Without the key the ships stay as they were, null at first; an empty list gives an empty
        // fleet instead.
        if (!jsonShipList.Has("ship_list"))
            return;
        ListFleetItmeShip = [];
        foreach (var sent in JsonUtil.GetValues(jsonShipList, "ship_list"))
            Add(sent);
    }

    /// <summary>
    /// Builds the JSON a server would send, so that the ship is noted as used too. It names no
    /// type, so FleetShipType stays 0.
    /// </summary>
    public void AddShipToFleet(int shipId, int post) =>
        Add(new JsonData { ["ship_id"] = shipId, ["position"] = post });

    /// <summary>Whether the ship was in the fleet.</summary>
    public bool ClearShipFromFleet(int shipId) =>
        ListFleetItmeShip?.Find(ship => ship.FleetShipId == shipId) is { } found
        && ListFleetItmeShip.Remove(found);

    private void Add(JsonData json)
    {
        var ship = new FleetShipItemData();
        ship.Init(json);
        (ListFleetItmeShip ??= []).Add(ship);
    }
}
