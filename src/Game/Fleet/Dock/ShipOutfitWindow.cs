using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Fills a ship's empty places with the best that lies free, a kind at a time, or empties them.</summary>
public sealed class ShipOutfitWindow : UIWindow
{
    private static readonly (
        int Name,
        Func<ShipRoom, (int Fitted, int Places)> Count,
        Func<OneKeyProcessBase> Order
    )[] kinds =
    [
        (
            Language.SHARE_CHER_CAPTAIN,
            room => (room.Ship.Captain == 0 ? 0 : 1, 1),
            () => new OneKeyCaptain()
        ),
        (
            Language.SHARE_CHER_SAILOR,
            room => (room.Ship.GetSailorCount(), ShipItemData.SailorKindNum),
            () => new OneKeySailor()
        ),
        (
            Language.SHARE_GUN_BIG,
            room => Count(room, FittingPlace.MainGuns),
            () => new OneKeyMainGun()
        ),
        (
            Language.DOCK_SECONDARY_GUNS,
            room => Count(room, FittingPlace.SecondaryGuns),
            () => new OneKeySecondary()
        ),
        (
            Language.SHARE_EQUIP_TORPEDO,
            room => Count(room, FittingPlace.Torpedoes),
            () => new OneKeyTorpedo()
        ),
        (Language.SHARE_PLANES, room => Count(room, FittingPlace.Planes), () => new OneKeyPlane()),
        (
            Language.SHARE_EQUIP,
            room => Count(room, FittingPlace.Equipment),
            () => new OneKeyEquip()
        ),
    ];

    public Label? shipName;
    public Label? load;
    public SceneObject? rows;
    public SceneObject? rowModel;

    private int shipId;

    public static void Open(int shipId) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIDOCK, "ShipOutfit", false)
            ?.Get<ShipOutfitWindow>()
            ?.Show(shipId);

    public void Show(int shipId)
    {
        this.shipId = shipId;
        foreach (var (_, _, order) in kinds)
        {
            var row = rowModel!.Clone(rows);
            row.SetActive(true);
            row.Find("BtnFill")!
                .Get<Button>()
                .onClickAddListener(() => order().SendRequest(shipId));
            row.Find("BtnEmpty")!
                .Get<Button>()
                .onClickAddListener(() => order().SendUninstallRequest(shipId));
        }
        OnShip();
    }

    public void OnShip()
    {
        if (ShipRoom.Of(shipId) is not { } room)
            return;
        shipName!.Text = ShipTile.NameOf(room.Ship);
        load!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{room.Carried:n0}/{room.Most:n0}"
        );
        foreach (var (row, kind) in rows!.Children.Zip(kinds))
        {
            var (fitted, places) = kind.Count(room);
            row.Find("Name")!.Get<Label>()!.Text = Localization.Instance.GetString(kind.Name);
            row.Find("Count")!.Get<Label>()!.Text = $"{fitted}/{places}";
            row.Find("BtnFill")!.Get<Button>()!.IsInteractable = fitted < places;
            row.Find("BtnEmpty")!.Get<Button>()!.IsInteractable = fitted > 0;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
    }

    private static (int Fitted, int Places) Count(ShipRoom room, FittingPlace place) =>
        (place.Fitted(room.Ship).Count(), place.Count(room.Ship, room.Row, room.Addition));
}
