using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Shows whether captains or sailors are listed, and unfolds both to choose from.</summary>
public sealed class UICommPostBottomControl : UnfoldingPanel
{
    public UICommPostSaffTypeControl? typeControl;

    /// <summary>Comes with a <see cref="StaffType"/>.</summary>
    [Derived]
    public Action<int>? OnStaffTypeChange { get; set; }

    protected override float FullHeight => 216;

    /// <summary>None for what is no kind.</summary>
    public static Sprite? GetStaffTypeIcon(int iStaffType) =>
        iStaffType is StaffType.Captain or StaffType.Sailor
            ? AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_ICON,
                $"CommandType0{iStaffType}"
            )
            : null;

    public static string GetStaffTypeName(int iStaffType) =>
        iStaffType switch
        {
            StaffType.Captain => Localization.Instance.GetString(Language.COMMAND_UI_02),
            StaffType.Sailor => Localization.Instance.GetString(Language.COMMAND_UI_03),
            _ => "",
        };

    public void OnStaffTypeChangeClick(int iStaffType)
    {
        Fold();
        btnType!.Object.Find("TypeIcon")!.Get<Image>().SetSprite(GetStaffTypeIcon(iStaffType));
        btnType.Object.Find("TypeName")!.Get<Label>()!.Text = GetStaffTypeName(iStaffType);
        OnStaffTypeChange?.Invoke(iStaffType);
    }

    protected override void OnCreated() =>
        typeControl!.OnPlaneTypeChangeEvent = OnStaffTypeChangeClick;
}

/// <summary>The buttons for captains and sailors.</summary>
public sealed class UICommPostSaffTypeControl : ShipKindButtons
{
    [Derived]
    public Action<int>? OnPlaneTypeChangeEvent { get; set; }

    /// <summary>A <see cref="StaffType"/>.</summary>
    public int NowType { get; private set; }

    protected override int First => StaffType.Captain;

    protected override void OnKindChosen(int kind)
    {
        if (kind == NowType)
            return;
        NowType = kind;
        OnPlaneTypeChangeEvent?.Invoke(kind);
    }
}
