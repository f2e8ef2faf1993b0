using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>The server changed the ships.</summary>
public static class ShipPush
{
    public static void OnShip(JsonData? jsonObject) =>
        DataPool.Instance.shipDataMgr.Init(jsonObject);
}
