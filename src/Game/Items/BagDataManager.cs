namespace Saltmere.Game.Items;

/// <summary>What the player owns: items, equipment, planes.</summary>
public sealed class BagDataManager() : DataManager("OnBag")
{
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
}
