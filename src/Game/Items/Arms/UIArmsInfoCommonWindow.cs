/*
 * Fills the window for one piece of arms in OnStarted, from the properties its opener has set by
 * then. NowBagType picks the config table, the bag turns ArmsId into the id of a row, and that row
 * yields the texts, the values and, for guns and planes, the model. The private Show and ShowModel
 * put these on screen, and GetResearch supplies what the ship's research adds to a gun. Last, the
 * button is adapted to the purpose in OpenBuildTypes, which also decides in OnClick what a press
 * does.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Tells all about a piece of arms of the player's, whose model turns. Only scripts open it.</summary>
public class UIArmsInfoCommonWindow : ArmsInfoWindow
{
    /// <summary>
    /// An opener that sets nothing gets Unknown, since an int property starts at 0.
    /// </summary>
    public static class OpenBuildType
    {
        /// <summary>The button tells the opener.</summary>
        public const int Unknown = 0;

        /// <summary>It sells.</summary>
        public const int Warehouse = 1;

        /// <summary>
        /// OnClick has no branch for this value, so a press does nothing.
        /// </summary>
        public const int Reward = 2;
    }

    /// <summary>
    /// Read for guns and torpedoes; a plane tries its model whatever is set here.
    /// </summary>
    public static class ExhibitionType
    {
        public const int ModelType = 0;
        public const int ImageType = 1;
    }

    private const float Spin = 40;

    /// <summary>Shows the model; what has none shows its icon.</summary>
    public Picture? rawImage;

    /// <summary>See <see cref="BagType.Type"/>.</summary>
    [Derived]
    public int NowBagType { get; set; }

    [Derived]
    public int OpenBuildTypes { get; set; }

    [Derived]
    public int ShowType { get; set; }

    /// <summary>The ship that has the gun and its place there, for what research adds; 0 for none.</summary>
    [Derived]
    public int ShipID { get; set; }

    [Derived]
    public int gunPosition { get; set; }

    [Derived]
    public bool IsBtnShow
    {
        set => btnClick!.Object.SetActive(value);
    }

    [Derived]
    public bool IsClick
    {
        set => btnClick!.IsInteractable = value;
    }

    /// <summary>
    /// The label is searched below the button, and text is the id of a localized string.
    /// </summary>
    public void SetClickBtnTitleText(int text) =>
        btnClick!.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetString(text);

    public override void OnClick()
    {
        if (OpenBuildTypes == OpenBuildType.Warehouse)
            OfferSale(NowBagType);
        else if (OpenBuildTypes == OpenBuildType.Unknown)
            OnConfirmClick(ArmsId);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        rawImage!.Object.SetActive(false);
        var bag = DataPool.Instance.bagDataMgr;
        // The rows are fetched in the when clauses, so a known kind whose row is missing ends in
        // default, just like an unknown kind.
        switch (NowBagType)
        {
            case BagType.Type.Gun
            or BagType.Type.Torpedo
                when ConfigGunService.Instance.GetGunInfo(bag.GetGunType(ArmsId)) is { } row:
                Show(ItemDetails.Of(row), ArmsValues.Of(row, GetResearch(row)));
                if (ShowType == ExhibitionType.ModelType)
                    ShowModel(AssetFamilyName.GUNS, row.Model);
                break;
            case BagType.Type.Equip
                when ConfigEquipService.Instance.GetEquipInfo(bag.GetEquipType(ArmsId)) is { } row:
                Show(ItemDetails.Of(row), ArmsValues.Of(row));
                break;
            case BagType.Type.Plane
                when ConfigPlaneService.Instance.GetPlaneInfo(bag.GetPlaneType(ArmsId)) is { } row:
                Show(ItemDetails.Of(row), ArmsValues.Of(row));
                ShowGroup(row.PlaneType, row.FormationNum);
                ShowModel(AssetFamilyName.PLANE, row.ModelShow);
                break;
            // With nothing to show, the button loses its handlers and a code picks the tip, such
            // as 7001 for equipment. A kind that maps to 0 shows no tip. The return skips the
            // changes to the button below.
            default:
                btnClick!.Clicked.Clear();
                if (
                    NowBagType switch
                    {
                        BagType.Type.Gun => 12002,
                        BagType.Type.Equip => 7001,
                        BagType.Type.Plane => 11002,
                        _ => 0,
                    }
                    is not 0
                        and var code
                )
                    UITipUtil.Show(CBShowRpcCodeTip.Find(code) ?? "");
                return;
        }
        // FindOwn searches the player's own things, so a piece that isn't owned, or is in use,
        // can't be sold.
        if (OpenBuildTypes == OpenBuildType.Warehouse)
            IsClick = bag.FindOwn(ArmsId, NowBagType) is { InUse: false };
        if (DockSceneParams.Instance.isEnemy)
            IsBtnShow = false;
    }

    private void Show(ItemDetails look, IReadOnlyList<ArmsValue> values)
    {
        Show(look.Name, look.Icon, look.Quality, look.FightCapacity);
        cellObj!.Show(values, infoPanel!);
    }

    /// <summary>
    /// Leaves either the model or the icon visible, by what portrait.Show returns. Where this isn't
    /// called, the picture stays hidden as OnStarted left it.
    /// </summary>
    private void ShowModel(string family, string model)
    {
        var portrait = rawImage!.Object.GetOrAdd<ModelPortrait>();
        portrait.Spin = Spin;
        var hasModel = portrait.Show(rawImage, family, model);
        rawImage.Object.SetActive(hasModel);
        planeIcon!.Object.SetActive(!hasModel);
    }

    /// <summary>
    /// Null when ShipID finds no ship or the ship has no config; the gun's values are then worked
    /// out without research.
    /// </summary>
    private ArtilleryAdditionData? GetResearch(ConfigItemGun row) =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ShipID)?.ShipConfig is { } hull
            ? TechnologyCalculationManager.Instance.GetArtilleryAddition(
                hull.Kind,
                row,
                gunPosition
            )
            : null;
}
