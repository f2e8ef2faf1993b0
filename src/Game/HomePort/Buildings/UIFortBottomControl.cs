using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The guns in the store, and the kind of them that shows.</summary>
public sealed class UIFortBottomControl : UnfoldingPanel
{
    public UIFortListControl? listControl;
    public UIFortGunTypeControl? typeControl;

    /// <summary>Unfolds the kinds; it shows the chosen one.</summary>
    public Image? typeIcon;
    public Label? typeName;

    /// <summary>The chosen kind; 0 for all.</summary>
    public int Click_iGunPosition { get; private set; }

    /// <summary>Comes with a gun to mount and its column.</summary>
    [Derived]
    public Action<int, int>? OnCellSelectEvent { get; set; }

    protected override float FullHeight => 344;

    public static Sprite? GetTypeIcon(int position)
    {
        var name = position switch
        {
            BagType.GunPosition.All => "TypeAll",
            BagType.GunPosition.MainGun => "FortType1GunGig",
            BagType.GunPosition.SecondGun => "FortType2GunAir",
            BagType.GunPosition.CommonGun => "FortType3GunSmall",
            _ => null,
        };
        return name == null
            ? null
            : AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_TYPE, name);
    }

    public static string GetTypeName(int position) =>
        position switch
        {
            BagType.GunPosition.All => Localization.Instance.GetString(Language.AIRPORT_TYPE_ALL),
            BagType.GunPosition.MainGun => Localization.Instance.GetString(
                Language.FORT_LIST_TYPE_GUN
            ),
            BagType.GunPosition.SecondGun => Localization.Instance.GetString(
                Language.FORT_LIST_TYPE_AIR
            ),
            BagType.GunPosition.CommonGun => Localization.Instance.GetString(
                Language.FORT_LIST_TYPE_SMALL
            ),
            _ => "",
        };

    public void OnGunTypeChangeClick(int position)
    {
        if (isTypePanelShow)
            OnBtnTypeClick();
        Click_iGunPosition = position;
        typeIcon.SetSprite(GetTypeIcon(position));
        typeName!.Text = GetTypeName(position);
        listControl!.OnGunTypeChangeClick(position);
    }

    public void Refresh() => listControl!.RefreshData(Click_iGunPosition);

    protected override void OnStarted()
    {
        base.OnStarted();
        listControl!.OnCellEvent = OnCellSelectEvent;
        // The first kind is told as well, and fills the strip.
        typeControl!.OnDataTypeChangeEvent = OnGunTypeChangeClick;
    }
}

/// <summary>The kinds of guns that a battery can have.</summary>
public sealed class UIFortGunTypeControl : UICheckBoxControl;
