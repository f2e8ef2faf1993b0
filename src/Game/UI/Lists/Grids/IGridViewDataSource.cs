namespace Saltmere.Game.UI;

/// <summary>What a grid shows.</summary>
public interface IGridViewDataSource
{
    int GetTheNumberOfGridView(GridView gridView);

    int GetTheNumberOfColumn(GridView gridView);

    /// <summary>The height of a row without the gap.</summary>
    float GetHigthForInGridView(GridView gridView, int index);

    /// <summary>A new cell, filled for an item; it goes when its row leaves the view.</summary>
    GridViewCell GetCellForInGridView(GridView gridView, int index);

    /// <summary>The gap between the cells of a row.</summary>
    float GetCellSpacing(GridView gridView, int index);
}
