/*
 * Shows one production with its look, values and finishing time, and closes itself when that time
 * has passed. Whoever opens it sets Id and NowInfoType before OnStarted runs, since InitData reads
 * both to choose between ShowShip and ShowArms. Either of these stores endTime and fills the
 * widgets through Show. OnFrame then keeps the price up to date until endTime and pops the window.
 * The two buttons only pass Id to the handlers.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Shows a ship or an arm while it is made, until it is finished. Only scripts open it for arms.</summary>
public sealed class UIFactoryInfoPanelWindow : UIWindow
{
    /// <summary>Degrees a second by which a model turns.</summary>
    private const float Spin = 40;

    /// <summary>
    /// Goes to the portrait as its Distance.
    /// </summary>
    private const float Near = 0.72f;

    public Label? powerValue;
    public Label? armsName;
    public Label? planeNum;
    public Label? shipDes;
    public Image? imgIcon;
    public Image? imgQuality;
    public Image? imgPlaneType;

    /// <summary>Shows the turning model; where there is none, the icon.</summary>
    public Picture? rawImage;

    /// <summary>Where the values go.</summary>
    public SceneObject? infoPanel;
    public UIArmsCommonAttrCell? cellObj;

    public Image? CostIcon;
    public Label? CostValue;
    public Button? btnSell;
    public Button? btnTake;

    /// <summary>
    /// Server time at which the production ends, on the same scale as TimeSync.GetServerTime. With
    /// 0 there is no countdown, no price and no closing by itself.
    /// </summary>
    private int endTime;

    /// <summary>The production.</summary>
    [Derived]
    public int Id { get; set; }

    /// <summary>One of <see cref="FactoryInfoType"/>.</summary>
    [Derived]
    public int NowInfoType { get; set; }

    /// <summary>The first button.</summary>
    [Derived]
    public Action<int>? OnSellEvent { get; set; }

    /// <summary>
    /// Gets Id when the second button is tapped. Without a handler the tap does nothing.
    /// </summary>
    [Derived]
    public Action<int>? OnTakeEvent { get; set; }

    public void InitData()
    {
        // Only a plane fills planeNum and only a ship fills shipDes, so both are blanked before
        // the kind is known. The model is hidden for the same reason, as only guns and planes call
        // ShowModel.
        planeNum!.Text = shipDes!.Text = "";
        rawImage!.Object.SetActive(false);
        if (NowInfoType == FactoryInfoType.Ship)
            ShowShip();
        else if (DataPool.Instance.bagDataMgr.GetProductItemDataById(Id) is { } production)
            ShowArms(production);
        // Stored time has no price.
        var isPriced = endTime != 0 && DataPool.Instance.roleDataMgr.MilitaryAccelerateTime == 0;
        CostIcon!.Object.SetActive(isPriced);
        CostValue!.Object.SetActive(isPriced);
    }

    /// <summary>For scripts, whose second button may do something else.</summary>
    /// <param name="first">Changes nothing: that button is a cross without words.</param>
    public void SetBtnTitle(string first, string second) =>
        btnTake!.Object.Find("Cost/Text")!.Get<Label>()!.Text = second;

    /// <summary>
    /// The window stays open after a tap, so a handler that wants it gone has to close it.
    /// </summary>
    public void OnSellClick() => OnSellEvent?.Invoke(Id);

    public void OnTakeClick() => OnTakeEvent?.Invoke(Id);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSell.onClickAddListener(OnSellClick);
        btnTake.onClickAddListener(OnTakeClick);
        InitData();
    }

    protected override void OnFrame()
    {
        // What has no end waits for the player.
        if (endTime == 0)
            return;
        // The end itself counts as finished: with endTime 1000 the price is still written at 999,
        // and at 1000 the window is ready to close.
        if (TimeSync.Instance.GetServerTime() < endTime)
            CostValue!.Text = $"{BusyBuilder.PriceUntil(endTime)}";
        // A question may still lie over it.
        else if (Object == UIManager.Instance.GetTopWindowSceneObject())
        {
            // Stops the frame calls before popping, so that the window can't be popped a second
            // time. While another window is on top this branch is skipped, and the test is made
            // again in the next frame.
            Enabled = false;
            UIManager.Instance.PopWindow(this);
        }
    }

    private void ShowShip()
    {
        var ships = DataPool.Instance.shipDataMgr;
        // Read before the row is looked up, so the countdown runs even when the ship's type has no
        // row.
        endTime = ships.GetShipProductEndTime(Id);
        if (ConfigShipService.Instance.GetShipInfo(ships.GetProductTypeId(Id)) is not { } row)
            return;
        Show(ItemDetails.Of(row), []);
        shipDes!.Text = row.ShipDes;
    }

    private void ShowArms(BagProductItemData production)
    {
        endTime = production.ProductEndTime;
        var type = production.ProductType;
        // ProductType is a row number within one kind's table, so NowInfoType must say which table
        // to read. Without a row the widgets stay unfilled, though endTime is already set.
        switch (NowInfoType)
        {
            case FactoryInfoType.Gun when ConfigGunService.Instance.GetGunInfo(type) is { } gun:
                Show(ItemDetails.Of(gun), ArmsValues.Of(gun));
                ShowModel(AssetFamilyName.GUNS, gun.Model);
                break;
            case FactoryInfoType.Equip
                when ConfigEquipService.Instance.GetEquipInfo(type) is { } piece:
                Show(ItemDetails.Of(piece), ArmsValues.Of(piece));
                break;
            case FactoryInfoType.Plane
                when ConfigPlaneService.Instance.GetPlaneInfo(type) is { } plane:
                Show(ItemDetails.Of(plane), ArmsValues.Of(plane));
                ShowModel(AssetFamilyName.PLANE, plane.ModelShow);
                planeNum!.Text = $"x{plane.FormationNum}";
                break;
        }
    }

    /// <summary>
    /// The part that all kinds share. Ships pass an empty list of values.
    /// </summary>
    private void Show(ItemDetails look, IReadOnlyList<ArmsValue> values)
    {
        armsName!.SetValueByQuality(look.Name, look.Quality);
        imgIcon.SetSprite(look.Icon);
        imgPlaneType.SetSprite(look.Type);
        imgQuality.SetSprite(
            UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(look.Quality)
        );
        powerValue!.Text = ArmsValues.TellPower(look.FightCapacity);
        cellObj!.Show(values, infoPanel!);
    }

    private void ShowModel(string family, string model)
    {
        var portrait = rawImage!.Object.GetOrAdd<ModelPortrait>();
        (portrait.Spin, portrait.Distance) = (Spin, Near);
        // Show reports whether there is a model, and the two lines below make exactly one of model
        // and icon visible.
        var hasModel = portrait.Show(rawImage, family, model);
        rawImage.Object.SetActive(hasModel);
        imgIcon!.Object.SetActive(!hasModel);
    }
}
