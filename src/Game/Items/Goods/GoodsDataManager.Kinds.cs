/*
 * Turns a type number into a sprite name or a localized text by looking it up in parallel lists.
 * The lists start at index 0 but types start at 1, so lookups go through Find, which shifts the
 * number and handles values out of range. Sprite getters return the entry itself; the localization
 * getters go through Name, which treats the entry as a text id and fetches the text. A new type
 * needs an entry at the same position in each list of its family.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Sprites and names for the types of ships, guns, planes and equipment, which count from 1.</content>
public sealed partial class GoodsDataManager
{
    /// <summary>
    /// The order follows the plane type, not the number in the sprite name: type 1 is AirportType03
    /// and type 3 is AirportType01. Sorting the list would swap icons.
    /// </summary>
    public static readonly string?[] PlaneTypeStrList =
    [
        "AirportType03",
        "AirportType02",
        "AirportType01",
        "AirportType04",
    ];

    public static readonly string?[] GunWhiteTypeStrList =
    [
        "FortType1GunBig",
        "FortType2GunAir",
        "FortType3GunSmall",
        "FortIcon4Torpedo",
    ];

    /// <summary>
    /// The nulls hold the places of types 2 and 4, which have no sprite here. Removing them would
    /// move type 3 to the wrong entry.
    /// </summary>
    public static readonly string?[] EquipWhiteTypeStrList =
    [
        "equipTypeIcon1",
        null,
        "equipTypeIcon3",
        null,
        "equipTypeIcon5",
    ];

    public static readonly string?[] ShipWhiteTypeStrList =
    [
        "FormationTypeAircraftCarrier",
        "FormationTypeBattleship",
        "FormationTypeCruiser",
        "FormationTypeChaser",
    ];

    public static readonly string?[] GunTypeStrList =
    [
        "FortIcon1GunBig",
        "FortIcon2GunAir",
        "FortIcon3GunSmall",
        "FortIcon4Torpedo",
    ];

    /// <summary>
    /// Has the same gaps as the white list: type 5 must stay at index 4.
    /// </summary>
    public static readonly string?[] EquipTypeStrList =
    [
        "equipIcon1",
        null,
        "equipIcon3",
        null,
        "equipIcon5",
    ];

    public static readonly string?[] ShipTypeStrList =
    [
        "FormationIconAircraftCarrier",
        "FormationIconBattleship",
        "FormationIconCruiser",
        "FormationIconChaser",
    ];

    /// <summary>
    /// Has no gaps, unlike the sprite lists: types 2 and 4 have a name but no icon, so callers may
    /// get a text together with a null sprite name.
    /// </summary>
    public static readonly int[] EquipTypeNameStrList =
    [
        Language.COMMAND_ABILITY_RADAR,
        Language.SHARE_EQUIP,
        Language.COMMAND_ABILITY_ARMOR,
        Language.SHARE_EQUIP_TORPEDO,
        Language.SHARE_EQUIP_TURBINE,
    ];

    /// <summary>
    /// Runs parallel to PlaneTypeStrList, so type 1 pairs the fighter text with AirportType03.
    /// </summary>
    public static readonly int[] PlaneTypeNameStrList =
    [
        Language.AIRPORT_TYPE_FIGHTER,
        Language.AIRPORT_TYPE_TORPEDO,
        Language.AIRPORT_TYPE_BOMBER,
        Language.AIRPORT_TYPE_SCOUT,
    ];

    public static readonly int[] ShipTypeNameStrList =
    [
        Language.SHARE_SHIP_AIRCEAFTCARRIER,
        Language.SHARE_SHIP_BATTLESHIP,
        Language.SHARE_SHIP_CRUISER,
        Language.SHARE_SHIP_CHASER,
    ];

    public static readonly int[] GunTypeNameStrList =
    [
        Language.FORT_LIST_TYPE_GUN,
        Language.FORT_LIST_TYPE_AIR,
        Language.FORT_LIST_TYPE_SMALL,
        Language.SHIP_ABILITY_TORPEDO,
    ];

    /// <summary>
    /// Alone among these getters it turns a missing entry into an empty string; the others return
    /// null.
    /// </summary>
    public static string GetPlaneTypeStr(int iType) =>
        Find(PlaneTypeStrList, iType, nameof(iType), nameof(PlaneTypeStrList)) ?? "";

    public static string? GetGunWhiteTypeStr(int iGunPosition) =>
        Find(GunWhiteTypeStrList, iGunPosition, nameof(iGunPosition), nameof(GunWhiteTypeStrList));

    /// <summary>
    /// Null for types 2 and 4 without a log entry, as they are in range.
    /// </summary>
    public static string? GetWhiteEquipTypeStr(int iEquipType) =>
        Find(EquipWhiteTypeStrList, iEquipType, nameof(iEquipType), nameof(EquipWhiteTypeStrList));

    public static string? GetShipWhiteTypeStr(int iShipType) =>
        Find(ShipWhiteTypeStrList, iShipType, nameof(iShipType), nameof(ShipWhiteTypeStrList));

    public static string? GetGunTypeStr(int iGunPosition) =>
        Find(GunTypeStrList, iGunPosition, nameof(iGunPosition), nameof(GunTypeStrList));

    public static string? GetEquipTypeStr(int iEquipType) =>
        Find(EquipTypeStrList, iEquipType, nameof(iEquipType), nameof(EquipTypeStrList));

    public static string? GetShipTypeStr(int iShipType) =>
        Find(ShipTypeStrList, iShipType, nameof(iShipType), nameof(ShipTypeStrList));

    public static string? GetEquipTypeLocalizationName(int iEquipType) =>
        Name(EquipTypeNameStrList, iEquipType, nameof(iEquipType), nameof(EquipTypeNameStrList));

    public static string? GetPlaneTypeLocalizationName(int iPlaneType) =>
        Name(PlaneTypeNameStrList, iPlaneType, nameof(iPlaneType), nameof(PlaneTypeNameStrList));

    public static string? GetShipTypeLocalizationName(int iShipType) =>
        Name(ShipTypeNameStrList, iShipType, nameof(iShipType), nameof(ShipTypeNameStrList));

    public static string? GetGunLocalizationType(int iGunPosition) =>
        Name(GunTypeNameStrList, iGunPosition, nameof(iGunPosition), nameof(GunTypeNameStrList));

    /// <summary>
    /// For int lists Find's default is 0, so 0 means "no text" and becomes null instead of being
    /// looked up. An entry of 0 in a list would act the same way.
    /// </summary>
    private static string? Name(int[] texts, int type, string argument, string list) =>
        Find(texts, type, argument, list) is var id and not 0
            ? Localization.Instance.GetString(id)
            : null;

    /// <summary>
    /// The argument and list names serve only the log message, so it points to the getter that was
    /// called.
    /// </summary>
    private static T? Find<T>(T[] entries, int type, string argument, string list)
    {
        // Type 1 reads index 0, and type 4 of a list of four reads index 3.
        if (type > 0 && type <= entries.Length)
            return entries[type - 1];
        // Only numbers that are too high are logged: equipment type 6 gives "iEquipType:6>
        // EquipTypeNameStrList.Length:5.". Zero and negative types return the default silently.
        if (type > 0)
            DebugHelp.LogError(argument + ":{0}> " + list + ".Length:{1}.", type, entries.Length);
        return default;
    }
}
