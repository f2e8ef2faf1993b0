using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// The world map's index: the open campaign islands, the resource islands with the sum of what the player's yield, and the
/// rivals. Each entry leads the view to its island.
/// </summary>
public sealed class UIResIslandIndexWindow : Component, ITableViewDataSource
{
    private const float RowHeight = 56;
    private const float SumHeight = 226;

    /// <summary>The stage whose victory opens an island's hard form.</summary>
    private const int OpensHard = 5;

    private static readonly CellSlide FromBelow = new(new Vector3(0, -500, 0), 0.2f);

    public Label? Title;
    public TableView? List;
    public Button? m_CloseBtn;

    /// <summary>The models of the rows.</summary>
    public UIResIslandIndexBattleCell? m_BattleCell;
    public UIResIslandIndexIslandCell? m_ResislandCell;
    public UIResIslandIndexStatisticalCell? m_ResislandStatscalCell;
    public UIResIslandIndexPVPCell? m_PVPCell;

    /// <summary>Says how many islands others hold.</summary>
    public Label? AnnounceCell;

    /// <summary>The two forms of the campaigns.</summary>
    public SceneObject? Modes;
    public Button? btnNomal;
    public Button? btnHard;

    private List<ConfigItemCarbonUi> m_CarbonList = [];
    private List<ResIslandItemData> underAttackIslands = [];
    private ILookup<int, ResIslandItemData> palyerIslands = Array
        .Empty<ResIslandItemData>()
        .ToLookup(_ => 0);

    /// <summary>The next of the player's islands to fly to; all resources share it.</summary>
    private int currentResIndex;

    /// <summary>A <see cref="TabType"/>; the one that was shown last while the panel is closed.</summary>
    [Derived]
    public int GetMCurTab { get; private set; } = TabType.BATTLE;

    private static bool IsHard => ResIslandParams.Instance.carbonDiffMode == 1;

    private List<ConfigItemCarbonUi> Open =>
        Object.World.FindFirst<ResIslandCarbonLoader>()?.GetOpenCarbonUiList ?? [];

    private static List<PvpIslandItemData> Rivals =>
        DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem;

    /// <summary>Shows a page, or closes the panel when it shows that one already.</summary>
    public void Toggle(int tab, string title)
    {
        var isShown = Object.IsActive && GetMCurTab == tab;
        Object.SetActive(!isShown);
        GetMCurTab = tab;
        if (isShown)
            return;
        Title!.Text = title;
        Modes!.SetActive(tab == TabType.BATTLE);
        AnnounceCell!.Object.SetActive(tab == TabType.ISLAND);
        if (tab == TabType.BATTLE)
            RefreshPvePanel();
        else if (tab == TabType.ISLAND)
            InitIslandInfo();
        List!.dataSource ??= this;
        List.ReloadData();
        List.scrollY = 0;
        if (tab == TabType.BATTLE)
            FromBelow.Enter(List.List);
    }

    public int GetNumberOfRowsForTableView(TableView tableView) =>
        GetMCurTab switch
        {
            TabType.BATTLE => m_CarbonList.Count,
            TabType.ISLAND => underAttackIslands.Count + 1,
            _ => Rivals.Count,
        };

    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        GetMCurTab == TabType.ISLAND && row == underAttackIslands.Count ? SumHeight : RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        switch (GetMCurTab)
        {
            case TabType.BATTLE:
                var island = m_CarbonList[row];
                var battle = tableView.CellLike(m_BattleCell!);
                battle.Show(row + 1, island, IsHard);
                battle.OnTaskItemClick = () => MoveTo(island.Model);
                return battle;
            case TabType.ISLAND when row < underAttackIslands.Count:
                var taken = underAttackIslands[row];
                var cell = tableView.CellLike(m_ResislandCell!);
                cell.Show(taken);
                cell.OnTaskItemClick = () => MoveTo(taken.Row!.Model);
                return cell;
            case TabType.ISLAND:
                var sum = tableView.CellLike(m_ResislandStatscalCell!);
                sum.Show(palyerIslands);
                sum.OnTaskItemClick = OnStaticResislandItemButtonClicked;
                return sum;
            default:
                var rival = Rivals[row];
                var raid = tableView.CellLike(m_PVPCell!);
                raid.Show(rival);
                raid.OnTaskItemClick = () =>
                    MoveTo(
                        ConfigManager.GetInstance().PvpIsland().GetItem(rival.PvpIslandType)?.Model
                    );
                return raid;
        }
    }

    /// <summary>Flies to the next of the player's islands that yield a resource.</summary>
    public void OnStaticResislandItemButtonClicked(int resource)
    {
        var islands = palyerIslands[resource].ToList();
        if (islands.Count == 0)
            return;
        var at = currentResIndex < islands.Count ? currentResIndex : 0;
        MoveTo(islands[at].Row!.Model);
        currentResIndex = at + 1;
    }

    protected override void OnStarted()
    {
        m_CloseBtn.onClickAddListener(() => Object.SetActive(false));
        btnNomal.onClickAddListener(() => ChangeMode(0));
        btnHard.onClickAddListener(() => ChangeMode(1));
    }

    private void ChangeMode(int mode)
    {
        ResIslandParams.Instance.carbonDiffMode = mode;
        RefreshPvePanel();
        List!.ReloadData();
    }

    /// <summary>The hard form of an island opens with its sixth stage; with a single island there is none yet.</summary>
    private void RefreshPvePanel()
    {
        m_CarbonList = [.. Open.OrderBy(island => island.Id)];
        var hasHard = m_CarbonList.Count > 1;
        if (IsHard && hasHard && !IsHardOpen(m_CarbonList[^1]))
            m_CarbonList.RemoveAt(m_CarbonList.Count - 1);
        btnNomal!.IsInteractable = hasHard && IsHard;
        btnHard!.IsInteractable = hasHard && !IsHard;
        btnHard.Object.Find("Lock")?.SetActive(!hasHard);
        btnNomal.Object.Find("Image")?.SetActive(!IsHard);
        btnHard.Object.Find("Image")?.SetActive(IsHard);
    }

    private static bool IsHardOpen(ConfigItemCarbonUi island) =>
        island.CarbonOrder?[OpensHard] is { } stage
        && DataPool.Instance.carbonDataMgr.IsComplete(stage.ToInt32());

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

    private void MoveTo(string? island)
    {
        if (island != null)
            Object.GetInParents<UIResIslandMainWindow>()?.FlyTo($"Ocean/Building/{island}", 1.5f);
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
