using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// Places the buildings of an island that has become another kind, one after another, and then settles the change. The
/// player may take some of them into his own hand.
/// </summary>
public sealed class UIMainChangeIslandWindow : UIWindow, IHorizontalTabelViewDataSource
{
    private const float SecondsEach = 0.5f;

    public HorizontalTabelView? m_tableView;

    /// <summary>Places all that are left.</summary>
    public Button? m_AutoBtn;

    /// <summary>Pays for an island that was arranged by hand.</summary>
    public Button? m_btnSave;

    public Label? m_refreshTxt;
    public UIMainEnterEditorIslandTopControl? topControl;

    private readonly List<int> m_originBuildList = [];
    private readonly List<int> m_buildList = [];

    /// <summary>The one that is being placed.</summary>
    private int m_curBuildId;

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
        m_buildList.AddRange(buildIds);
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
            OnButtonPopEvent
        );

    /// <summary>Finds places for all buildings that are left.</summary>
    public void OnButtonBack() => StartRoutine(DelaySetBuild());

    /// <summary>Gives the player a building to place.</summary>
    public void OnBuildItemClicked(int buildId)
    {
        if (!Main.GetCreateBuildActive())
        {
            StopRoutines();
            m_curBuildId = buildId;
            m_AutoBtn!.Object.SetActive(false);
        }
        OnReCreateBuild?.Invoke(buildId);
    }

    /// <summary>The building stands.</summary>
    public void BuildComplete()
    {
        m_buildList.Remove(m_curBuildId);
        BuildCancel();
        m_btnSave!.Object.SetActive(m_buildList.Count == 0);
    }

    /// <summary>The building still needs a place.</summary>
    public void BuildCancel()
    {
        m_AutoBtn!.Object.SetActive(m_buildList.Count > 0);
        m_tableView!.ReloadData();
    }

    /// <summary>Leaves the island as it was.</summary>
    public void OnButtonPopEvent()
    {
        StopRoutines();
        PopEvent?.Invoke(ChangeIslandID);
        UIManager.Instance.PopWindow(this);
    }

    public void OnSaveButtonClicked()
    {
        var question = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, "UIChangeIslandSaveConfirm", false)
            ?.Get<UIChangeIslandConfirmWindow>();
        question?.OnConfirmClick = Settle;
        question?.OnCanceClick = OnButtonPopEvent;
    }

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
        cell.OnBuildItemClick = OnBuildItemClicked;
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_refreshTxt!.SetValue(Const.ISLAND_CHANGE_DIAMOND);
        topControl!.OnPopEvent = GiveUpIslandEditor;
        m_tableView!.DataSource = this;
        m_tableView.ReloadData();
        m_AutoBtn.onClickAddListener(OnButtonBack);
        m_btnSave.onClickAddListener(OnSaveButtonClicked);
        m_btnSave!.Object.SetActive(false);
        OnButtonBack();
    }

    private UIMainWindow Main => Object.World.FindFirst<UIMainWindow>()!;

    private IEnumerator DelaySetBuild()
    {
        DebugHelp.LogApp("Island Auto Create Build:{0}", m_buildList.Count);
        // It needs the most room.
        var airport = DataPool.Instance.buildDataMgr.GetBuildId(BUILD_TYPE.AIRPORT);
        if (m_buildList.Remove(airport))
            m_buildList.Insert(0, airport);
        while (m_buildList.Count > 0)
        {
            m_AutoBtn!.Object.SetActive(false);
            yield return Wait.Seconds(SecondsEach);
            m_curBuildId = m_buildList[0];
            OnAutoCreateBuild?.Invoke(m_curBuildId);
            if (Main.IsCreateBuildOk())
                continue;
            OnButtonPopEvent();
            yield break;
        }
        Settle();
    }

    private void Settle()
    {
        UITipUtil.ShowEx(Language.ISLAND_ChangSucceed);
        ConfirmPlayerCostDiamond();
        UIManager.Instance.PopWindow(this);
    }
}

/// <summary>A building that still needs a place.</summary>
public sealed class UIMainChangeIslandCell : HorizontalTabelViewCell
{
    public Label? buildLv;
    public Label? buildName;
    public Image? buildIcon;
    public Button? btnClick;

    [Derived]
    public Action<int>? OnBuildItemClick { get; set; }

    [Derived]
    public int BuildID
    {
        get;
        set
        {
            field = value;
            var level = DataPool.Instance.buildDataMgr.GetBuildLvById(value);
            var type = DataPool.Instance.buildDataMgr.GetBuildItemById(value)?.Type ?? 0;
            var ornament = ConfigManager.GetInstance().OrnamentBuild().GetItem(type);
            buildLv!.Text = ornament == null ? LevelText.Short(level) : "";
            buildName!.Text = ornament?.BuildName ?? ConfigBuildService.Instance.GetBuildName(type);
            buildIcon.SetSprite(
                AssetFamilyName.ATLAS_SHOPBUILD,
                ornament?.Icon ?? ConfigBuildService.Instance.GetBuildInfo(type)?.Icon ?? ""
            );
        }
    }

    protected override void OnStarted() =>
        btnClick.onClickAddListener(() => OnBuildItemClick?.Invoke(BuildID));
}

public sealed class UIMainEnterEditorIslandTopControl : UITopPanelTempBase;
