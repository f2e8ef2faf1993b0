using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>The server changed the fleets.</summary>
public static class FleetPush
{
    public static void OnFleet(JsonData? jsonObject) =>
        DataPool.Instance.fleetDataMgr.Init(jsonObject);
}
