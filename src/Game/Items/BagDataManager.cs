using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Items;

/// <summary>What the player owns: items, equipment, planes.</summary>
public sealed class BagDataManager() : DataManager(ProtocolFeature.OnBag)
{
    private readonly ListAhead planes = new("plane_list");
    private readonly ListAhead guns = new("gun_list");
    private readonly ListAhead equipment = new("equip_list");

    /// <summary>An entry for each thing that takes up room.</summary>
    public List<BagAllItemData> ListAllItem { get; } = [];

    /// <summary>How many entries there is room for.</summary>
    public int BagSumCapacity { get; set; }

    public List<BagEquipsItemData> ListEquipsItem { get; } = [];

    public List<BagGunItemData> ListGunsItem { get; } = [];

    public List<BagPlaneItemData> ListPlaneItem { get; } = [];

    public BagEquipsItemData? GetEquipItemData(int equipId) =>
        ListEquipsItem.Find(item => item.EquipId == equipId);

    public BagGunItemData? GetGunItemData(int gunId) =>
        ListGunsItem.Find(item => item.GunId == gunId);

    public BagPlaneItemData? GetPlaneItemData(int planeId) =>
        ListPlaneItem.Find(item => item.PlaneId == planeId);

    /// <summary>These keep parts of long lists for the next <see cref="DataManager.Init"/>.</summary>
    public void AddPlaneList(JsonData plane) => planes.Add(plane);

    public void AddGunList(JsonData gun) => guns.Add(gun);

    public void AddEquipList(JsonData equip) => equipment.Add(equip);

    public void AddMultiGunList(IEnumerable<JsonData> list)
    {
        foreach (var gun in list)
            AddGunList(gun);
    }

    protected override void Read(JsonData jo)
    {
        planes.PutInto(jo);
        guns.PutInto(jo);
        equipment.PutInto(jo);
        base.Read(jo);
    }
}
