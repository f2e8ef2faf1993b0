/*
 * Shows a row for each fitting kind of a ship, with buttons that request filling or emptying her
 * places of that kind. Open pushes the window and Show builds the rows; OnShip then writes names,
 * counts and button states, and does so again at ship news. A click just sends a request: the rows
 * change when OnShip next reads the ship.
 */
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

    /// <summary>
    /// To be called once per window, since each call clones another set of rows.
    /// </summary>
    public void Show(int shipId)
    {
        this.shipId = shipId;
        foreach (var kind in FittingKind.All)
        {
            var row = rowModel!.Clone(rows);
            row.SetActive(true);
            row.Find("BtnFill")!
                .Get<Button>()
                .onClickAddListener(() => kind.Order().SendRequest(shipId));
            row.Find("BtnEmpty")!
                .Get<Button>()
                .onClickAddListener(() => kind.Order().SendUninstallRequest(shipId));
        }
        OnShip();
    }

    public void OnShip()
    {
        // Without room data the labels keep what they last showed.
        if (ShipRoom.Of(shipId) is not { } room)
            return;
        shipName!.Text = ShipTile.NameOf(room.Ship);
        load!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{room.Carried:n0}/{room.Most:n0}"
        );
        // Rows and kinds pair by position, so anything ahead of the clones below rows would shift
        // the pairs.
        foreach (var (row, kind) in rows!.Children.Zip(FittingKind.All))
        {
            var (fitted, places) = kind.Count(room);
            row.Find("Name")!.Get<Label>()!.Text = Localization.Instance.GetString(kind.Name);
            row.Find("Count")!.Get<Label>()!.Text = $"{fitted}/{places}";
            // At 3/4 both buttons work, at 0/4 just fill, at 4/4 just empty, at 0/0 neither.
            row.Find("BtnFill")!.Get<Button>()!.IsInteractable = fitted < places;
            row.Find("BtnEmpty")!.Get<Button>()!.IsInteractable = fitted > 0;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
    }
}
