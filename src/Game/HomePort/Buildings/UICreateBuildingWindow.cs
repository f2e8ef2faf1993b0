using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The shop for buildings and ornaments. A chosen one goes to whoever opened it.</summary>
public sealed partial class UICreateBuildingWindow
    : UIWindow,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewAnimation
{
    private const float CardWidth = 220;
    private const float Gap = 5;
    private const float Rise = 324;

    public HorizontalTabelView? TableView;
    public Button? PopButton;
    public Label? BuffBuildNum;
    public Button? BtnFunction;
    public Button? BtnBuff;

    private bool OpenFirstTIme = true;
    private int m_cellType;

    /// <summary>The present tab's goods.</summary>
    public List<UIShopBuildCellData> DataList { get; private set; } = [];

    [Derived]
    public Action<int>? OnBuildAction { get; set; }

    /// <summary>A building type to begin with; 0 for none.</summary>
    [Derived]
    public int ScrollBuildType { get; set; }

    /// <summary>The player has chosen.</summary>
    public void OnBuild(int id, bool isFull)
    {
        if (isFull)
        {
            UITipUtil.ShowEx(Language.MAX_BUILD_NUMBER);
            return;
        }
        UIManager.Instance.PopWindow();
        OnBuildAction?.Invoke(id);
    }

    public void OnPop() => UIManager.Instance.PopWindow();

    public void OnClickBtnPlaceBtnFunction() => Show(Buildings);

    public void OnClickBtnBtnBuff() => Show(Ornaments);

    /// <param name="type">1 for buildings, 2 for ornaments.</param>
    public void InitData(int type)
    {
        DataList = type switch
        {
            Buildings => OfBuildings(),
            Ornaments => OfOrnaments(),
            _ => [],
        };
        TableView!.IsPlayEnterAnimation = OpenFirstTIme && ScrollBuildType == 0;
        TableView.ReloadData(false);
    }

    public void ScrollTableWithType(int buildType)
    {
        var index = DataList.FindIndex(goods => goods.BuildTypeID == buildType);
        TableView!.ScrollX = (CardWidth + Gap) * (index < 0 ? DataList.Count : index) - Gap;
    }

    /// <summary>Tells how many of the ornaments the player has.</summary>
    public void GetBuffBuildNun()
    {
        var ornaments = ConfigManager.GetInstance().OrnamentBuild().GetConfig().Keys;
        BuffBuildNum!.Text = $"{ornaments.Count(isBuildOpen)}/{ornaments.Count}";
        BuffBuildNum.Object.Parent?.SetActive(m_cellType == Ornaments);
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => DataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CardWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var card = tableView.CellLike(tableView.Object.Find("Cell")!.Get<UIBuildCell>()!);
        card.OnCellEvent = OnBuild;
        card.RefreshData(DataList[column]);
        return card;
    }

    /// <summary>The cards rise into view, one after another.</summary>
    public void HorizontalTabelViewEnter(HorizontalTabelView tableView)
    {
        if (!OpenFirstTIme)
            return;
        OpenFirstTIme = false;
        BtnBuff!.Enabled = false;
        Tween? last = null;
        foreach (var (column, card) in tableView.GetVisiableCells().OrderBy(each => each.Key))
        {
            var place = card.Object.LocalPosition;
            ((UIBuildCell)card).Appear(column * 0.05f);
            last = Tween
                .MoveLocal(card.Object, place, 0.2f)
                .From(place - new Vector3(0, Rise, 0))
                .After(column * 0.05f);
        }
        if (last == null)
            HorizontalTabelViewEnterEnd();
        else
            last.Ends(HorizontalTabelViewEnterEnd);
    }

    public void HorizontalTabelViewEnterEnd() => BtnBuff!.Enabled = m_cellType == Buildings;

    public void HorizontalTabelViewExit(HorizontalTabelView tableView) { }

    public void HorizontalTabelViewExitEnd() { }

    protected override void OnStarted()
    {
        base.OnStarted();
        PopButton.onClickAddListener(OnPop);
        TableView!.DataSource = this;
        TableView.TableViewAnimation = this;
        OnClickBtnPlaceBtnFunction();
        // A lesson may point at a building that stands further on.
        if (
            GuideDataManager.Instance.CurrentData is { ComponentName: nameof(UIBuildCell) } step
            && ScrollBuildType == 0
        )
            ScrollBuildType = step.ObjValue;
        if (ScrollBuildType != 0)
            ScrollTableWithType(ScrollBuildType);
        BtnFunction.onClickAddListener(OnClickBtnPlaceBtnFunction);
        BtnBuff.onClickAddListener(OnClickBtnBtnBuff);
    }

    /// <summary>Opens a tab; the other one can be chosen then.</summary>
    private void Show(int type)
    {
        m_cellType = type;
        var isBuildings = type == Buildings;
        SetTab(BtnFunction!, isBuildings ? "com_btn_build_02b" : "com_btn_build_02a", !isBuildings);
        SetTab(BtnBuff!, isBuildings ? "com_btn_build_01a" : "com_btn_build_01b", isBuildings);
        InitData(type);
        GetBuffBuildNun();
    }

    private static void SetTab(Button tab, string sprite, bool canBeChosen)
    {
        tab.Object.Get<Image>().SetSprite(AssetFamilyName.UICommonTypeFramTwo, sprite);
        tab.Enabled = canBeChosen;
    }
}
