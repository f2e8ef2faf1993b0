/*
 * Feeds a table, two strips and a grid from one window, which is the data source of them all: they
 * ask it for counts, sizes and cells. OnStarted takes the template cells out of the views, sets
 * the sources and then chooses the first kind. The table shows the list numbers, which AddTen and
 * Leave change, while strips and grid have a fixed count. Rows call back into the window through
 * the action they get in Show.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Long lists to be tried: rows of several heights, which can leave, cards that change with the kind chosen above them,
/// and a grid.
/// </summary>
public sealed class ListsWindow
    : UIWindow,
        ITableViewDataSource,
        ITableViewCellSource,
        IHorizontalTabelViewDataSource,
        IGridViewDataSource
{
    private const int Many = 10_000;

    private static readonly CellSlide Come = new(new Vector3(450, 0, 0), 0.3f);
    private static readonly CellSlide Go = new(new Vector3(0, -190, 0), 0.3f, 0.03f);

    public TableView? Rows;
    public HorizontalTabelView? Strip;
    public HorizontalTabelView? Other;
    public GridView? Tiles;
    public CheckBoxControl? Kinds;
    public Label? Message;
    public Button? BtnMore;

    /// <summary>
    /// One number for each row. Indexes shift when a row leaves, but the numbers of the others
    /// stay.
    /// </summary>
    private readonly List<int> numbers = [.. Enumerable.Range(1, Many)];
    private StripPair strips = null!;
    private ListsRow? row;
    private ListsCard? card;
    private ListsTile? tile;
    /// <summary>
    /// Read whenever a card is filled, so it must be set before a strip reloads.
    /// </summary>
    private int kind;

    public int GetNumberOfRowsForTableView(TableView tableView) => numbers.Count;

    /// <summary>
    /// The height hangs on the number and not on the index, so a row keeps its height when one
    /// above it leaves.
    /// </summary>
    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        numbers[row] % 5 == 0 ? 84 : 52;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        // The cell may have shown another number before, so Show has to set all that differs
        // between rows.
        var cell = tableView.CellLike(this.row!);
        cell.Show(numbers[row], row, Leave);
        return cell;
    }

    /// <summary>
    /// Gives a cell its new index without filling it again; Leave relies on Row being up to date.
    /// </summary>
    public void RefreshTableView(TableViewCell cell, int row) => ((ListsRow)cell).Row = row;

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => Many;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        column % 4 == 0 ? 190 : 150;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(card!);
        cell.Show(column + 1, kind);
        return cell;
    }

    public int GetTheNumberOfGridView(GridView gridView) => Many;

    public int GetTheNumberOfColumn(GridView gridView) => 5;

    public float GetHigthForInGridView(GridView gridView, int index) => 80;

    public float GetCellSpacing(GridView gridView, int index) => 8;

    /// <summary>
    /// Clones the template at each call, while the table and the strips get their cells from
    /// CellLike.
    /// </summary>
    public GridViewCell GetCellForInGridView(GridView gridView, int index)
    {
        var made = tile!.Object.Clone(gridView.Object).Get<ListsTile>()!;
        made.Object.SetActive(true);
        made.Show(index + 1);
        return made;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        // The templates are needed as soon as a view asks for cells, so they are found before the
        // sources are set.
        row = Rows!.Object.Find("Cell")!.Get<ListsRow>();
        card = Strip!.Object.Find("Cell")!.Get<ListsCard>();
        tile = Tiles!.Object.Find("Cell")!.Get<ListsTile>();
        Rows.dataSource = this;
        Rows.cellSource = this;
        Strip.DataSource = Other!.DataSource = this;
        Tiles.DataSource = this;
        strips = new StripPair(Strip, Other, Come, Go);
        Kinds!.onClickAddListener(Choose);
        Choose(1);
        BtnMore.onClickAddListener(AddTen);
    }

    /// <summary>
    /// The kind is set before the reload, whose cards read it, and Current is asked for after Turn,
    /// so that the strip now current is the one filled.
    /// </summary>
    private void Choose(int tag)
    {
        kind = tag;
        strips.Turn();
        strips.Current.ReloadData();
    }

    private void AddTen()
    {
        // Goes on from the last number still there: after 10,000 comes 10,001, and an emptied list
        // starts at 1 again.
        for (var i = 0; i < 10; i++)
            numbers.Add(numbers.Count == 0 ? 1 : numbers[^1] + 1);
        Rows!.RefreshTable();
        Message!.Text = $"{numbers.Count} rows";
    }

    private void Leave(ListsRow cell)
    {
        // A row that is still leaving answers no more.
        if (Rows!.GetCellAtRow(cell.Row) != cell)
            return;
        // The number is removed in the callback, which reads cell.Row when it runs. The cell
        // itself is handed back for reuse only when its own slide to the left has ended.
        Rows.Leave(cell.Row, () => numbers.RemoveAt(cell.Row), new CellSlide(default, 0.3f, 0.03f));
        Tween
            .MoveLocal(cell.Object, cell.Object.LocalPosition - new Vector3(420, 0, 0), 0.3f)
            .Ends(() => Rows.SetCellReuse(cell));
        Message!.Text = $"{numbers.Count} rows";
    }
}

/// <summary>A row of the sample lists.</summary>
public sealed class ListsRow : TableViewCell
{
    public Label? Number;
    public Label? Text;
    public Button? Button;

    /// <summary>
    /// Kept in a field because the button gets its listener once, while Show may run again for
    /// another row.
    /// </summary>
    private Action<ListsRow>? leave;

    [Derived]
    public int Row { get; set; }

    public void Show(int number, int row, Action<ListsRow> onLeave)
    {
        Row = row;
        leave = onLeave;
        Number!.Text = $"{number:N0}";
        Text!.Text = number % 5 == 0 ? $"Convoy {number / 5} goes here" : $"Ship {number}";
    }

    protected override void OnStarted() => Button.onClickAddListener(() => leave?.Invoke(this));
}

/// <summary>A card of the sample strips.</summary>
public sealed class ListsCard : HorizontalTabelViewCell
{
    private static readonly string[] Pictures = ["Destroyer", "Cruiser", "Battleship", "Carrier"];

    public Label? Number;
    public Label? Text;
    public Image? Picture;

    public void Show(int number, int kind)
    {
        // The kind shifts the row of pictures: number 1 is a Battleship for kind 1 and a Carrier
        // for kind 2. The sum must not be negative, as it gives the index.
        var name = Pictures[(number + kind) % 4];
        Number!.Text = $"{number:N0}";
        Text!.Text = name;
        Picture!.SetSprite("symbols", name);
    }
}

/// <summary>A tile of the sample grid.</summary>
public sealed class ListsTile : GridViewCell
{
    private static readonly string[] Pictures = ["Gun", "Torpedo", "Shell", "Plane", "Engine"];

    public Label? Number;
    public Image? Picture;

    public void Show(int number)
    {
        Number!.Text = $"{number:N0}";
        // Number 1 shows a Torpedo, and number 5 comes round to the Gun.
        Picture!.SetSprite("symbols", Pictures[number % 5]);
    }
}
