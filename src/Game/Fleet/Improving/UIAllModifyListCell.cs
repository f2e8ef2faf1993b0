/*
 * Draws one place of the material list, either with a spare thing in it or empty. Show fills the
 * widgets and keeps the id and the choice; a press on the button then flips the choice, redraws
 * the mark and hands both to onCellSelect. ShowShip fills the parts that belong to ships and hides
 * them for arms.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship or a piece of arms that can be given to make another one better; some places stay empty.</summary>
public sealed class UIAllModifyListCell : HorizontalTabelViewCell
{
    public Image? Quality;

    /// <summary>All that an empty place doesn't have.</summary>
    public SceneObject? Filled;

    public Image? Icon;
    public Label? Name;
    public Label? Text_PowerValue;
    public SceneObject? Image_Mk;
    public Label? Text_MK;
    public SceneObject? Image_SelectImage;
    public Button? Button_SelectBtn;

    /// <summary>These are for ships: their type, their load and their captain.</summary>
    public ShipTypeControl? ShipTypeControl;

    public Label? Text_LoadValue;
    public Image? Image_CaptainIcon;

    private int id;
    private bool isSelect;

    /// <summary>Comes with the thing's id, and whether it is chosen now.</summary>
    [Derived]
    public Action<int, bool>? onCellSelect { get; set; }

    internal void Show(Spare? spare, bool isSelected)
    {
        // With a null spare the content is hidden, the button stops answering and the id becomes
        // 0.
        Filled!.SetActive(spare != null);
        Button_SelectBtn!.IsInteractable = spare != null;
        id = spare?.Id ?? 0;
        RefreshSelect(isSelected);
        var details = spare?.Describe();
        // Set before the early return, so an empty place gets the icon for quality 0 and doesn't
        // keep the one of what it showed earlier.
        Quality!.Sprite = UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(
            details?.Quality ?? 0
        );
        if (details == null)
            return;
        Icon!.Sprite = details.Icon;
        Name!.Text = details.Name;
        Text_PowerValue!.Text = details.FightCapacity.ToString(CultureInfo.InvariantCulture);
        Image_Mk!.SetActive(spare!.Level > 0);
        Text_MK!.Text = spare.Level.ToString(CultureInfo.InvariantCulture);
        // Arms ask for ship 0, so a piece of arms with id 7 isn't taken for ship 7. ShowShip
        // accepts null.
        var ship = spare.Kind == BagType.Type.Ship ? spare.Id : 0;
        ShowShip(DataPool.Instance.shipDataMgr.GetShipItemData(ship));
    }

    public void RefreshSelect(bool isSelected)
    {
        isSelect = isSelected;
        Image_SelectImage!.SetActive(isSelected);
    }

    protected override void OnStarted() =>
        Button_SelectBtn.onClickAddListener(() =>
        {
            // The flip comes first, so the listener gets the new state: a press on an unchosen
            // cell reports true.
            RefreshSelect(!isSelect);
            onCellSelect?.Invoke(id, isSelect);
        });

    private void ShowShip(ShipItemData? ship)
    {
        var row = ship?.ShipConfig;
        ShipTypeControl!.Object.SetActive(row != null);
        Text_LoadValue!.Object.Parent!.SetActive(row != null);
        var captain = ConfigCaptainService.Instance.GetCaptainInfo(
            DataPool.Instance.captainDataMgr.GetCaptainType(ship?.Captain ?? 0)
        );
        // Must run before the return below, or the icon of an earlier ship's captain would stay on
        // a cell that now shows arms.
        Image_CaptainIcon!.Object.SetActive(captain != null);
        if (captain != null)
            Image_CaptainIcon.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, captain.HeadIcon3);
        if (row == null)
            return;
        ShipTypeControl.Init(row.Kind, row.Quality, row.Level);
        Text_LoadValue.Text = row.Cost.ToString(CultureInfo.InvariantCulture);
    }
}
