using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

/// <summary>Asks the server for a ship's new state when its repair is due to end.</summary>
public sealed class BattleshipRepairCounDownCenter
    : BaseCounDownCenter<BattleshipRepairCounDownCenter>
{
    public override void OnEndTimeReach() =>
        new ShipRepairEndRefreshRequest().RepairEndRefresh(MinEndTimeId);
}

public sealed class ShipRepairEndRefreshRequest : BaseRequest
{
    public void RepairEndRefresh(int shipId) =>
        Request(ProtocolRoute.SHIP_REPAIR_END_REFRESH, new JsonData { ["ship_id"] = shipId });
}

/// <summary>Asks the server to take a paint off when its time has run out.</summary>
public sealed class BattleshipSkinCounDownCenter : BaseCounDownCenter<BattleshipSkinCounDownCenter>
{
    public override void OnEndTimeReach() => new ShipRequest().SetSkinRefresh(MinEndTimeId);
}
