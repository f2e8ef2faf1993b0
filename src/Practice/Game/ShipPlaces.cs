using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game;

/// <summary>A kind of places on a ship: what stands there, how many there are, and what fits.</summary>
/// <param name="List">The ship's member that names what is there.</param>
/// <param name="IsMount">Each has its number and names its gun's type; others are plain lists of ids.</param>
internal sealed record ShipPlaces(
    string List,
    Kind Kind,
    Func<JsonData, ConfigItemShip, ShipAdditionData, int> Count,
    Func<ConfigManager, ConfigItemShip, int, bool> Fits,
    bool IsMount = false
)
{
    public static readonly ShipPlaces MainGuns = Guns(
        "main_gun_list",
        (row, _) => ArmsPlaces.MainGuns(row),
        BagType.GunPosition.MainGun,
        BagType.GunPosition.CommonGun
    );

    public static readonly ShipPlaces SecondaryGuns = Guns(
        "secondary_gun_list",
        ArmsPlaces.SecondaryGuns,
        BagType.GunPosition.SecondGun,
        BagType.GunPosition.CommonGun
    );

    public static readonly ShipPlaces Torpedoes = Guns(
        "torpedo_list",
        ArmsPlaces.Torpedoes,
        BagType.GunPosition.Torpedo
    );

    public static readonly ShipPlaces Planes = new(
        "plane_id_list",
        Inventory.Plane,
        (_, row, more) => ArmsPlaces.Planes(row, more),
        (tables, ship, type) =>
            tables.Plane().GetItem(type) is { } plane
            && (
                ship.PlaneTypeList is not { Count: > 0 } carried
                || carried.Items.Any(each => each.ToInt32() == plane.PlaneType)
            )
    );

    /// <summary>The yard's turbines have places of their own, which nobody changes.</summary>
    public static readonly ShipPlaces Equipment = new(
        "equip_id_list",
        Inventory.Equip,
        (ship, _, _) => ship.Int("equip_num"),
        (tables, _, type) => tables.Equip().GetItem(type) != null
    );

    public static readonly ShipPlaces[] All =
    [
        MainGuns,
        SecondaryGuns,
        Torpedoes,
        Planes,
        Equipment,
    ];

    private static ShipPlaces Guns(
        string list,
        Func<ConfigItemShip, ShipAdditionData, int> count,
        params int[] positions
    ) =>
        new(
            list,
            Inventory.Gun,
            (_, row, more) => count(row, more),
            (tables, _, type) =>
                tables.Gun().GetItem(type) is { } gun && positions.Contains(gun.GunPosition),
            true
        );
}
