using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The work queue: one building, three ships, three arms and one technology.</summary>
public sealed partial class UIMainBuildListCountDownControl : Component
{
    public UIMainBuildCountDownCell? Build_Cell;
    public UIMainBuildCountDownCell[] Ship_List = [];
    public UIMainBuildCountDownCell[] Arm_List = [];
    public UIMainBuildCountDownCell? Graduate_Cell;

    private readonly List<MainBuildCountDownCellData> dataList = [];
    private Animator? quenAnimator;
    private Group? touches;

    [Derived]
    public bool IsShow { get; private set; }

    private IEnumerable<UIMainBuildCountDownCell> Cells =>
        [.. Ship_List, .. Arm_List, Build_Cell!, Graduate_Cell!];

    public void Show()
    {
        Object.SetActive(true);
        RefreshQueue();
        quenAnimator!.SetTrigger("Show");
        IsShow = true;
    }

    public void Hide()
    {
        quenAnimator!.SetTrigger("Hide");
        touches!.BlocksTouches = false;
        IsShow = false;
    }

    /// <summary>Takes the present work from the player's data.</summary>
    public void RefreshQueue()
    {
        dataList.Clear();
        foreach (var cell in Cells)
            cell.ResetCell();
        TellIdle(Arm_List, BUILD_TYPE.ARSENAL, Language.MAIN_IDLE_ARMS, Language.MAIN_NO_FACTORY);
        TellIdle(
            [Graduate_Cell!],
            BUILD_TYPE.TECHNOLOGY_CENTER,
            Language.MAIN_IDLE_SKILL,
            Language.MAIN_NO_INSTITUTE
        );
        AddBuilding();
        AddShips();
        AddArms();
        AddResearch();
        for (var i = 0; i < dataList.Count; i++)
            CellOf(dataList[i])?.RefreshData(dataList[i], i);
    }

    public void AddData(MainBuildCountDownCellData record) => dataList.Add(record);

    public bool IsEndTime(int endTime) => endTime - TimeSync.Instance.GetServerTime() < 1;

    public void OnCellTimeEnd()
    {
        DebugHelp.LogDebug("OnCellTimeEnd");
        RefreshQueue();
    }

    /// <summary>Called once the panel stands.</summary>
    public void ShowQuen() => touches!.BlocksTouches = true;

    /// <summary>Offers to finish a work for stored time or diamonds. One that is done leads to where it is fetched.</summary>
    public void OnQuickFinish(int cellIndex, MainBuildCountDownCellData record)
    {
        if (IsEndTime(record.EndTime))
        {
            OnGoToBtn(record.BuildQueueType);
            return;
        }
        UIMainQueueRepidWindow.Open(
            record.QuickTitle,
            record.EndTime,
            record.BuildQueueType is BuildQueueType.Build or BuildQueueType.Skill
                ? StoredTime.Building
                : StoredTime.Production,
            () => SentRequest(record.BuildQueueType, cellIndex, record.ID, record.BagType)
        );
    }

    /// <summary>Nobody is free in a house that isn't built yet.</summary>
    private static void TellIdle(
        IEnumerable<UIMainBuildCountDownCell> cells,
        int building,
        int idle,
        int missing
    )
    {
        var isThere = DataPool.Instance.buildDataMgr.IsBuildExist(building);
        foreach (var cell in cells)
            cell.IdleTitle = Localization.Instance.GetString(isThere ? idle : missing);
    }

    protected override void OnCreated()
    {
        quenAnimator = Object.Get<Animator>();
        touches = Object.GetOrAdd<Group>();
        Leads(Build_Cell!, BuildQueueType.Build);
        Leads(Graduate_Cell!, BuildQueueType.Skill);
        foreach (var cell in Ship_List)
            Leads(cell, BuildQueueType.Ship);
        foreach (var cell in Arm_List)
            Leads(cell, BuildQueueType.Arms);
    }

    private void Leads(UIMainBuildCountDownCell cell, int kind)
    {
        cell.buildType!.Object.Get<Button>().onClickAddListener(() => OnGoToBtn(kind));
        cell.OnCountDownBtnGoEvent = _ => OnGoToBtn(kind);
        cell.OnCountDownBtnRapidEvent = OnQuickFinish;
        cell.OnEndTimeEvent = OnCellTimeEnd;
        cell.Object.SetActive(UIMainWindow.HasWorkshop(kind));
    }

    private UIMainBuildCountDownCell? CellOf(MainBuildCountDownCellData record) =>
        record.BuildQueueType switch
        {
            BuildQueueType.Build => Build_Cell,
            BuildQueueType.Ship => Ship_List.ElementAtOrDefault(record.DataIndex - 1),
            BuildQueueType.Arms => Arm_List.ElementAtOrDefault(record.DataIndex - 1),
            _ => Graduate_Cell,
        };

    private void AddBuilding()
    {
        if (DataPool.Instance.buildDataMgr.GetUpingBuild() is not { } building)
            return;
        Add(
            BuildQueueType.Build,
            0,
            building.BuildId,
            PortWorth.Now.Of(building.Type, building.Lv + 1)?.UpTime ?? 0,
            building.UpEndTime,
            ConfigBuildService.Instance.GetBuildName(building.Type),
            building.Lv,
            building.Lv + 1
        );
    }

    private void AddShips()
    {
        var productions = DataPool.Instance.shipDataMgr.ListShipProductItem;
        for (var i = 0; i < productions.Count; i++)
        {
            var ship = productions[i];
            var row = ConfigShipService.Instance.GetShipInfo(ship.shipType);
            var record = Add(
                BuildQueueType.Ship,
                i,
                ship.ShipId,
                row?.ProductTime ?? 0,
                ship.EndTime,
                row?.ShipName ?? ""
            );
            (record.DataIndex, record.BagType) = (ship.ProducIndex, BagType.Type.Ship);
        }
    }

    private void AddArms()
    {
        var productions = DataPool.Instance.bagDataMgr.ListProductItem;
        for (var i = 0; i < productions.Count; i++)
        {
            var item = productions[i];
            var (time, name) = item.bag_type switch
            {
                BagType.Type.Gun => ConfigGunService.Instance.GetGunInfo(item.ProductType)
                    is { } gun
                    ? (gun.ProductTime, gun.GunName)
                    : default,
                BagType.Type.Equip => ConfigEquipService.Instance.GetEquipInfo(item.ProductType)
                    is { } equip
                    ? (equip.ProductTime, equip.EquipName)
                    : default,
                BagType.Type.Plane => ConfigPlaneService.Instance.GetPlaneInfo(item.ProductType)
                    is { } plane
                    ? (plane.ProductTime, plane.PlaneName)
                    : default,
                _ => default,
            };
            var record = Add(
                BuildQueueType.Arms,
                i,
                item.ProductId,
                time,
                item.ProductEndTime,
                name ?? ""
            );
            (record.DataIndex, record.BagType) = (item.ProductIndex, item.bag_type);
        }
    }

    private void AddResearch()
    {
        var research = DataPool.Instance.technologyDataMgr;
        if (research.GetUpgradeEndTime() == 0)
            return;
        var technology = TreeItemProcessFactory.GetProcess(research.GetUpgradeingType());
        technology?.Init(research.GetUpgradeingID(), research.GetUpgradeLv());
        Add(
            BuildQueueType.Skill,
            0,
            research.GetUpgradeingID(),
            research.GetUpgradeUpTime(),
            research.GetUpgradeEndTime(),
            technology?.GetName() ?? "",
            research.GetUpgradeLv() - 1,
            research.GetUpgradeLv()
        );
    }

    /// <param name="place">Which row of the queue's table tells of it.</param>
    /// <param name="named">What the row's text is filled with.</param>
    private MainBuildCountDownCellData Add(
        int kind,
        int place,
        int id,
        int upTime,
        int endTime,
        params object[] named
    )
    {
        var row = ConfigQueueService.Instance.GetInfo(kind, place);
        var record = new MainBuildCountDownCellData(kind)
        {
            ID = id,
            UpTime = upTime,
            EndTime = endTime,
            DataIndex = 0,
            StrTitle = row?.WorkBarName ?? "",
            BuildTypeIcon = row?.Icon ?? "",
            QuickTitle = Spelling.Fill(row?.WorkName ?? "{0}", named),
        };
        record.SetIsEmpty(false);
        dataList.Add(record);
        return record;
    }

    private void SentRequest(int kind, int cellIndex, int id, int bagType)
    {
        var used = kind is BuildQueueType.Build or BuildQueueType.Skill
            ? Language.USE_GOVERNMENT_TIME
            : Language.USE_MILITARY_TIME;
        switch (kind, bagType)
        {
            case (BuildQueueType.Build, _):
                Ask<BuildingUpgradeRequest>().DirectUpgrade(id);
                break;
            case (BuildQueueType.Ship, _):
                Ask<ShipDirectProductRequest>().DirectProduct(id);
                break;
            case (BuildQueueType.Arms, BagType.Type.Equip):
                Ask<BagRequest>().EquipDirectProduct(id);
                break;
            case (BuildQueueType.Arms, BagType.Type.Gun):
                Ask<BagRequest>().GunDirectReceive(id);
                break;
            case (BuildQueueType.Arms, BagType.Type.Plane):
                Ask<BagRequest>().PlaneDirectProduct(id);
                break;
            case (BuildQueueType.Skill, _):
                Ask<TechnologyRequest>()
                    .DirectUp(DataPool.Instance.technologyDataMgr.GetUpgradeingType(), id);
                break;
        }

        T Ask<T>()
            where T : BaseRequest, new() =>
            new()
            {
                Owner = this,
                Always = reply => BusyBuilder.TellUsedTime(reply, used),
                OnSuccess = _ => RefreshQueue(),
            };
    }
}
