using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>The fleets that the player has given to the guild's war.</summary>
public sealed class GuildFleetDataManager
{
    private readonly List<GuildFleetItemData> listFleetItem = [];

    public IReadOnlyList<GuildFleetItemData> ListFleetItem => listFleetItem;

    public bool HasNoShips => listFleetItem.All(fleet => fleet.ListFleetShip.Count == 0);

    public void Init(JsonData? jsonFleet) =>
        InitUnionFleetShipData(JsonUtil.GetJsonArray(jsonFleet, "fleet_list"));

    public void InitUnionFleetShipData(JsonData? jsonArray)
    {
        if (jsonArray == null)
            return;
        listFleetItem.Clear();
        foreach (var entry in jsonArray.Items)
            Add().Init(entry);
    }

    /// <summary>Takes over news of one fleet; without its number they are nobody's.</summary>
    public void InitUpdate(JsonData? jsonObj)
    {
        if (JsonUtil.GetJsonObject(jsonObj, "fleet_info") is { } info)
            (GettUnionFleetByIndex(JsonUtil.GetInt32(info, "fleet_index", 0)) ?? Add()).Init(
                jsonObj
            );
    }

    public GuildFleetItemData? GettUnionFleetByIndex(int index) =>
        listFleetItem.Find(fleet => fleet.FleetIndex == index);

    public GuildFleetItemData? GetUnionFleetItemData(int corpsId) =>
        listFleetItem.Find(fleet => fleet.CorpsId == corpsId);

    /// <summary>The corps that the player's fleets belong to.</summary>
    public IEnumerable<int> GetCorpsIds() =>
        listFleetItem.Select(fleet => fleet.CorpsId).Where(id => id != 0);

    public bool IsFleetYesCorps(int index) => GetCorpsId(index) > 0;

    public bool IsFleetStayDef(int index) =>
        GettUnionFleetByIndex(index)?.FleetStatus == UnitStatus.DEF;

    public bool IsFleetStayMove(int index) =>
        GettUnionFleetByIndex(index)?.FleetStatus == UnitStatus.MOVE;

    public List<int>? GetUnionShipFleetByIndex(int index) =>
        GettUnionFleetByIndex(index)?.ListFleetShip;

    public int GetUnionShipFleetNum(int index) => GetUnionShipFleetByIndex(index)?.Count ?? 0;

    public void AddUnionFleetShip(int index, int shipId) =>
        GettUnionFleetByIndex(index)?.AddFleetShip(shipId);

    public void RemoveUnionFleetShip(int index, int shipId) =>
        GettUnionFleetByIndex(index)?.RemoveFleetShip(shipId);

    public JsonData GetListFleetData(int index) =>
        JsonData.NewArray((GetUnionShipFleetByIndex(index) ?? []).Select(id => (JsonData)id));

    public int GetStrongholdNowId(int fleetIndex) =>
        GettUnionFleetByIndex(fleetIndex)?.StrongholdNow ?? 0;

    public int GetCorpsId(int fleetIndex) => GettUnionFleetByIndex(fleetIndex)?.CorpsId ?? 0;

    private GuildFleetItemData Add()
    {
        var fleet = new GuildFleetItemData();
        listFleetItem.Add(fleet);
        return fleet;
    }
}
