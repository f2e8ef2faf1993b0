using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The top bar of the fleet screen.</summary>
public sealed class UIShipFleetTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.OIL, RES_TYPE.DIAMOND];

    protected override void OnStarted()
    {
        base.OnStarted();
        TitleName = Localization.Instance.GetString(
            UIShipFleetManager.Instance.NowShipFleetType == ShipFleetType.ResIslandDefend
                ? Language.RESOURCE_FLEET_DES
                : Language.WAREHOUSE_SHIP_BTN_FORMATIOM
        );
    }
}

/// <summary>The tabs of the fleets.</summary>
public sealed class UIShipFleetTeamTypeControl : UICheckBoxControl
{
    private const float Seconds = 0.2f;

    public override void SetTag(UICheckBox? box, bool isOn)
    {
        base.SetTag(box, isOn);
        box?.Object.Find("UnSelect")?.SetActive(!isOn);
        if (isOn && box?.Object.Find("Tag") is { } tag)
            Tween.Scale(tag, System.Numerics.Vector3.One, Seconds).From(new(0.4f, 1, 1));
    }
}

/// <summary>The ships below the fleet, and the kinds to choose from.</summary>
public sealed class UIShipFleetBottomControl : Component, INeedsRect
{
    public UIShipFleetListControl? listControl;
    public UICheckBoxControl? typeControl;

    /// <summary>Comes with 0 when another kind is shown.</summary>
    [Derived]
    public Action<int>? OnShipCellSelectEvent { get; set; }

    /// <summary>A <see cref="ShipType"/>.</summary>
    public int SelectShipType { get; private set; } = ShipType.All;

    public void BottomRefresh() => listControl!.OnShipTypeChangeClick(SelectShipType);

    public void BottomUpdate() => listControl!.UpdateData();

    public void OnShipTypeChangeClick(int type)
    {
        SelectShipType = type;
        BottomRefresh();
        OnShipCellSelectEvent?.Invoke(0);
    }

    protected override void OnStarted() =>
        typeControl!.OnDataTypeChangeEvent = OnShipTypeChangeClick;
}
