/*
 * Shows a ship's picture, kind, quality, description and power, and leaves the decision to its
 * opener through two callbacks. OnStarted wires the buttons and calls Init once, so ShipId and
 * IsUnionShop must be set before that. Either button closes the window after its callback has run.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Tells about a ship of the player's, with a button for whoever opens it.</summary>
public sealed class UIMilitaryPortInfoWindow : UIWindow
{
    public Label? shipDes;
    public Label? shipName;
    public Label? shipPower;
    public Image? shipIcon;
    public Image? kindIcon;
    public Image? shipQaulity;
    public Button? btnConfirm;
    public Button? btnPop;

    /// <summary>To be set before the first frame, as all that follows.</summary>
    [Derived]
    public int ShipId { get; set; }

    /// <summary>Whether it only informs.</summary>
    [Derived]
    public bool IsUnionShop { get; set; }

    /// <summary>Gets the ship when the player agrees.</summary>
    [Derived]
    public Action<int>? OnConfirmEvent { get; set; }

    /// <summary>The player has left without a choice.</summary>
    [Derived]
    public Action? OnPopEvent { get; set; }

    /// <summary>
    /// Needs the confirm button to have a part "Title" with a label on it.
    /// </summary>
    [Derived]
    public string BtnTitle
    {
        set => btnConfirm!.Object.Find("Title")!.Get<Label>()!.Text = value;
    }

    public void Init()
    {
        // The id names one ship of the player's; her type leads to the configured row. Without a
        // row the window keeps what its template shows.
        var type = DataPool.Instance.shipDataMgr.GetShipType(ShipId);
        if (ConfigShipService.Instance.GetShipInfo(type) is not { } row)
            return;
        var icons = UIQualityIconManage.Instance;
        shipDes!.Text = row.ShipDes;
        shipName!.Text = row.ShipName;
        shipIcon.SetSprite(AssetFamilyName.ATLAS_SHIP, row.Icon);
        kindIcon.SetSprite(icons.GetShipType(row.Kind, 0));
        shipQaulity.SetSprite(icons.GetWarehouseEquipQualityIcon(row.Quality));
        shipPower!.Text = Localization.Instance.GetStringFormat(
            Language.UIMilitaryPortFleetGroupControlInitPower,
            ShipDataInfoManager.Instance.GetShipPower(ShipId)
        );
    }

    public void OnConfirmClick()
    {
        // With no handler set the button does nothing and the window stays open, unlike leaving,
        // which closes it in either case.
        if (OnConfirmEvent == null)
            return;
        OnConfirmEvent(ShipId);
        UIManager.Instance.PopWindow(this);
    }

    public void OnPopClick()
    {
        OnPopEvent?.Invoke();
        UIManager.Instance.PopWindow(this);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnConfirmClick);
        btnPop.onClickAddListener(OnPopClick);
        // A window that only informs hides the confirm button and keeps the one for leaving.
        btnConfirm!.Object.SetActive(!IsUnionShop);
        Init();
    }
}
