using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>A kind of places on a ship: how many are taken, and the order that fills or empties all of them.</summary>
internal sealed record FittingKind(
    int Name,
    Func<ShipRoom, (int Fitted, int Places)> Count,
    Func<OneKeyProcessBase> Order
)
{
    public static readonly FittingKind[] All =
    [
        new(
            Language.SHARE_CHER_CAPTAIN,
            room => (room.Ship.Captain == 0 ? 0 : 1, 1),
            () => new OneKeyCaptain()
        ),
        new(
            Language.SHARE_CHER_SAILOR,
            room => (room.Ship.GetSailorCount(), ShipItemData.SailorKindNum),
            () => new OneKeySailor()
        ),
        new(
            Language.SHARE_GUN_BIG,
            room => Places(room, FittingPlace.MainGuns),
            () => new OneKeyMainGun()
        ),
        new(
            Language.DOCK_SECONDARY_GUNS,
            room => Places(room, FittingPlace.SecondaryGuns),
            () => new OneKeySecondary()
        ),
        new(
            Language.SHARE_EQUIP_TORPEDO,
            room => Places(room, FittingPlace.Torpedoes),
            () => new OneKeyTorpedo()
        ),
        new(
            Language.SHARE_PLANES,
            room => Places(room, FittingPlace.Planes),
            () => new OneKeyPlane()
        ),
        new(
            Language.SHARE_EQUIP,
            room => Places(room, FittingPlace.Equipment),
            () => new OneKeyEquip()
        ),
    ];

    private static (int Fitted, int Places) Places(ShipRoom room, FittingPlace place) =>
        (place.Fitted(room.Ship).Count(), place.Count(room.Ship, room.Row, room.Addition));
}
