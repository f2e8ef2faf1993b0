/*
 * Drives a downward-scrolling grid from a Lua table, whose functions give the counts, heights,
 * gaps and cells that GridRows asks for. InitCB has to come before ReloadData, and the caller must
 * start each reload, since no frame does so. The late frame only settles rows that exist.
 */
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>A <see cref="GridView"/> for windows of the scripts: the functions of a table are its source.</summary>
public sealed class GridViewEx : LuaSceneBehaviour, INeedsRect
{
    private LuaTable? m_parent_cbList;
    private GridRows<GridHorizontalCellEx, GridViewCellEx>? rows;

    public bool IsEmpty { get; private set; } = true;

    public float scrollableHeight => Rows.List.Reach;

    [Derived]
    public float ScrollY
    {
        get => Rows.List.Passed;
        set
        {
            // Stays put until a reload has found items; the cap lets the last row reach the view's
            // upper edge but not pass it.
            if (!IsEmpty)
                Rows.List.ScrollTo(Math.Min(value, GetScrollYForRow(Rows.List.Count - 1, true)));
        }
    }

    private GridRows<GridHorizontalCellEx, GridViewCellEx> Rows =>
        rows ??= new GridRows<GridHorizontalCellEx, GridViewCellEx>(Object)
        {
            CountItems = () => (int)Number("GetTheNumberOfGridView"),
            CountColumns = () => (int)Number("GetTheNumberOfColumn"),
            HeightOf = row => Number("GetHigthForInGridView", row),
            CellFor = item => (GridViewCellEx)Ask("GetCellForInGridView", item)!,
            GapOf = row => Number("GetCellSpacing", row),
            Shown = (row, isShown) => Ask("OnCellVisibleChanged", row, isShown),
        };

    /// <summary>Takes the table whose functions serve the grid; they get the grid first.</summary>
    public void InitCB(LuaTable cbList) => m_parent_cbList = cbList;

    public float GetScrollYForRow(int row, bool above) => Rows.List.EdgeOf(row, above);

    public void ReloadData() => IsEmpty = !Rows.Reload();

    public GridViewCellEx? GetCellAtColumin(int column) => Rows.CellAt(column);

    /// <summary>
    /// Reads the field, not the property, so that an unused grid builds no list here.
    /// </summary>
    protected override void OnLateFrame() => rows?.List.Settle();

    /// <summary>
    /// A null answer becomes 0. The two counts are then cut to whole numbers, 2.9 to 2.
    /// </summary>
    private float Number(string key, params ReadOnlySpan<object?> arguments) =>
        Convert.ToSingle(Ask(key, arguments), CultureInfo.InvariantCulture);

    /// <summary>
    /// A missing table or function throws, so even OnCellVisibleChanged must be there.
    /// </summary>
    private object? Ask(string key, params ReadOnlySpan<object?> arguments) =>
        m_parent_cbList?[key] is LuaFunction function
            ? function.Call([this, .. arguments])
            : throw new InvalidOperationException($"{this} has no callback {key}");
}
