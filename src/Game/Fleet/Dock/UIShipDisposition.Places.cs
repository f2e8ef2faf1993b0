using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <content>What the ship carries, a button for each kind of places.</content>
public sealed partial class UIShipDisposition
{
    private void ShowPlaces()
    {
        if (ShipRoom.Of(Ships.GetDockShipItemData(ShipID)) is not { } room)
            return;
        TonnagerText!.Text = string.Create(Spelling.Player, $"{room.Carried:n0}/{room.Most:n0}");
        TonnageBar!.Amount = room.Most == 0 ? 0 : Math.Min(1, (float)room.Carried / room.Most);
        foreach (var (place, kind) in LeftBtnsObj!.Children.Zip(FittingKind.All))
        {
            var (fitted, places) = (kind.CountFitted(room.Ship), kind.Places(room));
            place.Find("Count")!.Get<Label>()!.Text = $"{fitted}/{places}";
            // Something is to be done here.
            place.Find("Tip")!.SetActive(fitted == 0 && places > 0 && !Dock.isEnemy);
            place.Get<Button>()!.IsInteractable = places > 0;
        }
    }

    private void OnPlace(FittingKind kind)
    {
        DockShip?.SetBlurEnable(true);
        UIShipDispositionDetail.Open(ShipID, kind);
    }

    private void OnSkin()
    {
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
