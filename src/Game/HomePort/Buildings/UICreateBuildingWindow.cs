using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The shop for buildings and ornaments. A chosen one goes to whoever opened it.</summary>
public sealed class UICreateBuildingWindow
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
    public Toggle? BtnFunction;
    public Toggle? BtnBuff;

    private bool OpenFirstTIme = true;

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

    /// <param name="type">1 for buildings, 2 for ornaments.</param>
    public void InitData(int type)
    {
        DataList = type switch
        {
            BuildShopGoods.Buildings => BuildShopGoods.OfBuildings(),
            BuildShopGoods.Ornaments => BuildShopGoods.OfOrnaments(),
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
        var ornaments = BuildShopGoods.OfOrnaments();
        BuffBuildNum!.Text = $"{ornaments.Count(goods => goods.IsOpen)}/{ornaments.Count}";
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
        foreach (var (column, card) in tableView.GetVisiableCells())
        {
            var place = card.Object.LocalPosition;
            ((UIBuildCell)card).Appear(column * 0.05f);
            Tween
                .MoveLocal(card.Object, place, 0.2f)
                .From(place - new Vector3(0, Rise, 0))
                .After(column * 0.05f);
        }
    }

    public void HorizontalTabelViewEnterEnd() { }

    public void HorizontalTabelViewExit(HorizontalTabelView tableView) { }

    public void HorizontalTabelViewExitEnd() { }

    protected override void OnStarted()
    {
        base.OnStarted();
        PopButton.onClickAddListener(OnPop);
        TableView!.DataSource = this;
        TableView.TableViewAnimation = this;
        InitData(BuildShopGoods.Buildings);
        if (ScrollBuildType != 0)
            ScrollTableWithType(ScrollBuildType);
        BtnFunction!.Changed.Add(isOn =>
        {
            if (isOn)
                InitData(BuildShopGoods.Buildings);
        });
        BtnBuff!.Changed.Add(isOn =>
        {
            if (isOn)
                InitData(BuildShopGoods.Ornaments);
        });
        GetBuffBuildNun();
    }
}
