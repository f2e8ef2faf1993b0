using Saltmere.Core.App;

namespace Saltmere.Game.Items;

/// <summary>Knows which ship carries which arms; a piece stays with its first user until it is cleared.</summary>
public sealed class BagBeenUsedManager : Singleton<BagBeenUsedManager>
{
    private readonly Dictionary<int, int> guns = [];
    private readonly Dictionary<int, int> equipment = [];
    private readonly Dictionary<int, int> planes = [];

    /// <summary>The user of a gun or torpedo; 0 for none.</summary>
    public int IsGunBeenUsed(int gunId) => guns.GetValueOrDefault(gunId);

    public int IsEquipBeenUsed(int equipId) => equipment.GetValueOrDefault(equipId);

    public int IsPlaneBeenUsed(int planeId) => planes.GetValueOrDefault(planeId);

    public void SetGunBeenUsedShip(int gunId, int shipId) => guns.TryAdd(gunId, shipId);

    public void SetEquipBeenUsedShip(int equipId, int shipId) => equipment.TryAdd(equipId, shipId);

    public void SetPlaneBeenUsedShip(int planeId, int shipId) => planes.TryAdd(planeId, shipId);

    public void ClearGunBeenUsedData(int gunId) => guns.Remove(gunId);

    public void ClearEquipBeenUsedData(int equipId) => equipment.Remove(equipId);

    public void ClearPlaneBeenUsedData(int planeId) => planes.Remove(planeId);

    public override void OnPlayerLogout()
    {
        guns.Clear();
        equipment.Clear();
        planes.Clear();
    }
}
