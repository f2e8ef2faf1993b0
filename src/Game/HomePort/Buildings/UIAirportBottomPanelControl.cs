using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The planes in the store. Tabs choose the fighting kinds, the unfolding panel any kind.</summary>
public sealed class UIAirportBottomPanelControl : UnfoldingPanel
{
    public UIAirportListControl? listControl;
    public UIAirportTypeListControl? typeControl;
    public CheckBoxControl? checkBoxControl;

    /// <summary>Comes with a plane to put on the airport, and true.</summary>
    [Derived]
    public Action<int, bool>? OnPlaneAirUseEvent { get; set; }

    protected override float FullHeight => 418;

    public static string GetPlaneTypeLocalizationName(int kind) =>
        kind switch
        {
            0 => Localization.Instance.GetString(Language.AIRPORT_TYPE_ALL),
            PlaneType.Fighter => Localization.Instance.GetString(Language.AIRPORT_TYPE_FIGHTER),
            PlaneType.Torpedo => Localization.Instance.GetString(Language.AIRPORT_TYPE_TORPEDO),
            PlaneType.Bombing => Localization.Instance.GetString(Language.AIRPORT_TYPE_BOMBER),
            PlaneType.Scout => Localization.Instance.GetString(Language.AIRPORT_TYPE_SCOUT),
            _ => "",
        };

    public void OnPlaneTypeChangeClick(int type)
    {
        if (isTypePanelShow)
            OnBtnTypeClick();
        // Tabs and panel both tell of their first choice.
        if (type == listControl!.CurrentPlaneType)
            return;
        typeControl!.Show(type);
        checkBoxControl!.Show(type);
        listControl.OnPlaneTypeChangeClick(type);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        listControl!.OnCellEvent = OnPlaneAirUseEvent;
        checkBoxControl!.onClickAddListener(OnPlaneTypeChangeClick);
        typeControl!.OnPlaneTypeChangeEvent = OnPlaneTypeChangeClick;
    }
}
