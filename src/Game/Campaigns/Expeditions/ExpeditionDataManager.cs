using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// The bases from which the player's expeditions sail, as the server tells of them. Windows know a base by its type, which is
/// the Id of its row; requests name it by a number of its own.
/// </summary>
public sealed class ExpeditionDataManager()
    : DataManager(null, scripts => scripts.CB_OnExpeditionChange)
{
    private readonly Dictionary<int, ExpeditionBaseItemData> dictExpeditionBaseItem = [];

    public int GetOpenedExpeditionBaseNum() => dictExpeditionBaseItem.Count;

    /// <summary>Shows a fleet as sent before the server has told the base anew.</summary>
    public void SetGoExpeditionShipFleet(int iExpeditionBaseId, List<int> listShipFleet) =>
        Find(iExpeditionBaseId)?.listExpeditionFleet = [.. listShipFleet];

    /// <summary>Null for a base that isn't there.</summary>
    public List<int>? GetExpeditionShipFleetByBaseId(int iExpeditionBaseId) =>
        Find(iExpeditionBaseId)?.listExpeditionFleet;

    /// <summary>The number by which the server knows a base; 0 when it isn't there.</summary>
    public int GetServerWaterIndexByBaseId(int iExpeditionBaseId) =>
        Find(iExpeditionBaseId)?.iBaseIndexId ?? 0;

    /// <summary>In server seconds; 0 when nobody is away.</summary>
    public int GetExpeditionFinishTime(int iExpeditionBaseId) =>
        Find(iExpeditionBaseId)?.iFinishTime ?? 0;

    /// <summary>An <see cref="ExpeditionState"/>.</summary>
    public int GetExpeditionStateByBaseId(int iExpeditionBaseId)
    {
        if (Find(iExpeditionBaseId) is not { } known)
            return ExpeditionState.NOT_OPEN;
        var (now, finish, cooling) = (
            TimeSync.Instance.GetServerTime(),
            known.iFinishTime,
            known.iCoolingTime
        );
        if (finish == 0 && now >= cooling)
            return ExpeditionState.IDLE;
        if (now < finish)
            return ExpeditionState.IN_EXPEDITION;
        if (now < cooling)
            return ExpeditionState.IN_PREPARE;
        return finish > 0 ? ExpeditionState.IN_COMPLETE : ExpeditionState.IDLE;
    }

    public void CallCB_OnExpedDitionChange() => base.Tell();

    protected override void Tell() => CallCB_OnExpedDitionChange();

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        foreach (var (_, sent) in jo.Members)
        {
            var type = JsonUtil.GetInt32(sent, "base_type", 0);
            if (!dictExpeditionBaseItem.TryGetValue(type, out var known))
                dictExpeditionBaseItem[type] = known = new ExpeditionBaseItemData();
            known.SetInfoByJsonData(sent);
        }
    }

    private ExpeditionBaseItemData? Find(int type) =>
        dictExpeditionBaseItem.GetValueOrDefault(type);
}

/// <summary>What a base does.</summary>
public static class ExpeditionState
{
    public const int NOT_OPEN = -1;
    public const int IDLE = 0;
    public const int IN_EXPEDITION = 1;

    /// <summary>It rests after an expedition.</summary>
    public const int IN_PREPARE = 2;

    /// <summary>The fleet is back, and its spoils wait.</summary>
    public const int IN_COMPLETE = 3;
}

/// <summary>A base. All times are server seconds.</summary>
public sealed class ExpeditionBaseItemData
{
    /// <summary>The server's number of it.</summary>
    public int iBaseIndexId;

    /// <summary>The Id of its row.</summary>
    public int iBaseType;

    public int iBaseLevel;

    /// <summary>When the fleet will be back; 0 when nobody is away.</summary>
    public int iFinishTime;

    /// <summary>Until then it rests.</summary>
    public int iCoolingTime;

    /// <summary>What it asks of a fleet this time.</summary>
    public List<int> listCondition = [];

    /// <summary>The ships that are away.</summary>
    public List<int> listExpeditionFleet = [];

    public void SetInfoByJsonData(JsonData jsonObject)
    {
        iBaseIndexId = JsonUtil.GetInt32(jsonObject, "base_id", 0);
        iBaseType = JsonUtil.GetInt32(jsonObject, "base_type", 0);
        iBaseLevel = JsonUtil.GetInt32(jsonObject, "base_level", 0);
        iFinishTime = JsonUtil.GetInt32(jsonObject, "finish_time", 0);
        iCoolingTime = JsonUtil.GetInt32(jsonObject, "cooling_time", 0);
        listCondition = Read("condition");
        listExpeditionFleet = Read("expedition_fleet");
        var conditions = UIExpeditionManager.GetInstance();
        conditions.ClearExpeditionConditionByBaseId(iBaseType);
        foreach (var id in listCondition)
            conditions.AddExpeditionCondition(iBaseType, id);

        List<int> Read(string name) =>
            [.. JsonUtil.GetValues(jsonObject, name).Select(id => id.ToInt32())];
    }
}
