/*
 * Keeps the production slots in step with the player's bag data and routes their buttons.
 * OnCreated gives each cell its handlers, and RefreshInfo copies the product found under the
 * cell's TagUser into it. RefreshData also calls DisplayerLottery, which opens the gate for a
 * drawn product that still needs an answer. CurrentType holds the kind to show there and becomes
 * Shown once a gate is open, so that later refreshes do not open it again.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>The slots in which guns, equipment and planes are made. They change only by what the server pushes.</summary>
public sealed partial class UIFactoryArmsControl : Component
{
    /// <summary>
    /// Must differ from the BagType.Type values: DisplayerLottery(0, 0) then takes -1 as its kind,
    /// finds no reader for it and returns.
    /// </summary>
    private const int Shown = -1;

    public UIFactoryArmsCell[] listCell = [];

    /// <summary>The kind that was ordered last and hasn't been shown yet.</summary>
    public int CurrentType { get; private set; }

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    public void RefreshInfo()
    {
        foreach (var cell in listCell)
        {
            var product = Bag.GetProductByIndexData(cell.TagUser);
            (cell.ProductId, cell.EndTime) = (
                product?.ProductId ?? 0,
                product?.ProductEndTime ?? 0
            );
            // An empty slot gets 0 as id and end time but keeps its former ProductType and
            // bag_type, so read those two only beside a ProductId that isn't 0.
            if (product != null)
                (cell.ProductType, cell.bag_type) = (product.ProductType, product.bag_type);
            cell.RefreshCell();
        }
    }

    public void RefreshData()
    {
        RefreshInfo();
        DisplayerLottery(0, 0);
    }

    /// <summary>Shows what was drawn.</summary>
    /// <param name="kind">0 for what was ordered last.</param>
    /// <param name="schedule">0 for the newest of the kind.</param>
    public void DisplayerLottery(int kind, int schedule)
    {
        kind = kind == 0 ? CurrentType : kind;
        UIFactoryLotteryGetResult? reader = kind switch
        {
            BagType.Type.Equip => new UIFactoryLotteryGetEquip(),
            BagType.Type.Gun => new UIFactoryLotteryGetGun(),
            BagType.Type.Plane => new UIFactoryLotteryGetPlane(),
            _ => null,
        };
        // Returning here leaves CurrentType as it was, so a draw that isn't listed yet gets
        // another try at the next RefreshData.
        if (
            reader == null
            || Bag.GetUnfinishItemData(kind, schedule) is not { } drawn
            || UIFactoryManager.Instance.Decided.Contains(drawn.ProductId)
        )
            return;
        var box = UIFactoryLottery.Open(Language.FACTORY_LOTTERY);
        if (box == null)
            return;
        box.ShowReward(drawn.ProductId, drawn.ProductItemType, reader, drawn.ProductIndex);
        var (create, abandon) = GetAnswers(kind);
        // Adding the handlers after ShowReward is soon enough, because the box reads its events
        // only when the player answers.
        box.OnCreateEvent += create;
        box.OnAbandonEvent += abandon;
        CurrentType = Shown;
    }

    public void SetBtnsEable(bool enable)
    {
        foreach (var cell in listCell)
            cell.SetConfirmBtnEnable(enable);
    }

    /// <summary>
    /// Reads the slots again from the bag data but, unlike RefreshData, opens no gate.
    /// </summary>
    public void OnCountDownEndClick() => RefreshInfo();

    /// <summary>Offers more room first when the warehouse is full.</summary>
    public void OnTake(int kind, int id)
    {
        // One free place is enough: 99 items in 100 places are received, 100 in 100 bring the
        // offer.
        if (Bag.BagSumCapacity > Bag.ListAllItem.Count)
            Receive(kind, id);
        else
            SpaceOffer.Show(
                Language.BUY_EQUIP_WAREHOUSE_SPACE,
                Const.EQUIP_DOCK_ADD_NUM,
                Const.EQUIP_DOCK_ADD_COST,
                new BuildingDockAddStorageRequest().AddEquipSpace
            );
    }

    public void OnSell(int kind, int id) =>
        UIArmsSellCommonWindow.Open(
            kind,
            id,
            UIArmsSellCommonWindow.DataListType.NotBuild,
            _ => Sell(kind, id)
        );

    /// <summary>Tells all about a product.</summary>
    public void OnArmsReceiveClick(int kind, int id)
    {
        var window = UICommonDataWindow.Open();
        window?.SetButton([], []);
        var type = Bag.GetProductType(id);
        switch (kind)
        {
            case BagType.Type.Equip when ConfigEquipService.Instance.GetEquipInfo(type) is { } row:
                window?.ShowEquip(row);
                break;
            case BagType.Type.Gun when ConfigGunService.Instance.GetGunInfo(type) is { } row:
                window?.ShowGun(row);
                break;
            case BagType.Type.Plane when ConfigPlaneService.Instance.GetPlaneInfo(type) is { } row:
                window?.ShowPlane(row);
                break;
        }
    }

    protected override void OnCreated()
    {
        // The manager holds one handler and drops it when the component that is its Target is
        // destroyed. Pass a method of this component; a lambda that captures locals has another
        // Target and would stay.
        UIFactoryManager.Instance.OnBuildEndEvent = OnCountDownEndClick;
        foreach (var (place, cell) in listCell.Index())
        {
            cell.Index = place;
            cell.OnConfirmBuildingEvent = OnArmsProduceClick;
            cell.OnFastProduceEvent = OnFastArmsProduceClick;
            cell.OnReceiveEvent = OnTake;
            cell.OnSellEvent = OnSell;
            cell.OnView = OnArmsReceiveClick;
            cell.NotCreateBuildEvent = DisplayerLottery;
        }
        RefreshInfo();
    }
}
