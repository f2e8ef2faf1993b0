/*
 * Fills the parts of the dock window that show what the ship carries, and opens the pages behind
 * them. ShowPlaces runs from ShowChoices, reads the current ship through ShipRoom and writes the
 * tonnage, place buttons, captain and traits. The children of MiddleObject, FittingKind.All and
 * the actions in Pages are matched by position, so a change to the order of one needs the same
 * change in the others. Taps on places end in OnPlace, which checks that the ship has such places
 * and blurs her before it opens the detail window.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <content>What the ship carries, a button for each kind of places, and what she is good at.</content>
public sealed partial class UIShipDisposition
{
    /// <summary>The traits, numbered from 1: what explains them, and the ship's value of each.</summary>
    private static readonly (int Text, Func<ConfigItemShip, object> Value)[] traits =
    [
        (Language.SHIP_TRAITDES_reload, row => row.Reload),
        (Language.SHIP_TRAITDES_mainGunDamage, row => row.MainGunDamage),
        (Language.SHIP_TRAITDES_secondaryGunDamage, row => row.SecondaryGunDamage),
        (Language.SHIP_TRAITDES_torpedoDamage, row => row.TorpedoDamage),
        (Language.SHIP_TRAITDES_gunSpeed, row => row.GunSpeed),
        (Language.SHIP_TRAITDES_gunHit, row => row.GunHit),
    ];

    /// <summary>Those for all kinds of places, in the order of <see cref="FittingKind.All"/>.</summary>
    private IEnumerable<(UIShipDispositionButton Button, FittingKind Kind)> Places =>
        MiddleObject!
            .Children.Select(place => place.Get<UIShipDispositionButton>()!)
            .Zip(FittingKind.All);

    /// <summary>What the same buttons open.</summary>
    private Action[] Pages =>
        [
            OnCaption,
            () => OnPlace(FittingKind.Sailors),
            OnMainGun,
            OnSecondaryGun,
            OnTorpedo,
            OnPlane,
            OnShipEquip,
        ];

    public void ClickBuff(int buffId)
    {
        // Ids count from 1 and the array from 0: id 1 reads traits[0], the reload text, while 0
        // and 7 are turned away, there being six traits.
        if (buffId < 1 || buffId > traits.Length || Shown?.ShipConfig is not { } row)
            return;
        var trait = traits[buffId - 1];
        PreviewManager.Instance.ShowPreviewInfo(
            Localization.Instance.GetString(Language.SHIP_TRAITDES_TITLE),
            AssetFamilyName.UISHIPDISPOSITION,
            $"ShipBuff{buffId}",
            0,
            Localization.Instance.GetStringFormat(trait.Text, trait.Value(row))
        );
    }

    /// <summary>Shows all ships, to choose the next one.</summary>
    public void OnShipList()
    {
        // The blur stays until OnResume switches it off. The chosen id comes back through
        // ChangeShip.
        DockShip?.SetBlurEnable(true);
        UIManager
            .Instance.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                nameof(UIShipDispositionWarehouse)
            )
            ?.Get<UIShipDispositionWarehouse>()
            ?.OnSelectShip = ChangeShip;
    }

    public void OnModify()
    {
        if (Ships.GetShipItemData(ShipID) != null)
            UIAllModifyWindow.Open(BagType.Type.Ship, ShipID);
    }

    private void ShowPlaces()
    {
        if (ShipRoom.Of(Shown) is not { } room)
            return;
        // What she can carry by herself; the pages of her places count what else adds to it.
        var most = ShipDataInfoManager.Instance.GetMaxShipCost(ShipID) + room.Addition.ShipTonnage;
        // The text gives the real figures while the bar stops at full: 120 of 100 reads 120/100
        // with an Amount of 1. A limit of 0 leaves the bar empty.
        TonnagerText!.Text = string.Create(Spelling.Player, $"{room.Carried:n0}/{most:n0}");
        TonnageBar!.Amount = most == 0 ? 0 : Math.Min(1, (float)room.Carried / most);
        // An empty place (id 0) and an item without a description both count as quality 0, which
        // the button draws as a faint white line.
        foreach (var (place, kind) in Places)
            place.SetInfo(
                kind.CountFitted(room.Ship),
                kind.Places(room),
                0,
                [
                    .. kind.Fitted(room.Ship)
                        .Select(id => id == 0 ? 0 : kind.Describe(id)?.Quality ?? 0),
                ],
                Dock.isEnemy
            );
        CaptainBtn!.SetInfo(DataPool.Instance.captainDataMgr.GetCaptainItemData(room.Ship.Captain));
        // An icon beyond the ship's traits is hidden: with two traits and three icons, the third
        // goes. SetInfo also hides an icon when the ship's quality is below 2.
        foreach (var (i, item) in ShipBuffList.Index())
            if (room.Row.Trait.Elements().ElementAtOrDefault(i) is { } trait)
                item.SetInfo(trait.ToInt32(), room.Row.Quality);
            else
                item.SetIsShow(false);
    }

    /// <summary>To the captain.</summary>
    public void OnCaption() => OnPlace(FittingKind.Captain);

    public void OnMainGun() => OnPlace(FittingKind.MainGuns);

    public void OnSecondaryGun() => OnPlace(FittingKind.SecondaryGuns);

    public void OnTorpedo() => OnPlace(FittingKind.Torpedoes);

    public void OnPlane() => OnPlace(FittingKind.Planes);

    public void OnShipEquip() => OnPlace(FittingKind.Equipment);

    private void OnPlace(FittingKind kind)
    {
        // Without a ship, or with no places of this kind, the player gets a tip and neither the
        // blur nor the window follows.
        if (ShipRoom.Of(Shown) is not { } room || kind.Places(room) == 0)
        {
            UITipUtil.ShowEx(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL);
            return;
        }
        DockShip?.SetBlurEnable(true);
        UIShipDispositionDetail.Open(ShipID, kind);
    }

    private void OnSkin()
    {
        // Only a ship that GetShipItemData finds gets the paint window; otherwise the tap does
        // nothing.
        if (Ships.GetShipItemData(ShipID) is { } ship)
            UIManager
                .Instance.PushWindow(
                    AssetFamilyName.UISHIPDISPOSITION,
                    nameof(UIShipDispositionSkinWindow)
                )
                ?.Get<UIShipDispositionSkinWindow>()
                ?.SetShip(ship);
    }
}
