/*
 * Keeps the fleets that the server sends and answers questions about them by index. Init queues a
 * coroutine that refills the list and then tells listeners and scripts, so whoever needs the new
 * fleets should wait for the OnFleet event instead of reading the list right after Init.
 */
using System.Collections;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Ships;

/// <summary>The player's fleets, by their place in the list. Each message makes new records.</summary>
public sealed class FleetDataManager
{
    /// <summary>The list itself.</summary>
    public List<FleetItemData> ListFleetItem { get; } = [];

    /// <summary>What the player has ordered last, until the server tells it.</summary>
    internal OrderedFleet? Ordered { get; set; }

    public void Init(JsonData? jsonFleet) =>
        DataPool.Instance.ReadLater("FleetDataManager", Co_Init(jsonFleet));

    public void CallCB_FleetAnalysisJsonData()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnFleet);
        HotLua_FunctionList.Instance.CB_OnFleeltChange.Tell();
    }

    /// <summary>
    /// Gives null for an index below 0 or past the end: with three fleets, index 3 gives null. The
    /// lookups below pass that null on, so theirs can mean no fleet, ships not told yet or no
    /// match.
    /// </summary>
    public FleetItemData? GetFleetByIndex(int index) => ListFleetItem.ElementAtOrDefault(index);

    public List<FleetShipItemData>? GetFleetShipItemList(int fleetInit) =>
        GetFleetByIndex(fleetInit)?.ListFleetItmeShip;

    public FleetShipItemData? GetFleetShipItemData(int index, int shipId) =>
        GetFleetShipItemList(index)?.Find(ship => ship.FleetShipId == shipId);

    public FleetShipItemData? GetFleetShipItemDataByPosition(int index, int fleetPosition) =>
        GetFleetShipItemList(index)?.Find(ship => ship.FleetPosition == fleetPosition);

    /// <summary>A fleet as a change is sent; there the first one has the number 1.</summary>
    public JsonData GetFleetJsonData(int index) =>
        new()
        {
            ["fleet_index"] = index + 1,
            ["fleet_ship_list"] = JsonData.NewArray(
                (GetFleetShipItemList(index) ?? []).Select(ship => new JsonData
                {
                    ["ship_id"] = ship.FleetShipId,
                    ["position"] = ship.FleetPosition,
                })
            ),
        };

    private IEnumerator Co_Init(JsonData? jsonFleet)
    {
        // The refill has to finish before the callbacks, or listeners would read the old fleets.
        // They are told even when the message had no list.
        yield return InitMainFleetShipData(JsonUtil.GetJsonArray(jsonFleet, "fleet_list"));
        CallCB_FleetAnalysisJsonData();
    }

    private IEnumerator InitMainFleetShipData(JsonData? jsonArray)
    {
        if (jsonArray != null)
        {
            // The list object stays the same and only its content changes, so a held list stays
            // current while a held fleet doesn't.
            ListFleetItem.Clear();
            foreach (var sent in jsonArray.Items)
            {
                var fleet = new FleetItemData();
                fleet.Init(sent);
                ListFleetItem.Add(fleet);
            }
            // The order is checked only once the new fleets are in the list; a message without a
            // list leaves it waiting.
            if (Ordered?.IsAgreed == true)
                Ordered = null;
        }
        yield return null;
    }
}
