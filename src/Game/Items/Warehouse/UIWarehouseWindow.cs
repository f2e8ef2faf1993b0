using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the windows that list what the player owns, one kind at a time.</summary>
public class UIWarehouseWindow : UIWindow
{
    public UIWarehouseTableControlBase? warehouseTableControl;
    public UIWarehouseTopControl? topControl;
    public UICheckBoxControl? typeControl;

    /// <summary>Only some have one.</summary>
    public UIWarehouseSpaceControl? spaceControl;

    /// <summary>A <see cref="Core.Data.BagType.Type"/>.</summary>
    public int NowType { get; private set; }

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnBag, this);
        news.AddNotification(ProtocolFeature.OnCaptain, this);
        news.AddNotification(ProtocolFeature.OnSailor, this);
    }

    public override void OnResume()
    {
        base.OnResume();
        topControl?.InitUpdate();
        spaceControl?.InitSpace();
        warehouseTableControl?.RefreshPanel();
    }

    public void OnBag() => spaceControl?.InitSpace();

    public void OnCaptain() => spaceControl?.InitSpace();

    public void OnSailor() => spaceControl?.InitSpace();

    public void OnTypeChangeClick(int kind)
    {
        NowType = kind;
        warehouseTableControl?.TypeChange(kind);
        warehouseTableControl?.MailTypeChange(kind);
        warehouseTableControl?.RefreshData(kind);
    }

    public void OnBuySpaceClick() => UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.WarehouseBuy);

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl?.OnDataTypeChangeEvent = OnTypeChangeClick;
        spaceControl?.OnBuySpaceEvent = OnBuySpaceClick;
    }
}

/// <summary>How much of the warehouse's room is taken, with the way to more.</summary>
public sealed class UIWarehouseSpaceControl : Component
{
    public Label? spaceNum;
    public Button? btnAdd;

    [Derived]
    public Action? OnBuySpaceEvent { get; set; }

    public void InitSpace()
    {
        var bag = DataPool.Instance.bagDataMgr;
        spaceNum!.Text = $"{bag.ListAllItem.Count}/{bag.BagSumCapacity}";
    }

    public void OnClick() => OnBuySpaceEvent?.Invoke();

    protected override void OnStarted()
    {
        btnAdd.onClickAddListener(OnClick);
        InitSpace();
    }
}

/// <summary>Counts all resources.</summary>
public class UIWarehouseTopControl : UITopPanelTempBase
{
    protected override int[] Counters =>
        [RES_TYPE.GOLD, RES_TYPE.OIL, RES_TYPE.STEEL, RES_TYPE.ALUMINUM, RES_TYPE.DIAMOND];
}
