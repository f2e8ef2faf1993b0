using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Game.Items;

namespace Saltmere.Game.Island;

/// <summary>What the server says about a building.</summary>
public sealed class BuildItemData
{
    public int BuildId;

    /// <summary>The map's cell that the footprint begins at; −1 is an ornament in the store.</summary>
    public int Position;

    public int Storage;

    /// <summary>0 while it is built.</summary>
    public int Lv;

    public int Type;
    public int Rotation;

    /// <summary>When the work on it ends, in server seconds; 0 when there is none.</summary>
    public int UpEndTime;

    /// <summary>When the player last collected what it makes.</summary>
    public int GainTime;

    public List<int> ListPlane = [];
    public int GunType;

    /// <summary>It is an ornament.</summary>
    public bool IsBuffList;

    public int UnionHelpTimes;
    public int UnionBuildCanHelpTimes;
    public int UnionTechnologyCanHelpTimes;
    public int UnionHelpMaxContribution;
    public int NeedTime;

    /// <summary>The ships that lie here, as the server has them.</summary>
    public List<int> ListShip = [];

    /// <summary>The same while the player changes them.</summary>
    public List<int> ListShipClient = [];

    private readonly List<int> gunList = [];
    private int IsFirstInit;

    public List<int> GunList => gunList;

    /// <summary>
    /// Takes over what the message names. Without a word about guns there are none, and the guild's help is 0.
    /// </summary>
    public void Init(JsonData jsonObject)
    {
        BuildId = JsonUtil.GetInt32(jsonObject, "build_id", BuildId);
        Position = JsonUtil.GetInt32(jsonObject, "position", Position);
        Storage = JsonUtil.GetInt32(jsonObject, "storage", Storage);
        Lv = JsonUtil.GetInt32(jsonObject, "lv", Lv);
        Type = JsonUtil.GetInt32(jsonObject, "type", Type);
        Rotation = JsonUtil.GetInt32(jsonObject, "rotation", Rotation);
        UpEndTime = JsonUtil.GetInt32(jsonObject, "up_end_time", UpEndTime);
        GainTime = (int)JsonUtil.GetInt64(jsonObject, "gain_time", GainTime);
        GunType = JsonUtil.GetInt32(jsonObject, "gun_type", 0);
        UnionHelpTimes = JsonUtil.GetInt32(jsonObject, "union_help_times", 0);
        UnionBuildCanHelpTimes = JsonUtil.GetInt32(jsonObject, "union_build_can_help_times", 0);
        UnionTechnologyCanHelpTimes = JsonUtil.GetInt32(
            jsonObject,
            "union_technology_can_help_times",
            0
        );
        UnionHelpMaxContribution = JsonUtil.GetInt32(jsonObject, "union_help_max_contribution", 0);
        NeedTime = JsonUtil.GetInt32(jsonObject, "need_time", 0);
        InitPlaneList(Values(jsonObject, "plane_id_list"));
        InitShipList(Values(jsonObject, "ship_id_list"));
        InitConfigureList(gunList, JsonUtil.GetJsonArray(jsonObject, "gun_id_list"));
    }

    public void InitPlaneList(IEnumerable<JsonData>? enumerator)
    {
        if (enumerator == null)
            return;
        var users = BagBeenUsedManager.Instance;
        // Those that have left the building are free again.
        foreach (var plane in ListPlane)
            if (users.IsPlaneBeenUsed(plane) == BuildId)
                users.ClearPlaneBeenUsedData(plane);
        ListPlane = [.. enumerator.Select(id => id.ToInt32())];
        foreach (var plane in ListPlane)
            users.SetPlaneBeenUsedShip(plane, BuildId);
    }

    public void InitShipList(IEnumerable<JsonData>? enumerator)
    {
        if (enumerator == null)
            return;
        ListShip = [.. enumerator.Select(id => id.ToInt32())];
        if (++IsFirstInit == 1)
            ListShipClient.AddRange(ListShip);
    }

    public void InitConfigureList(List<int> list, JsonData? array)
    {
        list.Clear();
        list.AddRange((array?.Items ?? []).Select(id => id.ToInt32()));
    }

    public int GetGunIdByIndex(int index) => index < gunList.Count ? gunList[index] : 0;

    public void AddPlane(int planeId)
    {
        if (BagBeenUsedManager.Instance.IsPlaneBeenUsed(planeId) == 0)
            ListPlane.Add(planeId);
    }

    public void RemovePlane(int planeId)
    {
        ListPlane.Remove(planeId);
        BagBeenUsedManager.Instance.ClearPlaneBeenUsedData(planeId);
    }

    public void AddShip(int shipId) => ListShipClient.Add(shipId);

    public void RemoveShip(int shipId) => ListShipClient.Remove(shipId);

    /// <summary>Forgets the player's changes.</summary>
    public void ChangeShip() => ListShipClient = [.. ListShip];

    public JsonData ShipJsonArray() => BaseRequest.ToJsonArray(ListShipClient);

    public JsonData PlaneJsonArray() => BaseRequest.ToJsonArray(ListPlane);

    public void Logout() => IsFirstInit = 0;

    private static IReadOnlyList<JsonData>? Values(JsonData json, string key) =>
        json[key] is null or { IsNull: true } ? null : JsonUtil.GetValues(json, key);
}
