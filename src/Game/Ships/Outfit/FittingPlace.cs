using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Util;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>A thing that can be fitted, as the tips name it and the load counts it.</summary>
/// <param name="Load">What the ship can carry more with it.</param>
internal sealed record FittingThing(string Name, int Quality, int Weight, int Load)
{
    /// <summary>The line that tells of it, with its name in the colour of its quality.</summary>
    public string Tell(int text) => Tell(text, Name, Quality);

    public static string Tell(int text, string name, int quality) =>
        string.Format(
            Localization.Instance.GetString(text),
            StringColor.GetStringByQuality(name, quality)
        );
}

/// <summary>A kind of places on a ship: how many there are, what is there, and how to change it.</summary>
/// <param name="List">The member of a request that lists what shall be fitted, and the one that names a single thing.</param>
/// <param name="Find">Null for what isn't in the bag.</param>
/// <param name="Release">Takes a thing out of the ship's record before the server tells of it.</param>
internal sealed record FittingPlace(
    string List,
    string Id,
    Func<ShipItemData, ConfigItemShip, ShipAdditionData, int> Count,
    Func<ShipItemData, IReadOnlyList<int>> Fitted,
    Func<int, FittingThing?> Find,
    Action<ShipItemData, int> Release,
    Action<ShipSetRequest, int, JsonData> Fit,
    Action<ShipSetRequest, int, JsonData> Remove,
    Action<ShipSetRequest, int> Empty
)
{
    public static readonly FittingPlace MainGuns = new(
        "gun_list",
        "gun_id",
        (_, row, _) => ArmsPlaces.MainGuns(row),
        ship => ship.MainGunList.ConvertAll(gun => gun.GunId),
        FindGun,
        (ship, id) => ship.ClearMainGun(id),
        (request, ship, data) => request.SetEquipMainGun(ship, data),
        (request, ship, data) => request.SetEquipMainGunUnload(ship, data),
        (request, ship) => request.UninstallMainGun(ship)
    );

    public static readonly FittingPlace SecondaryGuns = new(
        "gun_list",
        "gun_id",
        (_, row, more) => ArmsPlaces.SecondaryGuns(row, more),
        ship => ship.SecondaryGunList,
        FindGun,
        (ship, id) => ship.ClearSecondaryGun(id),
        (request, ship, data) => request.SetEquipSecondaryGun(ship, data),
        (request, ship, data) => request.SetEquipSecondaryGunUnload(ship, data),
        (request, ship) => request.UninstallAllSecondaryGun(ship)
    );

    public static readonly FittingPlace Torpedoes = new(
        "gun_list",
        "gun_id",
        (_, row, more) => ArmsPlaces.Torpedoes(row, more),
        ship => ship.TorpeodList,
        FindGun,
        (ship, id) => ship.ClearTorpeoList(id),
        (request, ship, data) => request.SetEquipTorpedo(ship, data),
        (request, ship, data) => request.SetEquipTorpedoUnload(ship, data),
        (request, ship) => request.UninstallAllTorpedo(ship)
    );

    /// <summary>The only places whose number is the ship's own.</summary>
    public static readonly FittingPlace Equipment = new(
        "equip_list",
        "equip_id",
        (ship, _, _) => ship.Equip_Num,
        ship => ship.EquipList,
        id =>
            Bag.GetEquipItemData(id)?.EquipData is { } row
                ? new(row.EquipName, row.Quality, row.Weight, row.Load)
                : null,
        (ship, id) => ship.ClearEquip(id),
        (request, ship, data) => request.SetEquipOtherEquip(ship, data),
        (request, ship, data) => request.SetEquipOtherEquipUnload(ship, data),
        (request, ship) => request.UninstallAllEquip(ship)
    );

    public static readonly FittingPlace Planes = new(
        "plane_list",
        "plane_id",
        (_, row, more) => ArmsPlaces.Planes(row, more),
        ship => ship.PlaneList,
        id =>
            Bag.GetPlaneItemData(id)?.PlaneData is { } row
                ? new(row.PlaneName, row.Quality, row.Weight, 0)
                : null,
        (ship, id) => ship.ClearPlane(id),
        (request, ship, data) => request.SetEquipPlane(ship, data),
        (request, ship, data) => request.SetPlaneUnload(ship, data),
        (request, ship) => request.UninstallPlane(ship)
    );

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    private static FittingThing? FindGun(int id) =>
        Bag.GetGunItemData(id)?.gunData is { } row
            ? new(row.GunName, row.Quality, row.Weight, 0)
            : null;
}
