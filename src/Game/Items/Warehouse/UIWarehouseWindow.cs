using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the windows that list what the player owns, one kind at a time.</summary>
public class UIWarehouseWindow : UIWindow
{
    public UIWarehouseTableControlBase? warehouseTableControl;
    public UIWarehouseTopControl? topControl;
    public UICheckBoxControl? typeControl;

    /// <summary>A <see cref="Core.Data.BagType.Type"/>.</summary>
    public int NowType { get; private set; }

    public override bool IsHideMainCamera() => true;

    public override void OnResume()
    {
        base.OnResume();
        topControl?.InitUpdate();
        warehouseTableControl?.RefreshPanel();
    }

    public void OnTypeChangeClick(int kind)
    {
        NowType = kind;
        warehouseTableControl?.TypeChange(kind);
        warehouseTableControl?.MailTypeChange(kind);
        warehouseTableControl?.RefreshData(kind);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl?.OnDataTypeChangeEvent = OnTypeChangeClick;
    }
}

/// <summary>Counts all resources.</summary>
public class UIWarehouseTopControl : UITopPanelTempBase
{
    protected override int[] Counters =>
        [RES_TYPE.GOLD, RES_TYPE.OIL, RES_TYPE.STEEL, RES_TYPE.ALUMINUM, RES_TYPE.DIAMOND];
}
