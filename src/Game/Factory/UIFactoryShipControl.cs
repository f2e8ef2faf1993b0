using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Factory;

/// <summary>The slots in which ships are built. They change only by what the server pushes.</summary>
public sealed class UIFactoryShipControl : Component
{
    public UIFactoryShipCell[] listCell = [];

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    public void RefreshCell()
    {
        foreach (var cell in listCell)
        {
            var product = Ships.GetShipProductByIndex(cell.TagUser);
            (cell.ProductId, cell.EndTime) = (product?.ShipId ?? 0, product?.EndTime ?? 0);
            cell.ProductType = product?.shipType ?? cell.ProductType;
            cell.RefreshCell();
        }
    }

    public void RefreshData()
    {
        RefreshCell();
        DisPlayerLottery(0, 0);
    }

    /// <summary>
    /// Shows a ship that waits for a decision. The one that was drawn last comes first, the others when their slots ask.
    /// </summary>
    /// <param name="productType">Changes nothing, as the group.</param>
    /// <param name="scheduleProduct_id">What the slot's draw is called; 0 for the last one only.</param>
    public void DisPlayerLottery(
        int productType,
        int scheduleProduct_id,
        JsonData? groupArry = null
    )
    {
        if (
            (
                Ships.GetUnfinishShipProductItemData(Ships.NewShipId)
                ?? Ships.ListUnfinishShipProduct.FirstOrDefault(each =>
                    each.ProductId == scheduleProduct_id
                )
            )
                is not { } drawn
            || UIFactoryManager.Instance.Decided.Contains(drawn.ProductId)
        )
            return;
        var box = UIFactoryLottery.Open(Language.DOCK);
        if (box == null)
            return;
        box.ShowReward(
            drawn.ProductId,
            drawn.ProductItemType,
            new UIFactoryLotteryGetShip(),
            drawn.ProductIndex
        );
        box.OnCreateEvent += OnBeginProductClick;
        box.OnAbandonEvent += OnRemoveProductClick;
        Ships.NewShipId = 0;
    }

    /// <param name="index">Of the slot, from 0; changes nothing, as the group.</param>
    public void OnConfirmBuildingClick(int index, JsonData productData, JsonData? group = null)
    {
        SetBtnsEable(false);
        var request = new ShipProductRequest
        {
            Owner = this,
            OnError = _ => SetBtnsEable(true),
            OnFail = () => SetBtnsEable(true),
        };
        request.Product(productData);
    }

    public void SetBtnsEable(bool enable)
    {
        foreach (var cell in listCell)
            cell.SetConfirmBtnEnable(enable);
    }

    public void OnBeginProductClick(int index, int ship_schedule_id, int ship_type)
    {
        SetBtnsEable(true);
        Decide(ship_schedule_id).BeginProduct(Answer(index, ship_schedule_id, ship_type));
    }

    public void OnRemoveProductClick(int index, int ship_schedule_id, int ship_type)
    {
        SetBtnsEable(true);
        Decide(ship_schedule_id).RemoveProduct(Answer(index, ship_schedule_id, ship_type));
    }

    protected override void OnCreated()
    {
        foreach (var (place, cell) in listCell.Index())
        {
            cell.Index = place;
            cell.OnConfirmBuildingEvent = body => OnConfirmBuildingClick(cell.Index, body);
            cell.NotCreateBuildEvent = schedule => DisPlayerLottery(0, schedule);
        }
        RefreshCell();
    }

    protected override void OnStarted() => UIFactoryManager.Instance.OnBuildEndEvent = RefreshCell;

    private static ShipProductRequest Decide(int schedule)
    {
        var decided = UIFactoryManager.Instance.Decided;
        decided.Add(schedule);
        return new()
        {
            OnError = _ => decided.Remove(schedule),
            OnFail = () => decided.Remove(schedule),
        };
    }

    private static JsonData Answer(int index, int schedule, int type) =>
        new()
        {
            ["product_index"] = index,
            ["ship_schedule_id"] = schedule,
            ["ship_type"] = type,
        };
}
