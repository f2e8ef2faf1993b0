/*
 * Feeds one side's rows to a TableView and slides the visible ones in when the table starts. Init
 * may come before or after OnStarted: rows that come early wait in the field, and later ones
 * reload the table at once. The table asks back through the data source methods and gets a player
 * cell or a ship cell for each row.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>One side of the damage table. Its rows slide in from their side.</summary>
public sealed class UIFightResultTable : Component, ITableViewDataSource
{
    private const float RowHeight = 43;
    private const float SlideSeconds = 0.2f;
    private const float SecondsApart = 0.05f;

    public TableView? FightTable;
    public UIFightResultPlayerCell? PlayerCell;
    public UIFightResultShipCell? ShipCell;
    public bool IsLeft;

    private List<FightResultData> rows = [];
    /// <summary>
    /// Set once the table has its data source; until then Init must not reload it.
    /// </summary>
    private bool isShown;

    public void Init(List<FightResultData> list)
    {
        rows = list;
        if (isShown)
            FightTable?.ReloadData();
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => rows.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    /// <summary>
    /// The row's kind chooses the template to take a cell from. The ship cell also gets the row
    /// number for its stripe.
    /// </summary>
    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        if (rows[row].IsPlayerData)
        {
            var player = tableView.CellLike(PlayerCell!);
            player.Init(rows[row]);
            return player;
        }
        var ship = tableView.CellLike(ShipCell!);
        ship.Init(rows[row], row);
        return ship;
    }

    protected override void OnStarted()
    {
        // Must come before ReloadData, which needs a source to ask for rows.
        FightTable?.dataSource = this;
        isShown = true;
        FightTable?.ReloadData();
        // Only cells that are visible now slide; rows that scroll in later simply appear in place.
        foreach (var (row, cell) in FightTable?.GetVisiableCells() ?? [])
        {
            var rest = cell.Object.LocalPosition;
            var width = cell.Object.Rect?.Width ?? 0;
            // Moved aside by its own width at once, so that it waits there for its turn: row 3
            // starts after 3 * 0.05 = 0.15 seconds. A cell without a Rect has width 0 and stays
            // where it is.
            cell.Object.LocalPosition = rest + new Vector3(IsLeft ? -width : width, 0, 0);
            Tween.MoveLocal(cell.Object, rest, SlideSeconds).After(row * SecondsApart);
        }
    }
}

/// <summary>A player in the damage table.</summary>
public sealed class UIFightResultPlayerCell : TableViewCell
{
    public Label? Name;
    public Image? MilitaryIcon;

    public void Init(FightResultData data)
    {
        Name?.Text = data.Name;
        MilitaryIcon.SetSprite(
            AssetFamilyName.ATLAS_BADGE,
            ConfigRoleLevelService.Instance.GetRoleRankIcon(data.Military)
        );
    }
}

/// <summary>A ship there, with her share of what her side did.</summary>
public sealed class UIFightResultShipCell : TableViewCell
{
    public Image? Bar;
    public Label? Name;
    public Label? Hurt;
    public Image? Bg;

    public void Init(FightResultData data, int row)
    {
        // A side that did no damage would divide by zero, so its bars stay empty. Otherwise 300 of
        // 1200 fills a quarter.
        Bar?.Amount = data.TotalHurt == 0 ? 0 : (float)data.Hurt / data.TotalHurt;
        Name?.Text = data.Name;
        Hurt?.Text = data.Hurt.ToString(CultureInfo.InvariantCulture);
        // Odd rows are a little brighter. The count includes player rows, so a ship right below a
        // single player is in row 1 and gets 0.05.
        Bg?.Color = Color.White.WithAlpha(row % 2 == 1 ? 0.05f : 0.02f);
    }
}
