using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The player's arms and paints as a strip, the strongest first. Only scripts open a window with it.</summary>
public sealed class UIWarehouseTableControl : UIWarehouseTableControlBase
{
    private const float FadeTime = 1;

    public override void SetData(UIWarehouseTableCell cell, int index, int dataIndex)
    {
        base.SetData(cell, index, dataIndex);
        cell.Refresh(index, DataList.ElementAtOrDefault(dataIndex), IsFirstLoad, IsNeedAnimation);
    }

    public override void RefreshData(int bag_type)
    {
        base.RefreshData(bag_type);
        CurrentType = bag_type;
        DataList.Clear();
        DataList.AddRange(
            DataPool.Instance.bagDataMgr.ListAllItem.Where(item =>
                item.bag_type != BagType.Type.Ship
                && (bag_type == BagType.Type.All || item.bag_type == bag_type)
            )
        );
        DataList.Sort(Sort);
        IsNeedAnimation = true;
        TableView!.ReloadDataWithoutScroll();
        if (IsFirstLoad)
            (IsFirstLoad, IsNeedAnimation) = (false, false);
    }

    public override void OnItemClick(int column, int index)
    {
        base.OnItemClick(column, index);
        var item = DataList[(column * PerColumn) + index];
        if (item.bag_type == BagType.Type.ShipSkin)
        {
            OnSkinInfo(item.Id);
            return;
        }
        (CurrentData, CurrentIndex, CurrentColumn) = (item, index, column);
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UIArmsInfoCommon", false)
            ?.Get<UIArmsInfoCommonWindow>();
        if (window == null)
            return;
        window.SetClickBtnTitleText(Language.WAREHOUSE_EQUIP_BTN_SELL);
        window.OpenBuildTypes = UIArmsInfoCommonWindow.OpenBuildType.Warehouse;
        (window.NowBagType, window.ArmsId) = (item.bag_type, item.Id);
        window.OnClickEvent = _ => Sell(item);
    }

    private void Sell(BagAllItemData item) =>
        new BagRequest { Owner = this, OnSuccess = _ => OnSold() }.Sell(item.Id, item.bag_type);

    /// <summary>The thing fades; the strip is filled anew after that, also when it has left the view.</summary>
    private void OnSold()
    {
        foreach (var button in TableView!.Object.GetAllInChildren<Button>(inactive: true))
            button.IsInteractable = false;
        (TableView.GetCellColumn(CurrentColumn) as UIWarehouseTableCell)?.PlayParticle(
            CurrentIndex
        );
        CallLater(nameof(SetParticalEnd), FadeTime);
    }
}

/// <summary>The kinds of things, torpedoes and paints too.</summary>
public sealed class UIWarehouseTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (BagType.Type.All, Language.WAREHOUSE_ALL),
            (BagType.Type.Gun, Language.WAREHOUSE_EQUIP_WEAPON),
            (BagType.Type.Equip, Language.UNION_STORE_TPYE_EQUIP),
            (BagType.Type.Torpedo, Language.SHARE_EQUIP_TORPEDO),
            (BagType.Type.Plane, Language.SHARE_PLANES),
            (BagType.Type.ShipSkin, Language.SHIP_SKIN_STORE_TITLE),
        ];
}

public sealed class UIWarehouseTopResGemCell : UIDockTopResGemCell;

public sealed class UIWarehouseTopResGoldCell : UIDockTopResGoldCell;

public sealed class UIWarehouseTopResSteelCell : UIDockTopResSteelCell;
