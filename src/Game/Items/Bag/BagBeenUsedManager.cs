/*
 * Keeps four maps from the id of a piece to the id of its user: guns, equipment, planes and
 * paints. The setters go through Use, which writes only where no user is recorded, and the lookups
 * give 0 for an id that isn't there. Moving a piece to another user therefore takes two calls,
 * first its Clear method, then its setter. BagDataManager reads the record to tell which equipment
 * and planes are free.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>
/// Knows which ship carries which arms and which building which planes; a piece stays with its first user until it is
/// cleared.
/// </summary>
public sealed class BagBeenUsedManager : Singleton<BagBeenUsedManager>
{
    private readonly Dictionary<int, int> guns = [];
    private readonly Dictionary<int, int> equipment = [];
    private readonly Dictionary<int, int> planes = [];
    private readonly Dictionary<int, int> skins = [];

    /// <summary>The user of a gun or torpedo; 0 for none.</summary>
    public int IsGunBeenUsed(int gunId) => guns.GetValueOrDefault(gunId);

    public int IsEquipBeenUsed(int equipId) => equipment.GetValueOrDefault(equipId);

    public int IsPlaneBeenUsed(int planeId) => planes.GetValueOrDefault(planeId);

    public int IsSkinBeenUsed(int skinId) => skins.GetValueOrDefault(skinId);

    public int GetEquipBeenUsedShipId(int equipId) => IsEquipBeenUsed(equipId);

    public int GetPlaneBeenUsedShipId(int planeId) => IsPlaneBeenUsed(planeId);

    public int GetSkinBeenUsedShipId(int skinId) => IsSkinBeenUsed(skinId);

    public int EquipBeenUsedID(int equipid) => IsEquipBeenUsed(equipid);

    public int PlaneBeenUsedID() => 0;

    public void SetGunBeenUsedShip(int gunId, int shipId) => Use(guns, gunId, shipId);

    public void SetEquipBeenUsedShip(int equipId, int shipId) => Use(equipment, equipId, shipId);

    public void SetPlaneBeenUsedShip(int planeId, int shipId) => Use(planes, planeId, shipId);

    public void SetSkinBeenUsedShip(int skinId, int shipId) => Use(skins, skinId, shipId);

    /// <summary>The same for all ids of a list.</summary>
    public void SetGunBeenUsedShip(JsonData? jsonArray, int shipId) => Use(guns, jsonArray, shipId);

    public void SetEquipBeenUsedShip(JsonData? jsonArray, int shipId) =>
        Use(equipment, jsonArray, shipId);

    public void SetPlaneBeenUsedShip(JsonData? jsonArray, int shipId) =>
        Use(planes, jsonArray, shipId);

    public void ClearGunBeenUsedData(int gunId) => guns.Remove(gunId);

    public void ClearEquipBeenUsedData(int equipId) => equipment.Remove(equipId);

    public void ClearPlaneBeenUsedData(int planeId) => planes.Remove(planeId);

    public void ClearSkinBeenUsedData(int skinId) => skins.Remove(skinId);

    /// <summary>
    /// Afterwards each piece counts as free until its user is set again.
    /// </summary>
    public void OnInit()
    {
        guns.Clear();
        equipment.Clear();
        planes.Clear();
        skins.Clear();
    }

    /// <summary>
    /// The first user wins: with gun 7 on ship 3, a call for ship 5 changes nothing until 7 is
    /// cleared. A recorded 0 counts as no user and is replaced.
    /// </summary>
    private static void Use(Dictionary<int, int> users, int id, int user)
    {
        if (users.GetValueOrDefault(id) == 0)
            users[id] = user;
    }

    private static void Use(Dictionary<int, int> users, JsonData? ids, int user)
    {
        // An element that is no integer is logged and passed over, so one bad entry doesn't cost
        // the others their user.
        foreach (var id in ids.Elements())
            if (id.Kind == JsonKind.Integer)
                Use(users, id.ToInt32(), user);
            else
                DebugHelp.LogError("SetEquipList Error ex.message:{0}", $"{id} is no id");
    }
}
