using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The military ports: the ships that lie there and guard the home islands, and those that could.</summary>
public sealed class UIMilitaryPortWindow : UIWindow, IHorizontalTabelViewDataSource
{
    private const float CellWidth = 204;

    /// <summary>The tabs of the ports, tagged from 1.</summary>
    public UICheckBoxControl? MilitaryPortTypeControl;
    public UICheckBoxControl? kinds;
    public UIMilitaryPortGroupCell[] listGroup = [];
    public HorizontalTabelView? tableView;
    public Label? costValue;
    public Image? costValueSlider;
    public Label? maxPowerValue;
    public SceneObject? emptyPanel;

    private readonly List<MilitaryPortShipData> dataList = [];
    private List<BuildItemData> mShipsData = [];
    private UIMilitaryPortListCell? cellObject;
    private int kind = ShipType.All;

    /// <summary>The port that is shown.</summary>
    public int BuildId { get; private set; }

    private BuildItemData? buildData => DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);

    public override bool IsHideMainCamera() => true;

    /// <summary>Comes before the first frame.</summary>
    public void SetBuild(int buildId) => BuildId = buildId;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
    }

    public void OnBuild()
    {
        ReadPorts();
        buildData?.ChangeShip();
        ShowPort();
    }

    public void OnShip()
    {
        ShowPort();
        ShowList();
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => dataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObject!);
        cell.ShowShip(dataList[column].ID);
        cell.Tapped = OnCellClick;
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var berth in listGroup)
            berth.Tapped = OnConfirmClick;
        MilitaryPortTypeControl!.OnDataTypeChangeEvent = OnMilitaryPortTypeSelect;
        cellObject = tableView!.Object.Find("Cell")!.Get<UIMilitaryPortListCell>();
        tableView.DataSource = this;
        kinds!.OnDataTypeChangeEvent = chosen =>
        {
            kind = chosen;
            ShowList();
        };
        ReadPorts();
        ShowPort();
        ShowList();
    }

    private void ReadPorts()
    {
        mShipsData =
        [
            .. DataPool
                .Instance.buildDataMgr.GetBuildItemLsit(BUILD_TYPE.MILITARY_AIRPORT)
                .OrderBy(port => port.BuildId),
        ];
        if (buildData == null)
            BuildId = mShipsData.FirstOrDefault()?.BuildId ?? 0;
        foreach (var (place, tab) in MilitaryPortTypeControl!.listData.Index())
            tab.Object.SetActive(place < mShipsData.Count);
        MilitaryPortTypeControl.SetCheckBoxSelectedClick(
            mShipsData.FindIndex(port => port.BuildId == BuildId) + 1
        );
    }

    private void OnMilitaryPortTypeSelect(int tag)
    {
        if (mShipsData.ElementAtOrDefault(tag - 1) is not { } port)
            return;
        BuildId = port.BuildId;
        ShowPort();
    }

    private void ShowPort()
    {
        if (buildData is not { } port)
            return;
        foreach (var (place, berth) in listGroup.Index())
            berth.ShowShip(port.ListShip.ElementAtOrDefault(place));
        var (load, limit, power) = PortSums.Of(port);
        costValue!.Text = string.Create(CultureInfo.InvariantCulture, $"{load:n0}/{limit:n0}");
        costValueSlider!.Amount = limit == 0 ? 0 : (float)load / limit;
        maxPowerValue!.Text = power.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowList()
    {
        DataPool.Instance.shipDataMgr.GetMilitaryPortShipData(dataList, kind);
        dataList.Sort((a, b) => (b.Power, b.Quality).CompareTo((a.Power, a.Quality)));
        emptyPanel!.SetActive(dataList.Count == 0);
        tableView!.ReloadDataWithoutScroll();
    }

    /// <summary>A ship of the list: into the port, or out of the one where she lies.</summary>
    private void OnCellClick(int shipId)
    {
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is not { } ship)
            return;
        if (ship.IsDamage())
            UITipUtil.ShowEx(Language.FORMATION_SHIP_DAMAGE);
        else if (ship.IsNotWeapon())
            UITipUtil.ShowEx(Language.FORMATION_SHIP_NOT_WEAPON);
        else if (ship.IsUse(ShipUseType.PORT_USE))
            OnConfirmClick(shipId);
        else
            Ask(ship, Language.MILITARYPORT_STATION, () => OnUseShipClick(shipId));
    }

    private void OnConfirmClick(int shipId)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { } ship
            && mShipsData.Find(port => port.ListShip.Contains(shipId)) is { } hers
        )
            Ask(
                ship,
                Language.MILITARYPORT_RECALL,
                () => new BuildingSetShipRequest().SetShip(0, hers.BuildId, shipId)
            );
    }

    private void OnUseShipClick(int shipId)
    {
        if (buildData is not { } port)
            return;
        var (load, limit, _) = PortSums.Of(port);
        if (load + ShipDataInfoManager.Instance.GetNowShipLoad(shipId) > limit)
            UITipUtil.ShowEx(Language.MILITARYPORT_MESSAGE_TONNAGE_FULL);
        else
            new BuildingSetShipRequest().SetShip(1, BuildId, shipId);
    }

    private static void Ask(ShipItemData ship, int question, Action agreed) =>
        UIMessageUtil.ShowMsgBox(
            ShipTile.NameOf(ship),
            Localization.Instance.GetString(question),
            agreed
        );
}

/// <summary>The port's top bar.</summary>
public sealed class UIMilitaryPortTopControl : UITopPanelTempBase;
