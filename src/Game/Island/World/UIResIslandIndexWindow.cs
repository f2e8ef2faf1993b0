using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// The world map's index, a page each: the open campaign islands, the resource islands with the sum of what the player's
/// yield, the rivals, and the expeditions, which have no tab. Each entry leads the view to its island.
/// </summary>
public sealed class UIResIslandIndexWindow : UIWindow, ITableViewDataSource, ITabelViewAnimation
{
    private const float RowHeight = 70;
    private const float IslandHeight = 55.5f;
    private const float SumHeight = 262;
    private const float FlightSeconds = 1.5f;

    /// <summary>The stage whose victory opens an island's hard form.</summary>
    private const int OpensHard = 5;

    /// <summary>The resources of the sum's lines.</summary>
    private static readonly int[] lines =
    [
        ResourceIslandInfo.ResouceType.Gold,
        ResourceIslandInfo.ResouceType.Oil,
        ResourceIslandInfo.ResouceType.Aluminum,
        ResourceIslandInfo.ResouceType.Steel,
    ];

    private static readonly CellSlide FromBelow = new(new Vector3(0, -500, 0), 0.2f);

    public Button? m_TabForBattle;
    public Button? m_TabForIsland;
    public Button? m_TabForPVP;
    public SceneObject? m_PageForBattle;
    public SceneObject? m_PageForIsland;
    public SceneObject? m_PageForPVP;
    public SceneObject? m_PageForExpedition;
    public TableView? m_TVForBattle;
    public TableView? m_TVForIsland;
    public TableView? m_TVForPVP;
    public TableView? m_TVForExpedition;

    /// <summary>The models of the rows.</summary>
    public UIResIslandIndexBattleCell? m_BattleCell;
    public UIResIslandIndexIslandCell? m_ResislandCell;
    public UIResIslandIndexStatisticalCell? m_ResislandStatscalCell;
    public UIResIslandIndexPVPCell? m_PVPCell;
    public UIResIslandIndexExpeditionCell? m_ExpeditionCell;

    public Button? m_CloseBtn;

    /// <summary>Says how many islands others hold.</summary>
    public Label? AnnounceCell;

    /// <summary>The two forms of the campaigns.</summary>
    public Button? btnNomal;
    public Button? btnHard;

    private List<ConfigItemCarbonUi> m_CarbonList = [];
    private List<ConfigItemExpedition> m_ExpeditionList = [];
    private List<ResIslandItemData> underAttackIslands = [];
    private ILookup<int, ResIslandItemData> palyerIslands = Array
        .Empty<ResIslandItemData>()
        .ToLookup(_ => 0);

    /// <summary>The island to which it has led last.</summary>
    private string shown = "";

    /// <summary>The base that opens once the view is there.</summary>
    private string awaited = "";

    /// <summary>The next of the player's islands to fly to; all resources share it.</summary>
    private int currentResIndex;

    /// <summary>A <see cref="TabType"/>; the one that was shown last while the panel is closed.</summary>
    [Derived]
    public int GetMCurTab { get; private set; } = TabType.BATTLE;

    /// <summary>The form of the campaigns: 0 normal, 1 hard.</summary>
    private static int currentMode
    {
        get => ResIslandParams.Instance.carbonDiffMode;
        set => ResIslandParams.Instance.carbonDiffMode = value;
    }

    private List<ConfigItemCarbonUi> Open =>
        Object.World.FindFirst<ResIslandCarbonLoader>()?.GetOpenCarbonUiList ?? [];

    private static List<PvpIslandItemData> Rivals =>
        DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem;

    public override bool IsCollide() => false;

    public void OnTabBattleButtonClicked() => ToggleTab(TabType.BATTLE);

    public void OnTabIslandButtonClicked() => ToggleTab(TabType.ISLAND);

    public void OnTabPvPButtonClicked() => ToggleTab(TabType.PVP);

    public void OnTabExpeditionButtonClicked() => ToggleTab(TabType.EXPEDITION);

    /// <summary>Shows a page with what there is now.</summary>
    public void ToggleTab(int tab)
    {
        GetMCurTab = tab;
        SetTabSelected(m_TabForBattle!, tab == TabType.BATTLE);
        SetTabSelected(m_TabForIsland!, tab == TabType.ISLAND);
        SetTabSelected(m_TabForPVP!, tab == TabType.PVP);
        m_PageForBattle!.SetActive(tab == TabType.BATTLE);
        m_PageForIsland!.SetActive(tab == TabType.ISLAND);
        m_PageForPVP!.SetActive(tab == TabType.PVP);
        m_PageForExpedition!.SetActive(tab == TabType.EXPEDITION);
        if (tab == TabType.BATTLE)
            InitBattleInfo();
        else if (tab == TabType.ISLAND)
            InitIslandInfo();
        else if (tab == TabType.EXPEDITION)
            InitExpeditionInfo();
        RefreshTableView(tab);
    }

    public void SetTabSelected(Button tab, bool selected)
    {
        tab.IsInteractable = !selected;
        tab.Object.Find("Bg_Hightlight")!.SetActive(selected);
        tab.Object.Find("Text_Hightlight")!.SetActive(selected);
        tab.Object.Find("Text")!.SetActive(!selected);
    }

    public void RefreshTableView(int tab)
    {
        var list = tab switch
        {
            TabType.BATTLE => m_TVForBattle,
            TabType.ISLAND => m_TVForIsland,
            TabType.PVP => m_TVForPVP,
            TabType.EXPEDITION => m_TVForExpedition,
            _ => null,
        };
        if (list == null)
            return;
        list.dataSource ??= this;
        list.ReloadData();
    }

    public void OnCloseButtonClicked() => Object.SetActive(false);

    public void OnbtnNomalClick() => ChangeMode(0);

    public void OnbtnHardClick() => ChangeMode(1);

    /// <summary>With a single island there is no hard form yet.</summary>
    public void CheckHardModeState()
    {
        var hasHard = Open.Count > 1;
        btnNomal!.IsInteractable = hasHard && currentMode == 1;
        btnHard!.IsInteractable = hasHard && currentMode == 0;
        btnHard.Object.Find("lock")!.SetActive(!hasHard);
        Mark(btnNomal, currentMode == 0, "5CF793");
        Mark(btnHard, currentMode == 1, "F47878");
    }

    /// <summary>Whether all stages of an island are cleared, in the form that is shown.</summary>
    public bool HasOccupied(ConfigItemCarbonUi area) => Cleared(area) == Stages(area).Count;

    public int GetNumberOfRowsForTableView(TableView tableView) =>
        tableView == m_TVForBattle ? m_CarbonList.Count
        : tableView == m_TVForIsland ? underAttackIslands.Count + 1
        : tableView == m_TVForExpedition ? m_ExpeditionList.Count
        : Rivals.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        tableView != m_TVForIsland ? RowHeight
        : row < underAttackIslands.Count ? IslandHeight
        : SumHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        if (tableView == m_TVForBattle)
            return BattleCell(row);
        if (tableView == m_TVForExpedition)
            return ExpeditionCell(row);
        if (tableView == m_TVForPVP)
        {
            var raid = tableView.CellLike(m_PVPCell!);
            raid.SetPlayerInfo(Rivals[row].EnemyName ?? "", Rivals[row].EnemyLv);
            (raid.RowIndex, raid.OnTaskItemClick) = (row, OnPvPItemButtonClicked);
            return raid;
        }
        if (row < underAttackIslands.Count)
            return IslandCell(row);
        var sum = tableView.CellLike(m_ResislandStatscalCell!);
        sum.OnTaskItemClick = OnStaticResislandItemButtonClicked;
        foreach (var (line, resource) in lines.Index())
        {
            var own = palyerIslands[resource].ToList();
            sum.ResourcesCanculate(line, own.Count, own.Sum(Hourly));
        }
        return sum;
    }

    public void TabelViewEnter(TableView tableView) => FromBelow.Enter(tableView.List);

    public void TableViewExit(TableView tableView) { }

    public void OnBattleItemButtonClicked(int row)
    {
        if (row < m_CarbonList.Count)
            MoveTo(m_CarbonList[row].Model);
    }

    public void OnResislandItemButtonClicked(int row)
    {
        if (row < underAttackIslands.Count)
            MoveTo(underAttackIslands[row].Row!.Model);
    }

    public void OnPvPItemButtonClicked(int row)
    {
        var places = ConfigManager.GetInstance().PvpIsland();
        if (row < Rivals.Count && places.GetItem(Rivals[row].PvpIslandType) is { } place)
            MoveTo(place.Model);
    }

    /// <summary>Flies to a base, and goes on to its fleet where there is something to do.</summary>
    public void OnExpeditionItemButtonClicked(int row)
    {
        if (row >= m_ExpeditionList.Count)
            return;
        var expedition = m_ExpeditionList[row];
        MoveTo(expedition.Model);
        awaited = UIExpeditionManager.IsExpeditionUICanBeOpenByBaseId(expedition.Id)
            ? expedition.Model
            : "";
        if (awaited != "")
            CallLater(nameof(EnterAwaited), FlightSeconds);
    }

    /// <summary>The player may have chosen something else on the way, or opened a window over the map.</summary>
    public void EnterAwaited()
    {
        if (
            awaited != ""
            && awaited == shown
            && Object.IsActiveInTree
            && UIManager.Instance.GetTopWindowSceneObject()
                == Object.GetInParents<UIResIslandMainWindow>()?.Object
        )
            MoveTo(awaited);
    }

    /// <summary>Flies to the next of the player's islands that yield a resource.</summary>
    public void OnStaticResislandItemButtonClicked(int resourceType)
    {
        var islands = palyerIslands[resourceType].ToList();
        if (islands.Count == 0)
            return;
        var at = currentResIndex < islands.Count ? currentResIndex : 0;
        MoveTo(islands[at].Row!.Model);
        currentResIndex = at + 1;
    }

    /// <summary>Flies to an island. Whoever asks for the same one again wants to enter it.</summary>
    public void MoveTo(string islandName)
    {
        var path = $"Ocean/Building/{islandName}";
        if (islandName == shown && Object.World.Find(path) is { } island)
        {
            shown = "";
            foreach (var loader in Object.World.FindAll<MapLoader>())
                loader.Enter(island);
            return;
        }
        shown = islandName;
        Object.GetInParents<UIResIslandMainWindow>()?.FlyTo(path, FlightSeconds);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_TVForBattle!.TableViewAnimation = this;
        m_TVForBattle.IsPlayEnterAnimation = true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_TabForBattle.onClickAddListener(OnTabBattleButtonClicked);
        m_TabForIsland.onClickAddListener(OnTabIslandButtonClicked);
        m_TabForPVP.onClickAddListener(OnTabPvPButtonClicked);
        m_CloseBtn.onClickAddListener(OnCloseButtonClicked);
        btnNomal.onClickAddListener(OnbtnNomalClick);
        btnHard.onClickAddListener(OnbtnHardClick);
    }

    private static List<int> Stages(ConfigItemCarbonUi area) =>
        [
            .. (currentMode == 1 ? area.HardCarbonOrder : area.CarbonOrder)
                .Elements()
                .Select(stage => stage.ToInt32()),
        ];

    private static int Cleared(ConfigItemCarbonUi area) =>
        Stages(area).Count(DataPool.Instance.carbonDataMgr.IsComplete);

    private static int Hourly(ResIslandItemData island) => island.Row!.Production * 60;

    private UIResIslandIndexBattleCell BattleCell(int row)
    {
        var area = m_CarbonList[row];
        var cell = m_TVForBattle!.CellLike(m_BattleCell!);
        (cell.RowIndex, cell.OnTaskItemClick) = (row, OnBattleItemButtonClicked);
        (cell.hardMode, cell.ISSelect) = (currentMode, false);
        cell.HasOccupied = HasOccupied(area);
        cell.CanbonName = area.Name;
        cell.SetBattleNumber(row + 1);
        cell.SetCurentProgressNum(Cleared(area) + 1);
        cell.SetCorbonColor();
        return cell;
    }

    private UIResIslandIndexIslandCell IslandCell(int row)
    {
        var island = underAttackIslands[row];
        var cell = m_TVForIsland!.CellLike(m_ResislandCell!);
        (cell.RowIndex, cell.OnTaskItemClick) = (row, OnResislandItemButtonClicked);
        cell.ResouceType = island.Row!.ResType;
        cell.ReduceProduction = Hourly(island).ToString(CultureInfo.InvariantCulture);
        cell.ResIslandName =
            island.OccupantId == 0 ? island.Row.Name : $"{island.Row.Name} · {island.OccupantName}";
        return cell;
    }

    private UIResIslandIndexExpeditionCell ExpeditionCell(int row)
    {
        var expedition = m_ExpeditionList[row];
        var cell = m_TVForExpedition!.CellLike(m_ExpeditionCell!);
        (cell.RowIndex, cell.OnTaskItemClick) = (row, OnExpeditionItemButtonClicked);
        cell.ISSelect = false;
        cell.SetExpeditionBaseName(expedition.ExpeditionName);
        cell.SetExpeditionBaseLevel(expedition.ExpeditionLv);
        cell.SetExpeditionBaseState(UIExpeditionManager.GetExpeditionStateByBaseId(expedition.Id));
        return cell;
    }

    private static void Mark(Button form, bool isChosen, string color)
    {
        form.Object.Find("Image")!.SetActive(isChosen);
        form.Object.Find("Text")!.Get<Label>()!.Color = GeneralUtils.HtmlStringToColor(
            isChosen ? color : "969696"
        );
    }

    private void ChangeMode(int mode)
    {
        currentMode = mode;
        RefreshPvePanel();
    }

    private void RefreshPvePanel()
    {
        InitBattleInfo();
        RefreshTableView(TabType.BATTLE);
    }

    /// <summary>The hard form of the last island opens with its sixth stage.</summary>
    private void InitBattleInfo()
    {
        m_CarbonList = [.. Open.OrderBy(island => island.Id)];
        if (currentMode == 1 && m_CarbonList.Count > 1 && !IsHardOpen(m_CarbonList[^1]))
            m_CarbonList.RemoveAt(m_CarbonList.Count - 1);
        CheckHardModeState();
    }

    private static bool IsHardOpen(ConfigItemCarbonUi island) =>
        island.CarbonOrder?[OpensHard] is { } stage
        && DataPool.Instance.carbonDataMgr.IsComplete(stage.ToInt32());

    private void InitExpeditionInfo() =>
        m_ExpeditionList = [
            .. ConfigManager
                .GetInstance()
                .Expedition()
                .GetConfig()
                .Values.Where(row => UIExpeditionManager.IsExpeditionOpenByBaseId(row.Id))
                .OrderBy(row => row.Id),
        ];

    private void InitIslandInfo()
    {
        var islands = DataPool
            .Instance.resIslandDataMgr.ListResIslandItem.Where(island => island.Row != null)
            .ToList();
        underAttackIslands = islands.FindAll(island => !island.IsMine);
        palyerIslands = islands
            .Where(island => island.IsMine)
            .ToLookup(island => island.Row!.ResType);
        var texts = Localization.Instance;
        AnnounceCell!.Text =
            underAttackIslands.Count == 0
                ? texts.GetString(Language.RESISLAND_NOATTACKED_ISLAND)
                : texts.GetStringFormat(
                    Language.RESISLAND_ATTACKED_ISLAND,
                    underAttackIslands.Count
                );
    }

    public static class TabType
    {
        public const int UNKNOWN = 0;
        public const int BATTLE = 1;
        public const int ISLAND = 2;
        public const int ISLANDStical = 3;
        public const int PVP = 4;
        public const int EXPEDITION = 5;
    }
}
