using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Places the buildings of an island that has become another kind, one after another, and then settles the change.</summary>
public sealed class UIMainChangeIslandWindow : UIWindow, IHorizontalTabelViewDataSource
{
    private const float SecondsEach = 0.5f;

    public HorizontalTabelView? m_tableView;
    public Button? m_AutoBtn;
    public Label? m_refreshTxt;
    public UIMainEnterEditorIslandTopControl? topControl;

    private readonly List<int> m_originBuildList = [];
    private readonly List<int> m_buildList = [];

    [Derived]
    public int ChangeIslandID { get; set; }

    [Derived]
    public Action<int>? OnReCreateBuild { get; set; }

    [Derived]
    public Action<int>? OnAutoCreateBuild { get; set; }

    [Derived]
    public Action<int, List<int>>? OnChangeIslandComplete { get; set; }

    /// <summary>The change is given up.</summary>
    [Derived]
    public Action<int>? PopEvent { get; set; }

    public override bool IsCollide() => false;

    public void AddReBuildList(IReadOnlyList<int> buildIds)
    {
        m_buildList.Clear();
        m_originBuildList.Clear();
        // An airport needs most room.
        var airports = buildIds.Where(IsAirport).ToList();
        m_buildList.AddRange([.. airports, .. buildIds.Except(airports)]);
        m_originBuildList.AddRange(buildIds);
    }

    /// <summary>Settles the change with the server.</summary>
    public void ConfirmPlayerCostDiamond() =>
        OnChangeIslandComplete?.Invoke(ChangeIslandID, m_originBuildList);

    /// <summary>Asks whether the island shall stay as it was.</summary>
    public void GiveUpIslandEditor() =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Localization.Instance.GetString(Language.GIVE_UP_EDITOR_ISLAND),
            GiveUp
        );

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => m_buildList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => 120;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIMainChangeIslandCell>()!
        );
        cell.BuildID = m_buildList[column];
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_refreshTxt!.Text = Const.ISLAND_CHANGE_DIAMOND.ToString(CultureInfo.InvariantCulture);
        topControl!.OnPopEvent = GiveUpIslandEditor;
        m_tableView!.DataSource = this;
        m_tableView.ReloadData();
        StartRoutine(PlaceAll());
    }

    private static bool IsAirport(int buildId) =>
        DataPool.Instance.buildDataMgr.GetBuildItemById(buildId)?.Type == BUILD_TYPE.AIRPORT;

    private IEnumerator PlaceAll()
    {
        DebugHelp.LogApp("Island Auto Create Build:{0}", m_buildList.Count);
        var main = Object.World.FindFirst<UIMainWindow>()!;
        while (m_buildList.Count > 0)
        {
            yield return Wait.Seconds(SecondsEach);
            OnAutoCreateBuild?.Invoke(m_buildList[0]);
            if (!main.IsCreateBuildOk())
            {
                GiveUp();
                yield break;
            }
            m_buildList.RemoveAt(0);
            m_tableView!.ReloadData();
        }
        UITipUtil.ShowEx(Language.ISLAND_ChangSucceed);
        ConfirmPlayerCostDiamond();
        UIManager.Instance.PopWindow(this);
    }

    private void GiveUp()
    {
        StopRoutines();
        PopEvent?.Invoke(ChangeIslandID);
        UIManager.Instance.PopWindow(this);
    }
}

/// <summary>A building that still needs a place.</summary>
public sealed class UIMainChangeIslandCell : HorizontalTabelViewCell
{
    public Label? buildLv;
    public Label? buildName;
    public Image? buildIcon;

    [Derived]
    public int BuildID
    {
        get;
        set
        {
            field = value;
            var level = DataPool.Instance.buildDataMgr.GetBuildLvById(value);
            var type = DataPool.Instance.buildDataMgr.GetBuildItemById(value)?.Type ?? 0;
            buildLv!.Text = $"Lv.{level}";
            buildName!.Text = ConfigBuildService.Instance.GetBuildName(type);
            buildIcon.SetSprite(
                AssetFamilyName.ATLAS_SHOPBUILD,
                ConfigBuildService.Instance.GetBuildInfo(type)?.Icon ?? ""
            );
        }
    }
}

public sealed class UIMainEnterEditorIslandTopControl : UITopPanelTempBase;
