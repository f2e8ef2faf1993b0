using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>All levels with what each adds. Those that have been reached are lit, and flash as they are.</summary>
public sealed class UIAllEquipModifyAtrrCtrl : Component, ITableViewDataSource
{
    private const float RowHeight = 60;

    /// <summary>With the gap between the rows.</summary>
    private const float Step = 70;

    public TableView? TableView;

    private readonly List<EquipModifyClass> levels = [];
    private int reached;

    /// <summary>The first of the levels that are new since the list was shown last.</summary>
    private int flashFrom;

    public void SetAtrrDataList(JsonData? entries)
    {
        (reached, flashFrom) = (0, 0);
        levels.Clear();
        foreach (var entry in entries.Elements().Where(entry => entry.IsObject))
            try
            {
                var level = new EquipModifyClass();
                level.InitEquipModifyClass(entry);
                levels.Add(level);
            }
            catch (Exception failure)
            {
                DebugHelp.LogError(
                    "Analay jsonObject is Error errorMessage:{0}",
                    Log.Describe(failure)
                );
            }
    }

    /// <summary>Shows the levels up to this one as reached, and scrolls to it when it is new.</summary>
    public void RefreshData(int level)
    {
        if (level == reached && !TableView!.isEmpty)
            return;
        (flashFrom, reached) = (reached, level);
        TableView!.ReloadData();
        TableView.scrollY = Step * (level - 1);
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => levels.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIAllEquipModifyAtrrListCell>()!
        );
        cell.RefreshCellInfo(levels[row], row < reached, row >= flashFrom && row < reached);
        return cell;
    }

    protected override void OnCreated() => TableView!.dataSource = this;
}

/// <summary>A level, and what it adds.</summary>
public sealed class UIAllEquipModifyAtrrListCell : TableViewCell
{
    private static readonly Color lit = new(236 / 255f, 159 / 255f, 26 / 255f, 1);
    private static readonly Color dark = new(160 / 255f, 195 / 255f, 221 / 255f, 1);

    public Label? Text_TitleDes;
    public Label? Text_Index;
    public Label? Text_AddAtrrDes;

    /// <summary>The row's ground and its part of the line beside the list, once the level is reached.</summary>
    public SceneObject? Image_AddAtrrBG;

    public void RefreshCellInfo(EquipModifyClass level, bool isReached, bool isNew)
    {
        Text_Index!.Text = level.Lv.ToString(CultureInfo.InvariantCulture);
        Text_AddAtrrDes!.Text = level.buffAtrr.BuffDes ?? "";
        Text_TitleDes!.Color = Text_Index.Color = isReached ? lit : dark;
        Image_AddAtrrBG!.SetActive(isReached);
        // A row that is used again may still flash for the level that it showed before.
        var flash = Object.Get<Animation>()!;
        flash.Stop();
        flash.Jump("UIFX_ModifyUp", 0);
        if (isNew)
            flash.Play("UIFX_ModifyUp");
    }
}
