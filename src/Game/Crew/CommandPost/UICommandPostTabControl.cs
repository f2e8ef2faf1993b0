using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The command post's people: all captains that there are, the player's own before those whom he could still get, or all
/// of his sailors.
/// </summary>
public sealed class UICommandPostTabControl : UIWarehouseTableControlBase
{
    private const float RowHeight = 330;

    /// <summary>Opens the recruiting offices; its child "DecompositBtnTip" says that one of them is free.</summary>
    public Button? recruitBtn;

    /// <summary>Lets sailors go.</summary>
    public Button? DecompositBtn;

    /// <summary>Leads to those who serve on no ship.</summary>
    public Button? AshoreBtn;
    public TableView? tableView;

    /// <summary>The model of a row.</summary>
    public UICommandPostCellListCtrl? blueprint;

    private readonly List<ConfigItemCaptain> all_UnGetCaptain_List = [];
    private readonly List<SailorItemData> allGetSailor_List = [];

    /// <summary>See <see cref="BagType.Type"/>.</summary>
    private int bag_type = BagType.Type.Captain;

    private static CaptainDataManager Captains => DataPool.Instance.captainDataMgr;

    public static int SailorSort(SailorItemData a, SailorItemData b) =>
        (b.FightCapacity, b.SailorQuality).CompareTo((a.FightCapacity, a.SailorQuality));

    public override void TypeChange(int bag_type)
    {
        this.bag_type = bag_type;
        recruitBtn!.Object.SetActive(bag_type == BagType.Type.Captain);
        DecompositBtn!.Object.SetActive(bag_type == BagType.Type.Salior);
        OnCellChange();
    }

    public void OnCaptain() => RefreshSoon(OnCellChange);

    public void OnSailor() => RefreshSoon(OnCellChange);

    public void OnCellChange()
    {
        CaptainData();
        GetSailorData();
        tableView!.ReloadData();
    }

    /// <summary>Who has no captain yet sees them in the order of their table.</summary>
    public void CaptainData()
    {
        all_UnGetCaptain_List.Clear();
        all_UnGetCaptain_List.AddRange(ConfigManager.GetInstance().Captain().GetItems());
        var own = Captains.ListOrderCaptainItem.Select(each => each.CaptainType).ToHashSet();
        if (own.Count == 0)
            return;
        all_UnGetCaptain_List.RemoveAll(row => own.Contains(row.Id));
        all_UnGetCaptain_List.Sort(CaptainDataManager.UnGetCaptainSort);
    }

    public void GetSailorData()
    {
        allGetSailor_List.Clear();
        allGetSailor_List.AddRange(DataPool.Instance.sailorDataMgr.ListSailorItem);
        allGetSailor_List.Sort(SailorSort);
    }

    public override int GetNumberOfRowsForTableView(TableView tableView)
    {
        var people =
            bag_type == BagType.Type.Captain
                ? Captains.ListOrderCaptainItem.Count + all_UnGetCaptain_List.Count
                : allGetSailor_List.Count;
        var places = blueprint!.All_CellData_List.Length;
        return (people + places - 1) / places;
    }

    public override float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(blueprint!);
        cell.GetCaptainDataList(Captains.ListOrderCaptainItem, all_UnGetCaptain_List);
        cell.GetSailorDataList(allGetSailor_List);
        cell.InitCell(row, bag_type);
        return cell;
    }

    /// <summary>Asks whether an office takes on somebody for free.</summary>
    public void RefReshButton() =>
        new SailorRecruitRequest
        {
            Owner = this,
            Always = Captains.SetRefreshTime,
            OnSuccess = _ => ShowFree(),
        }.CheckRefreshTime();

    /// <summary>What was paid in the meantime changes who can be promoted.</summary>
    public override void RefreshPanel()
    {
        tableView!.ReloadData();
        RefReshButton();
    }

    public void OnStaffRecruitClick() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit");

    public void OnStaffDecompositClick() =>
        UIManager.Instance.PushWindow(
            AssetFamilyName.UICOMMAND,
            "UISailorDecompositionWindow",
            false
        );

    protected override void OnCreated() => tableView!.dataSource = this;

    protected override void OnStarted()
    {
        recruitBtn.onClickAddListener(OnStaffRecruitClick);
        DecompositBtn.onClickAddListener(OnStaffDecompositClick);
        AshoreBtn.onClickAddListener(() =>
            UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostAshore")
        );
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSailor, this);
        TypeChange(bag_type);
        ShowFree();
        RefReshButton();
    }

    private void ShowFree()
    {
        var now = TimeSync.Instance.GetServerTime();
        recruitBtn!
            .Object.Find("DecompositBtnTip")!
            .SetActive(Captains.silver_refresh_time <= now || Captains.golden_refresh_time <= now);
    }
}
