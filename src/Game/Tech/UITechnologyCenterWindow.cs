/*
 * Shows the technology trees as a row of cards, with the running research beside them. OnCreated
 * loads the cards in their sort order and reads the institute's level; the table then asks this
 * window for each cell. A tap on a card comes back as the tree's id to OnCellAction, which pushes
 * the window of that tree. OnTechnologyChange reaches both this window, which refreshes the
 * research panel, and each started card, which refreshes its own mark.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>The institute: a card for each tree of technologies, and the way to the skills of fights.</summary>
public sealed class UITechnologyCenterWindow : UIAnimationWindow, IHorizontalTabelViewDataSource
{
    private const float CardWidth = 270;

    public HorizontalTabelView? TableView;
    public UITechnologyCenterCell? TableViewCell;
    public UITechnologyCenterDevelopment? Development;

    /// <summary>Leads to the skills of fights.</summary>
    public Button? BtnSkills;

    /// <summary>
    /// The cards in display order, by SortNum; a column of the table is an index into this list.
    /// </summary>
    private readonly List<ConfigItemTechnologyList> DataList = [];
    private int BuildLv;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnTechnologyChange, this);
    }

    /// <summary>
    /// Called by the notification and once by OnCreated, so the panel is right before any change
    /// arrives.
    /// </summary>
    public void OnTechnologyChange() =>
        Development!.Init(DataPool.Instance.technologyDataMgr.UpgradeingTechnology);

    /// <summary>Opens the window of a tree.</summary>
    public void OnCellAction(int index)
    {
        // The index is the Id of the config row, not the column of the card, so sorting the cards
        // anew doesn't change which window opens. An id that isn't listed here gives null and
        // opens nothing.
        var window = index switch
        {
            TechnologyType.Tactics => "UITechnologyTacticsTree",
            TechnologyType.Government => "UITechnologyGovernmentTree",
            TechnologyType.AircraftCarrier => "UITechnologyAircraftCarrierTree",
            TechnologyType.War => "UITechnologyBattleShipTree",
            TechnologyType.Cruise => "UITechnologyCruiserTree",
            TechnologyType.Chaser => "UITechnologyChaserTree",
            _ => null,
        };
        if (window != null)
            UIManager.Instance.PushWindow(AssetFamilyName.UITACTICALCENTER, window);
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => DataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CardWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(TableViewCell!);
        var row = DataList[column];
        cell.ClickAction = OnCellAction;
        // The row's Id goes in as the index, because the card hands it back to OnCellAction. A
        // tree that opens at level 5 is locked at level 4 and free at 5.
        cell.SetInfo(
            row.Id,
            row.Name,
            AssetLoader.Instance.LoadBackGroundSprite(row.Icon),
            BuildLv < row.Opening_condition,
            row
        );
        return cell;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TableView!.DataSource = this;
        DataList.AddRange(
            ConfigManager
                .GetInstance()
                .TechnologyList()
                .GetConfig()
                .Values.OrderBy(row => row.SortNum)
        );
        OnTechnologyChange();
        // Read only here, so the locks go by the level that the institute had when the window was
        // created.
        BuildLv = DataPool.Instance.buildDataMgr.GetTechCenterLv();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnSkills.onClickAddListener(() =>
            UIManager.Instance.PushWindow(AssetFamilyName.UITACTICALCENTER, "UITacticalCenter")
        );
    }
}

/// <summary>The card of a tree.</summary>
public sealed class UITechnologyCenterCell : HorizontalTabelViewCell
{
    public Image? Bg;
    public Image? Lock;
    public Label? Name;
    public Label? Unlock_tip;
    public Button? CellBtn;
    public Image? inResearch;

    /// <summary>Tells lessons which tree this is.</summary>
    [Derived]
    public int tech_type { get; private set; }

    [Derived]
    public int Index { get; private set; }

    [Derived]
    public Action<int>? ClickAction { get; set; }

    [Derived]
    public string GetName => Name!.Text;

    public void SetInfo(
        int index,
        string name,
        Sprite? bgSprite,
        bool isLock,
        ConfigItemTechnologyList configData
    )
    {
        // Both hold the tree's id: tech_type is compared with the running research, and Index goes
        // to ClickAction.
        tech_type = Index = index;
        Name!.Text = name;
        Bg.SetSprite(bgSprite);
        Lock!.Object.SetActive(isLock);
        Unlock_tip!.Object.SetActive(isLock);
        // Set for open trees too, where the label is hidden.
        Unlock_tip.Text = Localization.Instance.GetStringFormat(
            Language.TECH_UNLOCK_TIP,
            configData.Opening_condition
        );
        // This is what keeps a locked tree shut, as neither OnClick nor OnCellAction looks at the
        // lock.
        CellBtn!.IsInteractable = !isLock;
        // The mark depends on tech_type, so it has to be worked out again after that was set, or a
        // card given another tree would keep the old mark.
        OnTechnologyChange();
    }

    /// <summary>
    /// The mark shows on the card whose id is the type of the running research.
    /// </summary>
    public void OnTechnologyChange() =>
        inResearch!.Object.SetActive(
            DataPool.Instance.technologyDataMgr.GetUpgradeingType() == tech_type
        );

    public void OnClick() => ClickAction?.Invoke(Index);

    protected override void OnStarted()
    {
        CellBtn.onClickAddListener(OnClick);
        // The card listens for itself, as the window's own handler doesn't touch the cards.
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnTechnologyChange, this);
    }
}

/// <summary>The top bar of the institute's windows, with all that research costs.</summary>
public sealed class UITacticalCenterTopControl : UITopPanelTempBase
{
    /// <summary>
    /// The order here is the order in which the counters are listed.
    /// </summary>
    protected override int[] Counters =>
        [RES_TYPE.GOLD, RES_TYPE.OIL, RES_TYPE.STEEL, RES_TYPE.ALUMINUM, RES_TYPE.DIAMOND];
}
