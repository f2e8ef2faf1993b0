/*
 * Fills a grid with the products of one level and opens the details of the one tapped. SetData
 * swaps the list and reloads, whereupon the grid asks this component for counts, sizes and cells.
 * Each cell carries its place in DataList, and a tap brings that number back to OnCellClick.
 */
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>What a level can make; a tap tells all about one.</summary>
public sealed class UIFactoryProbabilityGridViewControl : Component, IGridViewDataSource
{
    private const int Columns = 4;
    private const float RowHeight = 128;
    private const float Gap = 31;

    public GridView? GridView;

    private List<ProbabilityGridViewCellData> DataList = [];
    private UIProbabilityGridViewCell? GridCell;

    public void SetData(List<ProbabilityGridViewCellData> list)
    {
        // The list must be in place before the reload, which reads its count and entries.
        DataList = list;
        GridView!.ReloadData();
    }

    public int GetTheNumberOfGridView(GridView gridView) => DataList.Count;

    public int GetTheNumberOfColumn(GridView gridView) => Columns;

    public float GetHigthForInGridView(GridView gridView, int index) => RowHeight;

    public float GetCellSpacing(GridView gridView, int index) => Gap;

    public GridViewCell GetCellForInGridView(GridView gridView, int index)
    {
        // Each cell is a fresh clone of the template "Cell", switched on here because the clone
        // takes over the template's active state.
        var made = GridCell!.Object.Clone(gridView.Object).Get<UIProbabilityGridViewCell>()!;
        made.Object.SetActive(true);
        made.SetInfo(DataList[index]);
        made.SetIndex(index);
        made.ClickAction = OnCellClick;
        return made;
    }

    public void OnCellClick(int index)
    {
        // Show is tested first, so an entry without details opens no panel.
        if (DataList[index].Show is not { } show || UICommandPostDataCtrl.Open() is not { } panel)
            return;
        show(panel);
        panel.SetButton([], []);
    }

    protected override void OnCreated()
    {
        // Both are needed before a cell can be built. They are set on creation, while the window
        // sends its first list only when it starts.
        GridCell = GridView!.Object.Find("Cell")!.Get<UIProbabilityGridViewCell>();
        GridView.DataSource = this;
    }
}

/// <summary>
/// One product in the grid. It knows only its index and leaves the meaning of a tap to ClickAction.
/// </summary>
public sealed class UIProbabilityGridViewCell : GridViewCell
{
    public Image? Icon;
    public Label? ItemName;
    public Image? TypeIcon;
    public Image? LvIcon;
    public Image? Quality;
    public Button? CellButton;

    private int Index;

    [Derived]
    public Action<int>? ClickAction { get; set; }

    public void OnClick() => ClickAction?.Invoke(Index);

    public void SetInfo(ProbabilityGridViewCellData data)
    {
        // An entry without a look leaves the cell as the template has it.
        if (data.Look is not { } look)
            return;
        var marks = UIQualityIconManage.Instance;
        ItemName!.SetValueByQuality(look.Name, look.Quality);
        Icon.SetSprite(look.Icon);
        TypeIcon.SetSprite(look.Type);
        LvIcon.SetSprite(marks.GetGoodLevel(look.Level));
        Quality.SetSprite(marks.GetMilitaryPortListShipQualityIcon(look.Quality));
    }

    public void SetIndex(int index) => Index = index;

    protected override void OnCreated() => CellButton.onClickAddListener(OnClick);
}
