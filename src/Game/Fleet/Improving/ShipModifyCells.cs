using System.Globalization;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A count as lit places of a grid, three to a row. Only scripts use it.</summary>
public sealed class ShipModifyCellListCtrl : Component, ITableViewDataSource
{
    private const int PerRow = 3;
    private const int FewestRows = 5;

    /// <summary>From so many on there is always a place left in the last row.</summary>
    private const int Many = 16;

    public TableView? tableView;

    /// <summary>How many are lit.</summary>
    [Derived]
    public int Init_Cell_Num { get; set; }

    /// <summary>Shows the count as it is now.</summary>
    public void OnCellWidthChanged() => tableView!.ReloadData();

    public int GetNumberOfRowsForTableView(TableView tableView) =>
        Init_Cell_Num < Many ? FewestRows : Init_Cell_Num / PerRow + 1;

    public float GetHeightForRowInTableView(TableView tableView, int row) => 100;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(tableView.Object.Find("Cell")!.Get<ShipModifyCell>()!);
        cell.InitInfo(Math.Max(0, Init_Cell_Num - PerRow * row), row);
        return cell;
    }

    protected override void OnCreated() => tableView!.dataSource = this;
}

public sealed class ShipModifyCell : TableViewCell
{
    public Label? row;
    public Sprite? activeSprite;
    public Sprite? closeSprite;
    public Image[] all_Cell_List = [];

    public void InitInfo(int lit, int index)
    {
        row!.Text = index.ToString(CultureInfo.InvariantCulture);
        foreach (var (i, place) in all_Cell_List.Index())
            place.Sprite = i < lit ? activeSprite : closeSprite;
    }
}

/// <summary>The same as a bar with a mark for each step.</summary>
public sealed class ShipModifySliderController : Component
{
    private const float Step = 20;
    private const float NarrowStep = 15;
    private const float Widest = 260;

    public Slider? currentSlider;
    public SceneObject? cellParentTransform;
    public SceneObject? mark;

    public void InitCellInfo(int count)
    {
        cellParentTransform!.DestroyChildrenByTrans();
        if (count == 0)
            return;
        var step = count * Step > Widest ? NarrowStep : Step;
        currentSlider!.Object.Rect!.Width = Math.Min(count * step, Widest);
        for (var i = 1; i < count; i++)
        {
            var made = mark!.Clone(cellParentTransform);
            made.SetActive(true);
            made.LocalPosition = new(i * step, 0, 0);
        }
        currentSlider.Maximum = count;
    }

    public void CellInfoChange(int value) => currentSlider!.Value = value;
}
