using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

public sealed class ShipUpgradeRequest : BaseRequest
{
    public void Upgrade(int shipId) =>
        Request(ProtocolRoute.SHIP_UPGRADE, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipDirectProductRequest : BaseRequest
{
    public void DirectProduct(int shipId) =>
        Request(ProtocolRoute.SHIP_DIRECT_PRODUCT, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipDirectRepairRequest : BaseRequest
{
    public void DirectRepair(int shipId) =>
        Request(ProtocolRoute.SHIP_DIRECT_REPAIR, new JsonData { ["ship_id"] = shipId });
}

public sealed class FleetSetRequest : BaseRequest
{
    /// <param name="fleetJsonObject">See <see cref="FleetDataManager.GetFleetJsonData"/>.</param>
    public void SetFleet(JsonData fleetJsonObject) =>
        Request(ProtocolRoute.FLEET_SET, fleetJsonObject);

    /// <param name="index">Goes out as it is, while the player's own fleets count from 1 there.</param>
    public void SetUnionFleet(int index, JsonData fleetArray) =>
        Request(
            ProtocolRoute.UNION_FLEET_SET,
            new JsonData { ["fleet_index"] = index, ["fleet_ship_list"] = fleetArray }
        );
}
