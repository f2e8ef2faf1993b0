using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Effects;
using Saltmere.Game.Factory;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The warehouse: arms and paints, the best first, three to a row, with the room that they take up.</summary>
public sealed class UINewWarehouseTableControl : UIWarehouseTableControlBase
{
    private const float RowHeight = 220;

    public TableView? tableView;
    public Button? addSpaceBtn;
    public Label? spaceText;
    public Image? spaceSlider;

    /// <summary>Says that there is nothing of the chosen kind.</summary>
    public SceneObject? empty;

    private readonly List<BagAllItemData> shown = [];
    private UINewWarehouseCellListCtrl? blueprint;
    private int bag_type = BagType.Type.All;

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    public override int GetNumberOfRowsForTableView(TableView tableView)
    {
        var places = blueprint!.All_CellData_List.Length;
        return (shown.Count + places - 1) / places;
    }

    public override float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(blueprint!);
        cell.InitCell(row, shown, OnClick);
        return cell;
    }

    public override void TypeChange(int bag_type)
    {
        this.bag_type = bag_type;
        tableView!.scrollY = 0;
        OnCellChange();
    }

    public void OnBag()
    {
        Bag.SortListAllItem();
        OnCellChange();
        InitSpace();
    }

    public void OnCellChange()
    {
        shown.Clear();
        shown.AddRange(Bag.ListAllItem.Where(IsShown));
        empty!.SetActive(shown.Count == 0);
        tableView!.ReloadData();
    }

    public void InitSpace()
    {
        var (count, room) = (Bag.ListAllItem.Count, Bag.BagSumCapacity);
        spaceText!.Text = $"{count}/{room}";
        spaceSlider!.Amount = room == 0 ? 0 : (float)count / room;
        addSpaceBtn!.IsInteractable = room < Const.EQUIP_DOCK_MAXLIMIT;
    }

    /// <summary>For scripts: tells about a paint of the bag.</summary>
    public void ShowSkin(int skinId) => OnSkinInfo(skinId);

    public void OnAddSpaceClick() =>
        SpaceOffer.Show(
            Language.BUY_EQUIP_WAREHOUSE_SPACE,
            Const.EQUIP_DOCK_ADD_NUM,
            Const.EQUIP_DOCK_ADD_COST,
            new BuildingDockAddStorageRequest().AddEquipSpace
        );

    protected override void OnCreated()
    {
        blueprint = tableView!.Object.Find("Cell")!.Get<UINewWarehouseCellListCtrl>();
        tableView.dataSource = this;
        addSpaceBtn.onClickAddListener(OnAddSpaceClick);
    }

    protected override void OnStarted()
    {
        OnBag();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }

    /// <summary>Torpedoes stand among the guns.</summary>
    private bool IsShown(BagAllItemData item) =>
        bag_type == BagType.Type.All
        || item.bag_type == bag_type
        || (bag_type == BagType.Type.Gun && item.bag_type == BagType.Type.Torpedo);

    private void OnClick(UINewWarehouseListCell cell)
    {
        var item = cell.data!;
        if (item.bag_type == BagType.Type.ShipSkin)
            OnSkinInfo(item.Id);
        else if (UICommandPostDataCtrl.Open() is { } panel)
            Tell(panel, item.Id, item.bag_type);
    }

    private static void Tell(UICommandPostEquipShipInfoNew panel, int id, int kind)
    {
        if (kind == BagType.Type.Plane)
            panel.SetPlaneId(id);
        else if (kind == BagType.Type.Equip)
            panel.SetEquipId(id);
        else
            panel.SetGunId(id);
        panel.OnBag();
        panel.SetButton(
            [
                Localization.Instance.GetString(Language.WAREHOUSE_EQUIP_BTN_SELL),
                Localization.Instance.GetString(Language.SYNTHESISDES),
            ],
            [() => OfferSale(panel.Object, id, kind), () => UIAllModifyWindow.Open(kind, id)]
        );
        if (Bag.FindOwn(id, kind) is { InUse: true })
            panel.LockButton(0);
    }

    private static void OfferSale(SceneObject panel, int id, int kind)
    {
        if (Bag.FindOwn(id, kind) is { IsLock: true })
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.Bag_Has_Lock), true);
            return;
        }
        SoundManager.PlaySoundEffect(panel, default, "Sellitem", 1, 1, false);
        UIArmsSellCommonWindow.Open(
            kind,
            id,
            UIArmsSellCommonWindow.DataListType.YesBuild,
            _ =>
            {
                UIManager.Instance.PopWindow();
                // An earlier sale may have been answered while he was asked.
                if (Bag.FindOwn(id, kind) != null)
                    new BagRequest().Sell(id, kind);
            }
        );
    }
}

/// <summary>The kinds of things, with all of them first.</summary>
public sealed class UINewWarehouseTypeCtrl : UITypeTabControl
{
    /// <summary>The kind for which the player was led here: the opener says it before the first frame.</summary>
    [Derived]
    public int Wanted { get; set; }

    protected override int OpenTag => Kinds.Any(kind => kind.Tag == Wanted) ? Wanted : base.OpenTag;

    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (BagType.Type.All, Language.WAREHOUSE_ALL),
            (BagType.Type.Gun, Language.WAREHOUSE_EQUIP_WEAPON),
            (BagType.Type.Equip, Language.UNION_STORE_TPYE_EQUIP),
            (BagType.Type.Plane, Language.SHARE_PLANES),
        ];
}
